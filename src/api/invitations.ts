// Inviting people and accepting an inviter: posters, official-account codes, WeChat contacts.
import type { Outcome } from './reply'

/** `id` of `Public/UserInfo/GetInvite`: as what people are invited. */
export const InvitationKind = { manager: '1', merchant: '2', selling: '3' } as const
export type InvitationKind = (typeof InvitationKind)[keyof typeof InvitationKind]

/** `type` of the page that a chat card opens. */
export const CardOf = { group: 1, user: 2 } as const
export type CardOf = (typeof CardOf)[keyof typeof CardOf]

/** `type` of the member's own codes, a card each. */
export const OwnCode = { invitation: 0, visitingCard: 1, paying: 2, collecting: 3 } as const
export type OwnCode = (typeof OwnCode)[keyof typeof OwnCode]

/** `IsType` of `WeChatWeb/GetQrcode`. */
export const CodeLife = { temporary: 0, permanent: 1 } as const
export type CodeLife = (typeof CodeLife)[keyof typeof CodeLife]

/** How long a temporary code of the official account is valid. */
export const temporaryCodeDays = 30

/** `Id` of `Awork/GetJoinQrcode`. */
export const WorkAccountStep = { create: 1, activate: 2 } as const

/** `Type` of `Public/UserInfo/GetWeixqunma`. */
export const groupCodeType = 1

type Text = string | null

/** `LevelId` is the inviter's `Id`. */
interface InviterRequest {
  UserId: number
  LevelId: number
}

interface Inviter {
  /** The inviter under whom the user would join; it may differ from the one asked for. */
  AgentId: number
  Avatar: Text
  RealName: Text
  NickName: Text
  Shop_Name: Text
  Shop_Logo: Text
  ShopIntroduce: Text
  /** The user's own mobile, not the inviter's. */
  Mobile: Text
}

export interface SellingRewards {
  /** Paying within these minutes earns `PaymenPrice`. */
  PaymenTime: number
  PaymenPrice: number
  /** Listing within these minutes earns `NoTimeOutPrice`. */
  TimeOut: number
  NoTimeOutPrice: number
  /** Fractions: 0.1 is 10%. */
  Commission: number
  CostPrice: number
}

export interface InvitationEndpoints {
  /** Four poster backgrounds. `iswx`: they carry a code of the official account in place of a page link. */
  'Public/UserInfo/GetInvite': {
    takes: { id: string; type: string | number; unionid: string }
    answers: Outcome & { iswx: boolean } & Record<'Invite' | 'Invite1' | 'Invite2' | 'Invite3', Text>
  }
  /** The text of a code of the official account; `Scene_Str` is a chat card as JSON. */
  'WeChatWeb/GetQrcode': {
    takes: {
      Type: 'register' | 'joingroup' | 'joinuser'
      IsType: CodeLife | `${CodeLife}`
      Shareid: number
      Scene_Str?: string
    }
    answers: Outcome & { Url: string; CreatTime: string }
  }
  /** An inviting store manager. `PubNumberSubscribe`: the user follows the official account. */
  'UserInfo/GetInviteStoreOwner': {
    takes: InviterRequest
    answers: Outcome &
      Inviter & { PubNumberSubscribe: boolean } & Record<
        'WorkQrcode' | 'ShopExplain' | 'Workuserid' | 'WorkJoinQrCode',
        Text
      >
  }
  /** An inviter to the selling team. `IsMShop`: the user has joined it already. */
  'StoreInfo/GetInviteStoreInfo': {
    takes: InviterRequest
    answers: Outcome & Inviter & SellingRewards & { IsMShop: boolean }
  }
  /** Records the inviter `Sid` for a user who has none; a visitor sends no `UserId`. */
  'StoreInfo/GetRegisterBingdin': { takes: { UserId?: number; Sid: number }; answers: unknown }
  /** A user's WeChat group: a WeChat Work link, or a route of the app. */
  'Public/UserInfo/GetWeixqunma': {
    takes: { Type: typeof groupCodeType; UserId: number }
    answers: { openlink: Text }
  }
  /** The code for a `WorkAccountStep`, with the user's mobile. */
  'Awork/GetJoinQrcode': {
    takes: { Id: number; UserId: number }
    answers: { openlink: Text; Mobile: Text }
  }
}
