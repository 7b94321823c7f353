// Refunds: whether a buyer can ask for one, how much is left to pay back, and what the refund pages are opened with.
import { OrderStatus, RefundState, type OrderHead, type OrderLine } from '@/api/orders'
import type { RefundRequest } from '@/api/refunds'
import { subtract } from './money'
import { isKind } from './order'

export const isReceived = ({ Status }: Pick<OrderHead, 'Status'>) =>
  Status === OrderStatus.received || Status === OrderStatus.toReview

/** The buyer's application waits for its decision. */
export const isRefundOpen = ({ RefundState: state }: Pick<OrderHead, 'RefundState'>) =>
  state === RefundState.requested || state === RefundState.disputed

/** Why received goods can't be sent back; empty when they can. */
export function returnRefusal(
  order: Pick<OrderHead, 'OrderSn' | 'IsJoin' | 'IsNineStatrs'>,
  [first]: Pick<OrderLine, 'IsSeven'>[],
): string {
  if (order.IsJoin || order.IsNineStatrs || isKind(order, 'FK')) return '该商品不支持退款服务'
  return first?.IsSeven ? '' : '不支持七天无理由退换服务'
}

/** Yuan that were paid and not paid back yet. */
export const moneyLeft = ({ Price, RefundPrice = 0 }: Pick<OrderHead, 'Price' | 'RefundPrice'>) =>
  Math.max(0, subtract(Price, RefundPrice))

/** A part of the money has come back, and the server tells how much. */
export const isPartlyRefunded = (order: Pick<OrderHead, 'RefundState' | 'Price' | 'RefundPrice'>) =>
  order.RefundState === RefundState.refunded && order.RefundPrice !== undefined && moneyLeft(order) > 0

export const refundRequest = (order: OrderHead): RefundRequest => ({
  Status: isReceived(order) ? OrderStatus.received : order.Status,
  OrderSn: order.OrderSn,
  Price: moneyLeft(order),
  RefundId: order.RefundId,
  ExpressSn: order.ExpressSn,
  ExpressCom: order.ExpressCom,
  fozenPrice: order.fozenPrice,
  DeductCredit1: order.DeductCredit1,
  // What balances paid is paid back last.
  DeductCredit2: order.RefundPrice ? Math.min(order.DeductCredit2, moneyLeft(order)) : order.DeductCredit2,
  DeductCredit3: order.RefundPrice ? Math.min(order.DeductCredit3, moneyLeft(order)) : order.DeductCredit3,
  DeductCredit4: order.DeductCredit4,
  OrderType: 1,
  RefundType: 1,
})

export const refundProgress = (order: OrderHead) => ({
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
