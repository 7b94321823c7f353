// A shop's visitors and buyers.
import type { Outcome, Paged, PageRequest } from './reply'

/** `MerchType` of a user, and `mtype` of a merchant's page: that of a physical store has a look of its own. */
export const MerchantType = { none: 0, online: 1, social: 2, directSales: 3, store: 4, factory: 5 } as const
export type MerchantType = (typeof MerchantType)[keyof typeof MerchantType]

/** `Type` of `ShopInfo/GetBuyListInfo`. */
export const CustomerList = { visitors: 1, buyers: 2 } as const
export type CustomerList = (typeof CustomerList)[keyof typeof CustomerList]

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

export interface MerchantEndpoints {
  /** Who looked at the merchant's goods, or who bought them. */
  'ShopInfo/GetBuyListInfo': {
    takes: PageRequest & { Type: CustomerList; Condition: string; UserId: number }
    answers: Outcome & Paged & { BuyListInfoModel: BuyListInfoModel[] | null }
  }
}
