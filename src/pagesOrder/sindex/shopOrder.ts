// The rules that only the merchant's order pages use.
import type { ShopOrder, ShopOrderLine } from '@/api/merchantOrders'
import { OrderStatus, PayType, type OrderHead } from '@/api/orders'
import { add, round2, times } from '@/rules/money'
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
  { Status, IsJoin, IsAliGoods }: Pick<OrderHead, 'Status' | 'IsJoin' | 'IsAliGoods'>,
  line: Pick<ShopOrderLine, 'IsJoin'> | undefined,
  isAdmin: boolean,
) =>
  Status >= OrderStatus.paid &&
  Status <= OrderStatus.received &&
  !IsJoin &&
  (IsAliGoods ? isAdmin : !line?.IsJoin)

export const mayRefundLine = (order: ShopOrder, line: ShopOrderLine, isAdmin: boolean) =>
  !line.Single_RefundState && !isKind(order, 'FK') && mayRefund(order, line, isAdmin)
