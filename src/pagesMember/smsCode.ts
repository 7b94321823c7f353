// Asking for an SMS code: the text of the link, its count-down, and the request.
import { computed, reactive, ref } from 'vue'
import { ask } from '@/framework/ask'
import { useCountdown } from '@/framework/page'
import { showToast } from '@/framework/toast'
import { isMobile } from '@/rules/member'
import { postUrl, showNone, type Reply } from '@/utils/httpClient'

/** What a code is for. */
export const smsKind = { unclear: 0, bind: 1, register: 2, password: 3, payPassword: 4, signIn: 6 }

export function useSmsCode(firstText = '发送验证码') {
  const { left, start } = useCountdown()
  const asked = ref(false)

  const text = computed(() => {
    if (left.value) return `${left.value}s后重新发送`
    return asked.value ? '重新发送验证码' : firstText
  })

  /** `Key` is what the check of the number has handed out. True once the code is on its way. */
  async function send(PhoneNumber: string, Type: number, Key: string | undefined): Promise<boolean> {
    const reply = await postUrl(
      'Public/UserInfo/SendMsg',
      { PhoneNumber, Type, Key: Key ?? '' },
      { loading: '正在获取' },
    )
    if (reply && !reply.Result) await ask(reply.Info || '验证码发送失败', { cancel: '' })
    if (!reply?.Result) return false
    asked.value = true
    start(60)
    return true
  }

  /**
   * Looks the number up first: the kind may depend on whether it has an account. `unclear` is the kind for
   * a look-up that doesn't tell; without it none is sent then. Answers the kind that was sent.
   */
  async function request(
    Mobile: string,
    kindOf: (known: boolean) => number,
    unclear?: number,
  ): Promise<number | undefined> {
    if (!isMobile(Mobile)) return void showToast('请先输入手机号')
    const found = await postUrl<Reply & { Key?: string }>(
      'Public/UserInfo/IsMobileExistence',
      { Mobile },
      { loading: '正在获取' },
    )
    if (!found) return
    const kind = found.Info === '1' || found.Info === '0' ? kindOf(found.Info === '1') : unclear
    if (kind === undefined) return void showNone(found.Info || '验证码发送失败')
    if (await send(Mobile, kind, found.Key)) return kind
  }

  return reactive({ text, counting: computed(() => left.value > 0), send, request })
}
