// A merchant's order list, an order's detail, and what the shipping page loads.
import { ShopOrderFilter } from '@/api/merchantOrders'
import { OrderStatus, RefundState } from '@/api/orders'
import { RewardCode } from '@/api/tasks'
import { orderOf } from '../checkout/payments'
import { byId } from '../core/db'
import { number, text } from '../core/fields'
import { noResult, open, page, refuse, type Topic } from '../core/topic'
import { shareNow } from '../wallet/earnings'
import type { Order } from './orderRecords'
import { everything, inRefund, inState, isMerchant, parcelNumber, visibleTo, type InTab } from './orders'
import { headOf, linesToSend, listedLines, merchantLines, parcelLines, profitOf } from './orderViews'

/**
 * `all` has no entry and falls back to `everything` at the lookup. The `satisfies` clause makes
 * the compiler demand an entry for any other filter added to `ShopOrderFilter`.
 */
const merchantTabs: Record<number, InTab> = {
  [ShopOrderFilter.due]: inState(OrderStatus.due),
  [ShopOrderFilter.toShip]: inState(OrderStatus.paid),
  [ShopOrderFilter.toReceive]: inState(OrderStatus.shipped),
  [ShopOrderFilter.finished]: inState(OrderStatus.received),
  [ShopOrderFilter.afterSales]: inRefund,
} satisfies Record<Exclude<ShopOrderFilter, typeof ShopOrderFilter.all>, InTab>

/** What the merchant's search looks through. */
const searched = ({ OrderSn, RealName, Mobile, parcels, lines }: Order, ShopName: string) => [
  OrderSn,
  RealName,
  Mobile,
  ShopName,
  ...parcels.map(({ ExpressSn }) => ExpressSn),
  ...lines.map(({ Title }) => Title),
]

/** Goods aren't shipped or handed over while a refund application is open. */
export function decideRefundFirst(order: Order) {
  // The shipping page, `ship` and the scan of a verification code all call this, so a page that
  // opens and the step after it follow the same rule.
  if (order.RefundState === RefundState.requested) refuse('买家已申请退款，请先处理')
}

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

export const merchantOrders: Topic = {
  endpoints: {
    'BShopInfo/GetOrderCountInfo': (db, user, request) => {
      const condition = text(request.Condition)
      // Compares `MerchId` directly instead of using `isMerchant`, so administrators too see only
      // their own shop's orders here, though they may open the details of others.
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
        ShopOrderChildList: rows.flatMap((order) => listedLines(db, order)),
      }
      return noResult({ Data })
    },

    'ShopInfo/GetOrderDetailsByMerch': (db, user, { OrderSn }) => {
      const order = orderOf(db, OrderSn)
      if (!isMerchant(user, order)) refuse('订单不存在')
      const lines = merchantLines(db, order)
      // Parcels name goods by index, so their contents are looked up in this list and not in
      // `lines`, which is what the page shows. An index without an entry is left out.
      const packed = parcelLines(db, order)
      // One parcel with 2 of 3 lines counts as split, one with all 3 doesn't. Before the first
      // parcel leaves, the fallback compares `lines.length` with itself and gives false.
      const split =
        order.parcels.length > 1 || (order.parcels[0]?.lines.length ?? lines.length) < lines.length
      // Later spreads win over fields of the same name. The refund's terms are added only while
      // the application is open; otherwise `false` is spread, which adds nothing.
      return {
        ShopOrder: {
          ...headOf(db, order, user, RewardCode.merchantOrder),
          ...profitOf(order),
          ...(order.RefundState === RefundState.requested && order.refund),
          ProfitAmount: shareNow(db, order),
          SendType: split ? 1 : 0,
          MemberMobile: byId(db.users, order.UserId)?.Mobile ?? '',
        },
        MerchShopGoodsListInfo: lines,
        MerchDetailsInfo: [],
        MerchSendTypeListInfo: split
          ? order.parcels.map((parcel) => ({
              OrderSn: parcelNumber(order, parcel),
              ExpressCom: parcel.ExpressCom,
              ExpressSn: parcel.ExpressSn,
              SendTypeGoodsList: parcel.lines.flatMap((line) => packed[line] ?? []),
            }))
          : [],
      }
    },

    'ShopInfo/GetShopGoodsSendInfo': (db, user, { OrderSn }) => {
      const order = orderOf(db, OrderSn)
      if (!isMerchant(user, order)) refuse('订单不存在')
      decideRefundFirst(order)
      const toSend = linesToSend(order)
      // Refunded lines must go before the lists are made: the sent list takes whatever isn't in
      // `toSend`, so it would show them as shipped.
      const kept = parcelLines(db, order).filter((_, index) => !order.lines[index]?.refunded)
      return {
        ShopGoodsSendInfo: headOf(db, order, user, RewardCode.merchantOrder),
        ShopGoodsNoSendList: kept.filter(({ Id }) => toSend.includes(Id - 1)),
        ShopGoodsSendOkList: kept.filter(({ Id }) => !toSend.includes(Id - 1)),
      }
    },

    'BShopInfo/GetExpressInfo': open(() => ({ Data: { ExpressListInfo: carriers } })),
  },
}
