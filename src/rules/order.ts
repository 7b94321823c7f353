// Orders in words and buttons: how one stands, how it was paid, what can be done with it.
import { round2, times } from './money'
import type { OrderHead, OrderLine, OrderUnit, RefundRequest } from './orderRecords'

export type * from './orderRecords'

export type Viewer = 'buyer' | 'merchant' | 'team'

/** Each head with its lines of the same reply, in the order of the reply. */
export const joinOrders = (heads: OrderHead[], lines: OrderLine[]): OrderUnit[] =>
  heads.map((InfoMain) => ({
    InfoMain,
    ChildInfo: lines.filter(({ OrderSn }) => OrderSn === InfoMain.OrderSn),
  }))

/** FK paid at a store's pay code, HY a level or package, NC from the farm, SH goods, ME catering. */
type Kind = 'FK' | 'HY' | 'NC' | 'SH' | 'ME'
export const isKind = ({ OrderSn }: Pick<OrderHead, 'OrderSn'>, ...kinds: Kind[]) =>
  kinds.some((kind) => OrderSn.includes(kind))

// -- texts

const states: Record<number, string> = {
  [-1]: '已取消',
  0: '待付款',
  1: '待发货',
  2: '待收货',
  3: '已完成',
  4: '待评价',
  5: '待退款',
}
const topUpStates: Record<number, string> = {
  [-1]: '已取消',
  0: '待付款',
  1: '已付款',
  2: '充值中',
  3: '已完成',
}

/** How an order stands, in lists. */
export function stateText(
  {
    Status,
    MemberLevel,
    OrderType,
    OType,
  }: Pick<OrderHead, 'Status' | 'MemberLevel' | 'OrderType' | 'OType'>,
  viewer: Viewer = 'buyer',
): string {
  if (OType === 2 && viewer !== 'merchant') return topUpStates[Status] ?? ''
  if (Status === 1 && MemberLevel === 7 && OrderType > 1) return '待消费'
  if (Status === 4 && MemberLevel === 6 && OrderType === 0) return '已完成'
  return states[Status] ?? ''
}

/** The same as the heading of a detail page. */
export const stateHeading = (Status: number): string =>
  Status >= 3
    ? '交易完成'
    : (({ [-1]: '订单已取消', 0: '等待付款', 1: '买家已付款', 2: '卖家已发货' } as Record<number, string>)[
        Status
      ] ?? '')

const payTypes: Record<number, string> = {
  1: '余额支付',
  3: '货到付款',
  4: '商家余额支付',
  5: '现金收款',
  6: '扫码支付',
  7: '现金支付',
  8: '秒杀积分兑换',
  9: '秒杀提货',
  11: '后台付款',
  21: '微信支付',
  22: '支付宝支付',
  23: '银联支付',
  24: '公众号支付',
  25: '小程序支付',
}
export const payTypeText = (PayType: number): string => payTypes[PayType] ?? ''

/** Vouchers that one piece cost, for an order with `ism` 2. */
export const lineVouchers = ({ ProductPrice }: Pick<OrderLine, 'ProductPrice'>) =>
  round2(times(10, ProductPrice))

/** What one piece cost. Who paid with points of the flash sale reads what they stood for. */
export function linePrice(
  { PayType }: Pick<OrderHead, 'PayType'>,
  { ProductPrice, MemberPrice }: Pick<OrderLine, 'ProductPrice' | 'MemberPrice'>,
  viewer: Viewer = 'buyer',
): number {
  if (PayType !== 8) return ProductPrice
  return round2(viewer === 'merchant' ? times(2, ProductPrice) : times(3, MemberPrice))
}

// -- what can be done

/** Answers the button's text, or nothing while there is none. */
export type Offer = (order: OrderHead, lines: OrderLine[], isAdmin: boolean) => string | false

const isGoods = ({ OType }: OrderHead) => OType < 2

/** What both the buyer's list and detail ask before they offer a refund. */
export const mayAskRefund = (
  { Status, RefundState, IsNineStatrs, IsJoin, PayType }: OrderHead,
  [first]: Pick<OrderLine, 'IsSeven'>[],
) =>
  (Status === 1 || Status === 2) &&
  RefundState <= 1 &&
  (!IsNineStatrs || !!first?.IsSeven) &&
  !IsJoin &&
  PayType !== 8 &&
  PayType !== 9

export const refundText = ({ RefundState }: OrderHead) => (RefundState === 1 ? '查看进度' : '申请退款')

/** Buttons under an order, as they follow one another. */
const buttons = {
  buyer: {
    claim: ({ Status, Islinqu }) => Status > 3 && !Islinqu && '领取积分',
    chat: ({ ImUid }) => !!ImUid && '联系商家',
    /** One for each line that has a page. */
    buyAgain: (order) =>
      isGoods(order) &&
      !isKind(order, 'HY') &&
      ((order.Status === -1 && '重新购买') || (order.Status === 3 && '再次购买')),
    cancel: (order) => order.Status === 0 && isGoods(order) && '取消订单',
    track: (order) =>
      order.Status > 1 && !order.RefundState && isGoods(order) && !isKind(order, 'FK', 'HY') && '查看物流',
    code: ({ Status, OrderCode }) => Status === 1 && !!OrderCode && '查看券码',
    pay: (order) => order.Status === 0 && isGoods(order) && '去付款',
    receive: (order) => order.Status === 2 && isGoods(order) && '确认收货',
    refund: (order, lines) =>
      mayAskRefund(order, lines) && !order.ism && !isKind(order, 'FK') && refundText(order),
  },
  merchant: {
    chat: ({ ImUid }) => !!ImUid && '联系买家',
    claim: ({ Status, Islinqu }) => Status === 3 && !Islinqu && '领取积分',
    ship: (order) => order.Status === 1 && isGoods(order) && '确定发货',
    takeBack: (order) => order.Status === 2 && isGoods(order) && '取消发货',
    /** Fetched at the store with a code; what is brought to the buyer (3) is shipped. */
    verify: (order) =>
      order.MemberLevel === 7 &&
      order.Status === 1 &&
      order.OrderType > 1 &&
      order.OrderType !== 3 &&
      isGoods(order) &&
      '核销验证',
    dispute: (order) => (order.RefundState === 1 || order.RefundState === 3) && isGoods(order) && '维权处理',
    /** The supplier's offer tells its freight. */
    offer: (order) => order.Status === 0 && !isKind(order, 'HY', 'NC') && isGoods(order) && '查看运费',
    freight: (order) => order.Status === 0 && isKind(order, 'SH', 'ME') && isGoods(order) && '修改运费',
    cancel: (order) => order.Status === 0 && isGoods(order) && '取消订单',
    track: (order) =>
      (order.Status === 2 || order.Status === 3) &&
      !order.RefundState &&
      isGoods(order) &&
      !isKind(order, 'HY', 'FK') &&
      '查看物流',
    receive: (order, _lines, isAdmin) => order.Status === 2 && isGoods(order) && isAdmin && '确定收货',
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
      ism !== 2 && (Status === -1 || (Status >= 3 && Islinqu)) && '删除订单',
    claim: ({ ism, Status, Islinqu }) => ism !== 2 && Status > 3 && !Islinqu && '看视频领积分',
  },
  merchant: {
    delete: ({ ism, Status }) => ism !== 2 && Status === -1 && '删除订单',
    claim: ({ ism, Status, Islinqu }) => ism !== 2 && Status === 3 && !Islinqu && '看视频领积分',
  },
  team: {
    delete: ({ Status }) => Status === -1 && '删除订单',
    claim: ({ Status, Islinqu }) => Status > 3 && !Islinqu && '看视频领积分',
  },
} satisfies Record<Viewer, Record<string, Offer>>

/** What a list has to know how to do; a record from it to functions is complete when it compiles. */
export type ActionOf<V extends Viewer> = Extract<keyof (typeof buttons)[V] | keyof (typeof icons)[V], string>

export interface Action<Name> {
  does: Name
  text: string
  /** The goods that it is about, where it isn't the whole order. */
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

/** Drawn in colour: what the order waits for, and notes that have been written. */
export const standsOut = (does: string, { Remark, RemarkSaler, AliOrderSn }: OrderHead): boolean =>
  ['pay', 'receive', 'claim', 'ship', 'verify'].includes(does) ||
  (does === 'remark' && !!(Remark || RemarkSaler)) ||
  (does === 'wholesale' && !!AliOrderSn)

// -- what the refund pages are opened with

export function refundRequest(order: OrderHead): RefundRequest {
  const { Status, OrderSn, Price, RefundId, ExpressSn, ExpressCom, fozenPrice } = order
  const { DeductCredit1, DeductCredit2, DeductCredit3, DeductCredit4 } = order
  return {
    ...{ Status, OrderSn, Price, RefundId, ExpressSn, ExpressCom, fozenPrice },
    ...{ DeductCredit1, DeductCredit2, DeductCredit3, DeductCredit4 },
    ...{ OrderType: 1, RefundType: 1 },
  }
}

export function refundProgress(order: OrderHead) {
  const { Type, RefundId, orderType, refundType, fozenPrice, DeductCredit2, DeductCredit4, Price, PayType } =
    order
  return { Type, RefundId, orderType, refundType, fozenPrice, DeductCredit2, DeductCredit4, Price, PayType }
}
