// Cancelling, refunding and receiving an order, with what that does to money, stock and gifts.
import { BuyMode } from '@/api/goods'
import { OrderStatus, PayType, RefundState } from '@/api/orders'
import { RefundHandling } from '@/api/refunds'
import { byId, round2, timeNow, type Db } from '../core/db'
import { returnGift } from '../farm/eggRecords'
import { takeLevelBack } from '../levels/levels'
import { balanceOf, book } from '../wallet/ledger'
import { addStock } from '../goods/goodsOptions'
import { returnDish } from '../stores/dishStock'
import type { Order, OrderLine } from './orderRecords'
import { fen, shareOut, total, yuan } from '../checkout/orderSums'
import { returnPoints } from './orderPoints'
import { commissionOf, fundsReturned, linesToSend, payableShare, refundable } from './orderViews'
import { refuse } from '../core/topic'
import type { Balances, User } from '../account/userRecords'

export const buyerOf = (db: Db, { UserId }: Order): User => byId(db.users, UserId) ?? refuse('用户不存在')

/** Takes a gift of the order back from its buyer, as far as the balance still covers it. */
function takeBack(db: Db, order: Order, balance: keyof Order['paidFrom'], amount: number, name: string) {
  const { MerchId, OrderSn } = order
  const buyer = buyerOf(db, order)
  const left = balanceOf(db, buyer, balance, MerchId)
  book(db, buyer, balance, -Math.min(amount, left), `订单${OrderSn}退回${name}`, { MerchId })
}

function returnGoods(db: Db, order: Order, line: OrderLine) {
  const goods = byId(db.goods, line.GoodsId)
  if (order.kind === 'catering') returnDish(db, order, line)
  else if (goods) {
    if (line.taken) addStock(goods, line.OptionName, line.taken)
    if (order.PayTime) goods.Sales = Math.max(0, goods.Sales - line.Total)
  }
  line.taken = 0
  for (const [balance, amount] of Object.entries(line.gifts) as [keyof OrderLine['gifts'], number][])
    takeBack(db, order, balance, amount, '赠送')
  line.gifts = {}
  takeLevelBack(db, buyerOf(db, order), line)
}

/** What vouchers and consumption funds paid when the order was placed. */
const paidInAdvance = ({ paidFrom, DeductCredit4 }: Order) => ({
  Frozen_balance: DeductCredit4,
  MiaoShaCredit: paidFrom.MiaoShaCredit ?? 0,
})

function returnAdvance(db: Db, order: Order) {
  const { Frozen_balance, MiaoShaCredit } = paidInAdvance(order)
  const title = `订单${order.OrderSn}退回`
  const funds = yuan(fen(Frozen_balance) - fundsReturned(order))
  book(db, buyerOf(db, order), 'Frozen_balance', funds, title)
  book(db, buyerOf(db, order), 'MiaoShaCredit', MiaoShaCredit, title)
}

/**
 * Pays money back to where it came from: first what WeChat or Alipay paid, then what balances did. For a `part` of the
 * order, such as one goods, the wallet takes what these services paid.
 */
export function payBack(db: Db, order: Order, amount: number, part = '') {
  const title = `${part || `订单${order.OrderSn}`}退款`
  const payer = byId(db.users, order.payer) ?? buyerOf(db, order)
  const advance: Order['paidFrom'] = paidInAdvance(order)
  const sources = (Object.entries(order.paidFrom) as [keyof Balances | 'Merchbalance', number][]).map(
    ([balance, given]) => [balance, fen(given) - fen(advance[balance] ?? 0)] as const,
  )
  const outside = Math.max(0, moneyIn(order) - total(sources, ([, given]) => given) - fen(order.refunded))
  const byServices = Math.min(fen(amount), outside)
  if (part) book(db, payer, 'Credit_balance', yuan(byServices), title)
  const shares = shareOut(
    fen(amount) - byServices,
    sources.map(([, given]) => given),
  )
  sources.forEach(([balance], index) =>
    book(db, payer, balance, yuan(shares[index] ?? 0), title, { MerchId: order.MerchId }),
  )
  noteRefund(db, order, amount)
}

/** Records a refund; of a share already paid to the merchant, what the order no longer brings is taken back. */
function noteRefund(db: Db, order: Order, amount: number) {
  order.refunded = round2(order.refunded + amount)
  const merchant = byId(db.users, order.MerchId)
  if (merchant && order.shared) giveBackShare(db, order, merchant, round2(order.shared - payableShare(order)))
  returnPoints(db, order)
}

function giveBackShare(db: Db, order: Order, merchant: User, amount: number) {
  if (merchant.balances.Merch_balance < amount) refuse('商家余额不足，请充值后再退款')
  book(db, merchant, 'Merch_balance', -amount, `订单${order.OrderSn}退款`)
  order.shared = round2(order.shared - amount)
}

/** Fen that were paid in money. */
const moneyIn = (order: Order) => (order.PayType === PayType.sellingPoints ? 0 : fen(order.Price))

export function cancel(db: Db, order: Order, CloseReason: string) {
  if (order.Status !== OrderStatus.due)
    refuse(order.Status > OrderStatus.due ? '订单已经支付，不能取消' : '订单已经取消')
  for (const line of order.lines) returnGoods(db, order, line)
  returnAdvance(db, order)
  db.payments = db.payments.filter(({ OrderSn }) => OrderSn !== order.OrderSn)
  Object.assign(order, { Status: OrderStatus.cancelled, CloseReason, FinishTime: timeNow(db) })
}

/** Everything goes back to where it came from, and the order is closed. */
export function refundAll(db: Db, order: Order) {
  if (order.Status < OrderStatus.paid) refuse('订单不能退款')
  close(db, order, (rest) => payBack(db, order, rest))
}

function close(db: Db, order: Order, giveBack: (rest: number) => void) {
  if (order.Status === OrderStatus.received) returnCommission(db, order)
  const merchant = byId(db.users, order.MerchId)
  // First and at once, as he gets back what a level cost him.
  if (merchant) giveBackShare(db, order, merchant, order.shared)
  giveBack(yuan(Math.max(0, moneyIn(order) - fen(order.refunded))))
  returnAdvance(db, order)
  for (const line of order.lines) {
    if (!line.refunded) returnGoods(db, order, line)
    line.refunded = true
  }
  Object.assign(order, {
    Status: OrderStatus.cancelled,
    RefundState: RefundState.refunded,
    FinishTime: timeNow(db),
  })
  returnPoints(db, order)
  returnGift(db, order)
}

/** An exchange: the order is shipped again. */
export function exchange(db: Db, order: Order) {
  if (order.Status === OrderStatus.received) returnCommission(db, order)
  Object.assign(order, {
    Status: OrderStatus.paid,
    RefundState: RefundState.none,
    parcels: [],
    refund: null,
    exchange: order.refund?.Reason,
    FinishTime: '',
  })
}

/** The buyer's open request. The merchant may have settled it since the staff read of it. */
export const requestOf = ({ RefundState: state, refund }: Order) =>
  (state === RefundState.requested && refund) || refuse('没有退款申请')

export const endRequest = (order: Order) =>
  void Object.assign(order, { RefundState: RefundState.none, refund: null })

/** No more can be asked for than the merchant has left. An exchange isn't about money. */
function limitRequest(order: Order) {
  const { refund } = order
  if (order.RefundState !== RefundState.requested || refund?.Rtype === RefundHandling.exchange) return
  const left = refundable(order)
  if (refund && left) refund.ApplyPrice = Math.min(refund.ApplyPrice, left)
  else endRequest(order)
}

/**
 * Pays one line back, with the last one also the freight. `OptionName` picks among lines of the same goods.
 */
export function refundLine(db: Db, order: Order, GoodsId: number, OptionName = '') {
  if (order.Status < OrderStatus.paid) refuse('订单不能退款')
  if (order.ism === BuyMode.sellingPoints || order.ism === BuyMode.vouchers)
    refuse('该订单由礼券支付，请整单退款')
  const isMeant = (line: OrderLine) =>
    line.GoodsId === GoodsId && !line.refunded && (!OptionName || line.OptionName === OptionName)
  const line = order.lines.find(isMeant) ?? refuse('该商品已经退款')
  const goodsMoney = Math.max(0, moneyIn(order) - fen(order.DispatchPrice))
  const weights = order.lines.map(({ Price }) => fen(Price))
  const share = shareOut(goodsMoney, weights)[order.lines.indexOf(line)] ?? 0
  // A part of the money may have been paid back before.
  const amount = yuan(Math.min(share, moneyIn(order) - fen(order.refunded)))
  if (order.Status === OrderStatus.received) returnCommission(db, order, [line])
  const returned = fundsReturned(order)
  // First, as the merchant no longer owes its commission.
  line.refunded = true
  payBack(db, order, amount, line.Title)
  limitRequest(order)
  const funds = yuan(fundsReturned(order) - returned)
  book(db, buyerOf(db, order), 'Frozen_balance', funds, `${line.Title}退回`)
  returnGoods(db, order, line)
  if (order.lines.every(({ refunded }) => refunded))
    close(db, order, (rest) => payBack(db, order, rest, `订单${order.OrderSn}运费`))
  // The other goods are on their way already.
  else if (order.Status === OrderStatus.paid && !linesToSend(order).length) order.Status = OrderStatus.shipped
}

/** The buyer's own commission is paid as a subsidy; another agent's counts as that agent's income. */
const ownCommission = ({ UserId }: Order, lines: OrderLine[]) =>
  commissionOf({ lines: lines.filter(({ AgentId1 }) => AgentId1 === UserId) })

const returnCommission = (db: Db, order: Order, lines = order.lines) =>
  takeBack(db, order, 'SDevote_integral', ownCommission(order, lines), '补贴')

export function receive(db: Db, order: Order) {
  Object.assign(order, { Status: OrderStatus.received, FinishTime: timeNow(db) })
  book(
    db,
    buyerOf(db, order),
    'SDevote_integral',
    ownCommission(order, order.lines),
    `订单${order.OrderSn}消费补贴`,
  )
}
