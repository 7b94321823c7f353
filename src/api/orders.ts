// Orders after the checkout, as buyer, team and merchant see and change them.
import type { NoFields, Outcome, Paged, PageRequest } from './reply'

/** An order's `RefundState`; the merchant's pages count `disputed` as open too. */
export const RefundState = {
  none: 0,
  requested: 1,
  refunded: 2,
  disputed: 3,
} as const
export type RefundState = (typeof RefundState)[keyof typeof RefundState]

/** `Rtype` of a refund application. */
export const RefundHandling = {
  moneyOnly: 0,
  withReturn: 1,
  exchange: 2,
} as const
export type RefundHandling = (typeof RefundHandling)[keyof typeof RefundHandling]

/** An order's `OType`. From `phoneTopUp` on it was placed with a partner service. */
export const OrderOrigin = {
  shop: 0,
  otherShop: 1,
  phoneTopUp: 2,
  cinema: 3,
} as const
export type OrderOrigin = (typeof OrderOrigin)[keyof typeof OrderOrigin]

/** Values of an order's `MemberLevel`, which is a kind of order and no member's level. */
export const OrderClass = {
  ordinary: 0,
  /** Not reviewed when its `OrderType` is `ordinary`. */
  unreviewed: 6,
  /** Consumed at a store. */
  atStore: 7,
} as const
export type OrderClass = (typeof OrderClass)[keyof typeof OrderClass]

/** An order's `OrderType`, read together with its `MemberLevel`; a catering order tells by it how it is served. */
export const OrderSubtype = {
  ordinary: 0,
  delivery: 1,
  pickUp: 2,
  dineIn: 3,
} as const
export type OrderSubtype = (typeof OrderSubtype)[keyof typeof OrderSubtype]

/** `state` of the order lists: the index of a tab. For merchants, `toReview` holds the finished orders. */
export const OrderTab = {
  all: 0,
  due: 1,
  toShip: 2,
  toReceive: 3,
  toReview: 4,
  afterSales: 5,
} as const
export type OrderTab = (typeof OrderTab)[keyof typeof OrderTab]

/** `Type` of the buyer's and the team's list. */
export const OrderFilter = {
  all: 1,
  due: 2,
  toShip: 3,
  toReceive: 4,
  toReview: 6,
  afterSales: 9,
} as const
export type OrderFilter = (typeof OrderFilter)[keyof typeof OrderFilter]

/** `TypeTwo` of the merchant's list. */
export const ShopOrderFilter = {
  all: 1,
  due: 2,
  toShip: 3,
  toReceive: 4,
  finished: 5,
  afterSales: 7,
} as const
export type ShopOrderFilter = (typeof ShopOrderFilter)[keyof typeof ShopOrderFilter]

/** `Type` of the commission list. */
export const CommissionFilter = {
  all: 1,
  inTrade: 2,
  cancelled: 3,
} as const
export type CommissionFilter = (typeof CommissionFilter)[keyof typeof CommissionFilter]

/** `SType` of the commission list. */
export const CommissionBusiness = {
  storeManager: 1,
  goods: 2,
  parcels: 3,
  stores: 4,
  packages: 5,
  farm: 6,
  partners: 7,
} as const
export type CommissionBusiness = (typeof CommissionBusiness)[keyof typeof CommissionBusiness]

/** `Type` of `ShopInfo/UpdateOrderOperateInfo`. */
export const OrderOperation = {
  cancel: 1,
  receive: 2,
  deleteForBuyer: 5,
  deleteForMerchant: 6,
  /** The new address awaits the merchant's review. */
  changeAddress: 8,
  /** Into the buyer's wallet. */
  refundLine: 10,
  /** Through the channel by which it was paid. */
  refundAll: 11,
} as const
export type OrderOperation = (typeof OrderOperation)[keyof typeof OrderOperation]

/** `Type` of `ShopInfo/MerchOrderHandle`; `ship` alone is sent as text. */
export const MerchantOperation = {
  cancel: 1,
  ship: '2',
  cancelShipment: 3,
  remark: 4,
  changeFreight: 6,
  /** The supplier's order number, sent in `Remark`. */
  wholesaleNumber: 10,
} as const
export type MerchantOperation = (typeof MerchantOperation)[keyof typeof MerchantOperation]

/** `Status` of an order. The codes rise as it goes on, so they may be compared. */
export const OrderStatus = {
  cancelled: -1,
  /** Waits for its payment. */
  due: 0,
  paid: 1,
  shipped: 2,
  received: 3,
  toReview: 4,
  toRefund: 5,
} as const
export type OrderStatus = (typeof OrderStatus)[keyof typeof OrderStatus]

/** How an order was paid. Trade orders of the selling centre number 8 to 10 differently. */
export const PayType = {
  unpaid: 0,
  balance: 1,
  online: 2,
  onDelivery: 3,
  /** The buyer's balance at the merchant. */
  memberCard: 4,
  cashReceived: 5,
  scannedCode: 6,
  cash: 7,
  /** Shown as 秒杀积分兑换. */
  sellingPoints: 8,
  /** Shown as 秒杀提货. */
  vouchers: 9,
  /** Marked as paid by the platform's staff. */
  staff: 11,
  wechat: 21,
  alipay: 22,
  unionPay: 23,
  /** WeChat Pay, in the official account. */
  officialAccount: 24,
  /** WeChat Pay, in the mini program. */
  miniProgram: 25,
} as const
export type PayType = (typeof PayType)[keyof typeof PayType]

/** The carrier code (`Express`) of goods that the buyer picks up at the store. */
export const pickUpCarrier = 'ZT'

/** The reply of `Profitsharing/OrderProfit` on success; it may also be `true`. */
export const profitShared = 1

/** What every order list and detail reads of an order. */
export interface OrderHead {
  /** Its letters tell the kind of order: see `isKind`. */
  OrderSn: string
  /** An `OrderStatus`. */
  Status: number
  /** An `OrderOrigin`. Partner orders show their `Remark` instead of lines. */
  OType: number
  OrderType: number
  /** See `OrderClass`. */
  MemberLevel: number
  PayType: number
  /** The amount paid or due; also the green points that the order's video earns. */
  Price: number
  /** A `BuyMode`. */
  ism: number
  RefundState: number
  /** The points for its video have been claimed. */
  Islinqu: boolean
  /** Goods of a level package: never refunded. */
  IsJoin: boolean
  /** Refunded only when its first goods may be returned within seven days. */
  IsNineStatrs: boolean
  /** The verification code that the buyer shows at the store. */
  OrderCode: string
  ShopName: string
  ShopLogo: string
  /** The other side in the chat: the seller to the buyer, the buyer to the seller. */
  ImUid: string
  Remark: string

  // Passed unchanged to the refund pages.
  Type: number
  RefundId: number
  orderType: number
  refundType: number
  fozenPrice: number
  DeductCredit1: number
  DeductCredit2: number
  DeductCredit3: number
  DeductCredit4: number
  ExpressCom: string
  ExpressSn: string

  // Only the merchant's lists.
  NickName?: string
  RemarkSaler?: string | null
  IsAliGoods?: boolean
  AliOrderSn?: string | null
  DispatchPrice?: number
  Commission1?: number
  Commission2?: number
  Commission3?: number
  Commission4?: number
}

export interface OrderLine {
  OrderSn: string
  /** 0 when the line has no goods page. */
  GoodsId: number
  Title: string
  Thumb: string
  OptionName: string
  Total: number
  ProductPrice: number
  MemberPrice: number
  /** Green points that the line earns. */
  Price: number
  /** Consumption subsidy that the line earns, for the user in `AgentId1`. */
  Commission1: number
  AgentId1: number
  /** May be returned within seven days without a reason. */
  IsSeven: boolean
  /** The supplier's offer, for wholesale goods. */
  OfferId?: string
  Commission2?: number
  Commission3?: number
  Commission4?: number
}

/** An order with its lines: what lists show. */
export interface OrderUnit {
  InfoMain: OrderHead
  ChildInfo: OrderLine[]
}

export type Recipient = Record<'RealName' | 'Mobile' | 'Province' | 'City' | 'Area' | 'Address', string>

/** The order of a detail page. */
export interface OrderDetail extends OrderHead, Recipient {
  GoodsPrice: number
  /** Freight; 0 is free. */
  DispatchPrice: number
  DiscountPrice: number
  JoinPrice: number
  /** Paid in addition to `Price`. */
  FrozenPrice: number
  CreateTime: string
  PayTime: string
  FinishTime: string
  /** A new address waits for the merchant's approval. */
  IsAddress: boolean
}

/** What the refund application is opened with. */
export type RefundRequest = Pick<
  OrderHead,
  | 'Status'
  | 'OrderSn'
  | 'Price'
  | 'RefundId'
  | 'ExpressSn'
  | 'ExpressCom'
  | 'fozenPrice'
  | 'DeductCredit1'
  | 'DeductCredit2'
  | 'DeductCredit3'
  | 'DeductCredit4'
> & { OrderType: 1; RefundType: 1; PayType?: number }

export interface OrderShop {
  MerchId: number
  ShopName: string
  ShopLogo: string
  ImUid: string
  /** Its customer service on WeChat. */
  open_kfurl: string
  /** Its phone number. */
  Cbtel: string
}

export interface ShopOrder extends OrderDetail {
  MerchId: number
  /** The buyer's phone number. */
  MemberMobile: string
  /** 0: shipped as one parcel. */
  SendType: number
  OrderCost: number
  /** The profit: the amount less cost and commissions. */
  AllOrderCost: number
  /** What profit sharing would pay the merchant now. */
  ProfitAmount: number
}

export interface ShopOrderLine extends OrderLine {
  IsJoin: boolean
  /** Other than 0: this line was refunded. */
  Single_RefundState: number
}

/** One parcel of a split shipment. */
export interface Parcel {
  /** The number under which it is tracked. */
  OrderSn: string
  ExpressCom: string
  ExpressSn: string
  SendTypeGoodsList: Pick<OrderLine, 'Thumb' | 'Title'>[]
}

/** An order line on the shipping page; `Id` is the line's. */
export type SentGoods = Pick<OrderLine, 'Thumb' | 'Title' | 'OfferId'> & { Id: number }

export interface Carrier {
  Name: string
  Express: string
}

export interface Trace {
  /** The waybill number. */
  logisticsBillNo: string
  /** The oldest first. */
  logisticsSteps?: { acceptTime: string; remark: string }[] | null
}

/** A row of the commission list: an order joined with one of its lines. */
export interface TeamOrder
  extends
    Pick<OrderDetail, 'OrderSn' | 'Status' | 'Price' | 'ImUid' | 'CreateTime' | 'PayTime' | 'FinishTime'>,
    Pick<OrderLine, 'GoodsId' | 'Thumb' | 'Title' | 'AgentId1' | 'Commission1'> {
  MerchId: number
  NickName: string
  WeiXin: string
  /** Hides the buyer. */
  Privacy: boolean
  Commission2: number
  /** The reward of the first or second level has been claimed. */
  IsLingqu1: boolean
  IsLingqu2: boolean
  /** Reward eggs of the first and second level. */
  JiDanNum1: number
  JiDanNum2: number
}

export interface OrderPage extends Paged {
  MyOrderListInfoMain: OrderHead[] | null
  MyOrderListChildInfo: OrderLine[] | null
}

/** Every key is always sent; those that an operation doesn't use are empty. */
export interface MerchantOrderFields extends Recipient {
  Type: MerchantOperation
  OrderSn: string
  Express: string
  ExpressCom: string
  ExpressSn: string
  /** One line id as a number, or several joined by ",". */
  GoodsIdList: string | number
  IsSubPackage: number
  AliOrderSn: string
  Remark: string
  DispatchPrice: string | number
  CloseReason: string
}

type OneOrder = { OrderSn: string }

export interface OrdersEndpoints {
  'ShopInfo/GetMyOrderListInfo': {
    takes: PageRequest & { Type: OrderFilter; UserId: number }
    answers: OrderPage
  }
  /** With `SType` it answers `TeamOrderList`, without it heads and lines. */
  'ShopInfo/GetTeamOrderListInfo': {
    takes: PageRequest & { UserId: number } & (
        { Type: OrderFilter } | { Type: CommissionFilter; SType: CommissionBusiness }
      )
    answers: Paged & Partial<OrderPage> & { TeamOrderList?: TeamOrder[] | null }
  }
  /** The merchant's order list. */
  'BShopInfo/GetOrderCountInfo': {
    takes: PageRequest & { TypeTwo: ShopOrderFilter; Condition: string; UserId: number }
    answers: {
      Data: Paged & { ShopOrderMainList: OrderHead[] | null; ShopOrderChildList: OrderLine[] | null }
    }
  }
  'ShopInfo/GetMyOrderDetailsInfo': {
    takes: OneOrder
    answers: Outcome & {
      TotalOrderInfo: OrderDetail
      OrderGoodsInfo: (OrderLine & { DeliveryDay: string })[] | null
      /** The seller first. */
      TotalOrderMerchInfo: OrderShop[] | null
    }
  }
  'ShopInfo/GetOrderDetailsByMerch': {
    takes: OneOrder
    answers: Outcome & {
      ShopOrder: ShopOrder
      MerchShopGoodsListInfo: ShopOrderLine[] | null
      MerchSendTypeListInfo: Parcel[] | null
      MerchDetailsInfo: unknown
    }
  }
  /** In a refund, `Mobile` is the acting user's `ExtensionCode` and `Id` the line's `GoodsId`. */
  'ShopInfo/UpdateOrderOperateInfo': {
    takes: OneOrder &
      Partial<Recipient> & { Type: OrderOperation; Id?: number; OptionName?: string; CloseReason?: string }
    answers: Outcome
  }
  'ShopInfo/MerchOrderHandle': { takes: MerchantOrderFields; answers: Outcome }
  /** Files a refund application. `Imgs`: addresses joined by ",". */
  'ShopInfo/UpdateOrderRefundInfo': {
    takes: Pick<RefundRequest, 'OrderSn' | 'OrderType' | 'RefundType'> &
      Record<'OrderGoodsId' | 'Id' | 'Express' | 'Expresscom' | 'Expresssn', ''> & {
        OrderPrice: number
        ApplyPrice: number
        Rtype: RefundHandling
        Reason: string
        Imgs: string
      }
    answers: Outcome
  }
  /** Urges the seller to ship. */
  'ShopInfo/UrgentDeliveryInfo': { takes: OneOrder; answers: Outcome }
  /** Redeems a buyer's code; `Temp_Data` is the order number. */
  'ShopInfo/GetMyCodeInfo': {
    takes: { MerchId: number; OrderCode: string }
    answers: Outcome & { Temp_Data: string }
  }
  /** Pays the merchant's share of an order; `Type` is its `PayType`. 1 or true is success. */
  'Profitsharing/OrderProfit': { takes: OneOrder & { Type: number }; answers: number | boolean }
  'ShopInfo/GetShopGoodsSendInfo': {
    takes: OneOrder
    answers: Outcome & {
      ShopGoodsSendInfo: Recipient
      ShopGoodsNoSendList: SentGoods[] | null
      ShopGoodsSendOkList: SentGoods[] | null
    }
  }
  'BShopInfo/GetExpressInfo': {
    takes: NoFields
    answers: Outcome & { Data: { ExpressListInfo: Carrier[] | null } }
  }
  /** Parcel tracking; the missing "l" is the platform's. */
  'AliCallBack/ogisticsTraceInfo': {
    takes: OneOrder
    answers: { success: boolean; logisticsTrace?: Trace[] | null; errorMessage?: string }
  }
}
