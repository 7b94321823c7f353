// The buyer's order list, an order's detail and its tracking; the tabs that all order lists share.
import { OrderFilter, OrderStatus, pickUpCarrier, RefundState } from '@/api/orders'
import { RewardCode } from '@/api/tasks'
import type { User } from '../account/userRecords'
import { orderOf } from '../checkout/payments'
import { byId, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { noResult, page, refuse, type Sent, type Topic } from '../core/topic'
import type { Order } from './orderRecords'
import { headOf, isListed, listedLines, mayFollow } from './orderViews'

/**
 * A test for one order. `buyerList` runs it before it cuts the pages, so `TotalPage` counts only
 * the orders of the chosen tab.
 */
export type InTab = (order: Order) => boolean
export const inState =
  (...states: number[]): InTab =>
  ({ Status }) =>
    states.includes(Status)
/** Also after the refund of one goods, for which nobody has applied. */
export const inRefund: InTab = (order) => order.RefundState !== RefundState.none || order.refunded > 0

/**
 * The tabs can overlap: `afterSales` goes by the refund and not by `Status`, so a shipped order
 * with an open request is in `toReceive` and in `afterSales`.
 */
const tabs: Record<number, InTab> = {
  [OrderFilter.due]: inState(OrderStatus.due),
  [OrderFilter.toShip]: inState(OrderStatus.paid),
  [OrderFilter.toReceive]: inState(OrderStatus.shipped),
  [OrderFilter.toReview]: inState(OrderStatus.received),
  [OrderFilter.afterSales]: inRefund,
}
export const everything: InTab = () => true

/**
 * Reverses the given array in place and relies on orders being stored oldest first. Pass a copy,
 * as `visibleTo` does with its filtered array; `db.orders` itself would be left reversed.
 */
export const newestFirst = (orders: Order[]) => orders.reverse()

export const visibleTo = (db: Db, { Id }: User) =>
  newestFirst(db.orders.filter((order) => isListed(order) && !order.hiddenFrom.includes(Id)))

/** The rows of the buyer's list, which the badges that lead to it count. */
export const boughtBy = (db: Db, user: User) => visibleTo(db, user).filter(({ UserId }) => UserId === user.Id)

/**
 * The caller chooses whose `orders` are shown. `viewer` doesn't filter them and only shapes the
 * heads.
 */
export function buyerList(
  db: Db,
  viewer: User,
  orders: Order[],
  request: Sent<'ShopInfo/GetMyOrderListInfo'>,
) {
  // A `Type` that has no tab shows everything. Filtering comes before paging, and heads and lines
  // are built just for the rows of the page.
  const { rows, TotalPage } = page(orders.filter(tabs[number(request.Type)] ?? everything), request)
  return noResult({
    TotalPage,
    MyOrderListInfoMain: rows.map((order) => headOf(db, order, viewer, RewardCode.order)),
    MyOrderListChildInfo: rows.flatMap((order) => listedLines(db, order)),
  })
}

/**
 * An admin passes for every order, another user only for orders under his own id.
 */
export const isMerchant = (user: User, { MerchId }: Order) => user.IsAdmin || MerchId === user.Id

/** The number of one parcel: "<order number>-<part>". */
export const parcelNumber = ({ OrderSn }: Order, { part }: Order['parcels'][number]) => `${OrderSn}-${part}`

/** The order that a number names, with the parcel if it names one. */
export function parcelOf(db: Db, sent: unknown) {
  // "A12-2" gives order "A12" and part "2"; "A12" alone leaves `part` undefined. An order number
  // must therefore hold no hyphen itself.
  const [OrderSn, part] = text(sent).split('-')
  const order = orderOf(db, OrderSn)
  const parcel = order.parcels.find((one) => String(one.part) === part)
  // Without a part, `parcel` stays undefined, which callers take as the whole order. A part that
  // matches no parcel is refused, so it can't pass for the whole order.
  if (part && !parcel) refuse('包裹不存在，请刷新后再试')
  return { order, parcel }
}

export const orders: Topic = {
  endpoints: {
    'ShopInfo/GetMyOrderListInfo': (db, user, request) => buyerList(db, user, boughtBy(db, user), request),

    'ShopInfo/GetMyOrderDetailsInfo': (db, user, { OrderSn }) => {
      const order = orderOf(db, OrderSn)
      // A stranger is told that the order doesn't exist, not that it belongs to someone else.
      if (!mayFollow(db, order, user) && !isMerchant(user, order)) refuse('订单不存在')
      // Levels, top-ups and waybills have none.
      const merchants = new Set((order.lines.length ? order.lines : [order]).map(({ MerchId }) => MerchId))
      return {
        TotalOrderInfo: headOf(db, order, user, RewardCode.order),
        OrderGoodsInfo: listedLines(db, order),
        TotalOrderMerchInfo: [...merchants].filter(Boolean).map((MerchId) => {
          // A merchant whose user record is gone still gets an entry, with empty texts.
          const { ShopName = '', ShopLogo = '', ImUid = '', Mobile = '' } = byId(db.users, MerchId) ?? {}
          return { MerchId, ShopName, ShopLogo, ImUid, open_kfurl: '', Cbtel: Mobile }
        }),
      }
    },

    /** One trace a parcel. */
    'AliCallBack/ogisticsTraceInfo': (db, user, { OrderSn }) => {
      const { order, parcel } = parcelOf(db, OrderSn)
      if (!mayFollow(db, order, user) && !isMerchant(user, order)) refuse('订单不存在')
      const parcels = parcel ? [parcel] : order.parcels
      // Parcels picked up in the store have no trace: of three parcels with one pick-up, two are
      // traced.
      const carried = parcels.filter(({ Express }) => Express !== pickUpCarrier)
      // This test must precede the next one, as an order without parcels has no carried ones
      // either and would be reported as a pick-up.
      if (!parcels.length) return noResult({ success: true, errorMessage: '商家还没有发货，暂无物流信息' })
      if (!carried.length) return noResult({ success: true, errorMessage: '该订单为到店自提，没有物流信息' })
      return noResult({
        success: true,
        logisticsTrace: carried.map(({ ExpressSn, steps }) => ({
          logisticsBillNo: ExpressSn,
          logisticsSteps: steps,
        })),
      })
    },
  },
}
