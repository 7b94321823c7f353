// The merchant's operations on an order.
import type { MerchantOperation, MerchantOrderFields } from '@/api/merchantOrders'
import { submitChange } from '@/components/orders/submitChange'
import { ask } from '@/framework/ask'
import { postUrl, type ReplyOf } from '@/utils/httpClient'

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

/** While a new address waits for its review, a parcel still goes to the old one: whether it is to leave all the same. */
export const mayLeaveNow = async ({ IsAddress }: { IsAddress?: boolean }) =>
  !IsAddress ||
  !!(await ask('新的收货地址还在审核，包裹会寄到原来的地址。确定现在发货吗？', {
    ok: '仍然发货',
    cancel: '暂不发货',
  }))

export const readShopOrder = (OrderSn: string) => postUrl('ShopInfo/GetOrderDetailsByMerch', { OrderSn })

/** Looks in the order for what an operation should have changed. */
export const shownBy =
  (OrderSn: string, isDone: (reply: ReplyOf<'ShopInfo/GetOrderDetailsByMerch'>) => boolean) => async () => {
    const reply = await readShopOrder(OrderSn)
    return !!reply?.ShopOrder && isDone(reply)
  }

/** Resolves with true on success. An operation that can't be repeated needs `isDone`, for a lost answer. */
export const runMerchantOperation = (
  Type: MerchantOperation,
  OrderSn: string,
  fields: OperationFields,
  loading: string,
  isDone?: () => Promise<boolean>,
) => submitChange('ShopInfo/MerchOrderHandle', operationRequest(Type, OrderSn, fields), loading, isDone)
