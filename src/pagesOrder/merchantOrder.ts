// The merchant's operations on an order.
import type { MerchantOperation, MerchantOrderFields } from '@/api/merchantOrders'
import type { OrderStatus } from '@/api/orders'
import { submitSilently } from '@/components/orders/submitSilently'
import { postUrl } from '@/utils/httpClient'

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

/** Resolves with true on success. An operation that moves the order on to a `Status` can't be repeated. */
export function runMerchantOperation(
  Type: MerchantOperation,
  OrderSn: string,
  fields: OperationFields,
  loading: string,
  Status?: OrderStatus,
) {
  const isThere = async () =>
    (await postUrl('ShopInfo/GetOrderDetailsByMerch', { OrderSn }))?.ShopOrder?.Status === Status
  const request = operationRequest(Type, OrderSn, fields)
  return submitSilently(
    'ShopInfo/MerchOrderHandle',
    request,
    loading,
    Status === undefined ? undefined : isThere,
  )
}
