// The moderation service reads a typed text before it goes out.
import { onClose } from '@/framework/page'
import { showLoading } from '@/framework/toast'
import { within } from '@/phone/timeLimit'
import { config } from '@/utils/config'
import { answerOf, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

interface Verdict {
  conclusionType?: number
  data?: { msg?: string }[] | null
}

const passed = 1
const patience = 30_000
const unreachable = '内容审核失败，请稍后再试'

async function askService(access_token: string, text: string): Promise<Verdict | null> {
  const path = `rest/2.0/solution/v1/text_censor/v2/user_defined?${new URLSearchParams({ access_token })}`
  return within(patience, async (signal) => {
    const answer = await fetch(`${config.OcrHost}/${path}`, {
      method: 'POST',
      headers: { Accept: 'application/json', 'Content-Type': 'application/x-www-form-urlencoded' },
      body: new URLSearchParams({ text }),
      signal,
    })
    return answer.json() as Promise<Verdict>
  })
}

/** The returned function resolves with why a text may not be sent; `undefined` when it may. */
export function useTextReview() {
  let token: string | undefined
  let closeMask = () => {}
  onClose(() => closeMask())

  return async function objection(text: string): Promise<string | undefined> {
    closeMask = showLoading('内容审核中')
    token ||= answerOf(
      await postUrl('ArticleInfo/GetYozBaiduToken', { UserId: session.user.Id }),
    )?.access_token
    const verdict = token ? await askService(token, text).catch(() => null) : null
    closeMask()
    if (verdict?.conclusionType === passed) return undefined
    // No verdict at all: the token may have expired.
    if (!verdict?.conclusionType) token = undefined
    return verdict?.data?.[0]?.msg || unreachable
  }
}
