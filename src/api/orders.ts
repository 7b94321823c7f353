// Orders after the checkout: the codes and records that all sides share, and the buyer's endpoints.
import type { Outcome, Paged, PageRequest } from './reply'

/** An order's `RefundState`; the merchant's pages count `disputed` as open too. */
export const RefundState = {
  none: 0,
  requested: 1,
  refunded: 2,
  disputed: 3,
} as const
export type RefundState = (typeof RefundState)[keyof typeof RefundState]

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

/** `state` of the buyer's and the team's list: the tab that opens. Merchants have `ShopOrderTab`. */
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
/** Then carrier and number have this text. */
export const pickUpName = '到店自提'

/** What only the merchant's list tells of an order. */
interface ShopFacts {
  /** The buyer. */
  NickName: string
  RemarkSaler: string | null
  IsAliGoods: boolean
  AliOrderSn: string | null
  DispatchPrice: number
  Commission1: number
  Commission2: number
  Commission3: number
  Commission4: number
}

/** An order in a list. */
export interface OrderHead extends Partial<ShopFacts> {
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
  /** The amount due, or paid and not paid back since; also the green points that the order's video earns. */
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
  /** The part of `Price` that the wallet paid, when the rest came another way. */
  DeductCredit2: number
  /** What a member card paid. */
  DeductCredit3: number
  DeductCredit4: number
  ExpressCom: string
  ExpressSn: string
}

interface ShopLineFacts {
  /** The supplier's offer, for wholesale goods. */
  OfferId: string
  Commission2: number
  Commission3: number
  Commission4: number
}

export interface OrderLine extends Partial<ShopLineFacts> {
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
}

/** An order with its lines: what lists show. */
export interface OrderUnit {
  InfoMain: OrderHead
  ChildInfo: OrderLine[]
}

export type Recipient = Record<'RealName' | 'Mobile' | 'Province' | 'City' | 'Area' | 'Address', string>

/** The order of a detail page, the buyer's or the merchant's. */
export interface OrderDetail
  extends
    Recipient,
    Pick<OrderHead, 'OrderSn' | 'Status' | 'PayType' | 'Price' | 'ism' | 'IsJoin'>,
    Pick<OrderHead, 'DeductCredit1' | 'DeductCredit2' | 'DeductCredit4' | 'ExpressCom' | 'ExpressSn'> {
  GoodsPrice: number
  /** Freight; 0 is free. */
  DispatchPrice: number
  DiscountPrice: number
  JoinPrice: number
  /** Together with `Price`, what was paid. */
  FrozenPrice: number
  CreateTime: string
  PayTime: string
  FinishTime: string
  /** A new address waits for its review. */
  IsAddress: boolean
}

export interface BoughtOrder
  extends
    OrderDetail,
    Pick<OrderHead, 'MemberLevel' | 'RefundState' | 'IsNineStatrs' | 'OrderCode'>,
    Pick<OrderHead, 'Type' | 'RefundId' | 'orderType' | 'refundType' | 'fozenPrice' | 'DeductCredit3'> {}

export interface BoughtLine extends Pick<
  OrderLine,
  'GoodsId' | 'Thumb' | 'Title' | 'OptionName' | 'ProductPrice' | 'MemberPrice' | 'Total' | 'IsSeven'
> {
  /** The seller's promise: "48小时". */
  DeliveryDay: string
}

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

export interface Trace {
  /** The waybill number. */
  logisticsBillNo: string
  /** The oldest first. */
  logisticsSteps?: { acceptTime: string; remark: string }[] | null
}

export interface OrderPage extends Paged {
  MyOrderListInfoMain: Omit<OrderHead, keyof ShopFacts>[] | null
  MyOrderListChildInfo: Omit<OrderLine, keyof ShopLineFacts>[] | null
}

export type OneOrder = { OrderSn: string }

export interface OrdersEndpoints {
  'ShopInfo/GetMyOrderListInfo': {
    takes: PageRequest & { Type: OrderFilter; UserId: number }
    answers: OrderPage
  }
  'ShopInfo/GetMyOrderDetailsInfo': {
    takes: OneOrder
    answers: Outcome & {
      TotalOrderInfo: BoughtOrder
      OrderGoodsInfo: BoughtLine[] | null
      /** The seller first. */
      TotalOrderMerchInfo: OrderShop[] | null
    }
  }
  /** In a refund, `Mobile` is the acting user's `ExtensionCode` and `Id` the line's `GoodsId`. */
  'ShopInfo/UpdateOrderOperateInfo': {
    takes: OneOrder &
      Partial<Recipient> & { Type: OrderOperation; Id?: number; OptionName?: string; CloseReason?: string }
    answers: Outcome
  }
  /** Urges the seller to ship. */
  'ShopInfo/UrgentDeliveryInfo': { takes: OneOrder; answers: Outcome }
  /** Parcel tracking; the missing "l" is the platform's. */
  'AliCallBack/ogisticsTraceInfo': {
    takes: OneOrder
    answers: { success: boolean; logisticsTrace?: Trace[] | null; errorMessage?: string }
  }
}
