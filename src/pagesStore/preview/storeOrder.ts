// The catering order as it is signed and sent.
import type { UserInfo } from '@/api/account'
import { ServiceMode, type DeliveryAddress, type StoreFoodInfo } from '@/api/catering'
import type { StoreOrderClaims, StoreOrderHead, StoreOrderLine } from '@/api/catering'
import { LineKind } from '@/api/signedOrders'
import { clock, day, dayLength, readTime } from '@/rules/dates'
import { add } from '@/rules/money'
import { ratesOf, type Levelled } from '@/rules/goods/offer'
import { isOpenAt, type Hours } from '@/rules/stores'
import { rebate, sumsOf, type ChosenDish } from '../dishes'
import { storeServices } from '../serviceModes'

/** For a store that tells nothing of itself: it has no delivery fee. */
export const noFacts: StoreFoodInfo = {
  StoreName: '',
  Address: '',
  Tel: '',
  Lat: '',
  Lng: '',
  SaleStartTime: '',
  SaleCloseTime: '',
  DeliveryCost: 0,
}

/** What the customer fills in. */
export interface Wishes {
  mode: ServiceMode
  address: DeliveryAddress
  /** Pickup time and delivery time, "HH:MM"; empty until the store's hours are known. */
  ZtTime: string
  SdTime: string
  /** When these two were last found to be ahead, if ever. */
  timesCheckedAt?: number
  remark: string
  /** 0 until one is chosen. */
  tablewareNum: number
}

type Times = Pick<Wishes, 'ZtTime' | 'SdTime' | 'timesCheckedAt'>

interface Meal {
  MerchId: string
  store: Pick<StoreFoodInfo, 'Lat' | 'Lng' | 'DeliveryCost'>
  lines: ChosenDish[]
  wishes: Wishes
}

type Buyer = Levelled & Pick<UserInfo, 'Id' | 'AgentThreeLevel'>

/** An hour from now, "HH:MM", or the time nearest to that at which the store is open. */
export function earliestTime(now: number, hours: Hours): string {
  const soon = clock(now + 3_600_000)
  if (isOpenAt(soon, hours)) return soon
  return (isOpenAt(clock(now), hours) ? hours.SaleCloseTime : hours.SaleStartTime) ?? soon
}

/** When it is, for a time that was ahead at `before`: it may be one of the next morning. */
const momentOf = (time: string, before: number) =>
  readTime(`${day(before)} ${time}`).getTime() + (time < clock(before) ? dayLength : 0)

const hasPassed = (time: string, before: number, now: number) => now - momentOf(time, before) >= 60_000

/** Both times; one that is missing or has gone by is proposed anew. */
export function timesAhead({ ZtTime, SdTime, timesCheckedAt = 0 }: Times, store: Hours, now: number): Times {
  const ahead = (time: string) =>
    time && !hasPassed(time, timesCheckedAt, now) ? time : earliestTime(now, store)
  return { ZtTime: ahead(ZtTime), SdTime: ahead(SdTime), timesCheckedAt: now }
}

/** The day that the meal is for, which the order itself doesn't name. */
export const mealDay = ({ mode, timesCheckedAt = 0, ...times }: Wishes) =>
  day(momentOf(times[storeServices[mode].timeField], timesCheckedAt))

/** What the customer pays. */
export const subtotal = (lines: ChosenDish[], mode: ServiceMode, store: Meal['store']): number =>
  add(sumsOf(lines).ProductPrice, mode === ServiceMode.delivery ? Number(store.DeliveryCost) : 0)

/** Of a meal in the store: by an address, the order's page would take it for a delivery. */
const nowhere = { Province: '', City: '', Area: '', Street: '', Address: '' }

function headOf({ MerchId, store, lines, wishes }: Meal, buyer: Buyer): StoreOrderHead {
  const { Mobile, RealName } = wishes.address
  const { Province, City, Area, Street, Address } =
    wishes.mode === ServiceMode.delivery ? wishes.address : nowhere
  const GoodsPrice = sumsOf(lines).ProductPrice
  return {
    OrderType: storeServices[wishes.mode].OrderType,
    TablewareNum: wishes.tablewareNum || 1,
    AgentId: buyer.AgentThreeLevel?.AgentId2 ?? 0,
    OldDispatchPrice: 0,
    Remark: wishes.remark,
    Isverify: 0,
    IsNineStatrs: 0,
    LunchBox: 0,
    DispatchPrice: Number(store.DeliveryCost) || 0,
    PayType: 0,
    Price: buyer.IsShop ? subtotal(lines, wishes.mode, store) : GoodsPrice,
    Province,
    City,
    Area,
    Street,
    Address,
    Lat: store.Lat,
    Lng: store.Lng,
    SdTime: wishes.SdTime,
    ZtTime: wishes.ZtTime,
    DeductCredit2: 0,
    DeductCredit1: 0,
    IsvirtualSend: 1,
    Mobile,
    IsPackage: 1,
    MealNum: 1,
    YlMobile: Mobile,
    UserId: buyer.Id,
    MerchId,
    RealName,
    GoodsPrice,
    TableNum: 1,
    Status: 0,
  }
}

/** The platform itself takes the third share. */
const platformAgent = 1

function lineOf(dish: ChosenDish, { MerchId, wishes }: Meal, buyer: Buyer): StoreOrderLine {
  const { Id, ProductPrice, shopCount, OptionName = '' } = dish
  const rates = ratesOf(buyer)
  const share = (rate: number) => (buyer.IsShop ? rebate(dish, rate, wishes.mode) : 0)
  return {
    GoodsId: Id,
    IsMemberLevel: LineKind.catering,
    Price: ProductPrice,
    OptionJson: OptionName,
    OptionName,
    Total: shopCount,
    MerchId,
    AgentId1: buyer.AgentThreeLevel?.AgentId1 ?? 0,
    Commission1: share(rates.Commission1),
    IsFinishShare1: 1,
    AgentId2: buyer.AgentThreeLevel?.AgentId2 ?? 0,
    Commission2: share(rates.Commission2),
    IsFinishShare2: 1,
    AgentId3: platformAgent,
    Commission3: share(rates.Commission3),
    IsFinishShare3: 1,
    ProductPrice,
    MemberPrice: ProductPrice,
    glodPrice: 0,
    remarchPrice: 0,
  }
}

export const storeOrder = (meal: Meal, buyer: Buyer): StoreOrderClaims => ({
  json_Order: headOf(meal, buyer),
  json_OrderChild: meal.lines.map((dish) => lineOf(dish, meal, buyer)),
})
