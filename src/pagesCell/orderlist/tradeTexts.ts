// What the cards of the trade order list say, and which buttons they have.
import { PayType } from '@/api/orders'
import { DirectPayment, ListingStatus, TradeStatus, type SaleListing, type TradeOrder } from '@/api/trades'
import { watchVideo } from '@/phone/video'
import { dateTime, readTime } from '@/rules/dates'
import { amountText } from '@/rules/money'
import { payTypeText } from '@/rules/order'
import { consignment, isSplit, profitText } from './consignment'

export type TradeEntry = TradeOrder | SaleListing
/**
 * An OrderSn that is present but empty counts as a listing. The functions below rely on this guard
 * to pick the order's or the listing's tables.
 */
export const isOrder = (entry: TradeEntry): entry is TradeOrder => 'OrderSn' in entry && !!entry.OrderSn

export interface TradeViewer {
  Id: number
  IsAdmin: boolean
  /** Owns the zones of the list. */
  isOwner: boolean
  /** "shipping" is the bought side's tab of other people's orders. */
  side: 'bought' | 'sold' | 'shipping'
}

const { cancelled, due, paid, confirmed, toShip, shipped, finished, destroyed } = TradeStatus
const hourToPay = 3_600_000

/**
 * In milliseconds, like the clocks it is compared with. An order created at 10:00:00 has to be
 * paid by 11:00:00.
 */
export const payDeadline = ({ CreateTime }: TradeOrder) => readTime(CreateTime).getTime() + hourToPay

/** "9分5秒"; empty once the hour has passed. */
export function timeToPay(order: TradeOrder, now: number): string {
  // Rounds down: 545,900 ms left make 545 seconds, shown as "9分5秒". At exactly 0 the text is
  // "0分0秒", and 1 ms past the deadline already gives -1 and so an empty string.
  const seconds = Math.floor((payDeadline(order) - now) / 1000)
  return seconds >= 0 ? `${Math.floor(seconds / 60)}分${seconds % 60}秒` : ''
}

const directPayments: Partial<Record<number, string>> = {
  [DirectPayment.wechat]: '微信转账',
  [DirectPayment.alipay]: '支付宝转账',
  [DirectPayment.bank]: '银行卡转账',
}
/**
 * The codes of direct payments are looked up first; whatever isn't among them is left to
 * payTypeText.
 */
export const payName = (code: number) => directPayments[code] ?? payTypeText(code)

const viaWeChat: number[] = [PayType.wechat, PayType.officialAccount, PayType.miniProgram]

/** The list names fewer ways of payment than the order's page. */
function shortPayName(code: number): string {
  // Three codes share the one name of PayType.wechat here, while payName may tell them apart.
  if (viaWeChat.includes(code)) return payName(PayType.wechat)
  const known: number[] = [PayType.balance, PayType.staff, PayType.alipay]
  return known.includes(code) || directPayments[code] ? payName(code) : '未知支付'
}

/**
 * A status without an entry, such as finished, is shown as "已完成" by stateName.
 */
const stateNames: Partial<Record<number, string>> = {
  [cancelled]: '已取消',
  [due]: '待付款',
  [paid]: '待审核',
  [confirmed]: '待上架',
  [toShip]: '待发货',
  [shipped]: '待收货',
  [destroyed]: '已销毁',
}

/**
 * A confirmed order is either picked up or put on sale, and IsTihuo decides which. Functions that
 * treat the two differently have to ask this before they test for confirmed alone.
 */
const awaitsPickUp = ({ Status, IsTihuo }: TradeOrder) => Status === confirmed && IsTihuo

/**
 * The side is looked at before the status: a sold order has no state name, and on the shipping
 * side PayUserId alone tells whether somebody has already taken the order.
 */
export function stateName(order: TradeOrder, { side }: TradeViewer): string {
  if (side === 'sold') return ''
  if (side === 'shipping') return order.PayUserId ? '抢发成功' : '待抢中'
  return awaitsPickUp(order) ? '待提货' : (stateNames[order.Status] ?? '已完成')
}

/**
 * Pairs a label with the name of the order's field that holds the time. Three statuses share
 * SendTime, since the list shows the same moment for them.
 */
const orderTimes: Partial<
  Record<number, [label: string, field: `${'Create' | 'Pay' | 'Send' | 'Finish'}Time`]>
> = {
  [cancelled]: ['取消时间：', 'FinishTime'],
  [due]: ['下单时间：', 'CreateTime'],
  [paid]: ['付款时间：', 'PayTime'],
  [confirmed]: ['审核时间：', 'SendTime'],
  [toShip]: ['审核时间：', 'SendTime'],
  [shipped]: ['审核时间：', 'SendTime'],
  [finished]: ['完成时间：', 'FinishTime'],
}

const listingTimes: Partial<Record<number, string>> = {
  [ListingStatus.onSale]: '上架出售中：',
  [ListingStatus.off]: '下架时间：',
  [ListingStatus.waiting]: '上架待出售：',
  [ListingStatus.destroyed]: '销毁时间：',
}

/**
 * A listing of unknown status still shows its time, without a label. An order whose status has no
 * entry, such as destroyed, gets an empty line.
 */
export function timeLine(entry: TradeEntry): string {
  if (!isOrder(entry)) return (listingTimes[entry.Status] ?? '') + dateTime(entry.CreateTime)
  const time = orderTimes[entry.Status]
  return time ? time[0] + dateTime(entry[time[1]]) : ''
}

/**
 * The shipping side shows myshopnum instead of SNumber, but for orders only; a listing shows
 * SNumber on whichever side it stands.
 */
export const quantityOf = (entry: TradeEntry, { side }: TradeViewer) =>
  amountText(side === 'shipping' && isOrder(entry) ? entry.myshopnum : entry.SNumber)

/** At the right of the time line. */
export function remarkOf(order: TradeOrder, { Id, side }: TradeViewer, now: number): string {
  // timeToPay is empty once the hour has passed, and "0" then stands in its place until the status
  // changes.
  if (order.Status === due) return timeToPay(order, now) || '0'
  if (order.Status === paid)
    return { sold: '', shipping: '抢发积分变现', bought: shortPayName(order.PayType) }[side]
  // Has to precede the two tests for confirmed below, which would otherwise answer for a pick-up
  // with a listing fee or a profit.
  if (awaitsPickUp(order)) return '请立即提货'
  // The buyer of a confirmed order sees what putting it on sale will cost; anybody else falls
  // through to the profit.
  if (order.Status === confirmed && order.BuyId === Id)
    return `上架费用：${amountText(consignment(order).cost)}元`
  return order.Status === confirmed || order.Status === finished ? `销售利润：${profitText(order)}` : ''
}

export function tradeTotal(
  order: TradeOrder,
  viewer: TradeViewer,
): [text: string, amount: number] | undefined {
  // Depends on the numeric order of TradeStatus: whatever lies below confirmed shows the price
  // paid or to be paid. A status inserted there would get this text as well.
  if (order.Status < confirmed) return [`共${quantityOf(order, viewer)}件商品 实付款`, order.Price]
  if (awaitsPickUp(order)) return [`共${amountText(order.SNumber)}件商品 提货价`, order.Price]
  // From here on only the buyer of a confirmed order gets a total, that of the coming sale.
  // Undefined tells the caller that there is none.
  if (order.Status !== confirmed || order.BuyId !== viewer.Id) return undefined
  const { quantity, value } = consignment(order)
  return [`上架${amountText(quantity)}件商品 销售款`, value]
}

/** The other party, whom only administrators see. */
export function otherParty(order: TradeOrder, { IsAdmin, side }: TradeViewer) {
  if (!IsAdmin || side === 'shipping') return undefined
  // The letter is the prefix of the fields read below: "B" leads to BMobile, BRealName and
  // BNickName, "S" to the seller's. The const assertions keep the letters literal, so that the
  // composed names are checked as keys of the order.
  const [role, of] = side === 'sold' ? (['买家', 'B'] as const) : (['卖家', 'S'] as const)
  const mobile = order[`${of}Mobile`]
  // An empty real name falls back to the nickname too, hence || and not ??. The mobile is returned
  // on its own as well, undefined or null if the order has none.
  return { text: `${role}${order[`${of}RealName`] || order[`${of}NickName`] || ''}(${mobile ?? ''})`, mobile }
}

/** It takes a video. */
export const mayClaim = ({ Status, Islinqu }: TradeOrder) =>
  Status === finished && !Islinqu && !watchVideo.missing

/**
 * Rows of action, text and condition, in the order in which the buttons appear. The const
 * assertion keeps the action names literal, and the Button type is derived from them: a new row
 * extends the type by itself.
 */
function orderOffers(order: TradeOrder, { Id, IsAdmin, side }: TradeViewer) {
  const is = (Status: number, on: TradeViewer['side']) => order.Status === Status && side === on
  // The ledger and the proof are for the seller's view of a paid or finished order. Which of them
  // appears depends on the way of payment.
  const paidBy = (kinds: number[]) =>
    (is(paid, 'sold') || is(finished, 'sold')) && kinds.includes(order.PayType)
  return [
    ['report', '举报', is(paid, 'sold')],
    ['shipForPoints', '积分抢发', is(paid, 'shipping') && !order.PayUserId],
    ['claim', '领取金币', mayClaim(order)],
    ['cancel', '取消订单', is(due, 'bought')],
    ['pay', '立即支付', is(due, 'bought')],
    ['copyWeChat', '添加微信', order.Status === paid && side !== 'sold' && !!order.WxZhanghao],
    ['sendProof', '提醒审核', is(paid, 'bought')],
    ['ledger', '查看明细', paidBy([PayType.balance, PayType.alipay, ...viaWeChat])],
    ['viewProof', '查看凭证', paidBy(Object.values(DirectPayment))],
    ['confirmPayment', '确定收款', is(paid, 'sold')],
    ['destroy', '销毁', order.Status === confirmed && (IsAdmin || order.MerchId === Id)],
    ['consign', '加量上架', is(confirmed, 'bought') && (isSplit(order) || !order.IsTihuo)],
    ['pickUp', '立即提货', is(confirmed, 'bought') && order.IsTihuo],
    ['receive', '确认收货', is(shipped, 'bought')],
  ] as const
}

/**
 * Listings have buttons on the sold side alone. Taking off and putting on sale need an
 * administrator or the zones' owner, destroying an administrator, and the pick-up has no such
 * condition here.
 */
function listingOffers({ Status }: SaleListing, { IsAdmin, isOwner, side }: TradeViewer) {
  const is = (wanted: number) => Status === wanted && side === 'sold'
  const manages = IsAdmin || isOwner
  return [
    ['turnIntoPoints', '立即提货', is(ListingStatus.onSale)],
    ['takeOffSale', '下架', manages && (is(ListingStatus.onSale) || is(ListingStatus.waiting))],
    ['putOnSale', '上架', manages && is(ListingStatus.off)],
    ['destroy', '销毁', IsAdmin && is(ListingStatus.off)],
  ] as const
}

/** "open" is a tap on the order's head. */
export type Button = 'open' | ReturnType<typeof orderOffers | typeof listingOffers>[number][0]

/**
 * Filters without sorting, so the rows' order is kept, and drops the condition, which the caller
 * doesn't need.
 */
export function buttonsOf(entry: TradeEntry, viewer: TradeViewer) {
  const offers: readonly (readonly [Button, string, boolean])[] = isOrder(entry)
    ? orderOffers(entry, viewer)
    : listingOffers(entry, viewer)
  return offers.filter(([, , shown]) => shown).map(([does, text]) => ({ does, text }))
}
