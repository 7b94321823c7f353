// Becoming a merchant, the merchant centre and the goods editors.
import type { ShopGoods } from './goods'
import type { Outcome, Paged, PageRequest } from './reply'

/** `Type` of `ShopInfo/GetBuyListInfo`. */
export const CustomerList = { visitors: 1, buyers: 2 } as const
export type CustomerList = (typeof CustomerList)[keyof typeof CustomerList]

/** `Type` of `BShopInfo/GetGoodsListInfo`. */
export const GoodsTab = { onSale: 1, soldOut: 2, offSale: 3, inBin: 4, inReview: 5 } as const
export type GoodsTab = (typeof GoodsTab)[keyof typeof GoodsTab]

/** `Type` and `Action` of `BShopInfo/OperationGoodsListInfo`. */
export const GoodsOperation = {
  moveToBin: { Type: 0, Action: 0 },
  deleteForGood: { Type: 0, Action: 1 },
  restore: { Type: 1, Action: 0 },
} as const
export type GoodsOperation = (typeof GoodsOperation)[keyof typeof GoodsOperation]

/** A customer's visit to a goods page, or a purchase. */
export interface BuyListInfoModel {
  CreateTime: string
  GoodsId: number
  Title: string
  Thumb: string
  Avatar: string
  RealName: string
  /** The customer's last sign-in or last purchase; "0001-01-01T00:00:00" for none. */
  LastTime: string
}

export type ManagedGoods = Pick<
  ShopGoods,
  'Id' | 'Thumb' | 'Title' | 'ProductPrice' | 'CostPrice' | 'Total' | 'Sales'
>

export interface MerchantEndpoints {
  /** Who looked at the merchant's goods, or who bought them. */
  'ShopInfo/GetBuyListInfo': {
    takes: PageRequest & { Type: CustomerList; Condition: string; UserId: number }
    answers: Outcome & Paged & { BuyListInfoModel: BuyListInfoModel[] | null }
  }
  /** The merchant's own goods in one state. */
  'BShopInfo/GetGoodsListInfo': {
    takes: PageRequest & { Type: GoodsTab; Condition: string; MerchId: number }
    answers: { Data: Paged & { GoodsListInfo: ManagedGoods[] | null } }
  }
  /** `IdList`: goods ids joined by ",". */
  'BShopInfo/OperationGoodsListInfo': {
    takes: GoodsOperation & { IdList: string; MerchId: number | string }
    answers: Outcome
  }
}
