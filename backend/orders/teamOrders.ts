// The orders of a user's team, and those that earn a commission.
import { EggMove } from '@/api/farm'
import { OrderOrigin, OrderStatus } from '@/api/orders'
import { RewardCode } from '@/api/tasks'
import { CommissionBusiness, CommissionFilter } from '@/api/teamOrders'
import type { User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import { number } from '../core/fields'
import { noResult, page, type Sent, type Topic } from '../core/topic'
import type { Order } from './orderRecords'
import { buyerList, everything, inState, newestFirst, visibleTo, type InTab } from './orders'
import { commissionOf, headOf, isInTeam, linesOf } from './orderViews'

/** The rows of the team's list, which the badges that lead to it count. */
export const boughtByTeam = (db: Db, leader: User) =>
  visibleTo(db, leader).filter(({ UserId }) => isInTeam(db, leader, UserId))

/**
 * A `Type` without an entry here falls back to `everything` in `commissionList`.
 */
const commissionTabs: Record<number, InTab> = {
  [CommissionFilter.inTrade]: inState(OrderStatus.due, OrderStatus.paid, OrderStatus.shipped),
  [CommissionFilter.cancelled]: inState(OrderStatus.cancelled),
}

/** The commission list's kinds of business, by `SType`. */
const businesses: Record<number, (order: Order, isJoin: boolean) => boolean> = {
  [CommissionBusiness.storeManager]: ({ kind }) => kind === 'level' || kind === 'boutiqueTier',
  // The seeded phone top-up is of kind 'goods' too. The bound on `OType` keeps it out of this
  // group and leaves it to `partners`, which looks at the origin alone. `isJoin` divides the
  // remaining goods orders between this group and `packages`.
  [CommissionBusiness.goods]: ({ kind, OType }, isJoin) =>
    kind === 'goods' && OType < OrderOrigin.phoneTopUp && !isJoin,
  [CommissionBusiness.parcels]: ({ kind }) => kind === 'waybill',
  [CommissionBusiness.stores]: ({ kind }) => kind === 'catering' || kind === 'storePayment',
  [CommissionBusiness.packages]: ({ kind }, isJoin) => kind === 'goods' && isJoin,
  [CommissionBusiness.farm]: ({ kind }) => kind === 'eggDispatch' || kind === 'eggShares' || kind === 'eggs',
  [CommissionBusiness.partners]: ({ OType }) => OType >= OrderOrigin.phoneTopUp,
}

/**
 * An order gets in by either of two ways: one of its lines names the user as agent, or its buyer
 * belongs to the user's team. It must then also fit the business and the tab.
 */
function commissionList(db: Db, user: User, request: Sent<'ShopInfo/GetTeamOrderListInfo'>) {
  // An unknown `SType` matches no order, whereas an unknown `Type` below lets every order through.
  const isBusiness = businesses[number(request.SType)] ?? (() => false)
  const inTab = commissionTabs[number(request.Type)] ?? everything
  const found = db.orders.filter(
    (order) =>
      (order.lines.some(({ AgentId1 }) => AgentId1 === user.Id) || isInTeam(db, user, order.UserId)) &&
      isBusiness(order, headOf(db, order, user, RewardCode.order).IsJoin) &&
      inTab(order),
  )
  // Sorting and paging come before the rows are built, so the searches through claims and egg
  // records run for the orders of one page.
  const { rows, TotalPage } = page(newestFirst(found), request)
  // An order gives one row, made from its first line, so pages are counted in orders. An order for
  // which `linesOf` returns nothing gives no row.
  const TeamOrderList = rows.flatMap((order) => {
    const buyer = byId(db.users, order.UserId)
    // A claim counts once it is credited, and it must be this user's own, as several users may
    // have a claim on one order.
    const IsLingqu1 = db.claims.some(
      (claim) =>
        claim.credited &&
        claim.Type === RewardCode.commissionOrder &&
        claim.RewardId === order.OrderSn &&
        claim.UserId === user.Id,
    )
    // Found by order number and user; without such a record the row shows 0 eggs.
    const gift = db.eggRecords.find(
      ({ LogNo, Type, UserId }) => LogNo === order.OrderSn && Type === EggMove.gift && UserId === user.Id,
    )
    // The order's fields come after the spread, so its total replaces the price of the single
    // line. `WeiXin` is sent empty for a buyer with `Privacy` set, and a buyer who is not found
    // yields empty texts.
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
        IsLingqu2: false,
        JiDanNum1: gift?.eggs ?? 0,
        JiDanNum2: 0,
      }))
  })
  return noResult({ TotalPage, TeamOrderList })
}

/**
 * Just an absent `SType` selects the plain team list. A value of 0 or an empty text still leads to
 * `commissionList`.
 */
export const teamOrders: Topic = {
  endpoints: {
    /** With `SType`, the orders that earn a commission. */
    'ShopInfo/GetTeamOrderListInfo': (db, user, request) =>
      request.SType === undefined
        ? buyerList(db, user, boughtByTeam(db, user), request)
        : commissionList(db, user, request),
  },
}
