// The user's own balances, which the look-up of members answers.
import { inviteCode } from '@/rules/member'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** `Mobile` takes a mobile or an invitation code; not every user has a mobile. */
export const loadOwnBalances = (Mobile = '') =>
  postUrl('UserInfo/GetZzUserInfo', {
    UserId: session.user.Id,
    ExtensionCode: '',
    Mobile: Mobile || String(inviteCode(session.user.Id)),
  })
