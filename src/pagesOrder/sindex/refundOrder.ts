// The merchant pays a buyer back: the whole order, or one goods of it.
import type { MerchantOrder, ShopOrderLine } from '@/api/merchantOrders'
import { OrderOperation, OrderStatus, PayType } from '@/api/orders'
import { submitChange } from '@/components/orders/submitChange'
import { ask } from '@/framework/ask'
import { emit } from '@/framework/page'
import { longToast, showNone, showSuccess } from '@/framework/toast'
import { answerOf, postUrl, problemText } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { shownBy } from '../merchantOrder'
import { differenceText, mayRefund, mayRefundLine } from './shopOrder'

function questionFor({ PayType: paidBy }: MerchantOrder, line?: ShopOrderLine): string {
  const { IsAdmin } = session.user
  const whole = '要退款吗？一旦退款，该订单资金原路退回到用户支付渠道中'
  if (!line) return (IsAdmin ? '管理员，确定' : '您确定') + whole
  const balance = paidBy === PayType.memberCard ? '会员卡余额' : '余额'
  // All pieces of the line are paid back.
  const goods = line.Total > 1 ? `这一商品（共${line.Total}件）` : '这一件商品'
  return `${IsAdmin ? `管理员，确定要退款${goods}` : `您确定要申请${goods}退款`}吗？部分退款资金到用户${balance}中`
}

/** What the merchant decides on: whether the goods are still there, and how much the buyer asks for. */
const basisOf = ({ Status, Price, Rtype, ApplyPrice }: MerchantOrder) =>
  [Status, Price, Rtype, ApplyPrice].join()

/** Two options of one goods have the same `GoodsId`. */
const isSame = (line: ShopOrderLine) => (other: ShopOrderLine) =>
  other.GoodsId === line.GoodsId && other.OptionName === line.OptionName

/** Whether the order, or this goods of it, can still be paid back. */
function isRefundable(order: MerchantOrder, lines: ShopOrderLine[], line?: ShopOrderLine): boolean {
  const { IsAdmin } = session.user
  return line
    ? lines.filter(isSame(line)).some((one) => mayRefundLine(order, one, IsAdmin))
    : mayRefund(order, lines[0], IsAdmin)
}

const tellOfChange = () => showNone('订单状态刚刚变化，没有退款，请核对后再操作', longToast)

/** Looks again after the question: the goods may have been handed over while it stood on the screen. */
async function isUnchanged(order: MerchantOrder, line?: ShopOrderLine): Promise<boolean> {
  const { OrderSn } = order
  const checking = { loading: '正在核对订单', quiet: true }
  const reply = await postUrl('ShopInfo/GetOrderDetailsByMerch', { OrderSn }, checking)
  const { ShopOrder: now, MerchShopGoodsListInfo: lines } = answerOf(reply) ?? {}
  if (!now) showNone(problemText(reply))
  else if (basisOf(now) !== basisOf(order) || !isRefundable(now, lines ?? [], line)) tellOfChange()
  else return true
  return false
}

/** `order` and its `lines` are what the page shows. */
export async function refundOrder(
  order: MerchantOrder,
  lines: ShopOrderLine[],
  line?: ShopOrderLine,
): Promise<void> {
  if (!isRefundable(order, lines, line)) return tellOfChange()
  const { OrderSn } = order
  if (!(await ask(differenceText(order, !line) + questionFor(order, line)))) return
  // The platform takes the acting user's key in `Mobile`.
  const who = { OrderSn, Mobile: session.account.ExtensionCode }
  const request = line
    ? { Type: OrderOperation.refundLine, ...who, Id: line.GoodsId, OptionName: line.OptionName }
    : { Type: OrderOperation.refundAll, ...who }
  const isDone = shownBy(OrderSn, ({ ShopOrder, MerchShopGoodsListInfo: now }) =>
    line ? !!now?.find(isSame(line))?.Single_RefundState : ShopOrder?.Status === OrderStatus.cancelled,
  )
  const changed =
    (await isUnchanged(order, line)) &&
    (await submitChange('ShopInfo/UpdateOrderOperateInfo', request, '正在退款', isDone))
  emit('Aq', changed || { unchanged: OrderSn })
  if (changed) showSuccess('退款成功', 2000)
}
