// Trade orders and listings of the selling centre. What is done to them is in `selling.ts`.
import type { Outcome, Paged, PageRequest } from './reply'

export const TradeStatus = {
  cancelled: -1,
  /** The buyer has an hour to pay. */
  due: 0,
  /** The seller has to confirm the money. */
  paid: 1,
  /** To be consigned again, or picked up when `IsTihuo`. */
  confirmed: 2,
  toShip: 3,
  shipped: 4,
  finished: 5,
  destroyed: 8,
} as const

export const ListingStatus = { off: 0, onSale: 1, waiting: 5, destroyed: 8 } as const

/** `SType` of the list. */
export const TradeSide = { bought: 0, sold: 1 } as const
export type TradeSide = (typeof TradeSide)[keyof typeof TradeSide]

/** Tab indexes; the request's `Type` is one more. */
export const BoughtTab = { due: 0, toConsign: 1, finished: 2, shipForPoints: 3 } as const
export type BoughtTab = (typeof BoughtTab)[keyof typeof BoughtTab]
export const SoldTab = { onSale: 0, trading: 1, finished: 2, off: 3, destroyed: 4 } as const
export type SoldTab = (typeof SoldTab)[keyof typeof SoldTab]

/** `PayType` of a trade order whose buyer paid the seller directly. */
export const DirectPayment = { cash: 7, wechat: 8, alipay: 9, bank: 10 } as const

/** `ANumber` from which an order is split instead of consigned. */
export const splitStage = 1

/** The fixed figures of a split. */
export const splitTerms = { profit: 58.88, cost: 58.88, tax: 3.53, quantity: 9.25, value: 983.88 } as const

/** What a split earns, by zone. */
export const splitProfits: Partial<Record<number, number>> = { 1: splitTerms.profit, 2: 117.76, 3: 294.4 }

export interface SaleListing {
  Id: number
  Status: number
  /** 0: goods from the merchant's own supply, without a goods page. */
  GoodsId: number
  image: string
  Title: string
  /** Of one piece; `ProductPrice` is shown where there is one. */
  GoodsPrice: number
  ProductPrice?: number
  SNumber: number
  CreateTime: string
}

export interface ConsignmentTerms {
  /** The quantity that the last consignment added. */
  ANumber: number
  InitialQuantity: number
  /** The quantity that the first consignment adds, and how much more each later one does. */
  uponenum: number
  uptwonum: number
  /** The share of the added value that listing costs. */
  uppencent: number
  /** The tax rate on the profit. */
  ShuiDianPrice: number
}

type Party<Side extends string> = Record<`${Side}${'RealName' | 'NickName' | 'Mobile'}`, string>

/** Fields that begin with S name the seller, those with B the buyer. */
export interface TradeOrder
  extends
    SaleListing,
    ConsignmentTerms,
    Party<'S' | 'B'>,
    Record<'PayTime' | 'SendTime' | 'FinishTime', string>,
    Record<'RealName' | 'Mobile' | 'Province' | 'City' | 'Area' | 'Address', string>,
    Record<'Express' | 'ExpressCom' | 'ExpressSn' | 'ShopName', string> {
  OrderSn: string
  Price: number
  /** Not every reply has these two, nor the zone's title. */
  DispatchPrice?: number
  OptionName?: string
  PayType: number
  BuyId: number
  /** The zone's owner. */
  MerchId: number
  /** The zone, 1 to 3. */
  CellgoryId: number
  CellgoryName?: string
  /** The goods are shipped to the buyer instead of being consigned. */
  IsTihuo: boolean
  /** The reward was claimed. */
  Islinqu: boolean
  /** The viewer's consumption funds. */
  BFrozen_balance: number
  /** Who shipped it for points; 0 is nobody. That takes the package level `Cainum`, for `myshopnum` pieces. */
  PayUserId: number
  Cainum: number
  myshopnum: number
  /** The seller's WeChat id. */
  WxZhanghao: string
  /** The picture that proves the payment. */
  PingZheng: string
}

export interface TradeEndpoints {
  'StoreInfo/GetStoreMyOrderListInfo': {
    takes: PageRequest & { Type: number; SType: TradeSide; UserId: number }
    answers: Paged & {
      MerchId: number
      IsJoin: boolean
      JoinLevel: number
      OrderList: TradeOrder[]
      Myshop?: SaleListing[]
    }
  }
  /** `IsMini`: WeChat payments are made in the mini program. */
  'StoreInfo/GetCellyuedidan': {
    takes: { UserId: number }
    answers: Outcome & { Frozen_balance: number; IsMini: boolean }
  }
}
