// How a store serves food.
import { WifiPageSwitch } from '@/api/tasks'
import type { User } from '../account/userRecords'
import type { Db } from '../core/db'
import { refuse } from '../core/topic'

/** The settings of a store that has made none. They are documented on `MerchStoreBasicInfo`. */
const noService = {
  TangFood: false,
  SelfTaking: false,
  IsOutFood: false,
  Delivery: 0,
  DeliveryFree: false,
  DeliveryCost: 0,
  BoxPrice: 0,
  BrandId: 0,
  SaleStartTime: '',
  SaleCloseTime: '',
}

type StoreService = typeof noService & { MerchId: number }

export const serviceTables = () => ({
  storeServices: [] as StoreService[],
})

export const serviceOf = (db: Db, MerchId: number): StoreService =>
  db.storeServices.find((service) => service.MerchId === MerchId) ?? { ...noService, MerchId }

/** Customers order there, to eat in, to fetch or to have it brought. */
export function takesOrders(db: Db, MerchId: number): boolean {
  const { TangFood, SelfTaking, IsOutFood } = serviceOf(db, MerchId)
  return TangFood || SelfTaking || IsOutFood
}

const switched: Record<number, Partial<StoreService>> = {
  [WifiPageSwitch.orderingOn]: { TangFood: true },
  [WifiPageSwitch.orderingOff]: { TangFood: false },
  [WifiPageSwitch.takeawayOn]: { IsOutFood: true },
  [WifiPageSwitch.takeawayOff]: { IsOutFood: false },
}

/** Switches ordering or takeaway of the user's own store. */
export function switchService(db: Db, user: User, Type: number) {
  if (!user.IsBusiness) refuse('请先开通商家')
  const service = { ...serviceOf(db, user.Id), ...(switched[Type] ?? refuse('不支持的设置')) }
  db.storeServices = [...db.storeServices.filter(({ MerchId }) => MerchId !== user.Id), service]
}

export function startServices(db: Db) {
  const restaurant = { TangFood: true, SelfTaking: true, IsOutFood: true, Delivery: 20, DeliveryCost: 4 }
  const cornerShop = { SelfTaking: true, IsOutFood: true, Delivery: 15, DeliveryFree: true, DeliveryCost: 3 }
  db.storeServices.push(
    { ...noService, ...restaurant, MerchId: 25, SaleStartTime: '06:30', SaleCloseTime: '21:00' },
    { ...noService, ...cornerShop, MerchId: 900, SaleStartTime: '07:00', SaleCloseTime: '23:00' },
  )
}
