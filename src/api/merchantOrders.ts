// Orders as their merchant lists, ships and settles them.
import type { OneOrder, OrderDetail, OrderHead, OrderLine, Recipient } from './orders'
import type { RefundApplication } from './refunds'
import type { NoFields, Outcome, Paged, PageRequest } from './reply'

/** `state` of the merchant's list: the tab that opens. */
export const ShopOrderTab = {
  all: 0,
  due: 1,
  toShip: 2,
  toReceive: 3,
  finished: 4,
  afterSales: 5,
} as const
export type ShopOrderTab = (typeof ShopOrderTab)[keyof typeof ShopOrderTab]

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

/** The reply of `Profitsharing/OrderProfit` on success; it may also be `true`. */
export const profitShared = 1

/** With the buyer's refund application while it is open, where the platform tells it. */
export interface MerchantOrder extends OrderDetail, Partial<RefundApplication> {
  MerchId: number
  /** The buyer's chat and phone number. */
  ImUid: string
  MemberMobile: string
  IsAliGoods: boolean
  /** 0: shipped as one parcel. */
  SendType: number
  OrderCost: number
  /** The profit: the amount less cost and commissions. */
  AllOrderCost: number
  /** What profit sharing would pay the merchant now. */
  ProfitAmount: number
}

export interface ShopOrderLine extends Pick<
  OrderLine,
  'GoodsId' | 'Thumb' | 'Title' | 'OptionName' | 'ProductPrice' | 'Total'
> {
  IsJoin: boolean
  /** Other than 0: this line was refunded. */
  Single_RefundState: number
}

/** One parcel of a split shipment. */
export interface SentParcel {
  /** The number under which it is tracked, and taken back alone. */
  OrderSn: string
  ExpressCom: string
  ExpressSn: string
  SendTypeGoodsList: Pick<OrderLine, 'Thumb' | 'Title'>[]
}

/** An order line on the shipping page; `Id` is the line's. */
export interface SentGoods extends Pick<OrderLine, 'Thumb' | 'Title' | 'OfferId'> {
  Id: number
}

export interface Carrier {
  Name: string
  Express: string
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

export interface MerchantOrderEndpoints {
  /** The merchant's order list. */
  'BShopInfo/GetOrderCountInfo': {
    takes: PageRequest & { TypeTwo: ShopOrderFilter; Condition: string; UserId: number }
    answers: {
      Data: Paged & { ShopOrderMainList: OrderHead[] | null; ShopOrderChildList: OrderLine[] | null }
    }
  }
  'ShopInfo/GetOrderDetailsByMerch': {
    takes: OneOrder
    answers: Outcome & {
      ShopOrder: MerchantOrder
      MerchShopGoodsListInfo: ShopOrderLine[] | null
      MerchSendTypeListInfo: SentParcel[] | null
      MerchDetailsInfo: unknown
    }
  }
  'ShopInfo/MerchOrderHandle': { takes: MerchantOrderFields; answers: Outcome }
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
}
