// Asking for an SMS code: the text of the link, its count-down, and the request.
import { computed, reactive, ref, type Ref } from 'vue'
import { CheckAnswer, SmsKind } from '@/api/signIn'
import { ask } from '@/framework/ask'
import { keep, keepValue } from '@/framework/page'
import { showNone } from '@/framework/toast'
import { secondsSince } from '@/rules/dates'
import { isMobile } from '@/rules/member'
import { postUrl, problemText } from '@/utils/httpClient'
import { useCountdown } from './countdown'

/** Seconds until the user may ask for another one. */
const pause = 60

/** A reload keeps the number, and that a code was sent to it: phones end the app while the user reads the message. */
export function useSmsCode(mobile: Ref<string>, firstText = '发送验证码') {
  const { left, start } = useCountdown()
  const sent = ref<{ kind: SmsKind; at: number }>()
  keepValue('mobile', mobile)
  keep(
    'code',
    () => sent.value,
    (kept) => {
      sent.value = kept
      if (kept) start(Math.max(0, pause - secondsSince(kept.at, Date.now())))
    },
  )

  const text = computed(() => {
    if (left.value) return `${left.value}s后重新发送`
    return sent.value ? '重新发送验证码' : firstText
  })

  /** `Key` is what the check of the number has handed out. True once the code is on its way. */
  async function send(kind: SmsKind, Key: string | undefined): Promise<boolean> {
    const reply = await postUrl(
      'Public/UserInfo/SendMsg',
      { PhoneNumber: mobile.value, Type: kind, Key: Key ?? '' },
      { loading: '正在获取' },
    )
    if (reply && !reply.Result) await ask(problemText(reply, '验证码发送失败'), { cancel: '' })
    if (!reply?.Result) return false
    sent.value = { kind, at: Date.now() }
    start(pause)
    return true
  }

  /**
   * Looks the number up first: the kind may depend on whether it has an account. `unclear` is the kind for
   * an inconclusive look-up; without it no code is sent then. True once the code is on its way.
   */
  async function request(kindOf: (known: boolean) => SmsKind, unclear?: SmsKind): Promise<boolean> {
    const problem = (text: string) => (showNone(text), false)
    if (!isMobile(mobile.value)) return problem('请先输入手机号')
    const found = await postUrl(
      'Public/UserInfo/IsMobileExistence',
      { Mobile: mobile.value },
      { loading: '正在获取' },
    )
    if (!found) return false
    const known = found.Info === CheckAnswer.yes
    const kind = known || found.Info === CheckAnswer.no ? kindOf(known) : unclear
    if (kind === undefined) return problem(problemText(found, '验证码发送失败'))
    return send(kind, found.Key)
  }

  return reactive({
    text,
    counting: computed(() => left.value > 0),
    /** Of the code that was sent last; its check sends it along. */
    kind: computed(() => sent.value?.kind ?? SmsKind.none),
    send,
    request,
  })
}
