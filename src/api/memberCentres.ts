// The member centres of the 柚商 scheme and of the selling centre.
import type { Outcome } from './reply'
import type { CentreRecord } from './wallet'

/** `EType`: with "opening" the selling centre's reply also tells the level and the referrer. */
export const CentreCall = { opening: 1, refresh: 2 } as const
export type CentreCall = (typeof CentreCall)[keyof typeof CentreCall]

/** `type` of the merchant centre: the member centre that it leads back to, in place of the mine tab. */
export const CentreBefore = { selling: 1, brand: 2 } as const
export type CentreBefore = (typeof CentreBefore)[keyof typeof CentreBefore]

/** The green points that shipping other people's orders (抢发货) starts from. */
export const pointsToShip = 100

export interface CentreFigures extends Pick<
  CentreRecord,
  'Credit_balance' | 'Join_balance' | 'Frozen_balance' | 'ShareReward' | 'IsJoin' | 'IsBoss'
> {
  /** Has clocked in today, which opens the subsidy claim. */
  IsJihuo: boolean
  /** Orders that can be shipped for points. */
  MsCount: number
  LevelName?: string | null
}

export type BrandCentre = CentreFigures &
  Pick<CentreRecord, 'SDevote_integral' | 'MemberLevel' | 'UnPay' | 'UnSend' | 'UnReceived'>

export interface SellingCentre extends CentreFigures {
  /** The part of the start-up subsidy that can be claimed today. */
  ShareReward: number
  /** Bought: to pay, to put on sale, finished; and the open orders of the shop. */
  BUnPay: number
  BSend: number
  BFinish: number
  BShnum: number
  /** Sold: on sale, being traded, finished. */
  SSell: number
  SJyzhong: number
  SFinish: number
  QqKey: string | null

  RecommendLevel?: number
  /** Runs selling zones, and so needs no referrer. */
  IsMShop?: boolean
  /** The referrer in the selling team; 0 for none. */
  AgentId?: number
}

interface CentreRequest {
  Type: '1'
  UserId: number
  EType: CentreCall
  MerchId: number | string
}

export interface MemberCentreEndpoints {
  'ShopInfo/GetMiniMembercenter': { takes: CentreRequest; answers: Outcome & BrandCentre }
  'StoreInfo/GetCellMembercenter': { takes: CentreRequest; answers: Outcome & SellingCentre }
}
