// Ordering, listing and cancelling waybills.
import { OrderStatus } from '@/api/orders'
import { Difference, Progress, WaybillStatus, WaybillTab, type CarrierQuote } from '@/api/parcels'
import { RewardCode } from '@/api/tasks'
import type { User } from '../account/userRecords'
import { orderOf } from '../checkout/payments'
import { openSigned } from '../checkout/signedOrders'
import { add, byId, momentOf, round2, timeNow, type Db } from '../core/db'
import { number, text, type Fields } from '../core/fields'
import { noResult, open, refuse, type Topic } from '../core/topic'
import { levelName } from '../levels/levels'
import { createOrder } from '../orders/orderBook'
import { cancel, refundAll } from '../orders/refunds'
import { chargedWeight, quotesFor } from './quotes'
import type { WaybillRecord, WaybillView } from './waybillRecords'

/**
 * Customers pay the carrier's freight plus this share, and both the first-order discount and the
 * member benefit are worked out from it. On a freight of 10 yuan it is 2 yuan, of which a first
 * order is let off 1.6.
 */
const markup = 0.2
/** The share of the markup that a first order is let off. */
const firstOrderShare = 0.8
/** The premium for the highest value that can be insured. */
const highestPremium = 140
/** Shared waybills that earn eggs. */
const referralTarget = 20
/** Yuan of member benefit that make one egg. */
const eggPrice = 0.7

/**
 * Each status from paid upward counts, so this depends on `OrderStatus` being numbered in order of
 * progress.
 */
const isPaid = (db: Db, { OrderSn }: WaybillRecord) => orderOf(db, OrderSn).Status >= OrderStatus.paid
/**
 * A waybill that was created but not paid does not count, so the next one is still priced as a
 * first order. The default 0 serves visitors who are not logged in.
 */
const hasSent = (db: Db, UserId = 0) => db.waybills.some((one) => one.owner === UserId && isPaid(db, one))

/** The quote that the claims name, and what the waybill costs with it. */
export function priceOf(db: Db, user: User, claims: Fields) {
  // The quote is worked out again from the parcel data; from the client comes just the choice of
  // channel. `refuse` has to throw here, because the lines below read `quote` unchecked.
  const quote =
    quotesFor(claims).find(({ channelId }) => channelId === claims.channelId) ??
    refuse('该快递暂不可用，请重新选择')
  const [count, premium] = [number(claims.packageCount), number(claims.insured)]
  if (!Number.isInteger(count) || count < 1) refuse('包裹数量不正确')
  // A carrier without insurance accepts a premium of 0 and nothing else.
  if (premium < 0 || premium > (quote.allowInsured ? highestPremium : 0)) refuse('保价费不正确')
  const cost = quote.totalFreight * count
  // Two parcels at 10 yuan cost 20, or 24 with the markup. A first order is let off 20 * 0.2 * 0.8
  // = 3.2 and pays 20.8. The premium is added last, once for the whole waybill, so it is neither
  // marked up nor discounted.
  const discount = hasSent(db, user.Id) ? 0 : round2(cost * markup * firstOrderShare)
  return { quote, Price: round2(round2(cost * (1 + markup)) - discount + premium) }
}

/**
 * Counts paid waybills and not people: two from the same sender count twice.
 */
const sendersWon = (db: Db, UserId: number) =>
  db.waybills.filter((one) => one.referrer === UserId && isPaid(db, one)).length

/** The member benefit: a share of the markup on the first kilogram, and one on each further kilogram. */
function benefitOf({ totalFreight, priceMore }: CarrierQuote, claims: Fields, isFirst: boolean): number {
  // Take a freight of 10, 2 yuan for each further kilogram, a weight of 3 and one parcel. The
  // share is 1.4, capped at 0.7; the two further kilograms add 2 * 2 * 0.2 * 0.3 = 0.24, which
  // makes 0.94. A first order gets 0.1 + 0.16 = 0.26 instead.
  const share = totalFreight * markup * 0.7
  // The share is rounded for the comparison, so that a floating-point result just under 0.7 still
  // counts as 0.7.
  const first = isFirst ? 0.1 : round2(share) >= eggPrice ? eggPrice : share
  const further = (number(claims.weight) - 1) * priceMore * markup * (isFirst ? 0.2 : 0.3)
  return round2((first + further) * number(claims.packageCount))
}

/** What the owner gets once the parcel is collected. Who has won enough senders gets the benefit in eggs, too. */
function earningsOf(db: Db, { Id, MemberLevel }: User, quote: CarrierQuote, claims: Fields) {
  const isFirst = !hasSent(db, Id)
  const benefit = benefitOf(quote, claims, isFirst)
  const earnsEggs = !isFirst && sendersWon(db, Id) >= referralTarget
  // Divides in whole cents, since a fraction lost in floating point would cost an egg at the
  // boundary: a benefit of 1.4 gives 140 / 70 = 2 eggs, 0.94 gives one.
  const eggs = earnsEggs ? Math.floor(Math.round(benefit * 100) / (eggPrice * 100)) : 0
  // The task sheets promise managers an egg for each parcel.
  return { VipPrice: benefit, eggs: Math.max(MemberLevel > 0 ? 1 : 0, eggs) }
}

const textFields = [
  'sender',
  'senderMobile',
  'senderCity',
  'senderAddress',
  'receiver',
  'receiverMobile',
  'receiveCity',
  'receiveAddress',
  'itemName',
] as const
const numberFields = ['weight', 'packageCount', 'vloumLong', 'vloumWidth', 'vloumHeight'] as const

/**
 * Copies just the named fields, so nothing else that the client sends can slip into the record.
 */
const pick = <Name extends string, Value>(
  claims: Fields,
  names: readonly Name[],
  read: (sent: unknown) => Value,
) => Object.fromEntries(names.map((name) => [name, read(claims[name])])) as Record<Name, Value>

/**
 * All checks come before `createOrder`, so a refused request leaves no order behind. Price and
 * earnings are fixed here; a later change of level or referrals does not touch them.
 */
export function createWaybill(db: Db, user: User, claims: Fields): WaybillRecord {
  if (textFields.some((name) => !text(claims[name]))) refuse('请完整填写寄件人、收件人和物品信息')
  if (momentOf(text(claims.pickupStopTime)) <= db.now()) refuse('预约时间已过，请重新选择')
  const { quote, Price } = priceOf(db, user, claims)
  // The price that the user saw must equal the fresh one to the cent. It can differ when the quote
  // has changed, or when another waybill was paid meanwhile and the first-order discount is gone.
  if (number(claims.Price) !== Price) refuse('运费已变化，请重新选择快递公司')
  const { OrderSn, CreateTime } = createOrder(db, user, 'waybill', { Price })
  const serial = OrderSn.replace(/\D/g, '')
  // Sharing with oneself is stored as referrer 0, so that nobody counts as his own sender.
  // `typeCode` stays empty until payment, which `viewOf` shows as 待支付.
  return add(db.waybills, {
    ...pick(claims, textFields, text),
    ...pick(claims, numberFields, number),
    owner: user.Id,
    referrer: number(claims.ShareId) === user.Id ? 0 : number(claims.ShareId),
    OrderSn,
    shopOrder: text(claims.SOrderSn),
    shopbill: `CY${serial}`,
    waybill: '',
    channelId: `${quote.channelId}${serial.slice(-10)}`,
    tagType: quote.tagType,
    typeCode: '',
    createTime: CreateTime,
    pickupStartTime: text(claims.pickupStartTime),
    billRemark: text(claims.billRemark),
    ...earningsOf(db, user, quote, claims),
    pricePerKg: round2(quote.priceMore * (1 + markup) * number(claims.packageCount)),
    calWeight: chargedWeight(claims),
    freightInsured: number(claims.insured),
    insured: 0,
    realWeight: 0,
    volume: 0,
    freightHaocai: 0,
    changeBillFreight: 0,
    diffPrice: 0,
    diffOrderSn: '',
    courierName: '',
    courierPhone: '',
    comments: '',
    closereason: '',
    track: [{ time: CreateTime, desc: '运单已创建' }],
  })
}

/**
 * Sets the state and its line in the track together, so that the tabs and the tracking history
 * agree. The status of the order is left to the caller.
 */
export function advance(db: Db, waybill: WaybillRecord, typeCode: string, desc: string) {
  waybill.typeCode = typeCode
  waybill.track.push({ time: timeNow(db), desc })
}

export function cancelWaybill(db: Db, waybill: WaybillRecord, reason: string) {
  const order = orderOf(db, waybill.OrderSn)
  // Has to come before the comparison with `paid`, so that a second attempt gets its own message
  // whatever number `cancelled` has.
  if (order.Status === OrderStatus.cancelled) refuse('运单已经取消')
  if (order.Status > OrderStatus.paid) refuse('快递已揽收，不能取消')
  // An unpaid order is just closed, a paid one gets its money back.
  if (order.Status === OrderStatus.due) cancel(db, order, reason)
  else refundAll(db, order)
  // `refundAll` is not given the reason, so it is stored here for both cases; `viewOf` shows it as
  // the remark on a refund.
  order.CloseReason = reason
  advance(db, waybill, Progress.cancelled, '运单已取消')
}

const stateTexts: Record<string, string> = {
  [Progress.exception]: '下单异常',
  [Progress.awaitingPickup]: '待揽收',
  [Progress.inTransit]: '运输中',
  [Progress.signedFor]: '已签收',
  [Progress.cancelled]: '已取消',
}

/**
 * Joins the record with its order, and with the order for the difference if there is one. Status,
 * price and refund are read from there at each call, so the waybill needs no copies that could go
 * stale.
 */
function viewOf(db: Db, record: WaybillRecord): WaybillView {
  // Names the fields that stay on the server, so that the spread below leaves them out.
  const { owner, referrer: _referrer, pricePerKg: _pricePerKg, eggs: _eggs, track: _track, ...shown } = record
  const order = orderOf(db, record.OrderSn)
  const difference = record.diffOrderSn ? orderOf(db, record.diffOrderSn).Status : undefined
  // Without an order for the difference this falls back to `due`, and so to false.
  const hasPaidMore = (difference ?? OrderStatus.due) > OrderStatus.due
  const is_repay = order.refunded > 0
  return {
    ...shown,
    Status: Math.min(order.Status, WaybillStatus.collected),
    Price: order.Price,
    VipPrice: order.Status === OrderStatus.cancelled ? 0 : record.VipPrice,
    diffStatus: difference === OrderStatus.due ? Difference.due : Difference.none,
    // What was asked for beside the price, until it is paid beside it.
    changeBillFreight: hasPaidMore ? 0 : record.changeBillFreight,
    DeductCredit: hasPaidMore ? record.diffPrice : 0,
    Islinqu: db.claims.some(
      ({ credited, Type, UserId, RewardId }) =>
        credited && Type === RewardCode.waybill && UserId === owner && RewardId === record.OrderSn,
    ),
    type: stateTexts[record.typeCode] ?? '待支付',
    is_repay,
    repay_status: is_repay ? '运费已原路退回' : '',
    repay_remark: is_repay ? order.CloseReason : '',
    repay_time: is_repay ? order.FinishTime : '',
  }
}

/**
 * A tab that has no entry here shows everything, because the search falls back to true. The tab
 * for differences goes by `diffStatus`, so a waybill can be in it and in a state tab as well.
 */
const inTab: Record<number, (waybill: WaybillView) => boolean> = {
  [WaybillTab.awaitingPickup]: ({ typeCode }) => typeCode === Progress.awaitingPickup,
  [WaybillTab.inTransit]: ({ typeCode }) => typeCode === Progress.inTransit,
  [WaybillTab.signedFor]: ({ typeCode }) => typeCode === Progress.signedFor,
  [WaybillTab.cancelled]: ({ typeCode }) => typeCode === Progress.cancelled,
  [WaybillTab.differenceDue]: ({ diffStatus }) => diffStatus === Difference.due,
}

/**
 * A foreign waybill and an unknown `Id` get the same refusal, so the answer does not tell which
 * ids exist. Admins reach each waybill.
 */
function ownWaybill(db: Db, user: User, Id: unknown): WaybillRecord {
  const waybill = byId(db.waybills, number(Id))
  return waybill && (waybill.owner === user.Id || user.IsAdmin) ? waybill : refuse('运单不存在')
}

export const waybills: Topic = {
  settled: {
    waybill(db, { OrderSn }) {
      const paid = db.waybills.find((one) => one.OrderSn === OrderSn) ?? refuse('运单不存在')
      // Removes the digits that `createWaybill` put behind the channel and appends a number based
      // on the `Id`: with `Id` 5 the number is 7300451205. Different ids thus give different
      // waybill numbers.
      paid.waybill = `${paid.channelId.replace(/\d/g, '')}${7_300_451_200 + paid.Id}`
      Object.assign(paid, { courierName: '王师傅', courierPhone: '13900006001' })
      advance(db, paid, Progress.awaitingPickup, `${paid.tagType}已接单，等待快递员上门`)
    },
  },

  endpoints: {
    'zadadoz/getkuaidilevel': open((db, user) =>
      noResult({
        KuaiDiSD: hasSent(db, user?.Id),
        KuaiDiNum: user ? sendersWon(db, user.Id) : 0,
        UpKuaiDiNum: referralTarget,
        LevelName: levelName(user?.MemberLevel ?? 0),
      }),
    ),

    'zadadoz/insertorder': (db, user, request) => ({
      Json: createWaybill(db, user, openSigned(db, request, 'OrderInfo', { expires: false })).OrderSn,
    }),

    'zadadoz/searchorder': (db, user, { Type, Condition }) => ({
      KuaidiInfo: db.waybills
        .filter(({ owner }) => owner === user.Id)
        .filter((one) =>
          [one.waybill, one.senderMobile, one.receiverMobile].some((key) => key.includes(text(Condition))),
        )
        .map((one) => viewOf(db, one))
        .filter((one) => inTab[number(Type)]?.(one) ?? true)
        .reverse(),
    }),

    'zadadoz/chakanorder': (db, user, { Id }) => {
      const waybill = ownWaybill(db, user, Id)
      const view = viewOf(db, waybill)
      // The detail lists the premium beside the freight and adds the two up.
      const Price = round2(view.Price - view.freightInsured)
      // The track is taken from the record, as `viewOf` drops it, and goes out as a JSON string.
      return { Kuaidiorder: [{ ...view, Price }], guiji: JSON.stringify(waybill.track) }
    },

    'zadadoz/chexiaokddan': (db, user, { Id, closereason }) =>
      cancelWaybill(db, ownWaybill(db, user, Id), text(closereason)),
  },
}
