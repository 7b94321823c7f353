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
import { differenceText } from './shopOrder'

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

/** Looks again after the question: the goods may have been handed over while it stood on the screen. */
async function isUnchanged(order: MerchantOrder): Promise<boolean> {
  const { OrderSn } = order
  const checking = { loading: '正在核对订单', quiet: true }
  const reply = await postUrl('ShopInfo/GetOrderDetailsByMerch', { OrderSn }, checking)
  const now = answerOf(reply)?.ShopOrder
  if (!now) showNone(problemText(reply))
  else if (basisOf(now) !== basisOf(order)) showNone('订单状态刚刚变化，没有退款，请核对后再操作', longToast)
  else return true
  return false
}

/** `order` is what the page shows. Two options of one goods have the same `GoodsId`. */
export async function refundOrder(order: MerchantOrder, line?: ShopOrderLine): Promise<void> {
  const { OrderSn } = order
  if (!(await ask(differenceText(order, !line) + questionFor(order, line)))) return
  // The platform takes the acting user's key in `Mobile`.
  const who = { OrderSn, Mobile: session.account.ExtensionCode }
  const request = line
    ? { Type: OrderOperation.refundLine, ...who, Id: line.GoodsId, OptionName: line.OptionName }
    : { Type: OrderOperation.refundAll, ...who }
  const isDone = shownBy(OrderSn, ({ ShopOrder, MerchShopGoodsListInfo: lines }) =>
    line
      ? !!lines?.find((one) => one.GoodsId === line.GoodsId && one.OptionName === line.OptionName)
          ?.Single_RefundState
      : ShopOrder?.Status === OrderStatus.cancelled,
  )
  const changed =
    (await isUnchanged(order)) &&
    (await submitChange('ShopInfo/UpdateOrderOperateInfo', request, '正在退款', isDone))
  emit('Aq', changed || { unchanged: OrderSn })
  if (changed) showSuccess('退款成功', 2000)
}
