// A merchant's online goods: the editor and the management list. Most replies are wrapped in `Data`.
import type { ShopGoods, ShopGoodsChild, ShopGoodsSpec } from './goods'
import type { Typed } from './goodsSpecs'
import type { JoinLevelInfo } from './levels'
import type { Outcome, Paged, PageRequest } from './reply'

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

/** `TypeTwo` of `BShopInfo/GetShopCategoryInfo`: the top categories, or both levels below one of them. */
export const CategoryDepth = { top: 1, below: 4 } as const
export type CategoryDepth = (typeof CategoryDepth)[keyof typeof CategoryDepth]

/** `TotalCnf` of a goods: when its stock is taken. */
export const StockRule = { whenOrdered: 0, whenPaid: 1, forGood: 2 } as const

export type ManagedGoods = Pick<
  ShopGoods,
  'Id' | 'Thumb' | 'Title' | 'ProductPrice' | 'CostPrice' | 'Total' | 'Sales'
>

/** The first two levels are named by `Brand_Name`, the third by `Type_Name`. */
export interface PlatformCategory {
  Id: number
  Brand_Name?: string | null
  Type_Name?: string | null
  ParentId?: number
}

/** An entry of a goods' `Cates`. */
export interface ChosenCategory {
  /** The ids of the first, second and third level. */
  mainId: number
  catecoryId: number
  id: number
  /** "女装-连衣裙"; empty without a third level. */
  content: string
  content2: string
}

/** An entry of a goods' `BuyLevels`: a member level that may buy it. */
export interface BuyLevel {
  id: number
  levelName: string
  ischeck: boolean
}

export type SchemePackage = Pick<
  JoinLevelInfo,
  'Level' | 'LevelName' | 'Price' | 'Commission1' | 'Commission2' | 'Commission3'
>

/** Without what a goods page adds to them: the shop, its service and its offers. */
type EditedGoods = Omit<
  ShopGoods,
  | 'ShopName'
  | 'ShopLogo'
  | 'MerchType'
  | 'MyFansCount'
  | 'TreasReleaseCount'
  | 'GoodsType'
  | 'ism'
  | 'EnoughFree'
  | 'EnoughOrder'
  | 'ImId'
  | 'open_kfurl'
  | 'open_userid'
>
type EditedChild = Omit<ShopGoodsChild, 'Areas'>

/** The platform sends null for what was never set. */
type Stored<T> = { [Key in keyof T]?: T[Key] | null }

export interface StoredGoods {
  ShopGoods: Stored<EditedGoods>
  ShopGoodsChild: Stored<EditedChild> | null
  ShopGoodsSpec: ShopGoodsSpec[] | null
}

/** Switches go as 1 and 0, inputs as they were typed. */
type Saved<T> = { [Key in keyof T]?: Typed | null }

export interface GoodsSave {
  /** `Id` 0 creates a goods. */
  ShopGoods: Saved<EditedGoods>
  ShopGoodsChild: Saved<EditedChild>
  /** `count1` to `count11`, always 0. */
  ShopGoodsCloud: { goodsId: number; [counter: `count${number}`]: number }
}

export interface GoodsEditingEndpoints {
  /** The platform's categories; the top ones come with the packages of the 柚商 scheme. */
  'BShopInfo/GetShopCategoryInfo': {
    takes: { TypeOne: 1; Id: number | ''; TypeTwo: CategoryDepth }
    answers: {
      Data: { ListShopCategoryInfo: PlatformCategory[] | null; JoinLevelInfo?: SchemePackage[] | null }
    }
  }
  'BShopInfo/GetGoodsInfo': { takes: { Id: number }; answers: { Data: StoredGoods } }
  /** The freight templates of a merchant. */
  'BShopInfo/GetListDispatchInfo': {
    takes: { MerchId: number; DispatchId: number }
    answers: { Data: { ListDispatchInfo: { Id: number; DispatchName: string }[] | null } }
  }
  'BShopInfo/UpdateShopGoods': { takes: GoodsSave; answers: Outcome }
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
