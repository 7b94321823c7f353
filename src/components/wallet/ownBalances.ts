// The user's own balances, which the look-up of members answers.
import { inviteCode } from '@/rules/inviteCode'
import { postUrl, type PostOptions } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** `Mobile` takes a mobile or an invitation code; not every user has a mobile. */
export function loadOwnBalances(Mobile = '', options?: PostOptions) {
  const UserId = session.user.Id
  const request = { UserId, ExtensionCode: '', Mobile: Mobile || String(inviteCode(UserId)) }
  return postUrl('UserInfo/GetZzUserInfo', request, options)
}
