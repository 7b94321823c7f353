// The one endpoint for trade actions and transfers: a row for each `Type`.
import { vouchersPerYuan } from '@/api/goods'
import { PayType } from '@/api/orders'
import { ReportReason, TradeAction } from '@/api/selling'
import { ListingStatus, TradeStatus } from '@/api/trades'
import { checkPayPassword } from '../account/account'
import type { User } from '../account/userRecords'
import { orderOf } from '../checkout/payments'
import { timeNow, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { refuse, type Handler, type Sent, type Topic } from '../core/topic'
import { settle } from '../orders/orderBook'
import { book } from '../wallet/ledger'
import { transfer } from '../wallet/transfers'
import type { Listing, Trade } from './sellingRecords'
import { beginCycle, standingOf, zoneOf } from './standing'
import {
  cancelTrade,
  confirmPayment,
  consign,
  levelToShip,
  listingOf,
  move,
  onlyFor,
  onlySeller,
  pickUp,
  split,
  tradeOf,
  userOf,
} from './trades'

type Request = Sent<'StoreInfo/GetOrderChuliInfo'>
type Action = Handler<User, Request, void>

/** A step that only this party of the trade may take. */
const by =
  (party: 'buyer' | 'seller', step: (db: Db, trade: Trade, request: Request, user: User) => void): Action =>
  (db, user, request) => {
    // The step runs only after `onlyFor` has compared the user with that party, so nothing is
    // changed before the check.
    const trade = tradeOf(db, request.OrderSn)
    onlyFor(user, trade[party])
    step(db, trade, request, user)
  }

function moveListing(db: Db, listing: Listing, from: number[], Status: number) {
  // A listing held by a trade can't be moved, whatever its status.
  if (listing.taken || !from.includes(listing.Status)) refuse('商品状态已变化，请刷新后再试')
  Object.assign(listing, { Status, CreateTime: timeNow(db) })
}

/** The zone's owner takes listings off sale and puts them back. */
const shelve =
  (from: number[], to: number): Action =>
  (db, user, { OrderSn }) => {
    // `OrderSn` carries a listing's `Id` here.
    const listing = listingOf(db, OrderSn)
    onlyFor(user, listing.MerchId)
    moveListing(db, listing, from, to)
  }

function payFromFunds(db: Db, trade: Trade, { Pwd }: Request, payer: User) {
  const order = orderOf(db, trade.OrderSn)
  // A wrong password has to stop the payment before the order is settled.
  checkPayPassword(payer, Pwd)
  settle(db, order, payer, PayType.balance)
  if (payer.balances.Frozen_balance < order.Price) refuse('消费金不足,请先充值！')
  book(db, payer, 'Frozen_balance', -order.Price, `支付带货订单${order.OrderSn}`)
  order.paidFrom.Frozen_balance = order.Price
}

function pickUpTo(db: Db, trade: Trade, request: Request) {
  const names = ['RealName', 'Mobile', 'Province', 'City', 'Area', 'Address'] as const
  // One empty field refuses the whole request, before `pickUp` changes anything.
  const recipient = Object.fromEntries(
    names.map((name) => [name, text(request[name]) || refuse('请完整填写收货地址')]),
  )
  // The street is put straight in front of the address; it isn't checked and may be empty.
  pickUp(db, trade, { ...recipient, Address: text(request.Street) + text(request.Address) })
}

/**
 * The trade stays `paid` and is only marked; the staff list shows the mark. `PayType` carries the
 * reason, and a number outside `ReportReason` is refused.
 */
function report(_db: Db, trade: Trade, request: Request) {
  if (trade.Status !== TradeStatus.paid) refuse('订单状态已变化，不能举报')
  trade.reported =
    Object.values(ReportReason).find((reason) => reason === number(request.PayType)) ??
    refuse('请选择举报原因')
}

const turnIntoPoints: Action = (db, user, { OrderSn }) => {
  const listing = listingOf(db, OrderSn)
  onlySeller(user, listing)
  // Moved before anything is booked. This refuses all but a free listing on sale, so the same
  // goods can't be turned into points twice.
  moveListing(db, listing, [ListingStatus.onSale], ListingStatus.destroyed)
  const { paid, fees, GoodsPrice, SNumber, Title } = listing
  // An owner's stock has cost him nothing.
  if (!paid) return
  // With 100 paid and 3 in fees, 103 points come back.
  book(db, user, 'Join_balance', paid + fees, `${Title}提货兑换`)
  // The order that the user picks the goods up with is paid in vouchers.
  book(db, user, 'MiaoShaCredit', GoodsPrice * SNumber * vouchersPerYuan, `${Title}提货兑换`)
}

/** The request names no owner: it is for the zone in which the user's restart is due. */
const restartZone: Action = (db, user, request) => {
  const zone = zoneOf(request.PayType)
  // Finds the first owner in whose zone a later cycle is running and nearly used up: with a limit
  // of 5, the restart is due from the fourth trade. In the first cycle `goesOn` is true and no
  // restart is due.
  const due =
    db.zones
      .map((record) => standingOf(db, user, record, zone))
      .find(({ goesOn, boughtInCycle, cycleLimit }) => !goesOn && boughtInCycle >= cycleLimit - 1) ??
    refuse('本轮带货还不需要重启')
  if (user.balances.Frozen_balance < zone.restartCost) refuse('消费金不足，请先充值')
  book(db, user, 'Frozen_balance', -zone.restartCost, `${zone.name}专区重启带货`)
  // The new cycle starts after the last trade so far, which brings `boughtInCycle` back to 0.
  beginCycle(db, user.Id, due.key)
}

/** The holder of the goods gets the purchase price back. */
const destroy: Action = (db, user, { OrderSn, PayType: Id }) => {
  // Without an `OrderSn` the request is about a listing, and `PayType` carries its `Id`.
  if (!text(OrderSn)) {
    const listing = listingOf(db, Id)
    onlyFor(user)
    moveListing(db, listing, [ListingStatus.off], ListingStatus.destroyed)
    // Only `paid` is returned, not the `fees`.
    return book(db, userOf(db, listing.seller), 'Frozen_balance', listing.paid, `${listing.Title}销毁返还`)
  }
  const trade = tradeOf(db, OrderSn)
  onlyFor(user, trade.MerchId)
  move(trade, TradeStatus.confirmed, TradeStatus.destroyed)
  trade.FinishTime = timeNow(db)
  // Destroying a pick-up order also begins a new cycle for its buyer, in the same zone of the same
  // owner.
  if (trade.IsTihuo) beginCycle(db, trade.buyer, trade)
  // Goes to the consumption funds whichever way the buyer paid.
  book(db, userOf(db, trade.buyer), 'Frozen_balance', trade.Price, `带货订单${trade.OrderSn}销毁返还`)
}

const shipForPoints: Action = (db, user, { OrderSn }) => {
  const trade = tradeOf(db, OrderSn)
  if ([trade.buyer, trade.seller].includes(user.Id)) refuse('不能抢发自己的订单')
  if (!user.IsJoin || user.JoinLevel < levelToShip(trade)) refuse('本订单需要更高的套餐')
  // The first user to ship it gets the trade: once `PayUserId` is set, the next one is refused.
  if (trade.Status !== TradeStatus.paid || trade.PayUserId) refuse('手慢了，该订单已被抢发')
  if (user.balances.Join_balance < trade.Price) refuse('带货积分不足')
  book(db, user, 'Join_balance', -trade.Price, `带货订单${trade.OrderSn}积分抢发`)
  // The status stays `paid`. The platform's settlement finds the trade by this field and later
  // credits 0.8 of the price.
  trade.PayUserId = user.Id
}

/**
 * Steps of one party go through `by`; the other trade and listing actions look up their record and
 * check the user themselves.
 */
const actions: Partial<Record<number, Action>> = {
  [TradeAction.cancel]: by('buyer', cancelTrade),
  [TradeAction.payFromFunds]: by('buyer', payFromFunds),
  [TradeAction.confirmPayment]: by('seller', (db, trade, _request, user) => {
    onlySeller(user, trade)
    confirmPayment(db, trade)
  }),
  [TradeAction.consign]: by('buyer', consign),
  [TradeAction.consignSplit]: by('buyer', split),
  [TradeAction.pickUp]: by('buyer', pickUpTo),
  [TradeAction.report]: by('seller', report),
  [TradeAction.turnIntoPoints]: turnIntoPoints,
  [TradeAction.restartZone]: restartZone,
  [TradeAction.takeOffSale]: shelve([ListingStatus.onSale, ListingStatus.waiting], ListingStatus.off),
  [TradeAction.putOnSale]: shelve([ListingStatus.off], ListingStatus.onSale),
  [TradeAction.destroy]: destroy,
  [TradeAction.shipForPoints]: shipForPoints,
  [TradeAction.transferFunds]: transfer('Frozen_balance'),
  [TradeAction.transferBalance]: transfer('Credit_balance'),
  [TradeAction.transferVouchers]: transfer('MiaoShaCredit'),
}

export const tradeActions: Topic = {
  endpoints: {
    'StoreInfo/GetOrderChuliInfo': (db, user, request, token) => {
      // Without this, a missing `Type` would read as 0 and cancel the order.
      const action = text(request.Type) ? actions[number(request.Type)] : undefined
      // An unknown `Type` has no row and is refused like a missing one.
      return (action ?? refuse('不支持该操作'))(db, user, request, token)
    },
  },
}
