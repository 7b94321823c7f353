// What the server says of an order that is to be paid.
import type { ClickPayInfo } from '@/api/checkout'
import { OrderStatus } from '@/api/orders'
import { ask } from '@/framework/ask'
import { answerOf, isLost, postUrl, problemText } from '@/utils/httpClient'
import { session } from '@/utils/session'
import type { Owed } from './paymentOptions'
import type { Shown } from './paymentState'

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

interface Payable {
  says: Shown
  /** Without it, `why` tells the user. */
  order?: ClickPayInfo
  why: string
}

export async function loadPayable(OrderSn: string, owed?: Owed, loading?: string): Promise<Payable> {
  const asked = { UserId: session.user.Id, OrderSn: owed?.onOrder ?? OrderSn }
  const reply = await postUrl('ShopInfo/GetMyOrderClickPayInfo', asked, { loading, quiet: true })
  const answer = answerOf(reply)
  const why = problemText(reply, '没有查到订单状态，请稍后重试')
  if (!answer) return { says: isLost(reply) ? 'lost' : 'hidden', why }
  // The pay password may have been set on another device.
  if (answer.PayPwdStatus) session.patch({ PayPwdStatus: true })
  const order = { ...blankOrder, ...answer }
  if (owed && (owed.onOrder || !order.Amount)) order.Amount = owed.Amount
  const { Status } = order
  // Whatever comes after the payment is settled. A new status that isn't needs its own case first.
  const says = Status === OrderStatus.due ? 'due' : Status > OrderStatus.due ? 'settled' : 'cancelled'
  return { says, order, why: '' }
}

/** Before somebody pays the order of another one. */
export const agreesToHelp = async (name: string) =>
  !!(await ask(`确定要帮${name}支付该笔订单吗？`, { title: '温馨提示' }))

/** The server doesn't show an order that is wanted once more: the user looks again, orders anew, or stops. */
export async function askAboutHidden(why: string): Promise<'look' | 'order' | 'stop'> {
  // It shows nothing to somebody who has to sign in again.
  if (!session.signedIn) return 'stop'
  const choices = { title: why, ok: '重新查询', cancel: '重新下单' }
  const looks = await ask('订单可能还在，也可能已经支付', choices)
  return looks === undefined ? 'stop' : looks ? 'look' : 'order'
}
