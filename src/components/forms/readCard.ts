// Reading cards by photo: the OCR service returns the texts printed on them.
import { showLoading, showNone } from '@/framework/toast'
import { dataUrl } from '@/phone/files'
import { photoWithoutPlace } from '@/phone/redraw'
import { within } from '@/phone/timeLimit'
import { config } from '@/utils/config'
import { answerOf, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

const cards = {
  idFront: { path: 'idcard', side: 'front' },
  idBack: { path: 'idcard', side: 'back' },
  licence: { path: 'business_license', side: 'front' },
}
export type Card = keyof typeof cards

/** By their labels on the card: "姓名", "公民身份号码". Empty when nothing could be read. */
type CardTexts = Partial<Record<string, string>>

/** The user can type everything as well: that's better than a long wait. */
const patience = 30_000

/** For a photo that stays while the fields are filled by hand. */
export const typeInstead = () => showNone('没有识别出来，请手动填写')

async function askKey(): Promise<string> {
  const reply = await postUrl('ArticleInfo/GetYozBaiduToken', { UserId: session.user.Id })
  return answerOf(reply)?.access_token ?? ''
}

/** Asks for the service's key at once, so that it is there with the first photo. */
export function useCardReader() {
  const firstKey = askKey()

  /** `undefined` when the service has no key for the app, refuses or can't be reached. */
  return async function readCard(card: Card, photo: Blob): Promise<CardTexts | undefined> {
    const close = showLoading('智能识别中')
    try {
      const key = (await firstKey) || (await askKey())
      const image = await photoWithoutPlace(photo)
      if (!key || !image) return undefined
      return await send(`${cards[card].path}?${new URLSearchParams({ access_token: key })}`, {
        image: (await dataUrl(image)).replace(/^.*?,/, ''),
        id_card_side: cards[card].side,
      })
    } catch {
      return undefined
    } finally {
      close()
    }
  }
}

async function send(path: string, form: Record<string, string>): Promise<CardTexts | undefined> {
  const body = new URLSearchParams(form)
  const { words_result } = await within(patience, async (signal) => {
    const answer = await fetch(`${config.OcrHost}/rest/2.0/ocr/v1/${path}`, { method: 'POST', body, signal })
    return answer.json() as Promise<{ words_result?: Record<string, { words: string }> }>
  })
  return (
    words_result &&
    Object.fromEntries(Object.entries(words_result).map(([label, { words }]) => [label, words]))
  )
}
