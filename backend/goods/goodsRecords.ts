// Goods of the online shops. JSON fields (`Thumburls`, `Content`, `ShopGoodsSpec`, `GoodsOption` ...) are kept as sent.
import { menuGoodsType } from '@/api/catering'
import { CashOnDelivery, DispatchKind, GoodsKind, GoodsStatus, reviewPassed } from '@/api/goods'

/** Widens a default, so that its field takes the other codes too. */
const code = (value: number) => value

/** The defaults of a goods. The fields are documented on `ShopGoods`. */
const noGoods = {
  SubTitle: '',
  ShortTitle: '',
  KeyWords: '',
  OriginPlace: '',
  Thumb: '',
  Thumburls: '[]',
  Video: '',
  Content: '',
  Unit: '件',
  Type: code(GoodsKind.ordinary),
  GoodsType: 2,
  CostPrice: 0,
  MarketPrice: 0,
  GiveFrozen: 0,
  GiveMiaoSha: 0,
  FrozenFree: 0,
  Total: 1000,
  ShowTotal: 1,
  TotalCnf: 0,
  Sales: 0,
  MinBuy: 0,
  MaxBuy: 0,
  UserMaxBuy: 0,
  ProductWeight: 0,
  GoodsSn: '',
  ProductSn: '',
  HasOption: 0,
  ShopGoodsSpec: '[]',
  GoodsOption: '[]',
  ShopParam: '[]',
  IsJoin: 0,
  JoinLevel: 0,
  IsJoinFl: 0,
  IsJinPin: 0,
  JPLevel: 0,
  FLLevel: 0,
  JFLevel: 0,
  IsVip: 0,
  IsNineStatrs: 0,
  IsRecommend: 0,
  IsRecommand: 0,
  IsNew: 0,
  IsHot: 0,
  IsNodisCount: 0,
  IsJoinZero: 0,
  IsAliGoods: false,
  OfferId: '',
  ism: 0,
  IsSendFree: 0,
  Cash: code(CashOnDelivery.no),
  Invoice: 0,
  Quality: 1,
  IsSeven: 1,
  PunishMent: 0,
  CannotRefund: 0,
  DeliveryDay: '48小时',
  RenDay: 0,
  ShopCategoryId: 0,
  Pcate: 0,
  Ccate: 0,
  ThridCcates: 0,
  Cates: '[]',
  CatesIdList: '',
  BuyLevels: '[]',
  Status: code(GoodsStatus.onSale),
  IsChecked: code(reviewPassed),
  IsstatusTime: 0,
  StatustimeStart: '',
  StatustimeEnd: '',
  HideCommission: 0,
  DisplayOrder: 0,
}

const noChild = {
  Ispresell: 0,
  PresellPrice: 0,
  HasCommission: 0,
  IsDisCount: 0,
  IsTime: 0,
  NocomMission: 1,
  Ednum: 0,
  Edmoney: 0,
  Edareas: '',
  Edareas_Code: '',
  DispatchType: code(DispatchKind.fixed),
  DispatchPrice: 0,
  DispatchId: 0,
  Province: '江苏省',
  City: '无锡市',
  Area: '滨湖区',
}

/** Delivery and commission: the platform's `ShopGoodsChild`. */
export type GoodsChild = typeof noChild

type GoodsFields = typeof noGoods

export interface Goods extends GoodsFields {
  Id: number
  /** The merchant's user id. */
  MerchId: number
  Title: string
  ProductPrice: number
  CreateTime: string
  child: GoodsChild
}

/** Freight of a merchant by region. */
interface FreightTemplate {
  Id: number
  MerchId: number
  DispatchName: string
  /** By piece or by kilogram. */
  unit: 'piece' | 'kilogram'
  Areas: { cityName: string; firstMoney: number; addMoney: number }[]
}

const onTheFarm: number[] = [GoodsKind.raru, GoodsKind.livestock]

/** Buying or selling it earns a subsidy, unless an offer says otherwise. */
export const isSubsidised = ({ Type, IsJoin, IsJoinZero, IsNineStatrs }: Goods) =>
  !onTheFarm.includes(Type) && !IsJoin && !IsJoinZero && !IsNineStatrs

/** What the user put into the cart: one line for each option of a goods. */
export interface CartLine {
  Id: number
  UserId: number
  GoodsId: number
  MerchId: number
  GoodsType: number
  OptionId: string
  OptionJson: string
  Total: number
  Selected: number
  CreateTime: string
}

/** Food from a store's menu has ids of its own, and only the store's pages order it. */
export const isMenuLine = ({ GoodsType }: Pick<CartLine, 'GoodsType'>) => GoodsType === menuGoodsType

export const goodsTables = () => ({
  goods: [] as Goods[],
  freightTemplates: [] as FreightTemplate[],
  cart: [] as CartLine[],
})

type GivenGoods = Pick<Goods, 'Id' | 'MerchId' | 'Title' | 'ProductPrice' | 'CreateTime'> &
  Partial<Omit<Goods, 'child'>> & { child?: Partial<GoodsChild> }

/** A complete record from the fields that matter. */
export const newGoods = (given: GivenGoods): Goods => ({
  ...noGoods,
  ...given,
  child: { ...noChild, ...given.child },
})
