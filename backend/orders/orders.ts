// Lists and details of orders.
import {
  CommissionBusiness,
  CommissionFilter,
  ShopOrderFilter,
  OrderOrigin,
  OrderStatus,
  OrderFilter,
  pickUpCarrier,
  RefundState,
} from '@/api/orders'
import { RewardCode } from '@/api/tasks'
import { byId, type Db } from '../core/db'
import { number, text } from '../core/fields'
import type { Order } from './orderRecords'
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
import { orderOf } from '../checkout/payments'
import { noResult, open, page, refuse, type Sent, type Topic } from '../core/topic'
import type { User } from '../account/userRecords'

type InTab = (order: Order) => boolean
const inState =
  (...states: number[]): InTab =>
  ({ Status }) =>
    states.includes(Status)
const inRefund: InTab = (order) => order.RefundState !== RefundState.none

const tabs: Record<number, InTab> = {
  [OrderFilter.due]: inState(OrderStatus.due),
  [OrderFilter.toShip]: inState(OrderStatus.paid),
  [OrderFilter.toReceive]: inState(OrderStatus.shipped),
  [OrderFilter.toReview]: inState(OrderStatus.received),
  [OrderFilter.afterSales]: inRefund,
}
const merchantTabs: Record<number, InTab> = {
  [ShopOrderFilter.due]: inState(OrderStatus.due),
  [ShopOrderFilter.toShip]: inState(OrderStatus.paid),
  [ShopOrderFilter.toReceive]: inState(OrderStatus.shipped),
  [ShopOrderFilter.finished]: inState(OrderStatus.received),
  [ShopOrderFilter.afterSales]: inRefund,
}
const commissionTabs: Record<number, InTab> = {
  [CommissionFilter.inTrade]: inState(OrderStatus.due, OrderStatus.paid, OrderStatus.shipped),
  [CommissionFilter.cancelled]: inState(OrderStatus.cancelled),
}
const everything: InTab = () => true

const newestFirst = (orders: Order[]) => orders.reverse()

const visibleTo = (db: Db, { Id }: User) =>
  newestFirst(db.orders.filter((order) => isListed(order) && !order.hiddenFrom.includes(Id)))

/** The rows of the buyer's list, which the badges that lead to it count. */
export const boughtBy = (db: Db, user: User) => visibleTo(db, user).filter(({ UserId }) => UserId === user.Id)

/** The same for the team's list. */
export const boughtByTeam = (db: Db, leader: User) =>
  visibleTo(db, leader).filter(({ UserId }) => isInTeam(db, leader, UserId))

function buyerList(db: Db, viewer: User, orders: Order[], request: Sent<'ShopInfo/GetMyOrderListInfo'>) {
  const { rows, TotalPage } = page(orders.filter(tabs[number(request.Type)] ?? everything), request)
  return noResult({
    TotalPage,
    MyOrderListInfoMain: rows.map((order) => headOf(db, order, viewer, RewardCode.order)),
    MyOrderListChildInfo: rows.flatMap((order) => linesOf(db, order)),
  })
}

/** The commission list's kinds of business, by `SType`. */
const businesses: Record<number, (order: Order, isJoin: boolean) => boolean> = {
  [CommissionBusiness.storeManager]: ({ kind }) => kind === 'level' || kind === 'boutiqueTier',
  [CommissionBusiness.goods]: ({ kind, OType }, isJoin) =>
    kind === 'goods' && OType < OrderOrigin.phoneTopUp && !isJoin,
  [CommissionBusiness.parcels]: ({ kind }) => kind === 'waybill',
  [CommissionBusiness.stores]: ({ kind }) => kind === 'catering' || kind === 'storePayment',
  [CommissionBusiness.packages]: ({ kind }, isJoin) => kind === 'goods' && isJoin,
  [CommissionBusiness.farm]: ({ kind }) => kind === 'eggDispatch' || kind === 'eggShares' || kind === 'eggs',
  [CommissionBusiness.partners]: ({ OType }) => OType >= OrderOrigin.phoneTopUp,
}

function commissionList(db: Db, user: User, request: Sent<'ShopInfo/GetTeamOrderListInfo'>) {
  const isBusiness = businesses[number(request.SType)] ?? (() => false)
  const inTab = commissionTabs[number(request.Type)] ?? everything
  const found = db.orders.filter(
    (order) =>
      (order.lines.some(({ AgentId1 }) => AgentId1 === user.Id) || isInTeam(db, user, order.UserId)) &&
      isBusiness(order, headOf(db, order, user, RewardCode.order).IsJoin) &&
      inTab(order),
  )
  const { rows, TotalPage } = page(newestFirst(found), request)
  const TeamOrderList = rows.flatMap((order) => {
    const buyer = byId(db.users, order.UserId)
    const IsLingqu1 = db.claims.some(
      (claim) =>
        claim.credited &&
        claim.Type === RewardCode.commissionOrder &&
        claim.RewardId === order.OrderSn &&
        claim.UserId === user.Id,
    )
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
        JiDanNum1: 0,
        JiDanNum2: 0,
      }))
  })
  return noResult({ TotalPage, TeamOrderList })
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

/** An order isn't shipped while a refund application is open. */
export function decideRefundFirst(order: Order) {
  if (order.RefundState === RefundState.requested) refuse('买家已申请退款，请先处理')
}

export const isMerchant = (user: User, { MerchId }: Order) => user.IsAdmin || MerchId === user.Id

const carrierCodes: [Name: string, Express: string][] = [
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
]
const carriers = carrierCodes.map(([Name, Express]) => ({ Name, Express }))

export const orders: Topic = {
  endpoints: {
    'ShopInfo/GetMyOrderListInfo': (db, user, request) => buyerList(db, user, boughtBy(db, user), request),

    /** With `SType`, the orders that earn a commission. */
    'ShopInfo/GetTeamOrderListInfo': (db, user, request) =>
      request.SType === undefined
        ? buyerList(db, user, boughtByTeam(db, user), request)
        : commissionList(db, user, request),

    'ShopInfo/GetMyOrderDetailsInfo': (db, user, { OrderSn }) => {
      const order = orderOf(db, OrderSn)
      if (!mayFollow(db, order, user) && !isMerchant(user, order)) refuse('订单不存在')
      const merchants = order.lines.length
        ? [...new Set(order.lines.map(({ MerchId }) => MerchId))]
        : [order.MerchId]
      return {
        TotalOrderInfo: headOf(db, order, user, RewardCode.order),
        OrderGoodsInfo: linesOf(db, order),
        TotalOrderMerchInfo: merchants.map((MerchId) => {
          const { ShopName = '', ShopLogo = '', ImUid = '', Mobile = '' } = byId(db.users, MerchId) ?? {}
          return { MerchId, ShopName, ShopLogo, ImUid, open_kfurl: '', Cbtel: Mobile }
        }),
      }
    },

    'BShopInfo/GetOrderCountInfo': (db, user, request) => {
      const condition = text(request.Condition)
      const found = visibleTo(db, user).filter(
        (order) =>
          order.MerchId === user.Id &&
          (merchantTabs[number(request.TypeTwo)] ?? everything)(order) &&
          searched(order, user.ShopName).some((content) => content.includes(condition)),
      )
      const { rows, TotalPage } = page(found, request)
      const Data = {
        TotalPage,
        ShopOrderMainList: rows.map((order) => headOf(db, order, user, RewardCode.merchantOrder)),
        ShopOrderChildList: rows.flatMap((order) => linesOf(db, order)),
      }
      return noResult({ Data })
    },

    'ShopInfo/GetOrderDetailsByMerch': (db, user, { OrderSn }) => {
      const order = orderOf(db, OrderSn)
      if (!isMerchant(user, order)) refuse('订单不存在')
      const lines = linesOf(db, order)
      const split =
        order.parcels.length > 1 || (order.parcels[0]?.lines.length ?? lines.length) < lines.length
      return {
        ShopOrder: {
          ...headOf(db, order, user, RewardCode.merchantOrder),
          ...profitOf(order),
          ProfitAmount: order.Status === OrderStatus.received && !order.shared ? merchantShare(order) : 0,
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
      const toSend = linesOf(db, order).filter((_, index) => !order.lines[index]?.refunded)
      return {
        ShopGoodsSendInfo: headOf(db, order, user, RewardCode.merchantOrder),
        ShopGoodsNoSendList: toSend.filter(({ Id }) => !sent.includes(Id - 1)),
        ShopGoodsSendOkList: toSend.filter(({ Id }) => sent.includes(Id - 1)),
      }
    },

    'BShopInfo/GetExpressInfo': open(() => ({ Data: { ExpressListInfo: carriers } })),

    /** A parcel of a split order is named "<order number>-<parcel number>". */
    'AliCallBack/ogisticsTraceInfo': (db, user, { OrderSn }) => {
      const [number = '', part] = text(OrderSn).split('-')
      const order = orderOf(db, number)
      if (!mayFollow(db, order, user) && !isMerchant(user, order)) refuse('订单不存在')
      const parcel = order.parcels[part ? Number(part) - 1 : 0]
      if (!parcel) return noResult({ success: true, errorMessage: '商家还没有发货，暂无物流信息' })
      if (parcel.Express === pickUpCarrier)
        return noResult({ success: true, errorMessage: '该订单为到店自提，没有物流信息' })
      return noResult({
        success: true,
        logisticsTrace: [{ logisticsBillNo: parcel.ExpressSn, logisticsSteps: parcel.steps }],
      })
    },
  },
}
