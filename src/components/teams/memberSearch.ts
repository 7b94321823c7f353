// The options of the dialog that looks a person up.
import type { MemberKey } from '@/api/teams'
import type { Reply } from '@/utils/httpClient'

export interface FoundMember extends Reply {
  Id?: number
  NickName?: string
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
  find: (key: MemberKey) => Promise<FoundMember | string | undefined>
  /** The toast when the user confirms and nobody has been found. */
  missing?: string
  /** What is done with the confirmed person; false lets the user try again. */
  take: (key: MemberKey, found: FoundMember) => Promise<boolean>
}
