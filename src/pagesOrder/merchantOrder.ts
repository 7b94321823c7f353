// What a merchant does to an order. The server wants every field of its record, also those that a step doesn't use.
import type { MerchantOperation, MerchantOrderFields } from '@/api/orders'
import { postUrl } from '@/utils/httpClient'

const blank = {
  Express: '',
  Address: '',
  GoodsIdList: '',
  City: '',
  ExpressSn: '',
  Mobile: '',
  AliOrderSn: '',
  Province: '',
  Remark: '',
  Area: '',
  DispatchPrice: '',
  CloseReason: '',
  IsSubPackage: 0,
  RealName: '',
  ExpressCom: '',
}

export const MerchOrderHandle = (
  Type: MerchantOperation,
  OrderSn: string,
  given: Partial<MerchantOrderFields>,
  loading: string,
) => postUrl('ShopInfo/MerchOrderHandle', { ...blank, ...given, Type, OrderSn }, { loading })
