// What buyer and merchant do to an order: cancel, change, ship, receive, apply for a refund.
import { MerchantOperation, profitShared } from '@/api/merchantOrders'
import { OrderOperation, OrderStatus, OrderSubtype, RefundState, type Recipient } from '@/api/orders'
import { byId, round2, timeNow, timeText, type Db } from '../core/db'
import { shareNow } from '../wallet/earnings'
import { book } from '../wallet/ledger'
import { number, text } from '../core/fields'
import { findGoods } from '../goods/findGoods'
import { settleIfFree } from './orderBook'
import type { Order } from './orderRecords'
import { boughtEggs, excludesRefund, levelFeeOf, linesToSend, refundable } from './orderViews'
import { decideRefundFirst } from './merchantOrders'
import { isMerchant, parcelOf } from './orders'
import { mustBePaid, orderOf } from '../checkout/payments'
import { buyerOf, cancel, receive, refundAll, refundLine } from './refunds'
import { operateOnTrade } from '../selling/trades'
import { refuse, type Sent, type Topic } from '../core/topic'
import type { User } from '../account/userRecords'

type Operation = Sent<'ShopInfo/UpdateOrderOperateInfo'>
type MerchantStep = Sent<'ShopInfo/MerchOrderHandle'>

/** A meal goes to the address that it was ordered to, which may have no region. */
function recipientIn(request: Operation, { kind, Province }: Order): Recipient {
  const recipient = {
    RealName: text(request.RealName),
    Mobile: text(request.Mobile),
    Province: text(request.Province),
    City: text(request.City),
    Area: text(request.Area),
    Address: text(request.Address),
  }
  const { RealName, Mobile, Address } = recipient
  // A meal ordered without a province needs only name, mobile and address; other orders need all
  // six fields. An order for goods with an empty `City` is therefore refused, such a meal isn't.
  const needed = kind === 'catering' && !Province ? [RealName, Mobile, Address] : Object.values(recipient)
  if (needed.includes('')) refuse('请完整填写收货地址')
  return recipient
}

/**
 * `refuse` doesn't return, so the lines after a call run only when the condition holds.
 */
const needs = (allowed: boolean, info = '您没有权限处理该订单') => allowed || refuse(info)

/** `UpdateOrderOperateInfo` by `Type`. */
const operations: Record<number, (db: Db, user: User, order: Order, request: Operation) => void> = {
  [OrderOperation.cancel]: (db, user, order, request) => {
    needs(order.UserId === user.Id || isMerchant(user, order))
    cancel(db, order, text(request.CloseReason))
  },
  [OrderOperation.receive]: (db, user, order) => {
    needs(order.UserId === user.Id || isMerchant(user, order))
    // The order of the checks picks the message: unpaid first, then already received, then not
    // shipped. With the last one earlier, a second confirmation would be told that nothing was
    // shipped.
    mustBePaid(order)
    // Buyer and merchant may confirm at the same moment.
    if (order.Status === OrderStatus.received) refuse('该订单已经确认收货')
    if (order.Status !== OrderStatus.shipped) refuse('订单尚未发货')
    receive(db, order)
  },
  [OrderOperation.deleteForBuyer]: hide,
  [OrderOperation.deleteForMerchant]: hide,
  [OrderOperation.changeAddress]: (_db, user, order, request) => {
    needs(order.UserId === user.Id || isMerchant(user, order))
    if (order.Status !== OrderStatus.due && order.Status !== OrderStatus.paid)
      refuse('订单已经发货，不能修改地址')
    // Only notes the wish, also when the merchant sends it himself; the order's own address fields
    // stay as they are. A later request replaces one that still waits.
    order.newAddress = recipientIn(request, order)
  },
  [OrderOperation.refundLine]: (db, user, order, request) => {
    const GoodsId = number(request.Id)
    // The check gets a copy with just the chosen goods, so a wholesale article elsewhere in the
    // order doesn't block this refund. `refundLine` gets the real order, as changes to the copy
    // would be lost.
    mayRefund(db, user, { ...order, lines: order.lines.filter((line) => line.GoodsId === GoodsId) })
    refundLine(db, order, GoodsId, text(request.OptionName))
  },
  [OrderOperation.refundAll]: (db, user, order) => {
    mayRefund(db, user, order)
    refundAll(db, order)
  },
}

function hide(_db: Db, user: User, order: Order) {
  // Refuses states 0 to 2. Cancelled orders lie below that range and received ones at its end, so
  // both can be hidden.
  if (order.Status >= OrderStatus.due && order.Status < OrderStatus.received) refuse('订单尚未完成，不能删除')
  // Notes only the acting user, so buyer and merchant hide the same order independently.
  order.hiddenFrom.push(user.Id)
}

/** Whoever asks for a refund in the minute after the code was taken may not know yet that the goods are gone. */
function refuseIfJustFetched(db: Db, { Status, OrderCode, FinishTime }: Order) {
  // Times are compared as texts, which needs one format that sorts by time. Fetched at 12:00:30, a
  // request at 12:01:10 compares with 12:00:10 and is refused; from 12:01:30 on it passes. Orders
  // without a code are not concerned.
  if (Status === OrderStatus.received && OrderCode && FinishTime > timeText(db.now() - 60_000))
    refuse('该订单刚刚核销，请核对后再操作')
}

/** Level packages and eggs are never refunded, wholesale goods only by an administrator. */
function mayRefund(db: Db, user: User, order: Order) {
  needs(isMerchant(user, order))
  const goods = order.lines.map(({ GoodsId }) => findGoods(db, GoodsId))
  // This holds for administrators too, while the wholesale rule below lets them through. Goods
  // that can't be found any more block nothing, because of the `?.`.
  if (boughtEggs(order) || goods.some((one) => one?.IsJoin)) refuse('该商品不支持退款')
  if (goods.some((one) => one?.IsAliGoods) && !user.IsAdmin) refuse('供应链商品由平台退款')
  refuseIfJustFetched(db, order)
}

export function ship(db: Db, order: Order, request: MerchantStep) {
  if (order.Status < OrderStatus.due) refuse('订单已取消或退款，请勿发货')
  if (order.Status !== OrderStatus.paid) refuse('订单状态已变化，不能发货')
  decideRefundFirst(order)
  const [Express, ExpressCom, ExpressSn] = [
    text(request.Express),
    text(request.ExpressCom),
    text(request.ExpressSn),
  ]
  // The carrier's name and the parcel number are required; the code in `Express` may be empty.
  if (!ExpressCom || !ExpressSn) refuse('请填写快递公司和单号')
  const toSend = linesToSend(order)
  const GoodsIdList = number(request.IsSubPackage) === 1 ? text(request.GoodsIdList) : ''
  // The page sends `Id`s from 1, so "1,3" becomes [0, 2]. An empty list would split into one empty
  // piece and give -1, which is why the next line uses `picked` only when the list has content.
  const picked = GoodsIdList.split(',').map((Id) => Number(Id) - 1)
  // Repeats must go, since the number of lines decides below whether the order is complete: with
  // two lines open, "1,1" would count as both and mark the order as shipped.
  const lines = GoodsIdList ? [...new Set(picked)] : toSend
  // A parcel with goods that were refunded meanwhile must not leave.
  if (!lines.every((index) => toSend.includes(index))) refuse('所选商品已经发货或退款，请重新选择')
  const steps = [{ acceptTime: timeNow(db), remark: `【${ExpressCom}】商家已发货` }]
  // `partsSent` only grows here and `takeBack` leaves it alone, so part numbers aren't reused:
  // after part 2 of 2 is taken back, the next parcel is 3, where the length of `parcels` would
  // give 2 again.
  order.parcels.push({ part: ++order.partsSent, Express, ExpressCom, ExpressSn, lines, steps })
  // `toSend` was taken before this parcel was added. With [0, 1, 2] open and [0, 2] packed the
  // order stays paid, so that the rest can still be shipped.
  if (lines.length < toSend.length) return
  order.Status = OrderStatus.shipped
  // What was eaten in the store is on its way to nobody.
  if (order.kind === 'catering' && order.OrderType === OrderSubtype.dineIn) receive(db, order)
}

/** With the `parcel` that the request's number names, if it isn't the whole order's. */
type MerchantChange = (db: Db, order: Order, request: MerchantStep, parcel?: Order['parcels'][number]) => void

/** The goods wait again: those of one parcel, or all. */
const takeBack: MerchantChange = (_db, order, request, parcel) => {
  if (order.Status === OrderStatus.received) refuse('买家已确认收货，不能取消发货')
  // A partly shipped order still has the paid state, so a single parcel may be taken back from it.
  // Without a named parcel the whole order must be shipped.
  const isSent = order.Status === OrderStatus.shipped || (parcel && order.Status === OrderStatus.paid)
  if (!isSent) refuse('订单尚未发货')
  // Compares by identity, so `parcel` must be the very object from `order.parcels`; a copy would
  // remove nothing.
  const parcels = parcel ? order.parcels.filter((one) => one !== parcel) : []
  // The order returns to paid even if other parcels stay out, because `ship` accepts no other
  // state and the goods taken back must be sendable again.
  Object.assign(order, { Status: OrderStatus.paid, parcels, CloseReason: text(request.CloseReason) })
}

/** The merchant's `MerchOrderHandle` by `Type`. */
const merchantSteps: Record<string, MerchantChange> = {
  [MerchantOperation.cancel]: (db, order, request) => cancel(db, order, text(request.CloseReason)),
  [MerchantOperation.ship]: ship,
  [MerchantOperation.cancelShipment]: takeBack,
  // Longer remarks are cut to 50 characters without a message.
  [MerchantOperation.remark]: (_db, order, request) =>
    void (order.RemarkSaler = text(request.Remark).slice(0, 50)),
  [MerchantOperation.changeFreight]: reprice,
  // The supplier's number arrives in the request's `Remark` field, and is cut in the same way.
  [MerchantOperation.wholesaleNumber]: (_db, order, request) =>
    void (order.AliOrderSn = text(request.Remark).slice(0, 50)),
}

/** Changes the freight of an unpaid order; payments under way are dropped, as they have the old amount. */
function reprice(db: Db, order: Order, request: MerchantStep) {
  if (order.Status !== OrderStatus.due)
    refuse(`${order.Status < OrderStatus.due ? '订单已取消' : '订单已经支付'}，不能修改运费`)
  // The new freight of the whole order, not a surcharge and not just one shop's part.
  const freight = number(request.DispatchPrice)
  if (freight < 0) refuse('运费不正确')
  const [own] = order.parts
  // With several shops only the first part's freight may change. If the order has 15 and the first
  // part 5, the others hold 10: a new freight of 8 is refused, 12 leaves the first part with 2.
  const others = own ? round2(order.DispatchPrice - own.DispatchPrice) : 0
  if (freight < others) refuse(`其中${others}元是其他店铺的运费，不能低于该金额`)
  const change = round2(freight - order.DispatchPrice)
  // Order and part move by the same difference, which keeps the order's sums in step with those of
  // its parts.
  for (const one of own ? [order, own] : [order]) {
    one.DispatchPrice = round2(one.DispatchPrice + change)
    one.Price = round2(one.Price + change)
  }
  if (order.Price < 0) refuse('运费不正确')
  db.payments = db.payments.filter(({ OrderSn }) => OrderSn !== order.OrderSn)
  // Lower freight can leave nothing to pay, for example when the goods were covered by vouchers.
  // The order is then settled in the buyer's name, though the merchant made the change.
  settleIfFree(db, order, buyerOf(db, order))
}

export const orderChanges: Topic = {
  endpoints: {
    'ShopInfo/UpdateOrderOperateInfo': (db, user, request) => {
      // Looked up before the kind of order is known, so a `Type` meant for trades must have an
      // entry in `operations` too, or it is refused here.
      const operate = operations[number(request.Type)] ?? refuse('不支持的操作')
      const order = orderOf(db, request.OrderSn)
      if (order.kind === 'trade') operateOnTrade(db, user, order, number(request.Type))
      else operate(db, user, order, request)
    },

    'ShopInfo/MerchOrderHandle': (db, user, request) => {
      // The number may name the order or one of its parcels; `parcel` is passed on, but of the
      // steps written here only `takeBack` uses it.
      const { order, parcel } = parcelOf(db, request.OrderSn)
      needs(isMerchant(user, order))
      const step = merchantSteps[number(request.Type)] ?? refuse('不支持的操作')
      step(db, order, request, parcel)
    },

    'ShopInfo/UpdateOrderRefundInfo': (db, user, request) => {
      const order = orderOf(db, request.OrderSn)
      needs(order.UserId === user.Id)
      mustBePaid(order)
      refuseIfJustFetched(db, order)
      if (order.RefundState === RefundState.requested) refuse('您已经申请退款，请等待处理')
      if (excludesRefund(db, order)) refuse('该商品不支持退款')
      const ApplyPrice = number(request.ApplyPrice)
      // Both ends are allowed: 0, as for a mere exchange, and exactly what is still refundable.
      if (ApplyPrice < 0 || ApplyPrice > refundable(order)) refuse('退款金额超订单金额')
      if (!text(request.Reason)) refuse('请输入退款原因')
      order.refund = {
        ApplyPrice,
        Rtype: number(request.Rtype),
        Reason: text(request.Reason),
        Imgs: text(request.Imgs),
      }
      // `refund` holds the terms and this state opens the application: from now on
      // `decideRefundFirst` stops shipping and code scans, and a second application is refused.
      order.RefundState = RefundState.requested
    },

    'ShopInfo/UrgentDeliveryInfo': (db, user, { OrderSn }) => {
      const order = orderOf(db, OrderSn)
      needs(order.UserId === user.Id)
      if (order.Status !== OrderStatus.paid) refuse('订单不在待发货状态')
      order.urged = true
    },

    /** The merchant has scanned an order's verification code: the order counts as received. */
    'ShopInfo/GetMyCodeInfo': (db, user, { OrderCode }) => {
      const code = text(OrderCode)
      // Orders begin with an empty `OrderCode`. Without the test of `code`, an empty scan would
      // match the first order that has none.
      const order = db.orders.find((one) => code && one.OrderCode === code) ?? refuse('券码不存在')
      needs(isMerchant(user, order), '该券码不属于您的店铺')
      if (order.Status !== OrderStatus.paid)
        refuse(order.Status === OrderStatus.received ? '该券码已经核销' : '订单状态不正确')
      // Must come before `receive`: goods under an open refund application may not be handed over.
      decideRefundFirst(order)
      receive(db, order)
      return { Temp_Data: order.OrderSn }
    },

    /** Pays the merchant's share without a withdrawal application. */
    'Profitsharing/OrderProfit': (db, user, { OrderSn }) => {
      const order = orderOf(db, OrderSn)
      const share = shareNow(db, order)
      const merchant = byId(db.users, order.MerchId)
      // Answers 0 instead of refusing when there is no merchant, no right to the order or nothing
      // to share; nothing is booked then.
      if (!merchant || !isMerchant(user, order) || !share) return 0
      order.shared = share
      const fee = levelFeeOf(order)
      // The level fee is added and taken off again, so the ledger shows it as an entry of its own.
      // A share of 90 with a fee of 10 books +100 and -10, and the balance grows by the 90 noted
      // in `shared`.
      book(db, merchant, 'Merch_balance', share + fee, `订单${order.OrderSn}分账`)
      book(db, merchant, 'Merch_balance', -fee, `订单${order.OrderSn}赠送店长费用`)
      return profitShared
    },
  },
}
