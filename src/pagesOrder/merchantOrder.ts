// The merchant's operations on an order.
import type { MerchantOperation, MerchantOrder, MerchantOrderFields } from '@/api/merchantOrders'
import { OrderStatus } from '@/api/orders'
import { submitChange } from '@/components/orders/submitChange'
import { ask } from '@/framework/ask'
import { showNone } from '@/framework/toast'
import { answerOf, postUrl, problemText, type AnswerOf } from '@/utils/httpClient'
import { recipientIn } from './recipient'

export type OperationFields = Partial<Omit<MerchantOrderFields, 'Type' | 'OrderSn'>>

/** The server wants every field, also those that an operation doesn't use. */
export const operationRequest = (
  Type: MerchantOperation,
  OrderSn: string,
  fields: OperationFields,
): MerchantOrderFields => ({
  Express: '',
  Address: '',
  GoodsIdList: '',
  City: '',
  OrderSn,
  ExpressSn: '',
  Mobile: '',
  AliOrderSn: '',
  Province: '',
  Remark: '',
  Type,
  Area: '',
  DispatchPrice: '',
  CloseReason: '',
  IsSubPackage: 0,
  RealName: '',
  ExpressCom: '',
  ...fields,
})

const addressOf = (order: MerchantOrder) => Object.values(recipientIn(order)).join()
const stateOf = ({ Status, Rtype }: MerchantOrder) => [Status, Rtype].join()

/** What was changed since the page has read the order, if anything. Nothing is booked for a cancelled one at any time. */
function changeOf(shown: MerchantOrder, now: MerchantOrder, isBooking: boolean): string | undefined {
  const isOther = now.Status === OrderStatus.cancelled || stateOf(now) !== stateOf(shown)
  if (isBooking && isOther) return '订单状态刚刚变化'
  return addressOf(now) === addressOf(shown) ? undefined : '收货地址已经更改'
}

/**
 * Whether a parcel may leave for the address of `shown`. Looks again first: the buyer may have asked for another one, or
 * got it, since the page has read the order. While it waits for its review, a parcel still goes to the old one.
 * A waybill costs money, so `isBooking` stops at a changed state, too, such as a refund. Shipping doesn't: its second try,
 * after a lost answer, has to find the order shipped.
 */
export async function mayLeaveNow(
  shown: MerchantOrder,
  reload: () => Promise<unknown>,
  isBooking = false,
): Promise<boolean> {
  const checking = { loading: '正在核对收货地址', quiet: true }
  const reply = await postUrl('ShopInfo/GetOrderDetailsByMerch', { OrderSn: shown.OrderSn }, checking)
  const now = answerOf(reply)?.ShopOrder
  if (!now) {
    showNone(problemText(reply))
    return false
  }
  const change = changeOf(shown, now, isBooking)
  if (change) {
    await reload()
    showNone(`${change}，请核对后再发货`, 3000)
    return false
  }
  if (!now.IsAddress) return true
  const question = '新的收货地址还在审核，包裹会寄到原来的地址。确定现在发货吗？'
  return !!(await ask(question, { ok: '仍然发货', cancel: '暂不发货' }))
}

export const readShopOrder = (OrderSn: string) => postUrl('ShopInfo/GetOrderDetailsByMerch', { OrderSn })

/** Looks in the order for what an operation should have changed. */
export const shownBy =
  (OrderSn: string, isDone: (reply: AnswerOf<'ShopInfo/GetOrderDetailsByMerch'>) => boolean) => async () => {
    const answer = answerOf(await readShopOrder(OrderSn))
    return !!answer?.ShopOrder && isDone(answer)
  }

/** Resolves with true on success. An operation that can't be repeated needs `isDone`, for a lost answer. */
export const runMerchantOperation = (
  Type: MerchantOperation,
  OrderSn: string,
  fields: OperationFields,
  loading: string,
  isDone?: () => Promise<boolean>,
) => submitChange('ShopInfo/MerchOrderHandle', operationRequest(Type, OrderSn, fields), loading, isDone)
