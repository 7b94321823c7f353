// Refunds: whether a buyer can ask for one, and what the refund pages are opened with.
import { OrderStatus, RefundState, type BoughtOrder, type OrderHead, type OrderLine } from '@/api/orders'
import type { RefundRequest } from '@/api/refunds'
import { isKind } from './order'

/** What the buyer's list and the order's own page both tell. */
export type Bought = Pick<OrderHead, keyof OrderHead & keyof BoughtOrder> & Partial<Pick<OrderHead, 'OType'>>

export const isReceived = ({ Status }: Pick<OrderHead, 'Status'>) =>
  Status === OrderStatus.received || Status === OrderStatus.toReview

/** The buyer's application waits for its decision. */
export const isRefundOpen = ({ RefundState: state }: Partial<Pick<OrderHead, 'RefundState'>>) =>
  state === RefundState.requested || state === RefundState.disputed

/** Why received goods can't be sent back; empty when they can. */
export function returnRefusal(
  order: Pick<OrderHead, 'OrderSn' | 'IsJoin' | 'IsNineStatrs'>,
  [first]: Pick<OrderLine, 'IsSeven'>[],
): string {
  if (order.IsJoin || order.IsNineStatrs || isKind(order, 'FK')) return '该商品不支持退款服务'
  return first?.IsSeven ? '' : '不支持七天无理由退换服务'
}

export const refundRequest = (order: Bought): RefundRequest => ({
  Status: isReceived(order) ? OrderStatus.received : order.Status,
  OrderSn: order.OrderSn,
  Price: order.Price,
  RefundId: order.RefundId,
  ExpressSn: order.ExpressSn,
  ExpressCom: order.ExpressCom,
  fozenPrice: order.fozenPrice,
  DeductCredit1: order.DeductCredit1,
  DeductCredit2: order.DeductCredit2,
  DeductCredit3: order.DeductCredit3,
  DeductCredit4: order.DeductCredit4,
  OrderType: 1,
  RefundType: 1,
})

export const refundProgress = (order: Bought) => ({
  Type: order.Type,
  RefundId: order.RefundId,
  orderType: order.orderType,
  refundType: order.refundType,
  fozenPrice: order.fozenPrice,
  DeductCredit2: order.DeductCredit2,
  DeductCredit4: order.DeductCredit4,
  Price: order.Price,
  PayType: order.PayType,
})
