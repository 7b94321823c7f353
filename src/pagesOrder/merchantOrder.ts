// What a merchant does to an order. The server wants every field of its record, also those that a step doesn't use.
import { postUrl } from '@/utils/httpClient'

const nothing = {
  Express: '',
  Address: '',
  GoodsIdList: '' as string | number,
  City: '',
  OrderSn: '',
  ExpressSn: '',
  Mobile: '',
  AliOrderSn: '',
  Province: '',
  Remark: '',
  Type: 0 as string | number,
  Area: '',
  DispatchPrice: '' as string | number,
  CloseReason: '',
  IsSubPackage: 0,
  RealName: '',
  ExpressCom: '',
}

/** 1 cancels, 2 ships, 3 takes that back, 4 and 10 note, 6 changes the freight. */
export const MerchOrderHandle = (
  Type: string | number,
  OrderSn: string,
  given: Partial<typeof nothing>,
  loading: string,
) => postUrl('ShopInfo/MerchOrderHandle', { ...nothing, ...given, Type, OrderSn }, { loading })
