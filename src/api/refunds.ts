// A buyer's application for a refund, a return or an exchange.
import type { OrderHead } from './orders'
import type { Outcome } from './reply'

/** `Rtype` of a refund application. */
export const RefundHandling = {
  moneyOnly: 0,
  withReturn: 1,
  exchange: 2,
} as const
export type RefundHandling = (typeof RefundHandling)[keyof typeof RefundHandling]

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

/** What the buyer asks for. */
export interface RefundApplication {
  ApplyPrice: number
  /** A `RefundHandling`. */
  Rtype: number
  Reason: string
  /** Addresses joined by ",". */
  Imgs: string
}

export interface RefundEndpoints {
  /** Files a refund application. */
  'ShopInfo/UpdateOrderRefundInfo': {
    takes: Pick<RefundRequest, 'OrderSn' | 'OrderType' | 'RefundType'> &
      Record<'OrderGoodsId' | 'Id' | 'Express' | 'Expresscom' | 'Expresssn', ''> &
      RefundApplication & { OrderPrice: number }
    answers: Outcome
  }
}
