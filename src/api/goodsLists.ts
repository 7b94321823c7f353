// Lists of goods: feeds, categories, lists by kind, search, and offers of the wholesale marketplace.
import type { Flag, ShopGoodsInfo } from './goods'
import type { MaybeOutcome, Outcome, PageRequest, Paged } from './reply'

/** `Type` of `Public/ShopInfo/GetMiniIndexShopGoodsInfo`. */
export const FeedType = { mall: '1', zone: '6', store: '22' } as const
export type FeedType = (typeof FeedType)[keyof typeof FeedType]

/** `SortId` of the feeds and the lists by kind; some callers send it as text. */
export const GoodsSort = {
  overall: 0,
  newest: 1,
  priceRising: 2,
  priceFalling: 3,
  sales: 4,
  /** The order of a store's own page. */
  store: 23,
} as const
export type GoodsSort = (typeof GoodsSort)[keyof typeof GoodsSort]

/** `SortId` of the search, which numbers its orders differently. */
export const SearchSort = { popular: '1', sales: '2', priceRising: '3', priceFalling: '4' } as const
export type SearchSort = (typeof SearchSort)[keyof typeof SearchSort]

/** `Type` of `ShopInfo/GetSearchGoodsInfo`. */
export const SearchScope = { all: 1, packages: 6 } as const
export type SearchScope = (typeof SearchScope)[keyof typeof SearchScope]

/** The query key `type` of the search pages. */
export const SearchTab = { goods: 0, stores: 1, packages: 2, exchange: 3 } as const
export type SearchTab = (typeof SearchTab)[keyof typeof SearchTab]

/** `Type` of `ShopInfo/GetGoodThingInfo`. */
export const IdeasType = { forSearches: 1, newestPackages: 2 } as const
export type IdeasType = (typeof IdeasType)[keyof typeof IdeasType]

/** The kinds of `Public/ShopInfo/GetShopGoodsInfo` that the app's own pages ask for; links name further ones. */
export const ListKind = {
  greenPackages: 5,
  newcomers: 8,
  brands: 9,
  members: 10,
  cartIdeas: 13,
  sellingTopUp: 21,
  recommended: 22,
} as const
export type ListKind = (typeof ListKind)[keyof typeof ListKind]

/** `Code` of a refused list of wholesale offers. */
export const OffersRefusal = { notReady: 101, noMore: 103 } as const

export interface GoodsCategory {
  Id: number
  TypeName: string
  Thumb: string
}

/** The card of an offer of the wholesale marketplace. */
export interface WholesaleOffer extends ShopGoodsInfo {
  /** False until the offer has been imported as goods. */
  IsAdd?: boolean
  OfferId?: string
  /** The owner of the imported goods. */
  MerchId?: number
  IsJoinZero?: Flag
  minPrice?: number
  maxPrice?: number
  /** The tags of ordinary offers and of premium ones. */
  offerTags?: string[] | null
  serviceList?: { name: string }[] | null
}

/** The same in the supply catalogues, which say less of it. */
export type SupplyOffer = Pick<
  WholesaleOffer,
  | 'Title'
  | 'Thumb'
  | 'Sales'
  | 'ProductPrice'
  | 'CostPrice'
  | 'MarketPrice'
  | 'minPrice'
  | 'maxPrice'
  | 'offerTags'
  | 'serviceList'
  | 'OfferId'
  | 'GoodsId'
  | 'MerchId'
  | 'IsAdd'
  | 'IsJinPin'
  | 'IsJoin'
  | 'IsJoinZero'
  | 'IsVip'
  | 'IsJoinFl'
>

type GoodsCards = Paged & { ShopGoodsInfo: ShopGoodsInfo[] | null }

interface CategoriesRequest {
  /** The top category. */
  Pcate: number | string
  Ccate: ''
  TCcates: ''
  Type: '1'
}

/** The search endpoints spell `pageSize` in lower camel case. */
interface SearchRequest {
  UserId?: number
  PageIndex: number
  pageSize: string
  Condition: string
}

interface Keywords {
  takes: { UserId?: number | ''; Kw: string }
  answers: Outcome & { SearchData: { Kw: string }[] | null }
}

interface OfferList<Offer> {
  /** `offerIds`: offer numbers to filter by, joined by commas. */
  takes: PageRequest & { Condition: string; UserId?: number; offerIds: string }
  answers: Outcome & Paged & { ShopGoodsInfo: Offer[] | null }
}

/** Lists import an offer with the first spelling, the goods page refreshes its goods with the second. */
interface OfferImport {
  takes:
    | { offerId: string; MerchId: number; Pcate: number | string; ThridCcates: string; Sales: number }
    | {
        OfferId: string
        MerchId: number
        PCate?: number
        ThridCcates?: number
        IsSeven?: Flag
        CannotRefund?: Flag
        DeliveryDay?: string
      }
  /** `Id`: the goods made or refreshed. */
  answers: Outcome & { Id: number }
}

export interface GoodsListEndpoints {
  /** The sub-categories of a goods category. */
  'Public/ShopInfo/GetIndexCategory': {
    takes: CategoriesRequest
    answers: { ShopCategoryList: GoodsCategory[] | null }
  }
  /** A feed: the mall or one of its categories, a merchant's store or zone. */
  'Public/ShopInfo/GetMiniIndexShopGoodsInfo': {
    takes: PageRequest & {
      Type: FeedType
      SortId: GoodsSort
      /** The top category and the sub-category; empty for none. */
      Pcate?: number | ''
      TCcates?: number | ''
      Ccate?: ''
      Condition?: string
      UserId?: number
      MerchId?: number
    }
    answers: GoodsCards
  }
  /** The goods of one kind. `Type` is a `ListKind` or what a link names. */
  'Public/ShopInfo/GetShopGoodsInfo': {
    takes: PageRequest & {
      Type: number | string
      SortId: GoodsSort | `${GoodsSort}`
      CatesId: string
      Condition: string
      UserId?: number
    }
    answers: GoodsCards
  }

  'ShopInfo/GetSearchGoodsInfo': {
    takes: SearchRequest & { Type: SearchScope; SortId: SearchSort }
    answers: MaybeOutcome & GoodsCards
  }
  /** The goods below the search field. `Condition`: earlier search texts, joined by commas. */
  'ShopInfo/GetGoodThingInfo': {
    takes: SearchRequest & { Type: IdeasType; SortId: GoodsSort }
    answers: GoodsCards
  }
  /** Suggestions for the text typed so far. */
  'ShopInfo/GetSearchKwInfo': Keywords
  /** Popular search words. */
  'ShopInfo/GetHotKeyWInfo': Keywords

  /** The sub-categories of the supply catalogue. */
  'AliCallBack/GetAliIndexCategory': {
    takes: CategoriesRequest & PageRequest & { UserId: number }
    answers: {
      ShopCategoryList: GoodsCategory[] | null
      IsJoin?: boolean
      IsBoss?: boolean
      TreasReleaseCount?: number
    }
  }
  /** Wholesale offers: for the search, for the supply catalogue, and the premium ones. */
  'AliCallBack/GetSearchAliIndexShopGoodsInfo': OfferList<WholesaleOffer>
  'AliCallBack/GetAliIndexShopGoodsInfo': OfferList<SupplyOffer>
  'AliCallBack/GetAliJingPinShopGoodsInfo': OfferList<SupplyOffer>
  /** Imports an offer as goods or refreshes them; the second as premium goods (`IsJinPin`). */
  'AliCallBack/ProductInfo': OfferImport
  'AliCallBack/JingpingProductInfo': OfferImport
}
