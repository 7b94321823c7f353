// What buyer and merchant do to an order, each step asked before it is sent.
import { ask } from '@/framework/ask'
import { emit } from '@/framework/page'
import { showToast } from '@/framework/toast'
import { postUrl, showNone } from '@/utils/httpClient'
import { session } from '@/utils/session'

interface Operation {
  question?: () => string
  loading: string
  fields?: () => object
  done?: string
  /** The user reads why it was refused; else the order as the server has it must do. */
  tells?: boolean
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
  /** Who pays it back. */
  fields: () => ({ Mobile: session.account.ExtensionCode }),
  done: '退款成功',
  tells: true,
})

/** By the platform's `Type`. */
const operations = {
  1: {
    question: () => '确定要取消订单吗？',
    loading: '正在取消',
    fields: () => ({ Id: 0, CloseReason: '小程序点击取消' }),
    done: '订单取消成功',
  },
  2: { question: () => '确认已收到货了吗？', loading: '正在收货', done: '成功确认收货' },
  /** From the buyer's records, and from the merchant's. */
  5: removal,
  6: removal,
  /** Another delivery address, which the merchant has to agree to. */
  8: { loading: '正在提交' },
  /** One line, with its `GoodsId` as `Id`, into the buyer's wallet. */
  10: refund(
    '管理员，确定要退款这一件商品吗？部分退款资金到用户余额中',
    '您确定要申请这一件商品退款吗？部分退款资金到用户余额中',
  ),
  /** The whole order, to where the money came from. */
  11: refund(
    '管理员，确定要退款吗？一旦退款，该订单资金原路退回到用户支付渠道中',
    '您确定要退款吗？一旦退款，该订单资金原路退回到用户支付渠道中',
  ),
} satisfies Record<number, Operation>

/**
 * True when it is done. Whatever came of it, the pages that show orders read them again (`Aq`; `Ad` after
 * a change of address): after a refusal or a lost answer too, what stands there is what the server has.
 */
export async function changeOrder(
  Type: keyof typeof operations,
  OrderSn: string,
  extra: object = {},
): Promise<boolean> {
  const { question, loading, fields, done, tells }: Operation = operations[Type]
  if (question && !(await ask(question()))) return false
  const request = { Type, OrderSn, ...fields?.(), ...extra }
  const reply = await postUrl('ShopInfo/UpdateOrderOperateInfo', request, { loading })
  emit(Type === 8 && reply?.Result ? 'Ad' : 'Aq', true)
  if (reply?.Result && done) showToast(done, { icon: 'success', duration: 2000 })
  if (reply && !reply.Result && tells) showNone(reply.Info || '操作没有成功，请重试')
  return !!reply?.Result
}
