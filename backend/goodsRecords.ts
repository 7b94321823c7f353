// Goods of the online shops. Texts of JSON (`Thumburls`, `Content`, `ShopGoodsSpec`, `GoodsOption` ...) are kept as sent.

export interface Goods {
  Id: number
  /** The merchant's user id. */
  MerchId: number
  Title: string
  SubTitle: string
  ShortTitle: string
  KeyWords: string
  OriginPlace: string
  Thumb: string
  Thumburls: string
  Video: string
  Content: string
  Unit: string
  /** 0 ordinary, 1 imported, 2 posted from abroad, 3 direct, 4 raru, 5 livestock, 6 water. */
  Type: number
  /** The line kind that cart and order carry: 2 an ordinary one. */
  GoodsType: number

  ProductPrice: number
  CostPrice: number
  MarketPrice: number
  GiveFrozen: number
  GiveMiaoSha: number
  /** Percent of the price that consumption funds may pay. */
  FrozenFree: number
  /** Stock; with options, of all of them together. */
  Total: number
  ShowTotal: number
  /** Stock is taken 0 when ordered, 1 when paid, 2 never. */
  TotalCnf: number
  Sales: number
  MinBuy: number
  MaxBuy: number
  UserMaxBuy: number
  /** Grams. */
  ProductWeight: number
  GoodsSn: string
  ProductSn: string

  HasOption: number
  ShopGoodsSpec: string
  GoodsOption: string
  ShopParam: string

  IsJoin: number
  JoinLevel: number
  IsJoinFl: number
  IsJinPin: number
  JPLevel: number
  FLLevel: number
  JFLevel: number
  IsVip: number
  IsNineStatrs: number
  IsRecommend: number
  IsRecommand: number
  IsNew: number
  IsHot: number
  IsNodisCount: number
  IsJoinZero: number
  IsAliGoods: boolean
  OfferId: string
  /** The goods' own exchange flag. */
  ism: number

  IsSendFree: number
  /** Cash on delivery: 1 yes, 2 no. */
  Cash: number
  Invoice: number
  Quality: number
  IsSeven: number
  PunishMent: number
  CannotRefund: number
  DeliveryDay: string
  /** Days that livestock is reared. */
  RenDay: number

  /** The merchant's own category. */
  ShopCategoryId: number
  /** The platform's categories from the top: home tab, below it, below that. */
  Pcate: number
  Ccate: number
  ThridCcates: number
  Cates: string
  CatesIdList: string
  BuyLevels: string

  /** 1 on sale, 0 off, 4 in the bin. */
  Status: number
  /** 1 once the platform has reviewed it. */
  IsChecked: number
  IsstatusTime: number
  StatustimeStart: string
  StatustimeEnd: string
  HideCommission: number
  DisplayOrder: number
  CreateTime: string

  /** `ShopGoodsChild`: delivery and commission. */
  child: GoodsChild
}

export interface GoodsChild {
  Ispresell: number
  PresellPrice: number
  HasCommission: number
  IsDisCount: number
  IsTime: number
  NocomMission: number
  /** Free shipping from so many pieces, from such an amount; 0 never. */
  Ednum: number
  Edmoney: number
  Edareas: string
  Edareas_Code: string
  /** 0 by template, 1 one price. */
  DispatchType: number
  DispatchPrice: number
  DispatchId: number
  Province: string
  City: string
  Area: string
}

/** Freight of a merchant by region. */
export interface FreightTemplate {
  Id: number
  MerchId: number
  DispatchName: string
  /** By piece or by kilogram. */
  unit: 'piece' | 'kilogram'
  Areas: { cityName: string; firstMoney: number; addMoney: number }[]
}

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

/** Food of a store's menu has ids of its own; the store's pages show and order it. */
export const isMenuLine = ({ GoodsType }: Pick<CartLine, 'GoodsType'>) => GoodsType === 6

export const goodsTables = () => ({
  goods: [] as Goods[],
  freightTemplates: [] as FreightTemplate[],
  cart: [] as CartLine[],
})

const noGoods: Omit<Goods, 'Id' | 'child' | 'CreateTime' | 'MerchId' | 'Title' | 'ProductPrice'> = {
  SubTitle: '',
  ShortTitle: '',
  KeyWords: '',
  OriginPlace: '',
  Thumb: '',
  Thumburls: '[]',
  Video: '',
  Content: '',
  Unit: '件',
  Type: 0,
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
  Cash: 2,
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
  Status: 1,
  IsChecked: 1,
  IsstatusTime: 0,
  StatustimeStart: '',
  StatustimeEnd: '',
  HideCommission: 0,
  DisplayOrder: 0,
}

const noChild: GoodsChild = {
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
  DispatchType: 1,
  DispatchPrice: 0,
  DispatchId: 0,
  Province: '江苏省',
  City: '无锡市',
  Area: '滨湖区',
}

type GivenGoods = Pick<Goods, 'Id' | 'MerchId' | 'Title' | 'ProductPrice' | 'CreateTime'> &
  Partial<Omit<Goods, 'child'>> & { child?: Partial<GoodsChild> }

/** A complete record from the fields that matter. */
export const newGoods = (given: GivenGoods): Goods => ({
  ...noGoods,
  ...given,
  child: { ...noChild, ...given.child },
})
