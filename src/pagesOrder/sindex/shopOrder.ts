// The rules that only the merchant's order pages use.
import type { MerchantOrder, ShopOrderLine } from '@/api/merchantOrders'
import { OrderStatus, PayType, type OrderHead } from '@/api/orders'
import { RefundHandling } from '@/api/refunds'
import { add, round2, times, yuanText } from '@/rules/money'
import { isKind } from '@/rules/order'
import { isRefundOpen, moneyLeft } from '@/rules/refund'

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

/** The buyer wants less than all of the money back, or other goods instead: the platform decides. */
export const asksForLess = (order: MerchantOrder) =>
  isRefundOpen(order) &&
  (order.Rtype === RefundHandling.exchange || (order.ApplyPrice ?? Infinity) < moneyLeft(order))

/**
 * Paid goods can be paid back, but never more than the buyer asks for; level packages never, wholesale goods by the
 * platform alone.
 */
export const mayRefund = (
  order: MerchantOrder,
  line: Pick<ShopOrderLine, 'IsJoin'> | undefined,
  isAdmin: boolean,
) =>
  order.Status >= OrderStatus.paid &&
  order.Status <= OrderStatus.received &&
  !order.IsJoin &&
  (order.IsAliGoods ? isAdmin : !line?.IsJoin) &&
  !asksForLess(order)

export const mayRefundLine = (order: MerchantOrder, line: ShopOrderLine, isAdmin: boolean) =>
  !line.Single_RefundState && !isKind(order, 'FK') && mayRefund(order, line, isAdmin)

const handlings: Record<number, string> = {
  [RefundHandling.moneyOnly]: '退款',
  [RefundHandling.withReturn]: '退货退款',
  [RefundHandling.exchange]: '换货',
}

/** What the buyer asks for, such as "买家申请退款￥10", and what the merchant can do about it. */
export function askedText(order: MerchantOrder, canRefund: boolean): [asked: string, advice: string] {
  const { Rtype = RefundHandling.moneyOnly, ApplyPrice } = order
  const isKnown = ApplyPrice !== undefined && Rtype !== RefundHandling.exchange
  const amount = isKnown ? yuanText(Math.min(ApplyPrice, moneyLeft(order))) : ''
  const advice = !canRefund
    ? '由平台审核处理，请等待结果'
    : ApplyPrice === undefined
      ? '退款前请先与买家确认金额'
      : Rtype === RefundHandling.withReturn
        ? '收到退货后，请点“订单退款”'
        : '同意请点“订单退款”'
  return [`买家申请${handlings[Rtype]}${amount}`, advice]
}
