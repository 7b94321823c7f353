// What kind an order is, and its texts: state, way of payment, unit prices.
import { BuyMode, vouchersPerYuan } from '@/api/goods'
import {
  OrderClass,
  OrderOrigin,
  OrderStatus,
  PayType,
  OrderSubtype,
  type OrderHead,
  type OrderLine,
  type OrderUnit,
} from '@/api/orders'
import { round2, times } from './money'
import type { Offer } from './goods/offer'

export type OrderViewer = 'buyer' | 'merchant' | 'team'

/** Joins each head with its lines, keeping the order of the reply. */
export const joinOrders = (heads: OrderHead[], lines: OrderLine[]): OrderUnit[] =>
  heads.map((InfoMain) => ({
    InfoMain,
    ChildInfo: lines.filter(({ OrderSn }) => OrderSn === InfoMain.OrderSn),
  }))

/** FK paid at a store's pay code, HY a level or package, NC from the farm, SH goods, ME catering, KD a waybill. */
type Kind = 'FK' | 'HY' | 'NC' | 'SH' | 'ME' | 'KD'
export const isKind = ({ OrderSn }: Head<'OrderSn'>, ...kinds: Kind[]) =>
  kinds.some((kind) => OrderSn.includes(kind))

type Head<Field extends keyof OrderHead> = Pick<OrderHead, Field>

/** Placed with a partner service (top-ups, cinema tickets ...), not with a shop. */
export const isPartnerOrder = ({ OType = OrderOrigin.shop }: Partial<Head<'OType'>>) =>
  OType >= OrderOrigin.phoneTopUp

export const isNotShippedYet = ({ Status }: Head<'Status'>) =>
  Status === OrderStatus.due || Status === OrderStatus.paid

/** Paid, and waiting to be consumed at a store. */
export const waitsAtStore = ({
  Status,
  MemberLevel,
  OrderType,
}: Head<'Status' | 'MemberLevel' | 'OrderType'>) =>
  Status === OrderStatus.paid && MemberLevel === OrderClass.atStore && OrderType >= OrderSubtype.pickUp

/** Eaten in the store: nothing leaves it. */
export const isDineIn = (order: Parameters<typeof waitsAtStore>[0]) =>
  waitsAtStore(order) && order.OrderType === OrderSubtype.dineIn

// -- texts

const states: Record<number, string> = {
  [OrderStatus.cancelled]: '已取消',
  [OrderStatus.due]: '待付款',
  [OrderStatus.paid]: '待发货',
  [OrderStatus.shipped]: '待收货',
  [OrderStatus.received]: '已完成',
  [OrderStatus.toReview]: '待评价',
  [OrderStatus.toRefund]: '待退款',
}
const topUpStates: Record<number, string> = {
  [OrderStatus.cancelled]: '已取消',
  [OrderStatus.due]: '待付款',
  [OrderStatus.paid]: '已付款',
  [OrderStatus.shipped]: '充值中',
  [OrderStatus.received]: '已完成',
}
const headings: Record<number, string> = {
  [OrderStatus.cancelled]: '订单已取消',
  [OrderStatus.due]: '等待付款',
  [OrderStatus.paid]: '买家已付款',
  [OrderStatus.shipped]: '卖家已发货',
}

/** The state as lists show it. */
export function stateText(
  order: Head<'Status' | 'MemberLevel' | 'OrderType' | 'OType'>,
  viewer: OrderViewer = 'buyer',
): string {
  const { Status, MemberLevel, OrderType, OType } = order
  if (OType === OrderOrigin.phoneTopUp && viewer !== 'merchant') return topUpStates[Status] ?? ''
  if (waitsAtStore(order)) return '待消费'
  if (
    Status === OrderStatus.toReview &&
    MemberLevel === OrderClass.unreviewed &&
    OrderType === OrderSubtype.ordinary
  )
    return '已完成'
  return states[Status] ?? ''
}

/** The state as the heading of a detail page. */
export const stateHeading = (Status: number): string =>
  Status >= OrderStatus.received ? '交易完成' : (headings[Status] ?? '')

const payTypes: Record<number, string> = {
  [PayType.balance]: '余额支付',
  [PayType.online]: '在线',
  [PayType.onDelivery]: '货到付款',
  [PayType.memberCard]: '商家余额支付',
  [PayType.cashReceived]: '现金收款',
  [PayType.scannedCode]: '扫码支付',
  [PayType.cash]: '现金支付',
  [PayType.sellingPoints]: '秒杀积分兑换',
  [PayType.vouchers]: '秒杀提货',
  [PayType.staff]: '后台付款',
  [PayType.wechat]: '微信支付',
  [PayType.alipay]: '支付宝支付',
  [PayType.unionPay]: '银联支付',
  [PayType.officialAccount]: '公众号支付',
  [PayType.miniProgram]: '小程序支付',
}
export const payTypeText = (code: number): string => payTypes[code] ?? ''

/** What pays an order. */
export const unitOf = ({ PayType: paidBy }: Pick<OrderHead, 'PayType'>): Offer['unit'] =>
  paidBy === PayType.sellingPoints ? '积分礼券' : '元'

/** What pays its goods: vouchers leave the freight to be paid in money. */
export const goodsUnitOf = (order: Pick<OrderHead, 'PayType' | 'ism'>): Offer['unit'] =>
  order.ism === BuyMode.vouchers ? '积分礼券' : unitOf(order)

/** What one piece cost; in money where its member price isn't told, as on the merchant's detail page. */
export function piecePrice(
  order: Pick<OrderHead, 'PayType' | 'ism'>,
  { ProductPrice, MemberPrice }: Pick<OrderLine, 'ProductPrice'> & Partial<Pick<OrderLine, 'MemberPrice'>>,
  viewer: OrderViewer = 'buyer',
): { amount: number; unit: Offer['unit'] } {
  if (order.ism === BuyMode.vouchers)
    return { amount: round2(times(vouchersPerYuan, ProductPrice)), unit: '积分礼券' }
  const unit = unitOf(order)
  if (unit === '元' || MemberPrice === undefined) return { amount: ProductPrice, unit: '元' }
  const points = viewer === 'merchant' ? times(2, ProductPrice) : times(3, MemberPrice)
  return { amount: round2(points), unit }
}
