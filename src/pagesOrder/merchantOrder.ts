// The merchant's operations on an order.
import type { MerchantOperation, MerchantOrder, MerchantOrderFields } from '@/api/merchantOrders'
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

/**
 * Whether a parcel may leave for the address of `shown`. Looks again first: the buyer may have asked for another one, or
 * got it, since the page has read the order. While it waits for its review, a parcel still goes to the old one.
 */
export async function mayLeaveNow(shown: MerchantOrder, reload: () => Promise<unknown>): Promise<boolean> {
  const checking = { loading: '正在核对收货地址', quiet: true }
  const reply = await postUrl('ShopInfo/GetOrderDetailsByMerch', { OrderSn: shown.OrderSn }, checking)
  const now = answerOf(reply)?.ShopOrder
  if (!now) {
    showNone(problemText(reply))
    return false
  }
  if (addressOf(now) !== addressOf(shown)) {
    await reload()
    showNone('收货地址已经更改，请核对后再发货', 3000)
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
