// A trade from its grab to its end. Each step checks the state that it starts from.
import { OrderOperation, OrderStatus } from '@/api/orders'
import { fundsShortCode } from '@/api/selling'
import { ListingStatus, splitProfits, splitStage, splitTerms, TradeStatus } from '@/api/trades'
import type { User } from '../account/userRecords'
import { fen, shareOut, yuan } from '../checkout/orderSums'
import { orderOf } from '../checkout/payments'
import { add, byId, round2, timeNow, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { refuse } from '../core/topic'
import { createOrder } from '../orders/orderBook'
import type { Order } from '../orders/orderRecords'
import { book } from '../wallet/ledger'
import { rewardListing } from './joinRewards'
import { returnDeposit } from './deposits'
import { consignmentRates, type Listing, type Trade } from './sellingRecords'
import { beginCycle } from './standing'

/**
 * The first trade with this number wins. Request values go through text() first, so an unknown
 * number ends in a refusal and callers never get undefined.
 */
export const tradeOf = (db: Db, OrderSn: unknown): Trade =>
  db.trades.find((trade) => trade.OrderSn === text(OrderSn)) ?? refuse('订单不存在')

export const listingOf = (db: Db, Id: unknown): Listing =>
  byId(db.listings, number(Id)) ?? refuse('商品不存在')

export const userOf = (db: Db, Id: number): User => byId(db.users, Id) ?? refuse('用户不存在')

/** Refuses everybody but the named users and administrators. */
export function onlyFor(user: User, ...allowed: number[]) {
  // With no allowed ids, only an administrator passes.
  if (!user.IsAdmin && !allowed.includes(user.Id)) refuse('您没有权限处理该订单')
}

/** The money and the goods are the seller's own: no administrator decides for him. */
export function onlySeller(user: User, { seller }: Pick<Trade | Listing, 'seller'>) {
  if (user.Id !== seller) refuse('您没有权限处理该订单')
}

/**
 * Compares before it writes, so it also guards against repeats: a second tradePaid for one order
 * finds paid instead of due and is refused before any money is booked again. Keep it ahead of the
 * bookings.
 */
export function move(trade: Trade, from: number, to: number) {
  if (trade.Status !== from) refuse('订单状态已变化，请刷新后再试')
  trade.Status = to
}

/**
 * Reserves the listing and creates an order and a trade that share OrderSn, Price and CreateTime.
 * It doesn't check the listing itself; grab looks it up among the offered ones first.
 */
export function openTrade(db: Db, buyer: User, listing: Listing, IsTihuo = false): Trade {
  listing.taken = true
  const { MerchId, zone, seller } = listing
  const { OrderSn, Price, CreateTime } = createOrder(db, buyer, 'trade', {
    Price: round2(listing.GoodsPrice * listing.SNumber),
    subject: listing.Id,
  })
  return add(db.trades, {
    OrderSn,
    Status: TradeStatus.due,
    MerchId,
    zone,
    listing: listing.Id,
    buyer: buyer.Id,
    seller,
    Price,
    IsTihuo,
    PayUserId: 0,
    paidOut: false,
    reported: 0,
    CreateTime,
    SendTime: '',
    FinishTime: '',
  })
}

/**
 * Pays the seller the whole price and gives the buyer's deposit back.
 */
export function tradePaid(db: Db, { OrderSn }: Order) {
  const trade = tradeOf(db, OrderSn)
  move(trade, TradeStatus.due, TradeStatus.paid)
  book(db, userOf(db, trade.seller), 'Credit_balance', trade.Price, `带货订单${OrderSn}货款`)
  returnDeposit(db, trade.buyer, trade)
}

/**
 * Only an unpaid trade can be cancelled, so there is no booking to reverse. The order follows the
 * trade's state, its payments are dropped and the listing is free again.
 */
export function cancelTrade(db: Db, trade: Trade) {
  move(trade, TradeStatus.due, TradeStatus.cancelled)
  trade.FinishTime = timeNow(db)
  orderOf(db, trade.OrderSn).Status = OrderStatus.cancelled
  db.payments = db.payments.filter(({ OrderSn }) => OrderSn !== trade.OrderSn)
  listingOf(db, trade.listing).taken = false
}

export function confirmPayment(db: Db, trade: Trade) {
  move(trade, TradeStatus.paid, TradeStatus.confirmed)
  // SendTime holds the moment of confirmation here; sellOn later hands it to rewardListing.
  trade.SendTime = timeNow(db)
}

/** What adding so many pieces to a listing earns and costs its seller. */
export function consignmentOf(GoodsPrice: number, added: number) {
  // uppencent is a fraction. If it were 0.03 and ShuiDianPrice 0.1, two pieces at 100 would give a
  // profit of 194 and fees of 6 + 19.4 = 25.4. Both fee parts are rounded before they are added.
  const { uppencent, ShuiDianPrice } = consignmentRates
  const profit = round2(GoodsPrice * added * (1 - uppencent))
  return { profit, fees: round2(round2(GoodsPrice * added * uppencent) + round2(profit * ShuiDianPrice)) }
}

/** Finishes the trade for its fees; returns what the buyer's own listings start from. */
function sellOn(db: Db, trade: Trade, { fees, profit }: Pick<Listing, 'fees' | 'profit'>): Listing {
  // A pick-up trade leaves the confirmed state through pickUp instead.
  if (trade.IsTihuo) refuse('提货单不能上架')
  move(trade, TradeStatus.confirmed, TradeStatus.finished)
  const buyer = userOf(db, trade.buyer)
  if (buyer.balances.Frozen_balance < fees) refuse('消费金不足，无法上架', { Code: fundsShortCode })
  book(db, buyer, 'Frozen_balance', -fees, `带货订单${trade.OrderSn}上架费（含税点）`)
  rewardListing(db, buyer, trade.SendTime)
  trade.FinishTime = timeNow(db)
  // These values must follow the copied listing in the spread, because that one still has its old
  // seller and is marked taken.
  const fresh = { seller: buyer.Id, paid: trade.Price, fees, profit, taken: false, CreateTime: timeNow(db) }
  return { ...listingOf(db, trade.listing), ...fresh, Status: ListingStatus.onSale }
}

/**
 * Lists the goods again with more pieces at the same GoodsPrice. Fees and profit are counted on
 * the added pieces alone.
 */
export function consign(db: Db, trade: Trade) {
  const { GoodsPrice, SNumber, ANumber } = listingOf(db, trade.listing)
  if (ANumber >= splitStage) refuse('该商品需要拆开代售')
  const { uponenum, uptwonum } = consignmentRates
  // Each round adds more than the last if uptwonum is positive: with uponenum 0.3 and uptwonum
  // 0.1, SNumber goes from 1 to 1.3, then to 1.7. The new ANumber keeps the stage, until
  // splitStage calls for split.
  const added = ANumber ? round2(ANumber + uptwonum) : uponenum
  const listing = sellOn(db, trade, consignmentOf(GoodsPrice, added))
  add(db.listings, { ...listing, SNumber: round2(SNumber + added), ANumber: added })
}

const splitPieces = 9

/**
 * Takes over where consign refuses, with fixed fees and a profit set by zone, or 0 for a zone
 * without one. The new listings have ANumber 0, so their next sale can go through consign again.
 */
export function split(db: Db, trade: Trade) {
  if (listingOf(db, trade.listing).ANumber < splitStage) refuse('该商品还不能拆开代售')
  const { cost, tax } = splitTerms
  const whole = sellOn(db, trade, { fees: round2(cost + tax), profit: splitProfits[trade.zone] ?? 0 })
  // Works in whole fen with nine equal weights. 100 yuan are 10000 fen, and 9 × 1111 leaves one
  // over, which is shareOut's to place.
  const share = (amount: number) => shareOut(fen(amount), Array<number>(splitPieces).fill(1)).map(yuan)
  const [paid, fees, profit] = [share(whole.paid), share(whole.fees), share(whole.profit)]
  // Together they sell for what the goods have cost and the promised profit.
  share(whole.paid + whole.profit).forEach((GoodsPrice, index) =>
    add(db.listings, {
      ...whole,
      SNumber: 1,
      ANumber: 0,
      GoodsPrice,
      paid: paid[index]!,
      fees: fees[index]!,
      profit: profit[index]!,
    }),
  )
}

/** The address makes the trade one to ship, and ends the buyer's cycle. */
export function pickUp(db: Db, trade: Trade, recipient: Partial<Order>) {
  if (!trade.IsTihuo) refuse('该订单不是提货单')
  move(trade, TradeStatus.confirmed, TradeStatus.toShip)
  // The recipient is stored on the order; the trade itself has no address fields.
  Object.assign(orderOf(db, trade.OrderSn), recipient)
  beginCycle(db, trade.buyer, trade)
}

/** Of what buyers do to shop orders, a trade knows only the receipt. */
export function operateOnTrade(db: Db, user: User, { OrderSn }: Order, Type: number) {
  if (Type !== OrderOperation.receive) refuse('带货订单不支持该操作')
  const trade = tradeOf(db, OrderSn)
  // Administrators may confirm the receipt too.
  onlyFor(user, trade.buyer)
  move(trade, TradeStatus.shipped, TradeStatus.finished)
  trade.FinishTime = timeNow(db)
}

/** The package level that shipping a trade for points takes. */
export const levelToShip = ({ zone }: Trade) => (zone < 3 ? 1 : 2)
