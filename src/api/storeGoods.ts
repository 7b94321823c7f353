// Goods of stores and of the selling centre, and the merchants' own categories for goods of every kind.
import type { Flag, ShopGoods } from './goods'
import type { Typed } from './goodsSpecs'
import type { Outcome } from './reply'

/** `IsCell`: whose goods and categories a call means. */
export const GoodsFamily = { store: 0, selling: 1 } as const
export type GoodsFamily = (typeof GoodsFamily)[keyof typeof GoodsFamily]

/** `Type` of `StoreInfo/GetCashierGoodsCategoryInfo`. */
export const CashierList = { categories: 1, goodsOfCategory: 2 } as const
export type CashierList = (typeof CashierList)[keyof typeof CashierList]

/** `Type` of `StoreInfo/DeleteCashierGoodsInfo`. */
export const CashierDeletion = { category: 1, goods: 2 } as const
export type CashierDeletion = (typeof CashierDeletion)[keyof typeof CashierDeletion]

/** Ids of the platform's own categories and goods, which no merchant deletes. */
export const fixedIds: readonly number[] = [-1, 116, 117]

/** `Total` of a store goods that never sells out. */
export const unlimitedStock = -1

export interface StoreGoodsCategory {
  Id: number
  CateName: string
  /** Shown to customers. */
  Status: Flag
  DisplayOrder: Typed
  ParentId: number
  CategoryImg: string
}

/** `Id` is empty for a new category. */
export type CategoryDraft = Omit<StoreGoodsCategory, 'Id'> & { Id: number | '' }

/** A goods of a store's cashier and menu, or of the selling centre. */
export interface CashierGoods {
  Id: number
  MerchId: number
  Title: string
  image: string
  /** 0 for none. */
  CategoryId: number
  /** The selling zone, 1 to 3; selling goods only. */
  CellgoryId?: number
  /** JSON: { addImageList: the detail pictures' addresses, content: the description }. */
  Content: string

  ProductPrice: number
  CostPrice: number
  /** The service fee of a sale: price less cost. */
  InCome: number
  NinePrice: number
  PackingCharges: number
  /** Grams. */
  Height: number
  /** Pieces in stock, or `unlimitedStock`. */
  Total: number
  GoodsSn: string
  /** The barcode. */
  ProductSn: string
  DisplayOrder: number

  HasOption: Flag
  /** JSON: a list of `ShopGoodsSpec`. */
  ShopGoodsSpec: string
  /** JSON: rows of `GoodsOption`. */
  GoodsOption: string

  /** On sale. */
  Status: Flag
  /** On: it takes part in distribution, despite the name. */
  NocomMission?: Flag
  /** Cash on delivery. */
  Cash: Flag
  Invoice: Flag
  /** Gives the first store-manager level. */
  IsVip: Flag
  /** A franchise goods (加盟商品). */
  IsJoin: Flag
  /** 七曜创业. */
  IsNineStatrs: Flag
  IsNew: Flag
  IsSign: Flag
  IsHot: Flag
  IsRecommand: Flag
  Parcel: Flag
  ShopSales: Flag
  GroupStartTime: string
  GroupEndTime: string
  MealContent: string
  ShopNotice: string
  /** A list, or its JSON text; always sent as text. */
  BuyLevels?: string | unknown[] | null
}

type TypedField = 'ProductPrice' | 'CostPrice' | 'PackingCharges' | 'Height' | 'Total' | 'DisplayOrder'

/** `Id` 0 adds a goods. */
export type SentCashierGoods = Omit<CashierGoods, TypedField> & Record<TypedField, Typed>

export type CashierGoodsLine = Pick<
  CashierGoods,
  'Id' | 'image' | 'Title' | 'CategoryId' | 'ProductPrice' | 'CostPrice' | 'InCome'
> & {
  /** Sold this month. */
  Sales: number
  Status?: Flag
}

export type OnlineGoodsLine = Pick<
  ShopGoods,
  'Id' | 'Thumb' | 'Title' | 'Sales' | 'ProductPrice' | 'CostPrice' | 'ShopCategoryId'
> & { Status?: Flag }

export type CategoryName = Pick<StoreGoodsCategory, 'Id' | 'CateName'>

export interface StoreGoodsEndpoints {
  /** `Id` is a category. Refused for a merchant without a store. */
  'StoreInfo/GetCashierGoodsCategoryInfo': {
    takes: { Type: CashierList; MerchId: number; Id: number | ''; IsCell: GoodsFamily }
    answers: Outcome & {
      CashierGoodsCategoryInfo?: StoreGoodsCategory[] | null
      CashierGoodsListInfo: CashierGoodsLine[] | null
      /** The store may offer group purchases. */
      ShopSales?: Flag
    }
  }
  'ShopInfo/UpdateCashierGoodsCategoryInfo': {
    takes: CategoryDraft & { UserId: number; IsCell: GoodsFamily }
    answers: Outcome
  }
  /** Without `IsCell` it deletes a category of the online shop. */
  'StoreInfo/DeleteCashierGoodsInfo': {
    takes: { Id: number; Type: CashierDeletion; UserId: number; IsCell?: GoodsFamily }
    answers: Outcome
  }
  'ShopInfo/GetStoreCategoryInfo': {
    takes: { MerchId: number; IsCell: GoodsFamily }
    answers: { ShopGoodsCategoryListInfo: CategoryName[] | null }
  }
  'StoreInfo/GetCashierGoodsDetailsInfo': {
    takes: { Id: number; IsCell: GoodsFamily }
    answers: { CashierGoodsDetailsInfo: CashierGoods }
  }
  /** Saves a store goods. */
  'StoreInfo/CashierGoods': { takes: SentCashierGoods; answers: Outcome }
  /** Saves a goods of the selling centre. */
  'StoreInfo/CellGoods': { takes: SentCashierGoods; answers: Outcome }

  /** The categories of the merchant's online shop. */
  'ShopInfo/GetShopCategoryInfo': {
    takes: { MerchId: number }
    answers: { ShopGoodsCategoryListInfo: CategoryName[] | null }
  }
  /** The same in full, with all goods of the shop. */
  'ShopInfo/GetShopGoodsCategoryInfo': {
    takes: { MerchId: number }
    answers: Outcome & {
      ShopGoodsCategoryListInfo: StoreGoodsCategory[] | null
      ShopGoodsListInfo: OnlineGoodsLine[] | null
    }
  }
  'ShopInfo/UpdateShopGoodsCategoryInfo': { takes: CategoryDraft & { UserId: number }; answers: Outcome }
}
