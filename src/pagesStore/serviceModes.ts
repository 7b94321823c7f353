// The three ways in which a store serves food.
import { ServiceMode, type ServiceSwitches } from '@/api/catering'
import { OrderSubtype } from '@/api/orders'

interface Service {
  key: ServiceMode
  /** The store's switch for it. */
  offeredBy: keyof ServiceSwitches
  OrderType: OrderSubtype
  /** The menu's switch and title. */
  short: string
  title: string
  /** The order page's name for it, the label of its time row, and the order's field for that time. */
  name: string
  time: string
  timeField: 'ZtTime' | 'SdTime'
}

// prettier-ignore
export const storeServices = [
  { key: ServiceMode.dineIn, offeredBy: 'TangFood', OrderType: OrderSubtype.dineIn, short: '店消', title: '店内消费', name: '到店消费', time: '营业时间', timeField: 'ZtTime' },
  { key: ServiceMode.pickup, offeredBy: 'SelfTaking', OrderType: OrderSubtype.pickUp, short: '自取', title: '到店自取', name: '到店自取', time: '自提时间', timeField: 'ZtTime' },
  { key: ServiceMode.delivery, offeredBy: 'IsOutFood', OrderType: OrderSubtype.delivery, short: '外送', title: '同城配送', name: '同城配送', time: '送达时间', timeField: 'SdTime' },
] as const satisfies Service[]

/** An entry of the mode list, which the menu hands to the order page. */
export interface ModeEntry {
  key: ServiceMode
  value: string
}

export const modesOf = (store: ServiceSwitches): ModeEntry[] =>
  storeServices.filter(({ offeredBy }) => store[offeredBy]).map(({ key, short }) => ({ key, value: short }))

/** The mode that a query key names; dine-in when it is missing or unknown. */
export const readMode = (key: string | undefined): ServiceMode =>
  (storeServices[Number(key)] ?? storeServices[0]).key
