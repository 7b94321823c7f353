// Opens an order's refund application, or the progress of one that was already made.
import { OrderOrigin, RefundState, type OrderLine } from '@/api/orders'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { isReceived, refundProgress, refundRequest, returnRefusal, type Bought } from '@/rules/refund'
import { showNone } from '@/framework/toast'

type Line = Pick<OrderLine, 'IsSeven'>

/**
 * Why no refund can be asked for, or an empty text if it can. The rules for returns apply only
 * after the goods were received; a phone top-up is refused in every state.
 */
function refusalOf(order: Bought, lines: Line[]): string {
  if (order.OType === OrderOrigin.phoneTopUp) return '该订单不支持退款申请'
  return isReceived(order) ? returnRefusal(order, lines) : ''
}

/**
 * A request already made goes first, so its progress opens even where a new one would be refused.
 * A caller may pass its own refusal.
 */
export async function openRefund(order: Bought, lines: Line[], refusal = refusalOf(order, lines)) {
  if (order.RefundState === RefundState.requested) {
    openPage('pagesOrder/index/applyjd', { a: JSON.stringify(refundProgress(order)) })
  } else if (refusal) showNone(refusal)
  else if (await ask('确认要申请退款吗？'))
    openPage('pagesOrder/index/applysq', { a: JSON.stringify(refundRequest(order)) })
}
