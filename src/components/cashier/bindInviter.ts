// Naming one's inviter in a merchant's 柚商 scheme.
import { findMember } from '@/components/dialogs'
import { memberKey } from '@/rules/member'
import { postUrl, submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/** Asks for the inviter and binds them. Resolves with their `Id`; `undefined` when the user cancels. */
export async function bindInviter(MerchId: number, invites = '邀请您加入柚商'): Promise<number | undefined> {
  const UserId = session.user.Id
  let inviter: number | undefined
  await findMember({
    title: '输入邀请人手机号/邀请码',
    placeholder: '邀请人的手机号/邀请码',
    invites,
    find: (key) => postUrl('UserInfo/GetAgentUserInfo', { UserId, ...key, MerchId }),
    async take(typed, found) {
      // The look-up may answer another code or mobile than the typed one, and that is the one to bind.
      const key = memberKey(String((typed.ExtensionCode ? found.JoinId : found.Mobile) ?? ''))
      if (!key) {
        showNone('请输入正确邀请号码')
        return false
      }
      const bound = await submit(
        'UserInfo/GetJoinUserInfo',
        { UserId, ExtensionCode: '', Mobile: '', ...key, MerchId },
        { loading: '请稍候', tested: true },
      )
      inviter = bound && (bound.Id ?? 0)
      return !!bound
    },
  })
  return inviter
}
