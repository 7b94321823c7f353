// Asking for an SMS code: the text of the link, its count-down, and the request.
import { computed, reactive, ref, type Ref } from 'vue'
import { CheckAnswer, SmsKind } from '@/api/signIn'
import { ask } from '@/framework/ask'
import { keep, keepValue } from '@/framework/page'
import { showNone } from '@/framework/toast'
import { secondsSince } from '@/rules/calendar'
import { isMobile } from '@/rules/member'
import { answerOf, isLost, postUrl, problemText } from '@/utils/httpClient'
import { useCountdown } from './countdown'

/** Seconds until the user may ask for another one. */
const pause = 60

/** A reload keeps the number, and that a code was sent to it: phones end the app while the user reads the message. */
export function useSmsCode(mobile: Ref<string>, firstText = '发送验证码') {
  const { left, start } = useCountdown()
  const sent = ref<{ kind: SmsKind; at: number; to: string }>()
  keepValue('mobile', mobile)
  keep(
    'code',
    () => sent.value,
    (kept) => {
      sent.value = kept
      if (kept) start(Math.max(0, pause - secondsSince(kept.at, Date.now())))
    },
  )

  /** Another number needn't wait for the code of this one. */
  const isSame = computed(() => sent.value?.to === mobile.value)
  const text = computed(() => {
    if (!isSame.value) return firstText
    return left.value ? `${left.value}s后重新发送` : '重新发送验证码'
  })

  /** `Key` is what the check of the number has handed out. True once the code is on its way. */
  async function send(kind: SmsKind, Key = ''): Promise<boolean> {
    const to = mobile.value
    const reply = await postUrl(
      'Public/UserInfo/SendMsg',
      { PhoneNumber: to, Type: kind, Key },
      { loading: '正在获取' },
    )
    if (reply?.failure) await ask(problemText(reply, '验证码发送失败'), { cancel: '' })
    if (!answerOf(reply)) return false
    sent.value = { kind, at: Date.now(), to }
    start(pause)
    return true
  }

  /** Of the last number that the server has told something about. */
  let lastKey: string | undefined

  /**
   * Looks the number up first: the kind may depend on whether it has an account. `unclear` is the kind for a look-up that
   * told neither. True once the code is on its way.
   */
  async function request(
    kindOf: (known: boolean) => SmsKind,
    unclear: SmsKind = SmsKind.unclear,
  ): Promise<boolean> {
    const problem = (text: string) => (showNone(text), false)
    if (!isMobile(mobile.value)) return problem('请先输入手机号')
    const found = await postUrl(
      'Public/UserInfo/IsMobileExistence',
      { Mobile: mobile.value },
      { loading: '正在获取' },
    )
    if (isLost(found)) return problem(problemText(found))
    const answer = answerOf(found)
    const known = answer?.Info === CheckAnswer.yes
    if (!known && answer?.Info !== CheckAnswer.no) return send(unclear, lastKey)
    lastKey = answer.Key
    return send(kindOf(known), lastKey)
  }

  return reactive({
    text,
    counting: computed(() => isSame.value && left.value > 0),
    /** Of the code that was sent last; its check sends it along. */
    kind: computed(() => sent.value?.kind ?? SmsKind.none),
    send,
    request,
  })
}
