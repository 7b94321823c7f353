// What buyer and merchant do to an order, after a confirmation dialog.
import { OrderOperation } from '@/api/orders'
import type { Takes } from '@/api'
import { ask } from '@/framework/ask'
import { emit } from '@/framework/page'
import { showToast } from '@/framework/toast'
import { confirmed, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

type Fields = Omit<Takes<'ShopInfo/UpdateOrderOperateInfo'>, 'Type' | 'OrderSn'>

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

const operations = {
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
} satisfies Record<OrderOperation, Operation>

/**
 * True on success. Whatever the outcome, the order pages reload (`Aq`; `Ad` after a change of address),
 * so that they show the server's state after a refusal or a lost answer too.
 */
export async function changeOrder(
  Type: OrderOperation,
  OrderSn: string,
  extra: Fields = {},
): Promise<boolean> {
  const { question, loading, fields, done, showsRefusal }: Operation = operations[Type]
  if (question && !(await ask(question()))) return false
  const request = { Type, OrderSn, ...fields?.(), ...extra }
  const reply = await postUrl('ShopInfo/UpdateOrderOperateInfo', request, { loading })
  emit(Type === OrderOperation.changeAddress && reply?.Result ? 'Ad' : 'Aq', true)
  if (reply?.Result && done) showToast(done, { icon: 'success', duration: 2000 })
  if (reply && !reply.Result && showsRefusal) await confirmed(reply)
  return !!reply?.Result
}
