// The merchant's operations on an order.
import type { MerchantOperation, MerchantOrderFields } from '@/api/merchantOrders'
import { submitSilently } from '@/components/orders/submitSilently'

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

/** Resolves with true on success. */
export const MerchOrderHandle = (
  Type: MerchantOperation,
  OrderSn: string,
  fields: OperationFields,
  loading: string,
) => submitSilently('ShopInfo/MerchOrderHandle', operationRequest(Type, OrderSn, fields), loading)
