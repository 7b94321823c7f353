// The /backstage actions of the courier.
import { EggMove } from '@/api/farm'
import { OrderStatus, RefundState } from '@/api/orders'
import { Progress } from '@/api/parcels'
import { orderOf } from '../checkout/payments'
import { byId, round2, timeNow, type Db } from '../core/db'
import { refuse, type StaffAction, type Topic } from '../core/topic'
import { addRecord } from '../farm/eggRecords'
import { createOrder } from '../orders/orderBook'
import { ship } from '../orders/orderChanges'
import { rewardOffer } from '../tasks/slotOffers'
import { book } from '../wallet/ledger'
import type { WaybillRecord } from './waybillRecords'
import { advance } from './waybills'

/**
 * Used for the weight and the price of the difference as well as in the title of the action, so
 * these agree.
 */
const extraKilograms = 2
/** Consumption subsidy that the task sheets promise for each parcel, whatever its member benefit. */
const leastSubsidy = 0.5
/** For whoever has won the sender. */
const referralSubsidy = 0.7

/** A shop order that is not the sender's, or that no longer waits for its parcel, stays as it is. */
function shipShopOrder(db: Db, { shopOrder, owner, tagType, waybill }: WaybillRecord) {
  const order = db.orders.find(({ OrderSn, MerchId }) => OrderSn === shopOrder && MerchId === owner)
  // When no order was found the optional chain yields undefined and nothing is shipped. An order
  // whose refund is requested is also left as it is.
  if (order?.Status === OrderStatus.paid && order.RefundState !== RefundState.requested)
    ship(db, order, { ExpressCom: tagType, ExpressSn: waybill })
}

/** The step also shows in the tracking of the shop order that the parcel ships. */
function carry(db: Db, waybill: WaybillRecord, progress: string, remark: string) {
  // The waybill moves on first, then the shop order's parcel with the same number, if there is
  // one. An order that `shipShopOrder` skipped has no such parcel and gets no step.
  advance(db, waybill, progress, remark)
  const order = db.orders.find(({ OrderSn }) => OrderSn === waybill.shopOrder)
  const parcel = order?.parcels.find(({ ExpressSn }) => ExpressSn === waybill.waybill)
  parcel?.steps.push({ acceptTime: timeNow(db), remark })
}

/**
 * The shop order is shipped first because `carry`, at the end, looks for the parcel which that
 * creates. In between, the subsidies and eggs are credited, and the waybill's own order becomes
 * shipped.
 */
export function collect(db: Db, waybill: WaybillRecord) {
  shipShopOrder(db, waybill)
  const owner = byId(db.users, waybill.owner) ?? refuse('用户不存在')
  book(db, owner, 'SDevote_integral', waybill.VipPrice, '寄件消费补贴')
  // Tops the benefit up to the promised minimum: with a `VipPrice` of 0.1 this adds 0.4, with 0.7
  // it adds 0.
  book(db, owner, 'SDevote_integral', Math.max(0, leastSubsidy - waybill.VipPrice), '寄件任务奖励')
  // The first ten characters are the date, that of the waybill's creation and not of its
  // collection.
  rewardOffer(db, owner, 'parcels', waybill.createTime.slice(0, 10))
  const referrer = byId(db.users, waybill.referrer)
  if (referrer) book(db, referrer, 'SDevote_integral', referralSubsidy, '伙伴寄件补贴')
  if (waybill.eggs) addRecord(db, owner, { Type: EggMove.gift, Title: '寄件赠送', eggs: waybill.eggs })
  orderOf(db, waybill.OrderSn).Status = OrderStatus.shipped
  waybill.realWeight = waybill.weight
  carry(db, waybill, Progress.inTransit, `【${waybill.senderCity}】快件已揽收，发往${waybill.receiveCity}`)
}

/**
 * Collects as usual, then bills the extra weight as an order of its own, whose `subject` is the id
 * of the waybill's order. At 2.4 yuan per kilogram the difference is 4.8.
 */
export function collectOverweight(db: Db, waybill: WaybillRecord) {
  collect(db, waybill)
  const owner = byId(db.users, waybill.owner) ?? refuse('用户不存在')
  const Price = round2(waybill.pricePerKg * extraKilograms)
  const difference = createOrder(db, owner, 'overweight', { Price, subject: orderOf(db, waybill.OrderSn).Id })
  waybill.calWeight += extraKilograms
  // Must follow `collect`, which sets the real weight to the declared one.
  waybill.realWeight = waybill.calWeight
  waybill.diffPrice = waybill.changeBillFreight = Price
  waybill.diffOrderSn = difference.OrderSn
}

export function deliver(db: Db, waybill: WaybillRecord) {
  Object.assign(orderOf(db, waybill.OrderSn), { Status: OrderStatus.received, FinishTime: timeNow(db) })
  waybill.comments = '已由本人签收'
  carry(db, waybill, Progress.signedFor, `【${waybill.receiveCity}】快件已签收，感谢使用${waybill.tagType}`)
}

/**
 * Calls `advance` and not `carry`: a waybill still awaiting pickup has not been through `collect`,
 * which is what ships the shop order.
 */
function turnDown(db: Db, waybill: WaybillRecord) {
  waybill.closereason = '寄件地址超出该快递的取件范围'
  advance(db, waybill, Progress.exception, '快递公司未能接单')
}

const step = (title: string, from: string, run: (db: Db, waybill: WaybillRecord) => void): StaffAction => ({
  group: '商家、快递员',
  title,
  cases: (db) =>
    db.waybills
      .filter(({ typeCode }) => typeCode === from)
      .map(({ Id, waybill, sender, receiver }) => ({ id: Id, about: `${waybill} ${sender}寄给${receiver}` })),
  // A method written this way does not bind its own name, so the `run` called inside is the
  // parameter of `step`.
  run(db, id) {
    const waybill = byId(db.waybills, Number(id))
    // The state is checked again because the waybill may have moved on since `cases` listed it.
    // This keeps a parcel from being collected, and its subsidies booked, twice. An unknown id is
    // refused as well.
    run(db, waybill?.typeCode === from ? waybill : refuse('运单状态已变化'))
  },
})

export const couriers: Topic = {
  backstage: [
    step('揽收寄件', Progress.awaitingPickup, collect),
    step(`揽收寄件，超重${extraKilograms}公斤`, Progress.awaitingPickup, collectOverweight),
    step('寄件无法接单', Progress.awaitingPickup, turnDown),
    step('寄件送达', Progress.inTransit, deliver),
  ],
}
