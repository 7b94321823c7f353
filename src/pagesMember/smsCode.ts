// Asking for an SMS code: the text of the link, its count-down, and the request.
import { computed, reactive, ref } from 'vue'
import { CheckAnswer, type SmsKind } from '@/api/signIn'
import { ask } from '@/framework/ask'
import { showNone } from '@/framework/toast'
import { isMobile } from '@/rules/member'
import { postUrl, problemText } from '@/utils/httpClient'
import { useCountdown } from './countdown'

export function useSmsCode(firstText = '发送验证码') {
  const { left, start } = useCountdown()
  const asked = ref(false)

  const text = computed(() => {
    if (left.value) return `${left.value}s后重新发送`
    return asked.value ? '重新发送验证码' : firstText
  })

  /** `Key` is what the check of the number has handed out. True once the code is on its way. */
  async function send(PhoneNumber: string, Type: SmsKind, Key: string | undefined): Promise<boolean> {
    const reply = await postUrl(
      'Public/UserInfo/SendMsg',
      { PhoneNumber, Type, Key: Key ?? '' },
      { loading: '正在获取' },
    )
    if (reply && !reply.Result) await ask(problemText(reply, '验证码发送失败'), { cancel: '' })
    if (!reply?.Result) return false
    asked.value = true
    start(60)
    return true
  }

  /**
   * Looks the number up first: the kind may depend on whether it has an account. `unclear` is the kind for
   * an inconclusive look-up; without it no code is sent then. Resolves with the kind that was sent.
   */
  async function request(
    Mobile: string,
    kindOf: (known: boolean) => SmsKind,
    unclear?: SmsKind,
  ): Promise<SmsKind | undefined> {
    if (!isMobile(Mobile)) return void showNone('请先输入手机号')
    const found = await postUrl('Public/UserInfo/IsMobileExistence', { Mobile }, { loading: '正在获取' })
    if (!found) return
    const known = found.Info === CheckAnswer.yes
    const kind = known || found.Info === CheckAnswer.no ? kindOf(known) : unclear
    if (kind === undefined) return void showNone(problemText(found, '验证码发送失败'))
    if (await send(Mobile, kind, found.Key)) return kind
  }

  return reactive({ text, counting: computed(() => left.value > 0), send, request })
}
