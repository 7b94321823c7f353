// The rules that only the merchant's order pages use.
import type { MerchantOrder, ShopOrderLine } from '@/api/merchantOrders'
import { OrderStatus, PayType, type OrderHead } from '@/api/orders'
import { RefundHandling } from '@/api/refunds'
import { add, round2, times, yuanText } from '@/rules/money'
import { isKind } from '@/rules/order'

const anonymousNames: Record<number, string> = {
  [PayType.alipay]: '支付宝用户',
  [PayType.miniProgram]: '小程序用户',
}
export const buyerName = (order: OrderHead) => order.NickName || anonymousNames[order.PayType] || '匿名用户'

type Commissions = Pick<OrderHead, 'Commission1' | 'Commission2' | 'Commission3' | 'Commission4'>

/** Green points for an order, or for its lines: twice the commissions that it paid. */
export function pointsOf(...paid: Commissions[]): number {
  const commissions = paid.flatMap((one) => [
    one.Commission1,
    one.Commission2,
    one.Commission3,
    one.Commission4,
  ])
  return times(2, round2(add(...commissions.map((amount) => Number(amount) || 0))))
}

/** Paid goods can be paid back; level packages never, wholesale goods by the platform alone. */
export const mayRefund = (
  order: MerchantOrder,
  line: Pick<ShopOrderLine, 'IsJoin'> | undefined,
  isAdmin: boolean,
) =>
  order.Status >= OrderStatus.paid &&
  order.Status <= OrderStatus.received &&
  !order.IsJoin &&
  (order.IsAliGoods ? isAdmin : !line?.IsJoin)

export const mayRefundLine = (order: MerchantOrder, line: ShopOrderLine, isAdmin: boolean) =>
  !line.Single_RefundState && !isKind(order, 'FK') && mayRefund(order, line, isAdmin)

const handlings: Record<number, string> = {
  [RefundHandling.moneyOnly]: '退款',
  [RefundHandling.withReturn]: '退货退款',
  [RefundHandling.exchange]: '换货',
}

/** An open application, where the platform tells it: "买家申请退款￥10". */
export function askedText({ Rtype, ApplyPrice, Price }: MerchantOrder): string {
  if (Rtype === undefined) return ''
  const hasAmount = ApplyPrice !== undefined && Rtype !== RefundHandling.exchange
  return `买家申请${handlings[Rtype]}${hasAmount ? yuanText(Math.min(ApplyPrice, Price)) : ''}`
}

/** The buyer wants a part of the money back, or other goods instead. */
const asksForLess = ({ Rtype, ApplyPrice = Infinity, Price }: MerchantOrder) =>
  Rtype === RefundHandling.exchange || ApplyPrice < Price

const wholeText = ({ Price }: MerchantOrder) => `“订单退款”会退回全部${yuanText(Price)}`

/** Stands before the question of a refund that differs from what the buyer asks for. */
export const differenceText = (order: MerchantOrder, isWhole: boolean): string =>
  asksForLess(order) ? `${askedText(order)}${isWhole ? `，${wholeText(order)}` : ''}。` : ''

/** What the merchant can do about an application. */
export function adviceText(order: MerchantOrder, canRefund: boolean): string {
  if (!canRefund) return '由平台审核处理，请等待结果'
  if (asksForLess(order)) return `由平台审核处理；${wholeText(order)}`
  return order.Rtype === RefundHandling.withReturn ? '收到退货后，请点“订单退款”' : '同意请点“订单退款”'
}
