import type { MerchantType } from './merchant'
// Goods records and the endpoints of the goods page. Amounts are in yuan; JSON fields arrive as strings.

/** 0 or 1; some replies send true or false. */
export type Flag = number | boolean

/** `ism` of a page or an order: how the goods are priced and paid. */
export const BuyMode = {
  ordinary: 0,
  /** Exchange with selling points (带货积分). */
  sellingPoints: 1,
  /** Pick-up with points vouchers (积分礼券). */
  vouchers: 2,
  /** Selling top-up (带货充值). */
  topUp: 3,
  /** An agent buys a package again. */
  repurchase: 4,
  /** `ProductPrice`, without a member discount. */
  plainPrice: 5,
  /** Purchasing (采购) of consumer-merchant goods; its order is an ordinary one. */
  purchasing: 7,
} as const
export type BuyMode = (typeof BuyMode)[keyof typeof BuyMode]

/** A goods of 1 yuan costs so many points vouchers. */
export const vouchersPerYuan = 10

/** `Type` of a goods. */
export const GoodsKind = {
  ordinary: 0,
  imported: 1,
  directMail: 2,
  directSupply: 3,
  raru: 4,
  /** Livestock to adopt (认养禽畜). */
  livestock: 5,
  water: 6,
} as const

/** `Status` of a goods. */
export const GoodsStatus = { offSale: 0, onSale: 1, inBin: 4 } as const

/** `IsChecked` of a goods that has passed the platform's review. */
export const reviewPassed = 1

/** `Cash` of a goods. */
export const CashOnDelivery = { yes: 1, no: 2 } as const

/** `DispatchType` of a goods: where its freight comes from. */
export const DispatchKind = { template: 0, fixed: 1 } as const

/** The card of every goods list. */
export interface ShopGoodsInfo {
  Id: number
  Title: string
  Thumb: string
  ProductPrice: number
  CostPrice: number
  MarketPrice: number
  Sales: number
  /** Pieces in stock. */
  Total: number
  Unit: string | null
  IsHot?: Flag
  JinPin?: Flag
  IsNew?: Flag
  IsSendFree?: Flag
  /** For members. */
  IsVip?: Flag
  /** Boutique goods: `MarketPrice` comes on top of some prices. */
  IsJinPin?: Flag
  /** From the wholesale marketplace. */
  IsAliGoods?: Flag
  /** A package of the 柚商 scheme. */
  IsJoin?: Flag
  IsJoinFl?: Flag
  /** Points vouchers given with a purchase. */
  GiveMiaoSha?: number
  /** The goods' own exchange flag. */
  ism?: Flag
  /** Its buyer earns a subsidy, unless it is 0. */
  GetM?: Flag
  GoodsId?: number
}

/** A goods with all that its page, the cart and the editors read. */
export interface ShopGoods {
  Id: number
  /** The merchant's user id. */
  MerchId: number
  ShopName: string
  ShopLogo: string
  MerchType: MerchantType
  MyFansCount: number
  TreasReleaseCount: number

  Title: string
  /** Rich text. */
  SubTitle: string
  ShortTitle: string
  KeyWords: string
  OriginPlace: string
  Thumb: string
  /** JSON: the pictures' addresses. */
  Thumburls: string
  Video: string
  /** JSON: { content: JSON of the detail pictures' addresses, title: the description }. */
  Content: string
  Unit: string
  /** A `GoodsKind`. */
  Type: number
  /** The line kind that cart and order carry; 2 is an ordinary line. */
  GoodsType: number

  ProductPrice: number
  CostPrice: number
  MarketPrice: number
  /** Consumption funds given with a purchase. */
  GiveFrozen: number
  /** Points vouchers given with a purchase. */
  GiveMiaoSha: number
  /** Percent of the price that consumption funds may pay. */
  FrozenFree: number

  /** Stock of goods without options. */
  Total: number
  ShowTotal: Flag
  /** When stock is taken: a `StockRule`. */
  TotalCnf: number
  Sales: number
  /** Minimum per purchase, maximum per person (cart included), maximum per member in total; 0 is no limit. */
  MinBuy: number
  MaxBuy: number
  UserMaxBuy: number
  /** Grams a piece, for goods without options. */
  ProductWeight: number
  GoodsSn: string
  ProductSn: string

  HasOption: Flag
  /** JSON: a list of `ShopGoodsSpec`. */
  ShopGoodsSpec: string
  /** JSON: rows of `GoodsOption`. */
  GoodsOption: string
  ShopParam: string

  /** A package of the 柚商 scheme, which opens `JoinLevel`. */
  IsJoin: Flag
  JoinLevel: number
  /** For agents of the scheme only. */
  IsJoinFl: Flag
  /** Boutique goods. */
  IsJinPin: Flag
  JPLevel: number
  FLLevel: number
  JFLevel: number
  /** Gives the first store-manager level. */
  IsVip: Flag
  IsNineStatrs: Flag
  IsRecommend: Flag
  IsRecommand: Flag
  IsNew: Flag
  IsHot: Flag
  IsNodisCount: Flag
  IsJoinZero: Flag
  /** From the wholesale marketplace. */
  IsAliGoods: Flag
  OfferId: string
  /** The merchant's own category. */
  ShopCategoryId: number
  /** The platform's categories: first level (the home tab's), second and third. */
  Pcate: number
  Ccate: number
  ThridCcates: number
  CatesIdList: string
  Cates: string
  BuyLevels: string
  /** The goods' own exchange flag. */
  ism: Flag

  IsSendFree: Flag
  /** The shop ships free from an order of `EnoughOrder`. */
  EnoughFree: Flag
  EnoughOrder: number
  /** A `CashOnDelivery`. */
  Cash: number
  Invoice: Flag
  Quality: Flag
  IsSeven: Flag
  PunishMent: Flag
  CannotRefund: Flag
  DeliveryDay: string
  /** Days of rearing, for livestock. */
  RenDay: number

  /** A `GoodsStatus`. */
  Status: number
  IsstatusTime: Flag
  StatustimeStart: string
  StatustimeEnd: string
  HideCommission: Flag
  DisplayOrder: number
  /** `reviewPassed` once the platform has approved it. */
  IsChecked: number

  /** Customer service: chat id, WeChat service link, WeChat Work contact. Any may be empty. */
  ImId: string
  open_kfurl: string
  open_userid: string
}

/** Delivery and commission of the same goods. */
export interface ShopGoodsChild {
  Id: number
  Ispresell: Flag
  PresellPrice: number
  HasCommission: Flag
  IsDisCount: Flag
  IsTime: Flag
  NocomMission: number
  /** Ships free from this many pieces, or from this amount; 0 is never. */
  Ednum: number
  Edmoney: number
  Edareas: string
  Edareas_Code: string
  /** A `DispatchKind`. */
  DispatchType: number
  DispatchPrice: number
  DispatchId: number
  /** Where it ships from. */
  Province: string
  City: string
  Area: string
  /** JSON: a list of `FreightArea`. */
  Areas?: string
}

export interface FreightArea {
  /** Names provinces, or holds "全国". */
  cityName: string | null
  firstMoney: number
  addMoney: number
}

/** How the freight of one goods is worked out. */
export interface FreightRule {
  GoodsId: number
  /** The carrier's name. */
  DispatchName?: string
  /** True: the fixed `DispatchPrice`, whatever the destination. */
  Type: Flag
  DispatchPrice: number
  IsSendFree: Flag
  /** Free for a line worth at least `EnoughOrder`. */
  EnoughFree: Flag
  EnoughOrder: number
  /** Free from this many pieces on; 0 is never. */
  Ednum: number
  /** True: the template counts pieces; false: kilograms. The record of a goods doesn't say it. */
  CalculateType?: Flag
  /** JSON: a list of `FreightArea`. */
  Areas: string
}

/** One value of a spec kind. */
export interface ShopGoodsSpec {
  /** The kind: 颜色, 尺码. */
  Title: string
  /** JSON of a `SpecItem`. */
  SpecItem: string
  /** 1 or 2: the number of the kind. */
  displayorder: number
}

export interface SpecItem {
  content: string
  url: string
}

/** One cell of the matrix of options: one row per value of the first kind, one cell per value of the second. */
export interface GoodsOption {
  params1Title: string
  /** JSON of a `SpecItem`. */
  params1Content: string
  params2Title?: string
  params2Content?: string
  /** The values' texts one after the other: 红XL. */
  paramsId: string
  ProductPrice: number | string
  CostPrice: number | string
  MarketPrice: number | string
  Stock: number | string
  /** Grams. */
  weight: number | string
}

export type RecommendedEntry = Pick<
  ShopGoods,
  'Id' | 'Title' | 'Thumb' | 'ProductPrice' | 'CostPrice' | 'IsJoin'
>

/** What the goods page holds once its reply is in. The option picker works on the same record. */
export interface GoodsDetail {
  goods: ShopGoods
  child: ShopGoodsChild
  /** The reply's own list; it is empty for some goods that have options. */
  specs: ShopGoodsSpec[]
  recommended: RecommendedEntry[]

  ism: BuyMode
  ismorder?: string
  /** The referrer; 0 none. */
  shareid: number
  /** "friend" for a visitor who came by a shared card. */
  from: string

  /** Collected by the viewer. */
  isFollow: boolean
  /** Pieces that count against `UserMaxBuy`, and those in the viewer's cart. */
  CanBuy: number
  CartNum: number

  /** The viewer in the 柚商 scheme of the goods' merchant. */
  IsJoin: boolean
  JoinLevel: number
  /** Holds the green package and has sold `LvseNum` of it. */
  IsLvse: boolean
  LvseNum: number
  /** Percent off for members of the scheme. */
  JoinPrice: number
  /** What the goods says of it, until the checkout's own rule is there; visitors aren't told that. */
  freight: FreightRule
  /** Where the freight is counted to: the checkout's address, else the viewer's region; empty while unknown. */
  region: Record<'province' | 'city' | 'town', string>
  /** The viewer has picked another one here, which stays. */
  isRegionPicked?: boolean
}

interface GoodsPageReply {
  ShopGoods: ShopGoods
  ShopGoodsChild: ShopGoodsChild
  ShopGoodsSpec: ShopGoodsSpec[] | null
  ShopRecommend: RecommendedEntry[] | null
  /** The viewer belongs to the 柚商 scheme. */
  IsJoin: boolean
  JoinLevel: number
  isFollow: boolean
  CanBuy: number
  CartNum: number
}

export interface GoodsEndpoints {
  /** `ShareId` is the referrer. */
  'ShopInfo/GetShopGoodsDetails': {
    takes: { UserId: number; ShareId: number; Id: number }
    answers: GoodsPageReply
  }
  /** The same for a viewer who is not signed in. */
  'Public/ShopInfo/GetShareShopGoodsDetails': {
    takes: { ShareId: number; Id: number }
    answers: GoodsPageReply
  }
  /** The goods of the share builder. `IsJoin` here means that the user may share it. */
  'ShopInfo/GetShareShopGoods': {
    takes: { UserId: number; ShareId: number; Id: number }
    answers: { ShopGoods: ShopGoods; IsJoin: boolean }
  }
  /** The offer of the day. */
  'Public/UserInfo/GetGoods': {
    takes: { Type?: number | string; UserId?: number }
    answers: Pick<ShopGoods, 'Id' | 'ShortTitle' | 'Thumb' | 'ProductPrice' | 'CostPrice'>
  }
}
