// Orders as the server describes them to buyer, team and merchant. Names are the platform's.

/** What every order list and detail reads of an order. */
export interface OrderHead {
  /** Its letters tell the kind of order: see `isKind`. */
  OrderSn: string
  /** -1 cancelled, 0 due, 1 paid, 2 shipped, from 3 on received; see `stateText`. */
  Status: number
  /** 0 and 1 goods, from 2 on orders with partner services, which have a `Remark` and no lines. */
  OType: number
  OrderType: number
  /** 7 is consumed at a store. */
  MemberLevel: number
  PayType: number
  /** Paid, or to be paid; as many green points for the order's video. */
  Price: number
  /** 0 paid with money, 2 fetched with gift vouchers. */
  ism: number
  /** 0 none asked, 1 asked. */
  RefundState: number
  /** The points for its video have been claimed. */
  Islinqu: boolean
  /** Goods of a level package: never refunded. */
  IsJoin: boolean
  /** Refunded only when its first goods may be returned within seven days. */
  IsNineStatrs: boolean
  /** Shown at the store to get what was ordered. */
  OrderCode: string
  ShopName: string
  ShopLogo: string
  /** The other side in the chat: the seller to the buyer, the buyer to the seller. */
  ImUid: string
  Remark: string

  // Handed on to the refund pages as they are.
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
  /** 0: there is no page of these goods. */
  GoodsId: number
  Title: string
  Thumb: string
  OptionName: string
  Total: number
  ProductPrice: number
  MemberPrice: number
  /** Green points that the line earns. */
  Price: number
  /** Consumption subsidy that the line earns, for whom `AgentId1` names. */
  Commission1: number
  AgentId1: number
  /** May be returned within seven days without a reason. */
  IsSeven: boolean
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

/** The order of a detail page. */
export interface OrderDetail extends OrderHead {
  GoodsPrice: number
  /** Freight; 0 is free. */
  DispatchPrice: number
  DiscountPrice: number
  JoinPrice: number
  /** Paid beside `Price`. */
  FrozenPrice: number
  CreateTime: string
  PayTime: string
  FinishTime: string
  RealName: string
  Mobile: string
  Province: string
  City: string
  Area: string
  Address: string
  /** A new address waits for the merchant's yes. */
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
