// The texts and buttons of an order: its state, how it was paid, what can be done with it.
import { BuyMode } from '@/api/goods'
import {
  OrderClass,
  OrderOrigin,
  OrderStatus,
  PayType,
  RefundState,
  OrderSubtype,
  type OrderHead,
  type OrderLine,
  type OrderUnit,
  type RefundRequest,
} from '@/api/orders'
import { round2, times } from './money'

export type Viewer = 'buyer' | 'merchant' | 'team'

/** Joins each head with its lines, keeping the order of the reply. */
export const joinOrders = (heads: OrderHead[], lines: OrderLine[]): OrderUnit[] =>
  heads.map((InfoMain) => ({
    InfoMain,
    ChildInfo: lines.filter(({ OrderSn }) => OrderSn === InfoMain.OrderSn),
  }))

/** FK paid at a store's pay code, HY a level or package, NC from the farm, SH goods, ME catering. */
type Kind = 'FK' | 'HY' | 'NC' | 'SH' | 'ME'
export const isKind = ({ OrderSn }: Head<'OrderSn'>, ...kinds: Kind[]) =>
  kinds.some((kind) => OrderSn.includes(kind))

type Head<Field extends keyof OrderHead> = Pick<OrderHead, Field>

/** Placed with a partner service (top-ups, cinema tickets ...), not with a shop. */
export const isPartnerOrder = ({ OType }: Head<'OType'>) => OType >= OrderOrigin.phoneTopUp

export const isNotShippedYet = ({ Status }: Head<'Status'>) =>
  Status === OrderStatus.due || Status === OrderStatus.paid

/** Paid, and waiting to be consumed at a store. */
const waitsAtStore = ({ Status, MemberLevel, OrderType }: Head<'Status' | 'MemberLevel' | 'OrderType'>) =>
  Status === OrderStatus.paid && MemberLevel === OrderClass.atStore && OrderType >= OrderSubtype.pickUp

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
  viewer: Viewer = 'buyer',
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

/** The unit price in vouchers, for an order that was paid with them. */
export const lineVouchers = ({ ProductPrice }: Pick<OrderLine, 'ProductPrice'>) =>
  round2(times(10, ProductPrice))

/** What one piece cost. An order paid with selling points shows their value instead. */
export function linePrice(
  order: Pick<OrderHead, 'PayType'>,
  { ProductPrice, MemberPrice }: Pick<OrderLine, 'ProductPrice' | 'MemberPrice'>,
  viewer: Viewer = 'buyer',
): number {
  if (order.PayType !== PayType.sellingPoints) return ProductPrice
  return round2(viewer === 'merchant' ? times(2, ProductPrice) : times(3, MemberPrice))
}

// -- what can be done

/** Returns the button's text, or false while it is hidden. */
export type Offer = (order: OrderHead, lines: OrderLine[], isAdmin: boolean) => string | false

const isGoods = (order: OrderHead) => !isPartnerOrder(order)

/** The conditions for a refund button that the buyer's list and detail share. */
export const mayAskRefund = (order: OrderHead, [first]: Pick<OrderLine, 'IsSeven'>[]) =>
  (order.Status === OrderStatus.paid || order.Status === OrderStatus.shipped) &&
  order.RefundState <= RefundState.requested &&
  (!order.IsNineStatrs || !!first?.IsSeven) &&
  !order.IsJoin &&
  order.PayType !== PayType.sellingPoints &&
  order.PayType !== PayType.vouchers

export const refundText = (order: OrderHead) =>
  order.RefundState === RefundState.requested ? '查看进度' : '申请退款'

/** Buttons under an order, in display order. */
const buttons = {
  buyer: {
    claim: ({ Status, Islinqu }) => Status > OrderStatus.received && !Islinqu && '领取积分',
    chat: ({ ImUid }) => !!ImUid && '联系商家',
    /** One for each line that has a page. */
    buyAgain: (order) =>
      isGoods(order) &&
      !isKind(order, 'HY', 'ME') &&
      ((order.Status === OrderStatus.cancelled && '重新购买') ||
        (order.Status === OrderStatus.received && '再次购买')),
    cancel: (order) => order.Status === OrderStatus.due && isGoods(order) && '取消订单',
    track: (order) =>
      order.Status > OrderStatus.paid &&
      !order.RefundState &&
      isGoods(order) &&
      !isKind(order, 'FK', 'HY') &&
      '查看物流',
    code: ({ Status, OrderCode }) => Status === OrderStatus.paid && !!OrderCode && '查看券码',
    pay: (order) => order.Status === OrderStatus.due && isGoods(order) && '去付款',
    receive: (order) => order.Status === OrderStatus.shipped && isGoods(order) && '确认收货',
    refund: (order, lines) =>
      mayAskRefund(order, lines) && !order.ism && !isKind(order, 'FK') && refundText(order),
  },
  merchant: {
    chat: ({ ImUid }) => !!ImUid && '联系买家',
    claim: ({ Status, Islinqu }) => Status === OrderStatus.received && !Islinqu && '领取积分',
    ship: (order) => order.Status === OrderStatus.paid && isGoods(order) && '确定发货',
    takeBack: (order) => order.Status === OrderStatus.shipped && isGoods(order) && '取消发货',
    /** A pickup is handed over against its code; a dine-in order has only the shipping button. */
    verify: (order) =>
      waitsAtStore(order) && order.OrderType !== OrderSubtype.dineIn && isGoods(order) && '核销验证',
    dispute: (order) =>
      (order.RefundState === RefundState.requested || order.RefundState === RefundState.disputed) &&
      isGoods(order) &&
      '维权处理',
    /** Opens the supplier's offer, which names the freight. */
    offer: (order) =>
      order.Status === OrderStatus.due && !isKind(order, 'HY', 'NC') && isGoods(order) && '查看运费',
    freight: (order) =>
      order.Status === OrderStatus.due && isKind(order, 'SH', 'ME') && isGoods(order) && '修改运费',
    cancel: (order) => order.Status === OrderStatus.due && isGoods(order) && '取消订单',
    track: (order) =>
      (order.Status === OrderStatus.shipped || order.Status === OrderStatus.received) &&
      !order.RefundState &&
      isGoods(order) &&
      !isKind(order, 'HY', 'FK') &&
      '查看物流',
    receive: (order, _lines, isAdmin) =>
      order.Status === OrderStatus.shipped && isGoods(order) && isAdmin && '确定收货',
    remark: () => '备注',
    /** The number under which a wholesale supplier ships the goods. */
    wholesale: (order, _lines, isAdmin) => !!order.IsAliGoods && isAdmin && isGoods(order) && '代发订单号',
  },
  team: {},
} satisfies Record<Viewer, Record<string, Offer>>

/** Icons at the end of an order's first row. */
const icons = {
  buyer: {
    delete: ({ ism, Status, Islinqu }) =>
      ism !== BuyMode.vouchers &&
      (Status === OrderStatus.cancelled || (Status >= OrderStatus.received && Islinqu)) &&
      '删除订单',
    claim: ({ ism, Status, Islinqu }) =>
      ism !== BuyMode.vouchers && Status > OrderStatus.received && !Islinqu && '看视频领积分',
  },
  merchant: {
    delete: ({ ism, Status }) => ism !== BuyMode.vouchers && Status === OrderStatus.cancelled && '删除订单',
    claim: ({ ism, Status, Islinqu }) =>
      ism !== BuyMode.vouchers && Status === OrderStatus.received && !Islinqu && '看视频领积分',
  },
  team: {
    delete: ({ Status }) => Status === OrderStatus.cancelled && '删除订单',
    claim: ({ Status, Islinqu }) => Status > OrderStatus.received && !Islinqu && '看视频领积分',
  },
} satisfies Record<Viewer, Record<string, Offer>>

/** The actions of a viewer. A list keys its handlers by this type, so that none can be forgotten. */
export type ActionOf<V extends Viewer> = Extract<keyof (typeof buttons)[V] | keyof (typeof icons)[V], string>

export interface Action<Name> {
  does: Name
  text: string
  /** Set when the action concerns one line, not the whole order. */
  line?: OrderLine
}

/** The entries of a table that are offered now. */
export const offered = <Name extends string>(
  table: Record<Name, Offer>,
  { InfoMain, ChildInfo }: OrderUnit,
  isAdmin = false,
): Action<Name>[] =>
  (Object.entries(table) as [Name, Offer][]).flatMap(([does, offer]): Action<Name>[] => {
    const text = offer(InfoMain, ChildInfo, isAdmin)
    if (!text) return []
    if (does !== 'buyAgain') return [{ does, text }]
    return ChildInfo.filter(({ GoodsId }) => GoodsId).map((line) => ({ does, text, line }))
  })

/** The buttons under an order. */
export const actions = <V extends Viewer>(order: OrderUnit, viewer: V, isAdmin = false) =>
  offered(buttons[viewer] as Record<ActionOf<V>, Offer>, order, isAdmin)

/** The icons beside its state. */
export const headActions = <V extends Viewer>(order: OrderUnit, viewer: V) =>
  offered(icons[viewer] as Record<ActionOf<V>, Offer>, order)

/** Highlighted buttons: the order's next step, and notes that have been filled in. */
export const standsOut = (does: string, { Remark, RemarkSaler, AliOrderSn }: OrderHead): boolean =>
  ['pay', 'receive', 'claim', 'ship', 'verify'].includes(does) ||
  (does === 'remark' && !!(Remark || RemarkSaler)) ||
  (does === 'wholesale' && !!AliOrderSn)

// -- what the refund pages are opened with

export const refundRequest = (order: OrderHead): RefundRequest => ({
  Status: order.Status,
  OrderSn: order.OrderSn,
  Price: order.Price,
  RefundId: order.RefundId,
  ExpressSn: order.ExpressSn,
  ExpressCom: order.ExpressCom,
  fozenPrice: order.fozenPrice,
  DeductCredit1: order.DeductCredit1,
  DeductCredit2: order.DeductCredit2,
  DeductCredit3: order.DeductCredit3,
  DeductCredit4: order.DeductCredit4,
  OrderType: 1,
  RefundType: 1,
})

export const refundProgress = (order: OrderHead) => ({
  Type: order.Type,
  RefundId: order.RefundId,
  orderType: order.orderType,
  refundType: order.refundType,
  fozenPrice: order.fozenPrice,
  DeductCredit2: order.DeductCredit2,
  DeductCredit4: order.DeductCredit4,
  Price: order.Price,
  PayType: order.PayType,
})
