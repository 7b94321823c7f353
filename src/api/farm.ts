// The egg farm: subscriptions, the basket, the market between users, and the farm's own goods.
import type { Flag, ShopGoodsInfo } from './goods'
import type { HomeNotice } from './home'
import type { Outcome, Paged, PageRequest } from './reply'

export const farmMerchant = 38615
/** The goods whose purchase makes a farm owner. */
export const henPackage = 54

/** One share of a subscription, and how many an order and a user may have. */
export const eggShare = { eggs: 365, price: 200, mostPerOrder: 20, mostPerUser: 100 } as const
/** Yuan per egg on the market. */
export const eggPrice = { lowest: 0.5, usual: 0.65, highest: 1.5 } as const
export const mostEggsPerPurchase = 3000

/** A parcel of eggs is an order of these goods in buy mode `ism`; only packing and freight are paid. */
export const eggParcel = { GoodsId: 60, ism: 6, worthPerEgg: 0.5, gramsPerEgg: 30 } as const
export const packings = [
  { name: '精品包装', fee: 4 },
  { name: '礼盒包装', fee: 6 },
] as const

/** `EType` of the farm state. */
export const FarmView = { home: 1, dispatch: 2, basket: 3 } as const
export type FarmView = (typeof FarmView)[keyof typeof FarmView]

/** `Type` of an egg record. */
export const EggMove = { bought: 1, collected: 2, sold: 3, sent: 4, gift: 5, laid: 6 } as const

/** `Status` of an egg record. `open`: payment is due, or the eggs are on offer. */
export const EggStatus = { cancelled: -1, open: 0, done: 1, returned: 2, finished: 3 } as const

/** `Type` of the egg order list. */
export const EggTab = { bought: 1, sold: 2, collected: 3, sent: 4 } as const
export type EggTab = (typeof EggTab)[keyof typeof EggTab]

export const EggOperation = { cancelPurchase: 1, cancelSale: 2, deletePurchase: 3, deleteSale: 4 } as const

/** `Type` of a sale or purchase that names no offer, and of the offer list. */
export const eggTrade = 1
/** `EType` of the claim of the day's egg. */
export const dailyEgg = 1
/** `Code` of a refused purchase: an earlier one is still unpaid. */
export const purchaseDue = '10056'
/** `isad` of the mini programs' task page that credits feed. */
export const feedTask = 7

export const FarmGoodsType = { all: 1, toBuy: 4, toAdopt: 5, water: 7 } as const
export type FarmGoodsType = (typeof FarmGoodsType)[keyof typeof FarmGoodsType]
export const FarmSort = { standard: 1, sales: 2, price: 3, newest: 4 } as const

export const FarmAgreement = { farm: 2167, sale: 2168, purchase: 2169 } as const

/** What anybody did lately. */
export interface FarmEvent {
  RealName: string | null
  /** An `EggMove`. */
  Type: number
  /** A count of eggs. */
  Price: number
}

/** One of the user's own records, which the basket's state has in their place. */
export interface EggEvent extends FarmEvent {
  Title: string
  Status: number
  CreateTime: string
}

/** What the homes of both farms show. */
export interface FarmState {
  /** The user is a farm owner (农场主). */
  IsNongChang: boolean
  /** Days since the user became a farm owner or subscribed. */
  JoinNongDay: number
  /** Today's eggs are collected. */
  DayIsLingQu: boolean
  /** Eggs to collect today, and collected today. */
  DayLinNum: number
  DayLinQu: number
  /** Eggs subscribed in all, and those of them that were delivered. */
  JidanNum: number
  AllLinNum: number
  /** Eggs in the basket. */
  LinQuNum: number
  /** Grams of feed collected. */
  VideoPrice: number
  /** Holds the number, 1 to 5, of each feed bubble claimed today; "0" for none. */
  LingQuJiSiLiaoLog: string | null
  /** Grams of the five bubbles. */
  jifennum: number[] | null
  TanMu: FarmEvent[] | null
  TuiSong: HomeNotice | null
}

export interface EggFarmState extends FarmState {
  /** Eggs on their way, and sent in all. */
  FaHuoNum: number
  AllFaHuoNum: number
  /** Eggs on offer, and put on sale in all; the yuan of those that were sold. */
  ChuShouNum: number
  AllChuShouNum: number
  AllChuShouPrice: number
  AllBuyNum: number
  AllBuyPrice: number
  TanMu: EggEvent[] | null
}

export interface EggOffer {
  LogNo: string
  Title: string
  /** Yuan per egg. */
  Price: number
  /** Eggs still on offer. */
  FinallyMoney: number
  Type: number
}

export interface EggOrder {
  LogNo: string
  /** An `EggStatus`. */
  Status: number
  /** An `EggMove`. */
  Type: number
  Title: string
  CreateTime: string
  /** A count of eggs. */
  Money: number
  /** Of a sale: the eggs not yet sold. Among the collected eggs, a parcel shows it before its own. */
  FinallyMoney: number
  /** Yuan per egg. */
  RecommendPrice: number
}

/** The farm's lists say less of their goods than others do. */
export interface FarmGoods extends Pick<
  ShopGoodsInfo,
  | 'Id'
  | 'Thumb'
  | 'Title'
  | 'ProductPrice'
  | 'CostPrice'
  | 'Sales'
  | 'Total'
  | 'Unit'
  | 'IsHot'
  | 'JinPin'
  | 'IsNew'
  | 'IsSendFree'
  | 'IsVip'
> {
  /** A `FarmGoodsType`. */
  Type: number
}

/** The farm has a monitor camera; a live stream. */
export type FarmSettings = Partial<Record<'IsJianKong' | 'IsZhiBo', Flag>>

export interface LiveFarm {
  /** The owner, whose store page it opens. */
  UserId: number
  ShopLogo: string | null
  ShopName: string
  /** JSON: texts that say what the farm offers. */
  NsellList: string | null
  /** JSON: `FarmSettings`. */
  NSetList: string | null
}

interface StateCall<State> {
  takes: { UserId: number; EType: FarmView; IsApp?: true; PageIndex?: number }
  answers: State
}

interface Trade {
  UserId: number
  Type: number
  Num: number | string
  Price: number
}

export interface FarmEndpoints {
  'UserInfo/GetChiJiInfo': StateCall<EggFarmState>
  /** The state of the water farm. */
  'UserInfo/GetYozShuiInfo': StateCall<FarmState>
  /** Collects the day's eggs. */
  'UserInfo/GetNongLinQuInfo': { takes: { UserId: number; EType: number }; answers: Outcome }
  /** Orders `Num` shares; `Temp_Data_One` is the order's number. */
  'UserInfo/GetJoinNongInfo': {
    takes: { UserId: number; ShareId: number; Num: number | string }
    answers: Outcome & { Temp_Data_One: string }
  }
  'UserInfo/GetSellJidanListInfo': {
    takes: PageRequest & { UserId: number; Type: number }
    answers: Paged & { marketList: EggOffer[] | null }
  }
  /** Puts eggs of the basket on offer. */
  'UserInfo/GetSellJidanInfo': { takes: Trade; answers: Outcome }
  /** Buys from the offer `OrderSn`, or without one at the buyer's own price. */
  'UserInfo/GetBuyJidanInfo': {
    takes: Trade & { OrderSn: string }
    answers: Outcome & { Temp_Data_One: string }
  }
  'UserInfo/GetJidanOrderlistInfo': {
    takes: { UserId: number; Type: EggTab; PageIndex: number }
    answers: Paged & { marketList: EggOrder[] | null }
  }
  /** `Type` is an `EggOperation`. */
  'ShopInfo/UpdateJdOrderInfo': {
    takes: { Type: number; OrderSn: string; CloseReason: string }
    answers: Outcome
  }
  'UserInfo/GetJidanNongList': {
    takes: PageRequest & { UserId: number }
    answers: Paged & { NongList: LiveFarm[] | null }
  }
  'Public/ShopInfo/GetJidangoodsListInfo': {
    takes: PageRequest & { UserId: number; Type: number | string; DType: 1; Sort: number; Condition: string }
    answers: Paged & { GoodsList: FarmGoods[] | null }
  }
}
