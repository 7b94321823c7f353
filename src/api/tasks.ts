// Daily tasks, subsidies and rewards for videos.
import type { Outcome } from './reply'

/** `Type` of a reward for a video. */
export const RewardCode = {
  /** Green points for a paid order: the buyer's, and the merchant's. */
  order: 21,
  merchantOrder: 22,
  task: 23,
  waybill: 24,
  storeWifi: 25,
  /** A store's red packet; also the points for a trade of the selling centre. */
  redPacket: 26,
  clockIn: 27,
  /** Ten minutes of feed videos; it has no rewarded video. */
  feedVideos: 28,
  commissionOrder: 33,
  chickenFeed: 35,
  welfareClockIn: 40,
  authorContact: 60,
} as const
export type RewardCode = (typeof RewardCode)[keyof typeof RewardCode]

/** `EType` of a registered claim. */
export const ClaimState = { open: 0, usedUp: 1 } as const

/** `Type` where `ShopInfo/GetExchangeInfo` switches a button of a store's WiFi page. */
export const StoreSwitch = { orderingOn: 1, orderingOff: 2, takeawayOn: 3, takeawayOff: 4 } as const
export type StoreSwitch = (typeof StoreSwitch)[keyof typeof StoreSwitch]

/** `ECType` of a claim for a video. */
export const videoExchange = 2

/** Who a claim names: a user or a store (with its visitor in `LoginAuthId`), or the sign-in's key. */
export type Claimant = { UserId: number; LoginAuthId?: number } | { ExtensionCode: string }

/** Signed by the server, and handed back unchanged. */
export type SignedClaim = Record<'OrderInfo' | 'SHA256Value' | 'UUID', string>

export interface TasksEndpoints {
  /** Registers a claim before its video. */
  'ShopInfo/GetExchangeInfo': {
    takes: { Type: RewardCode; RewardId: string; UserId: number } | { Type: StoreSwitch; MerchId: number }
    answers: { Key: string; EType: number }
  }
  /** After the video: `Json` is the text of a `SignedClaim`. `Complete` is the step of a task. */
  'ShopInfo/MiniOrderInfo': {
    takes: Claimant & { Type: RewardCode; RewardId: string; Key: string; Complete?: number }
    answers: { Json: string; Credit_integral: number }
  }
  /** Credits the claim. `IsOpen`: the team leader's chat group gets a red packet. */
  'ShopInfo/ExchangeCoin': {
    takes: SignedClaim & { ECType?: typeof videoExchange; IsApp?: true }
    answers: Outcome & { Coin: number; IsOpen: boolean; Credit_integral?: number }
  }
}
