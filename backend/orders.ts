// Lists and details of orders.
import { byId, type Db } from './db'
import { number, text } from './fields'
import type { Order, OrderKind } from './orderRecords'
import {
  commissionOf,
  headOf,
  isInTeam,
  isListed,
  linesOf,
  mayFollow,
  merchantShare,
  profitOf,
} from './orderViews'
import { orderOf } from './payments'
import { open, page, refuse, type Topic } from './topic'
import type { Fields } from './fields'
import type { User } from './userRecords'

type InTab = (order: Order) => boolean
/**
 * Takes any number of states, so one tab can cover several; the predicate looks at `Status` alone
 * and ignores refunds.
 */
const inState =
  (...states: number[]): InTab =>
  ({ Status }) =>
    states.includes(Status)
/**
 * Tests the refund and not `Status`, so an order can stand in two tabs: with `Status` 1 and
 * `RefundState` 1 a buyer finds it under both 3 and 9.
 */
const inRefund: InTab = ({ RefundState }) => RefundState > 0

/**
 * Keys are the `Type` of the request. A number without an entry falls back to `everything` in
 * `buyerList`, so a new tab that is missing here shows the full list instead of failing.
 */
const tabs: Record<number, InTab> = {
  2: inState(0),
  3: inState(1),
  4: inState(2),
  6: inState(3),
  9: inRefund,
}
/**
 * Keys are `TypeTwo` and differ from the buyer's: received orders (3) are under 5 here but under 6
 * there, and refunds under 7 instead of 9. The two tables can't be exchanged.
 */
const merchantTabs: Record<number, InTab> = {
  2: inState(0),
  3: inState(1),
  4: inState(2),
  5: inState(3),
  7: inRefund,
}
const everything: InTab = () => true

/**
 * `reverse` turns the given array itself around, so pass only a fresh one. Both callers hand over
 * the result of `filter`; `db.orders` given directly would be reordered in the store.
 */
const newestFirst = (orders: Order[]) => orders.reverse()

const visibleTo = (db: Db, { Id }: User) =>
  newestFirst(db.orders.filter((order) => isListed(order) && !order.hiddenFrom.includes(Id)))

/**
 * The tab is applied before paging, so `TotalPage` counts the tab's orders only. Heads and lines
 * go out as two flat lists, and the lines are those of the orders on this page.
 */
function buyerList(db: Db, viewer: User, orders: Order[], request: Fields) {
  const { rows, TotalPage } = page(orders.filter(tabs[number(request.Type)] ?? everything), request)
  return {
    TotalPage,
    MyOrderListInfoMain: rows.map((order) => headOf(db, order, viewer, 21)),
    MyOrderListChildInfo: rows.flatMap((order) => linesOf(db, order)),
  }
}

/** The commission list's kinds of business, by `SType`. */
const businesses: Record<number, (order: Order, isJoin: boolean) => boolean> = {
  1: ({ kind }) => kind === 'level' || kind === 'boutiqueTier',
  // Goods orders are divided between 2 and 5 by `isJoin`, so they never count in both. Entry 7
  // looks at `OType` alone and can overlap: a catering order with `OType` 2 is found under 4 and
  // 7.
  2: ({ kind, OType }, isJoin) => kind === 'goods' && OType < 2 && !isJoin,
  3: ({ kind }) => kind === 'waybill',
  4: ({ kind }) => kind === 'catering' || kind === 'storePayment',
  5: ({ kind }, isJoin) => kind === 'goods' && isJoin,
  6: ({ kind }) => (['eggDispatch', 'eggShares', 'eggs'] as OrderKind[]).includes(kind),
  7: ({ OType }) => OType >= 2,
}

function commissionList(db: Db, user: User, request: Fields) {
  // An unknown `SType` gives an empty list, unlike the tabs, where an unknown number shows
  // everything.
  const isBusiness = businesses[number(request.SType)] ?? (() => false)
  // `Type` 2 takes orders not yet received (0 to 2), 3 the cancelled ones (-1). Another `Type`
  // leaves `states` undefined, which drops the condition on the state.
  const states = ({ 2: [0, 1, 2], 3: [-1] } as Record<number, number[]>)[number(request.Type)]
  // An order belongs here if the user is `AgentId1` on at least one line or the buyer is in his
  // team. This test stands first, so `headOf` runs only for orders that pass it.
  const found = db.orders.filter(
    (order) =>
      (order.lines.some(({ AgentId1 }) => AgentId1 === user.Id) || isInTeam(db, user, order.UserId)) &&
      isBusiness(order, headOf(db, order, user, 21).IsJoin) &&
      (!states || states.includes(order.Status)),
  )
  const { rows, TotalPage } = page(newestFirst(found), request)
  const TeamOrderList = rows.flatMap((order) => {
    const buyer = byId(db.users, order.UserId)
    // Only a claim already credited counts, and it must name both this order and this user; a
    // claim by someone else on the same order leaves the flag false.
    const IsLingqu1 = db.claims.some(
      (claim) =>
        claim.credited && claim.Type === 33 && claim.RewardId === order.OrderSn && claim.UserId === user.Id,
    )
    // One row an order, since the price and commission put over the line are the whole order's.
    // Three lines of an order at 90 would otherwise show 90 three times. The spread of `line`
    // comes first so that the order's `Price` and `Status` win.
    return linesOf(db, order)
      .slice(0, 1)
      .map((line) => ({
        ...line,
        Price: order.Price,
        Status: order.Status,
        CreateTime: order.CreateTime,
        PayTime: order.PayTime,
        FinishTime: order.FinishTime,
        NickName: buyer?.NickName ?? '',
        WeiXin: buyer?.Privacy ? '' : (buyer?.WeiXin ?? ''),
        ImUid: buyer?.ImUid ?? '',
        Privacy: !!buyer?.Privacy,
        Commission1: commissionOf(order),
        IsLingqu1,
        ...{ IsLingqu2: false, JiDanNum1: 0, JiDanNum2: 0 },
      }))
  })
  return { TotalPage, TeamOrderList }
}

/** What the merchant's search looks through. */
const searched = ({ OrderSn, RealName, Mobile, parcels, lines }: Order, ShopName: string) => [
  OrderSn,
  RealName,
  Mobile,
  ShopName,
  ...parcels.map(({ ExpressSn }) => ExpressSn),
  ...lines.map(({ Title }) => Title),
]

/** Goods stay in the shop while the buyer wants his money back. */
export function decideRefundFirst({ RefundState }: Order) {
  // Only state 1, the open application, stops the merchant; other refund states pass.
  if (RefundState === 1) refuse('买家已申请退款，请先处理')
}

export const isMerchant = (user: User, { MerchId }: Order) => user.IsAdmin || MerchId === user.Id

/**
 * Pairs of shown name and code. "ZT", the code for fetching at the store, isn't among them, as no
 * carrier brings such an order.
 */
export const carriers = [
  ['顺丰速运', 'SF'],
  ['中通快递', 'ZTO'],
  ['圆通速递', 'YTO'],
  ['申通快递', 'STO'],
  ['韵达快递', 'YD'],
  ['邮政包裹', 'YZPY'],
  ['EMS', 'EMS'],
  ['京东快递', 'JD'],
  ['百世快递', 'HTKY'],
  ['天天快递', 'HHTT'],
  ['国通快递', 'GTO'],
  ['优速物流', 'UC'],
].map(([Name, Express]) => ({ Name, Express }))

export const orders: Topic = {
  endpoints: {
    'ShopInfo/GetMyOrderListInfo': (db, user, request) =>
      buyerList(
        db,
        user,
        visibleTo(db, user).filter(({ UserId }) => UserId === user.Id),
        request,
      ),

    /** With `SType` the lines that earn a commission. */
    'ShopInfo/GetTeamOrderListInfo': (db, user, request) =>
      request.SType === undefined
        ? buyerList(
            db,
            user,
            visibleTo(db, user).filter(({ UserId }) => isInTeam(db, user, UserId)),
            request,
          )
        : commissionList(db, user, request),

    'ShopInfo/GetMyOrderDetailsInfo': (db, user, { OrderSn }) => {
      const order = orderOf(db, OrderSn)
      // Whoever is neither allowed to follow the order nor its merchant is answered as if it
      // didn't exist.
      if (!mayFollow(db, order, user) && !isMerchant(user, order)) refuse('订单不存在')
      // An unpaid order can hold lines of several shops, so the shops come from the lines, without
      // repeats: 7, 7, 9 gives 7 and 9. An order without lines, such as a top-up, falls back to
      // its own `MerchId`.
      const merchants = order.lines.length
        ? [...new Set(order.lines.map(({ MerchId }) => MerchId))]
        : [order.MerchId]
      return {
        TotalOrderInfo: headOf(db, order, user, 21),
        OrderGoodsInfo: linesOf(db, order),
        TotalOrderMerchInfo: merchants.flatMap((MerchId) => {
          // A merchant who isn't found leaves the shop's fields undefined, and the details still
          // open.
          const { ShopName, ShopLogo, ImUid, Mobile } = byId(db.users, MerchId) ?? {}
          return { MerchId, ShopName, ShopLogo, ImUid, open_kfurl: '', Cbtel: Mobile }
        }),
      }
    },

    'BShopInfo/GetOrderCountInfo': (db, user, request) => {
      const condition = text(request.Condition)
      // An empty condition matches all orders of the tab, as every text includes it. `ShopName` is
      // the user's own, so a part of it matches all of them too.
      const found = visibleTo(db, user).filter(
        (order) =>
          order.MerchId === user.Id &&
          (merchantTabs[number(request.TypeTwo)] ?? everything)(order) &&
          searched(order, user.ShopName).some((content) => content.includes(condition)),
      )
      const { rows, TotalPage } = page(found, request)
      const Data = {
        TotalPage,
        ShopOrderMainList: rows.map((order) => headOf(db, order, user, 22)),
        ShopOrderChildList: rows.flatMap((order) => linesOf(db, order)),
      }
      return { Data }
    },

    'ShopInfo/GetOrderDetailsByMerch': (db, user, { OrderSn }) => {
      const order = orderOf(db, OrderSn)
      if (!isMerchant(user, order)) refuse('订单不存在')
      const lines = linesOf(db, order)
      // Split means several parcels, or one that lacks some lines: of 3 lines, a single parcel
      // with 2 is split, with 3 it isn't. Without a parcel the count compares with itself, which
      // gives false.
      const split =
        order.parcels.length > 1 || (order.parcels[0]?.lines.length ?? lines.length) < lines.length
      // `ProfitAmount` is 0 until the order is received (3), and again once a share was paid at
      // once.
      return {
        ShopOrder: {
          ...headOf(db, order, user, 22),
          ...profitOf(order),
          ProfitAmount: order.Status === 3 && !order.shared ? merchantShare(order) : 0,
          SendType: split ? 1 : 0,
          MemberMobile: byId(db.users, order.UserId)?.Mobile ?? '',
        },
        MerchShopGoodsListInfo: lines,
        MerchDetailsInfo: [],
        MerchSendTypeListInfo: split
          ? order.parcels.map((parcel, index) => ({
              OrderSn: `${order.OrderSn}-${index + 1}`,
              ExpressCom: parcel.ExpressCom,
              ExpressSn: parcel.ExpressSn,
              SendTypeGoodsList: parcel.lines.flatMap((line) => lines[line] ?? []),
            }))
          : [],
      }
    },

    'ShopInfo/GetShopGoodsSendInfo': (db, user, { OrderSn }) => {
      const order = orderOf(db, OrderSn)
      if (!isMerchant(user, order)) refuse('订单不存在')
      decideRefundFirst(order)
      const sent = order.parcels.flatMap(({ lines }) => lines)
      // Parcels hold indexes from 0 while a line's `Id` counts from 1, hence `Id - 1`. Refunded
      // lines are in neither list: with 3 lines, the first sent and the second refunded, `Id` 1 is
      // sent and 3 is still to send.
      const toSend = linesOf(db, order).filter((_, index) => !order.lines[index]?.refunded)
      return {
        ShopGoodsSendInfo: headOf(db, order, user, 22),
        ShopGoodsNoSendList: toSend.filter(({ Id }) => !sent.includes(Id - 1)),
        ShopGoodsSendOkList: toSend.filter(({ Id }) => sent.includes(Id - 1)),
      }
    },

    'BShopInfo/GetExpressInfo': open(() => ({ Data: { ExpressListInfo: carriers } })),

    /** A parcel of a split order has the order's number and its own behind it. */
    'AliCallBack/ogisticsTraceInfo': (db, user, { OrderSn }) => {
      // A number ending in "-2" splits into the order's number and part 2, which is index 1 in
      // `parcels`. Without a suffix the first parcel is shown. This relies on order numbers having
      // no hyphen.
      const [number = '', part] = text(OrderSn).split('-')
      const order = orderOf(db, number)
      if (!mayFollow(db, order, user) && !isMerchant(user, order)) refuse('订单不存在')
      const parcel = order.parcels[part ? Number(part) - 1 : 0]
      // Having nothing to trace isn't a failure: `success` stays true and the message tells the
      // reason.
      if (!parcel) return { success: true, errorMessage: '商家还没有发货，暂无物流信息' }
      if (parcel.Express === 'ZT') return { success: true, errorMessage: '该订单为到店自提，没有物流信息' }
      return {
        success: true,
        logisticsTrace: [{ logisticsBillNo: parcel.ExpressSn, logisticsSteps: parcel.steps }],
      }
    },
  },
}
