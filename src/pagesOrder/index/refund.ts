// Opens an order's refund application, or the progress of one that was already made.
import { RefundState, type OrderHead, type OrderLine } from '@/api/orders'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { isReceived, refundProgress, refundRequest, returnRefusal } from '@/rules/refund'
import { showNone } from '@/framework/toast'

/** `refusal` is shown as a toast instead of opening the application. */
export async function openRefund(
  order: OrderHead,
  lines: OrderLine[],
  refusal = isReceived(order) ? returnRefusal(order, lines) : '',
) {
  if (order.RefundState === RefundState.requested) {
    openPage('pagesOrder/index/applyjd', { a: JSON.stringify(refundProgress(order)) })
  } else if (refusal) showNone(refusal)
  else if (await ask('确认要申请退款吗？')) {
    openPage('pagesOrder/index/applysq', { a: JSON.stringify(refundRequest(order)) })
  }
}
