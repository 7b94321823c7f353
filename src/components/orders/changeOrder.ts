// What buyer and merchant do to an order, after a confirmation dialog.
import { OrderOperation } from '@/api/orders'
import type { Takes } from '@/api'
import { ask } from '@/framework/ask'
import { emit } from '@/framework/page'
import { showSuccess } from '@/framework/toast'
import { submit } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { submitSilently } from './submitSilently'

const path = 'ShopInfo/UpdateOrderOperateInfo'
type Fields = Omit<Takes<typeof path>, 'Type' | 'OrderSn'>

interface Operation {
  question?: () => string
  loading: string
  fields?: () => Fields
  done?: string
  /** A refusal shows its reason in a toast; otherwise the order is only reloaded. */
  showsRefusal?: boolean
}

const removal: Operation = {
  question: () => '确定要删除订单吗？',
  loading: '正在删除',
  fields: () => ({ Id: 0, CloseReason: '小程序点击删除' }),
  done: '订单删除成功',
}

const refund = (asAdmin: string, asMerchant: string): Operation => ({
  question: () => (session.user.IsAdmin ? asAdmin : asMerchant),
  loading: '正在退款',
  // The platform takes the acting user's key in `Mobile`.
  fields: () => ({ Mobile: session.account.ExtensionCode }),
  done: '退款成功',
  showsRefusal: true,
})

const operations: Record<OrderOperation, Operation> = {
  [OrderOperation.cancel]: {
    question: () => '确定要取消订单吗？',
    loading: '正在取消',
    fields: () => ({ Id: 0, CloseReason: '小程序点击取消' }),
    done: '订单取消成功',
  },
  [OrderOperation.receive]: {
    question: () => '确认已收到货了吗？',
    loading: '正在收货',
    done: '成功确认收货',
  },
  [OrderOperation.deleteForBuyer]: removal,
  [OrderOperation.deleteForMerchant]: removal,
  [OrderOperation.changeAddress]: { loading: '正在提交' },
  [OrderOperation.refundLine]: refund(
    '管理员，确定要退款这一件商品吗？部分退款资金到用户余额中',
    '您确定要申请这一件商品退款吗？部分退款资金到用户余额中',
  ),
  [OrderOperation.refundAll]: refund(
    '管理员，确定要退款吗？一旦退款，该订单资金原路退回到用户支付渠道中',
    '您确定要退款吗？一旦退款，该订单资金原路退回到用户支付渠道中',
  ),
}

/**
 * Resolves with true on success. The order pages reload (`Aq`, or `Ad` after an address change) also
 * after a refusal or a lost answer, so that they show what the server has.
 */
export async function changeOrder(
  Type: OrderOperation,
  OrderSn: string,
  extra: Fields = {},
): Promise<boolean> {
  const { question, loading, fields, done, showsRefusal } = operations[Type]
  if (question && !(await ask(question()))) return false
  const request = { Type, OrderSn, ...fields?.(), ...extra }
  const changed = showsRefusal
    ? !!(await submit(path, request, { loading }))
    : await submitSilently(path, request, loading)
  emit(changed && Type === OrderOperation.changeAddress ? 'Ad' : 'Aq', true)
  if (changed && done) showSuccess(done, 2000)
  return changed
}
