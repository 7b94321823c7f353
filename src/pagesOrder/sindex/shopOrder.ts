// What only the seller reads of an order.
import { OrderStatus, PayType } from '@/api/orders'
import { add, round2, times } from '@/rules/money'
import { isKind, type OrderHead, type ShopOrder, type ShopOrderLine } from '@/rules/order'

const strangers: Record<number, string> = {
  [PayType.alipay]: '支付宝用户',
  [PayType.miniProgram]: '小程序用户',
}
export const buyerName = (order: OrderHead) => order.NickName || strangers[order.PayType] || '匿名用户'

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
