// The goods records as the platform sends them. Amounts in yuan; texts of JSON stay texts.

/** 0 or 1; some replies say it as true or false. */
export type Flag = number | boolean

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
  MerchType: number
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
  /** 0 ordinary, 1 imported, 2 posted from abroad, 3 direct, 4 raru, 5 livestock to adopt, 6 water. */
  Type: number
  /** The line kind that cart and order carry; 2 an ordinary one. */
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
  /** Stock is taken 0 when ordered, 1 when paid, 2 for good. */
  TotalCnf: number
  Sales: number
  /** Least pieces a purchase, most a person with the cart, most a member ever; 0 none. */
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
  /** The platform's categories from the top: home tab, below it, below that. */
  Pcate: number
  Ccate: number
  ThridCcates: string
  CatesIdList: string
  Cates: string
  BuyLevels: string
  /** The goods' own exchange flag. */
  ism: Flag

  IsSendFree: Flag
  /** The shop ships free from an order of `EnoughOrder`. */
  EnoughFree: Flag
  EnoughOrder: number
  /** Cash on delivery: 1 yes, 2 no. */
  Cash: number
  Invoice: Flag
  Quality: Flag
  IsSeven: Flag
  PunishMent: Flag
  CannotRefund: Flag
  DeliveryDay: string
  /** Days of rearing, for goods of type 5. */
  RenDay: number

  /** 1 on sale, 0 off sale, 4 in the bin. */
  Status: number
  IsstatusTime: Flag
  StatustimeStart: string
  StatustimeEnd: string
  HideCommission: Flag
  DisplayOrder: number
  /** 1 once the platform has reviewed it. */
  IsChecked: number

  /** Customer service, by the ways the shop has. */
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
  /** Ships free from so many pieces, from such an amount; 0 never. */
  Ednum: number
  Edmoney: number
  Edareas: string
  Edareas_Code: string
  /** 0 by template, 1 one price. */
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

/** One cell of the matrix of options: a row a value of the first kind, a cell a value of the second. */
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

export type RecommendedGoods = Pick<
  ShopGoods,
  'Id' | 'Title' | 'Thumb' | 'ProductPrice' | 'CostPrice' | 'IsJoin'
>

/** What the goods page holds once its reply is in. The option picker works on the same record. */
export interface GoodsDetail {
  goods: ShopGoods
  child: ShopGoodsChild
  /** The reply's own list; it is empty for some goods that have options. */
  specs: ShopGoodsSpec[]
  recommended: RecommendedGoods[]

  /** Buy mode: 0 ordinary, 1 selling points, 2 vouchers, 3 selling top-up, 4 repurchase, 5 plain price, 7 purchasing. */
  ism: number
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
}

/** A spec kind with its values. */
export interface SpecKind {
  title: string
  values: SpecItem[]
}

/** A JSON text of a goods record; nothing when it is missing or unreadable. */
export function parse<T>(text: string | undefined): T | undefined {
  try {
    return (JSON.parse(text || 'null') as T | null) ?? undefined
  } catch {
    return undefined
  }
}

/** A JSON list of a goods record; empty when it is missing or unreadable. */
export function readList<T>(text: string | undefined): T[] {
  const list = parse<T[]>(text)
  return Array.isArray(list) ? list : []
}

/** The values under their kinds, in order; a third kind is dropped. */
export function specKinds(goods: Pick<ShopGoods, 'HasOption' | 'ShopGoodsSpec'>): SpecKind[] {
  const kinds: SpecKind[] = []
  if (!goods.HasOption) return kinds
  for (const { Title, SpecItem } of readList<ShopGoodsSpec>(goods.ShopGoodsSpec)) {
    const value = parse<SpecItem>(SpecItem)
    if (!value) continue
    const kind = kinds.find(({ title }) => title === Title)
    if (kind) kind.values.push(value)
    else if (kinds.length < 2) kinds.push({ title: Title, values: [value] })
  }
  return kinds
}
