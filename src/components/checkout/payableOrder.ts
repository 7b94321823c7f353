// What the server says of an order that is to be paid.
import type { ClickPayInfo } from '@/api/checkout'
import { OrderStatus } from '@/api/orders'
import { confirmed, isLost, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'
import type { Owed } from './paymentOptions'

export type PayableState = 'due' | 'paid' | 'cancelled'

/** For fields that a reply leaves out. */
export const blankOrder: ClickPayInfo = {
  Status: OrderStatus.due,
  Amount: 0,
  Balance: 0,
  Merchbalance: 0,
  Frozen_balance: 0,
  PayPwdStatus: false,
  IsMiniPay: false,
  MerchId: 0,
  Temp_Data: '',
}

/** After a toast: `refused` when the server doesn't show it, `lost` without an answer. */
export async function loadPayable(
  OrderSn: string,
  owed?: Owed,
  loading?: string,
): Promise<ClickPayInfo | 'refused' | 'lost'> {
  const asked = { UserId: session.user.Id, OrderSn: owed?.onOrder ?? OrderSn }
  const answer = await postUrl('ShopInfo/GetMyOrderClickPayInfo', asked, { loading, quiet: true })
  const reply = await confirmed(answer, { refused: '没有查到订单状态，请稍后重试' })
  if (!reply) return isLost(answer) ? 'lost' : 'refused'
  // The pay password may have been set on another device.
  if (reply.PayPwdStatus) session.patch({ PayPwdStatus: true })
  const order = { ...blankOrder, ...reply }
  if (owed && (owed.onOrder || !order.Amount)) order.Amount = owed.Amount
  return order
}

export const payableState = ({ Status }: ClickPayInfo): PayableState =>
  Status === OrderStatus.due ? 'due' : Status > OrderStatus.due ? 'paid' : 'cancelled'
