// A merchant's online shop as its customers see it.
import type { Flag, ShopGoodsInfo } from './goods'
import type { Paged, PageRequest } from './reply'

/** The lists of a storefront, sent as both `Type` and `SortId`. From 6 on they are `all` in another order. */
export const ShopList = {
  recommended: 1,
  all: 2,
  fresh: 3,
  hot: 4,
  category: 5,
  newest: 6,
  salesFalling: 7,
  salesRising: 8,
  priceFalling: 9,
  priceRising: 10,
} as const
export type ShopList = (typeof ShopList)[keyof typeof ShopList]

export interface ShopInfo {
  MerchId: number
  ShopName: string
  ShopLogo: string
  /** The number of goods. */
  TreasReleaseCount: number
  MyFansCount: number
  /** The viewer is a member of the shop. */
  IsVip: Flag
  isShopFollow: Flag
  ImUid: string
  /** The id of the shop's chat group, with its title and description; empty without one. */
  qrcode: string
  qrname: string
  qrdesc: string
  /** The shop takes part in the 柚商 scheme. */
  IsJoin: Flag
}

interface ShopRecord {
  takes: { UserId?: number | string; MerchId: number }
  answers: ShopInfo
}

interface ShopCategories {
  takes: { MerchId: number }
  answers: { CategoryInfo: { Id: number; CateName: string }[] | null }
}

export interface StorefrontEndpoints {
  'ShopInfo/GetShopInfo': ShopRecord
  'Public/ShopInfo/GetShopInfo': ShopRecord
  'ShopInfo/GetShopCategory': ShopCategories
  'Public/ShopInfo/GetShopCategory': ShopCategories
  /** One page of a shop's goods; visitors may ask too. `CatesId` 0 is every category. */
  'ShopInfo/GetShopGoodsInfo': {
    takes: PageRequest & {
      UserId?: number
      MerchId: number
      CatesId: number
      Type: ShopList
      SortId: ShopList
      Condition: string
      ShareId?: number | string
    }
    answers: Paged & { GoodsListInfo: ShopGoodsInfo[] | null }
  }
}
