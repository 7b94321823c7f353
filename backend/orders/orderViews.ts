// Orders as each side sees them: buyer, team and merchant.
import { OrderOrigin, OrderStatus, PayType, RefundState } from '@/api/orders'
import { RewardCode } from '@/api/tasks'
import { BuyMode, GoodsKind } from '@/api/goods'
import { henPackage } from '@/api/farm'
import { byId, round2, type Db } from '../core/db'
import { outgoing } from '../core/fields'
import { findGoods } from '../goods/findGoods'
import { levelFee } from '../levels/levels'
import type { Goods } from '../goods/goodsRecords'
import { orderKinds, type Order } from './orderRecords'
import { fen, shareOut, total, yuan } from '../checkout/orderSums'
import type { User } from '../account/userRecords'

/** Letters of the orders that lists show; top-ups, waybills and trade orders have pages of their own. */
const listedLetters = ['SH', 'ME', 'FK', 'HY', 'NC']
export const isListed = ({ kind }: Order) => listedLetters.includes(orderKinds[kind].letters)

/** The counts on the order entries of a centre. */
export function countByState(orders: Order[]) {
  const count = (Status: number) => orders.filter((order) => order.Status === Status).length
  return {
    UnPay: count(OrderStatus.due),
    UnSend: count(OrderStatus.paid),
    UnReceived: count(OrderStatus.shipped),
    Exchange: orders.filter((order) => order.RefundState === RefundState.requested).length,
  }
}

/** A refunded line pays none. */
export const commissionOf = ({ lines }: Pick<Order, 'lines'>) =>
  yuan(total(lines, ({ refunded, Commission1 }) => (refunded ? 0 : fen(Commission1))))

/** The user's inviters, three levels up. */
function invitersOf(db: Db, user: User): number[] {
  const found: number[] = []
  let level = [user]
  for (let step = 0; step < 3; step++) {
    const ids = level.flatMap(({ AgentId, BAgentId }) => [AgentId, BAgentId]).filter((Id) => Id > 1)
    found.push(...ids)
    level = [...new Set(ids)].flatMap((Id) => byId(db.users, Id) ?? [])
  }
  return found
}

export function isInTeam(db: Db, leader: User, UserId: number): boolean {
  const member = byId(db.users, UserId)
  return !!member && member !== leader && invitersOf(db, member).includes(leader.Id)
}

/** An order may be seen by its buyer, its payer, the buyer's inviters and administrators. */
export const mayFollow = (db: Db, { UserId, payer }: Order, user: User) =>
  UserId === user.Id || payer === user.Id || user.IsAdmin || isInTeam(db, user, UserId)

/** By whomever: the points of an order are credited once. */
export const pointsTaken = (db: Db, OrderSn: string, code: number = RewardCode.order) =>
  db.claims.some(({ credited, RewardId, Type }) => credited && RewardId === OrderSn && Type === code)

const claimed = (db: Db, { OrderSn }: Order, viewer: User, Type: RewardCode) =>
  db.claims.some(
    (claim) =>
      claim.credited && claim.RewardId === OrderSn && claim.UserId === viewer.Id && claim.Type === Type,
  )

const goodsOf = (db: Db, { lines }: Order): Goods[] =>
  lines.flatMap(({ GoodsId }) => findGoods(db, GoodsId) ?? [])

const byService: number[] = [PayType.wechat, PayType.alipay]

/** What the wallet paid of an order whose rest came by WeChat or Alipay. */
const walletPart = (order: Order) =>
  isListed(order) && byService.includes(order.PayType) ? (order.paidFrom.Credit_balance ?? 0) : 0

/** The most that a buyer can ask back. */
export const refundable = ({ Price, refunded }: Order) => Math.max(0, round2(Price - refunded))

/** What pages show as paid: less what came back, except for an order that was closed. The sums add up to it. */
function paidSums(order: Order) {
  const { Status, GoodsPrice, DispatchPrice, DeductCredit4, paidFrom } = order
  const isClosed = Status === OrderStatus.cancelled
  const Price = isClosed ? order.Price : refundable(order)
  const returned = isClosed ? 0 : fen(order.refunded) + fundsReturned(order)
  const ofGoods = Math.min(returned, fen(GoodsPrice))
  return {
    Price,
    GoodsPrice: yuan(fen(GoodsPrice) - ofGoods),
    DispatchPrice: yuan(fen(DispatchPrice) - (returned - ofGoods)),
    // What balances paid is paid back last.
    DeductCredit2: Math.min(walletPart(order), Price),
    DeductCredit3: Math.min(paidFrom.Merchbalance ?? 0, Price),
    DeductCredit4: isClosed ? DeductCredit4 : yuan(fen(DeductCredit4) - fundsReturned(order)),
  }
}

/** Indexes of the lines that still wait to be shipped. */
export function linesToSend({ lines, parcels }: Order): number[] {
  const sent = parcels.flatMap((parcel) => parcel.lines)
  return lines.flatMap(({ refunded }, index) => (refunded || sent.includes(index) ? [] : index))
}

/** Fen that the goods cost the merchant; refunded lines cost nothing. */
const costOf = ({ lines }: Order) =>
  total(lines, ({ refunded, cost, Total }) => (refunded ? 0 : fen(cost) * Total))

/** Fen that consumption funds paid of lines that were refunded: they have got them back. */
export function fundsReturned({ DeductCredit4, lines }: Order): number {
  const shares = shareOut(
    fen(DeductCredit4),
    lines.map(({ Price }) => fen(Price)),
  )
  return total(lines, ({ refunded }, index) => (refunded ? (shares[index] ?? 0) : 0))
}

/** Money that the order brings in; vouchers are settled at what the goods cost. */
function earnedOf(order: Order): number {
  const vouchers = order.ism === BuyMode.sellingPoints || order.ism === BuyMode.vouchers
  const earned = vouchers
    ? costOf(order) + fen(order.DispatchPrice)
    : fen(order.Price) + fen(order.DeductCredit4) - fundsReturned(order)
  return Math.max(0, yuan(earned - fen(commissionOf(order)) - fen(order.refunded)))
}

/** What the merchant pays for a level that came along, even where the goods cost less. */
export const levelFeeOf = ({ lines }: Order) =>
  levelFee * lines.filter(({ standingBefore, refunded }) => standingBefore && !refunded).length

export const merchantShare = (order: Order): number => round2(earnedOf(order) - levelFeeOf(order))

/** What of it the merchant is still paid: money from a member card came in when the card was topped up. */
export function payableShare(order: Order): number {
  const byCard = Math.max(0, (order.paidFrom.Merchbalance ?? 0) - order.refunded)
  return round2(Math.max(0, earnedOf(order) - byCard) - levelFeeOf(order))
}

/** The eggs of a paid hen, subscription or purchase may be collected, sold or sent at once. */
export const boughtEggs = ({ kind, lines }: Order) =>
  kind === 'eggShares' || kind === 'eggs' || lines.some(({ GoodsId }) => GoodsId === henPackage)

/** As buyers agree to in the selling zones, and for level packages, eggs and adopted animals. */
export const excludesRefund = (db: Db, order: Order) =>
  !!order.ism ||
  boughtEggs(order) ||
  goodsOf(db, order).some(({ IsJoin, Type }) => IsJoin || Type === GoodsKind.livestock)

/** Until the new parcel has left. */
const exchangeNote = ({ Status, exchange }: Order) =>
  Status === OrderStatus.paid && exchange ? `换货：${exchange}` : ''

/** A new address can be approved until the order is shipped. */
export const askedAddress = ({ Status, newAddress }: Order) =>
  Status === OrderStatus.due || Status === OrderStatus.paid ? newAddress : null

type Side = typeof RewardCode.order | typeof RewardCode.merchantOrder

/** The head of an order; the reward code tells the buyer's side from the merchant's. */
export function headOf(db: Db, order: Order, viewer: User, reward: Side) {
  // Partner orders earn no points, nor does one that cost no money or brings no commission: all count as claimed.
  const worth = reward === RewardCode.order ? refundable(order) : commissionOf(order)
  const earns = order.OType < OrderOrigin.phoneTopUp && worth > 0
  const isClaimed =
    reward === RewardCode.order ? pointsTaken(db, order.OrderSn) : claimed(db, order, viewer, reward)
  const Islinqu = !earns || isClaimed
  const goods = goodsOf(db, order)
  const buyer = byId(db.users, order.UserId)
  const merchant = byId(db.users, order.MerchId)
  const parcel = order.parcels[0]
  const sums = paidSums(order)
  const received = order.Status === OrderStatus.received
  const has = (flag: 'IsJoin' | 'IsNineStatrs' | 'IsAliGoods') => goods.some((one) => !!one[flag])
  return {
    ...outgoing(order),
    ...sums,
    ism: order.ism,
    // The buyer sees a received order as 待评价 until its reward is claimed.
    Status: received && reward === RewardCode.order && !Islinqu ? OrderStatus.toReview : order.Status,
    Islinqu,
    ShopName: merchant?.ShopName ?? '柚栈',
    ShopLogo: merchant?.ShopLogo ?? '',
    ImUid: (reward === RewardCode.order ? merchant : buyer)?.ImUid ?? '',
    NickName: buyer?.NickName ?? '',
    RemarkSaler: (reward === RewardCode.merchantOrder && order.RemarkSaler) || null,
    // Only for the buyer: whoever shows the code gets the goods.
    OrderCode: order.UserId === viewer.Id ? order.OrderCode : '',
    AliOrderSn: order.AliOrderSn || null,
    IsJoin: has('IsJoin'),
    // With lines that can't be returned, the platform's way to say that there is no refund.
    IsNineStatrs: has('IsNineStatrs') || excludesRefund(db, order),
    IsAliGoods: has('IsAliGoods'),
    IsAddress: !!askedAddress(order),
    Express: parcel?.Express ?? '',
    ExpressCom: parcel?.ExpressCom ?? '',
    ExpressSn: parcel?.ExpressSn ?? '',
    Commission1: commissionOf(order),
    Commission2: 0,
    Commission3: 0,
    Commission4: 0,
    DeductCredit1: 0,
    JoinPrice: 0,
    // `Price` has the wallet's part, which a page takes off before its sum.
    FrozenPrice: -sums.DeductCredit2,
    fozenPrice: 0,
    Type: 1,
    RefundId: order.refund ? order.Id : 0,
    orderType: 1,
    refundType: 1,
  }
}

/** The order's lines. Its points and commission are split so that the lines add up to them. */
export function linesOf(db: Db, order: Order) {
  const points = shareOut(
    order.OType >= OrderOrigin.phoneTopUp ? 0 : fen(refundable(order)),
    order.lines.map(({ refunded, Price }) => (refunded ? 0 : fen(Price))),
  )
  return order.lines.map((line, index) => {
    const goods = findGoods(db, line.GoodsId)
    return {
      ...outgoing(line),
      Id: index + 1,
      OrderSn: order.OrderSn,
      // Pages show three times this for an order paid with selling points.
      MemberPrice: order.PayType === PayType.sellingPoints ? line.Price / line.Total / 3 : line.MemberPrice,
      Price: yuan(points[index] ?? 0),
      IsSeven: line.IsSeven && !excludesRefund(db, order),
      Commission1: line.refunded ? 0 : line.Commission1,
      Commission2: 0,
      Commission3: 0,
      Commission4: 0,
      OfferId: goods?.OfferId ?? '',
      IsJoin: !!goods?.IsJoin,
      Single_RefundState: line.refunded ? 1 : 0,
    }
  })
}

/** Beside the first line: what is to be exchanged, and what came back of the money while all goods stay bought. */
function noteOn(order: Order, index: number): string {
  const { lines, refunded } = order
  if (index) return ''
  const returned = refunded && lines.every((line) => !line.refunded) ? `已退款${refunded}元` : ''
  return `${exchangeNote(order)} ${returned}`.trim()
}

/** Lists and the buyer's page have no field for these, so the text of the option tells them. */
export const listedLines = (db: Db, order: Order) =>
  linesOf(db, order).map((line, index) => {
    const note = line.Single_RefundState ? '已退款' : noteOn(order, index)
    return { ...line, OptionName: `${line.OptionName} ${note}`.trim() }
  })

/** The merchant's page knows refunded lines, and names the option when it pays one back: here the title tells the rest. */
export const merchantLines = (db: Db, order: Order) =>
  linesOf(db, order).map((line, index) => ({
    ...line,
    Title: `${line.Title} ${noteOn(order, index)}`.trim(),
  }))

/** On a parcel's list, which has no other field for it, the title tells the option and the count. */
export const parcelLines = (db: Db, order: Order) =>
  linesOf(db, order).map(({ Id, Thumb, Title, OptionName, Total, OfferId }) => ({
    Id,
    Thumb,
    Title: [Title, OptionName, Total > 1 && `x ${Total}`].filter(Boolean).join(' '),
    OfferId,
  }))

/** What the goods cost the merchant, and the profit; a closed order has neither. */
export function profitOf(order: Order) {
  if (order.Status === OrderStatus.cancelled) return { OrderCost: 0, AllOrderCost: 0 }
  const OrderCost = yuan(costOf(order))
  return { OrderCost, AllOrderCost: round2(merchantShare(order) - OrderCost) }
}
