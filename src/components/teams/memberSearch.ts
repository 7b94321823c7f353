// The options of the dialog that looks a person up.
import type { MemberKey } from '@/api/teams'
import { answerOf, postUrl, type PostOptions, type Reply, type Settled } from '@/utils/httpClient'
import { session } from '@/utils/session'

export interface FoundMember extends Reply {
  Id?: number
  NickName?: string
  RealName?: string
  Avatar?: string
  /** The invitation code and the mobile, where the look-up answers them. */
  JoinId?: string
  Mobile?: string
}

export interface MemberSearch {
  /** Shown until somebody is found. */
  title: string
  placeholder: string
  /** A code or mobile that is filled in and looked up at once. */
  start?: string
  /** Follows the name: "邀请您加入消费商". */
  invites: string
  /** Resolves with a text where this person can't be named: it says why. */
  find: (key: MemberKey) => Promise<Settled<FoundMember> | string>
  /** The toast when the user confirms and nobody has been found. */
  missing?: string
  /** What is done with the confirmed person; false lets the user try again. */
  take: (key: MemberKey, found: FoundMember) => Promise<boolean>
}

/** For `find`: among all users, where an `Id` of 0 is nobody. */
export async function findAnybody(key: MemberKey, options?: PostOptions) {
  const reply = await postUrl('UserInfo/GetZzUserInfo', { UserId: session.user.Id, ...key }, options)
  const person = answerOf(reply)
  return person && !person.Id ? '请输入正确的手机号/邀请码' : reply
}
