// Finding people, naming one's inviters, and invitation links.
import type { MaybeOutcome, Outcome } from './reply'

/** Names a person by invitation code or by mobile; the other one is empty. */
export interface MemberKey {
  ExtensionCode: string
  Mobile: string
}

type SchemeInviter = MemberKey & { UserId: number; MerchId: number | string }

/** `Id` is the typed invitation code or mobile. */
interface ReferrerBinding {
  takes: { Type: 1; UserId: number; Id: string }
  answers: Outcome
}

/** `leix` of `WeChatWeb/GetUrlLink`: whether the query travels in `query` or within `path`. */
export const UrlLinkKind = { withQuery: '2', wholePath: '3' } as const
export type UrlLinkKind = (typeof UrlLinkKind)[keyof typeof UrlLinkKind]

/** `Type` of `UserInfo/UpdateFollowOrRemarks`. */
export const FollowChange = { follow: 1, unfollow: 3 } as const
export type FollowChange = (typeof FollowChange)[keyof typeof FollowChange]

export interface TeamsEndpoints {
  /** The user's tutor. `AgentId` is the user's own Id; `Type` is the kind of tutor. */
  'UserInfo/GetMiniAgentTeacher': {
    takes: { AgentId: string; Type?: number | string }
    answers: {
      Id: number
      MiniMyTeacher: Record<'Avatar' | 'NickName' | 'WeiXin' | 'QRCodeImageUrl', string | null> | null
    }
  }
  /** Follows the user or merchant `BeUserId`, or ends that. */
  'UserInfo/UpdateFollowOrRemarks': {
    takes: { Type: FollowChange; Remarks: ''; BeUserId: number; UserId: number }
    answers: Outcome
  }
  /** Looks up an inviter in a merchant's scheme. `JoinId` is the inviter's invitation code. */
  'UserInfo/GetAgentUserInfo': {
    takes: SchemeInviter
    answers: Outcome & { Avatar: string; NickName: string; JoinId: string; Mobile: string }
  }
  /** Binds that inviter, and answers the inviter's `Id`. */
  'UserInfo/GetJoinUserInfo': { takes: SchemeInviter; answers: MaybeOutcome & { Id: number } }
  /** Looks up any user. `Id` is 0, and the rest missing, when nobody matches. `Mobile` also takes a code. */
  'UserInfo/GetZzUserInfo': {
    takes: MemberKey & { UserId?: number }
    answers: MaybeOutcome & {
      Id: number
      Avatar?: string
      NickName?: string
      RealName?: string
      Mobile?: string
      Credit_balance?: number
      Frozen_balance?: number
      MiaoShaCredit?: number
    }
  }
  /** Binds the referrer in the store managers' team. */
  'UserInfo/UpdateAgentIdInfo': ReferrerBinding
  /** Binds the referrer in the selling team. */
  'UserInfo/UpdateMsAgentIdInfo': ReferrerBinding
  /** A link that opens a page of the platform's mini program. */
  'WeChatWeb/GetUrlLink': {
    takes: { Type: '2'; leix: UrlLinkKind; path: string; query?: string }
    answers: Outcome & { openlink: string }
  }
}
