// Opens an order's refund application, or the progress of one that was already made.
import { OrderOrigin, OrderStatus, RefundState, type OrderHead, type OrderLine } from '@/api/orders'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { isReceived, refundProgress, refundRequest, returnRefusal } from '@/rules/refund'
import { showNone } from '@/framework/toast'

function refusalOf(order: OrderHead, lines: OrderLine[]): string {
  if (order.OType === OrderOrigin.phoneTopUp) return '该订单不支持退款申请'
  if (order.Status === OrderStatus.shipped) return '运输中，暂不支持申请'
  return isReceived(order) ? returnRefusal(order, lines) : ''
}

export async function openRefund(order: OrderHead, lines: OrderLine[]) {
  const refusal = refusalOf(order, lines)
  if (order.RefundState === RefundState.requested) {
    openPage('pagesOrder/index/applyjd', { a: JSON.stringify(refundProgress(order)) })
  } else if (refusal) showNone(refusal)
  else if (await ask('确认要申请退款吗？')) {
    const request = refundRequest(order)
    // Refunded goods have brought back their part of it, which the order doesn't tell.
    if (lines.some(({ Single_RefundState }) => Single_RefundState)) request.DeductCredit4 = 0
    openPage('pagesOrder/index/applysq', { a: JSON.stringify(request) })
  }
}
