// What each viewer can do with an order: its buttons and icons.
import { BuyMode } from '@/api/goods'
import {
  OrderStatus,
  PayType,
  OrderSubtype,
  RefundState,
  type OrderHead,
  type OrderLine,
  type OrderUnit,
} from '@/api/orders'
import { isDineIn, isKind, isPartnerOrder, waitsAtStore, type OrderViewer } from './order'
import { isReceived, isRefundOpen, type Bought } from './refund'

/** Returns the button's text, or false while it is hidden. */
export type ButtonRule<Head = OrderHead, Line = OrderLine> = (
  order: Head,
  lines: Line[],
  isAdmin: boolean,
) => string | false

const isGoods = (order: Partial<OrderHead>) => !isPartnerOrder(order)

/** A meal that is eaten or fetched in the store has no parcel. */
const isCarried = (order: OrderHead) => !isKind(order, 'ME') || order.OrderType === OrderSubtype.delivery

/** A level or a meal can't be sent back. */
const isReturnable = (order: Bought) => isReceived(order) && isGoods(order) && !isKind(order, 'HY', 'ME')

/** The conditions for a refund button that the buyer's list and detail share. */
export const mayAskRefund = (order: Bought, [first]: Pick<OrderLine, 'IsSeven'>[]) =>
  (order.Status === OrderStatus.paid || order.Status === OrderStatus.shipped || isReturnable(order)) &&
  order.RefundState <= RefundState.requested &&
  (!order.IsNineStatrs || !!first?.IsSeven) &&
  !order.IsJoin &&
  order.PayType !== PayType.sellingPoints &&
  order.PayType !== PayType.vouchers

export const refundText = (order: Bought) =>
  order.RefundState === RefundState.requested ? '查看进度' : '申请退款'

/** Buttons under an order, in display order. */
const buttons = {
  buyer: {
    claim: ({ Status, Islinqu }) => Status > OrderStatus.received && !Islinqu && '领取积分',
    chat: ({ ImUid }) => !!ImUid && '联系商家',
    /** One for each line that has a page. Nobody can buy the farm's eggs there. */
    buyAgain: (order) =>
      isGoods(order) &&
      !isKind(order, 'HY', 'ME', 'NC') &&
      ((order.Status === OrderStatus.cancelled && '重新购买') ||
        (order.Status === OrderStatus.received && '再次购买')),
    cancel: (order) => order.Status === OrderStatus.due && isGoods(order) && '取消订单',
    track: (order) =>
      order.Status > OrderStatus.paid &&
      !order.RefundState &&
      isGoods(order) &&
      isCarried(order) &&
      !isKind(order, 'FK', 'HY') &&
      '查看物流',
    /** Who has asked for the money back can't fetch the goods, too. */
    code: (order) =>
      order.Status === OrderStatus.paid && !!order.OrderCode && !isRefundOpen(order) && '查看券码',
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
      waitsAtStore(order) && !isDineIn(order) && !isRefundOpen(order) && isGoods(order) && '核销验证',
    dispute: (order) => isRefundOpen(order) && isGoods(order) && '维权处理',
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
      isCarried(order) &&
      !isKind(order, 'HY', 'FK') &&
      '查看物流',
    receive: (order, _lines, isAdmin) =>
      order.Status === OrderStatus.shipped && isGoods(order) && isAdmin && '确定收货',
    remark: () => '备注',
    /** The number under which a wholesale supplier ships the goods. */
    wholesale: (order, _lines, isAdmin) => !!order.IsAliGoods && isAdmin && isGoods(order) && '代发订单号',
  },
  team: {},
} satisfies Record<OrderViewer, Record<string, ButtonRule>>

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
} satisfies Record<OrderViewer, Record<string, ButtonRule>>

/** The actions of a viewer. A list keys its handlers by this type, so that none can be forgotten. */
export type ActionOf<V extends OrderViewer> = Extract<
  keyof (typeof buttons)[V] | keyof (typeof icons)[V],
  string
>

export interface Action<Name> {
  does: Name
  text: string
  /** Set when the action concerns one line, not the whole order. */
  line?: OrderLine
}

/** The entries of a table that are offered now. */
export const offered = <Name extends string, Head, Line>(
  table: Record<Name, ButtonRule<Head, Line>>,
  order: Head,
  lines: Line[],
  isAdmin = false,
): Action<Name>[] =>
  (Object.entries(table) as [Name, ButtonRule<Head, Line>][]).flatMap(([does, offer]) => {
    const text = offer(order, lines, isAdmin)
    return text ? [{ does, text }] : []
  })

/** As an order stands once its points are taken: for where nobody can take them. */
export function withoutClaim({ InfoMain, ...order }: OrderUnit): OrderUnit {
  const Status = isReceived(InfoMain) ? OrderStatus.received : InfoMain.Status
  return { ...order, InfoMain: { ...InfoMain, Status, Islinqu: true } }
}

/** The buttons under an order. */
export const actions = <V extends OrderViewer>(
  { InfoMain, ChildInfo }: OrderUnit,
  viewer: V,
  isAdmin = false,
): Action<ActionOf<V>>[] =>
  offered(buttons[viewer] as Record<ActionOf<V>, ButtonRule>, InfoMain, ChildInfo, isAdmin).flatMap(
    (action) =>
      action.does === 'buyAgain'
        ? ChildInfo.filter(({ GoodsId }) => GoodsId).map((line) => ({ ...action, line }))
        : [action],
  )

/** The icons beside its state. */
export const headActions = <V extends OrderViewer>({ InfoMain, ChildInfo }: OrderUnit, viewer: V) =>
  offered(icons[viewer] as Record<ActionOf<V>, ButtonRule>, InfoMain, ChildInfo)

/** Highlighted buttons: the order's next step, and notes that have been filled in. */
export const standsOut = (does: string, order: Partial<OrderHead> = {}): boolean =>
  ['pay', 'receive', 'claim', 'verify', 'dispute'].includes(does) ||
  (does === 'ship' && !isRefundOpen(order)) ||
  (does === 'remark' && !!(order.Remark || order.RemarkSaler)) ||
  (does === 'wholesale' && !!order.AliOrderSn)
