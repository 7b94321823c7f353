import { picture } from '../host/pictures'
import type { OrderLine } from './orderRecords'

/** The line that the order lists show for something that is no goods: a bill, a fee, a level. */
export const serviceLine = (Title: string, Price: number, fields?: Partial<OrderLine>): OrderLine => ({
  GoodsId: 0,
  MerchId: 0,
  Title,
  Thumb: picture('goods', Title),
  OptionName: '',
  Total: 1,
  ProductPrice: Price,
  MemberPrice: Price,
  Price,
  Commission1: 0,
  AgentId1: 0,
  IsSeven: false,
  DeliveryDay: '',
  taken: 0,
  cost: 0,
  gifts: {},
  refunded: false,
  ...fields,
})
