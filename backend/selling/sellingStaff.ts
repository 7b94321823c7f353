// The /backstage actions of the selling centre: the other party of a trade, the owner, the clock.
import { PayType } from '@/api/orders'
import { zones } from '@/api/sellingZones'
import { ListingStatus, TradeStatus } from '@/api/trades'
import { orderOf } from '../checkout/payments'
import { timeNow, type Db } from '../core/db'
import type { StaffAction, Topic } from '../core/topic'
import { settle } from '../orders/orderBook'
import { book } from '../wallet/ledger'
import type { Trade } from './sellingRecords'
import { goodsOnSale, standingOf, stock } from './standing'
import { confirmPayment, listingOf, move, openTrade, tradeOf, userOf } from './trades'

/** Members who play the other buyer. */
const members = [106, 105] as const
/** The share of the points that the platform pays back in yuan. */
const payoutRate = 0.8
/** Every zone of the start data is open in these hours. */
const openHours = { from: 10, until: 21 }

/**
 * The trade must stand at `toShip`, from where `move` takes it to `shipped`. The parcel goes on
 * the order with the same `OrderSn`, where the trade lists read it.
 */
export function shipTrade(db: Db, trade: Trade) {
  move(trade, TradeStatus.toShip, TradeStatus.shipped)
  const steps = [{ acceptTime: timeNow(db), remark: '【顺丰速运】商家已发货' }]
  // Derived from the trade's `Id`: trade 12 gets SF1400000012.
  const ExpressSn = `SF${1_400_000_000 + trade.Id}`
  orderOf(db, trade.OrderSn).parcels.push({
    part: 1,
    Express: 'SF',
    ExpressCom: '顺丰速运',
    ExpressSn,
    lines: [],
    steps,
  })
}

/**
 * `waits` only decides what is offered. `run` looks the trade up again by its `OrderSn` without
 * repeating that test, so a step that must not happen twice has to guard itself, as the points
 * payout does.
 */
const onTrades = (
  group: StaffAction['group'],
  title: string,
  waits: (trade: Trade) => boolean,
  run: (db: Db, trade: Trade) => void,
): StaffAction => ({
  group,
  title,
  cases: (db) =>
    db.trades.filter(waits).map(({ OrderSn, listing, Price, reported }) => ({
      id: OrderSn,
      about: `${OrderSn} ${listingOf(db, listing).Title} ￥${Price}${reported ? '（卖家已举报）' : ''}`,
    })),
  run: (db, id) => run(db, tradeOf(db, id)),
})

const onListings = (
  group: StaffAction['group'],
  title: string,
  Status: number,
  run: StaffAction['run'],
): StaffAction => ({
  group,
  title,
  // Goods held by a trade and the owner's own stock are left out. Reading `db.listings` directly
  // is enough, as `currentListings` changes or adds nothing but that stock.
  cases: (db) =>
    db.listings
      .filter((listing) => listing.Status === Status && !listing.taken && listing.seller !== listing.MerchId)
      .map(({ Id, Title, SNumber, seller }) => ({
        id: Id,
        about: `${userOf(db, seller).NickName}的${Title} ${SNumber}件`,
      })),
  run,
})

function isOpenHour(db: Db) {
  // Characters 11 and 12 of the time are the hour. The end is exclusive: 20:59 is open, 21:00 is
  // not.
  const hour = Number(timeNow(db).slice(11, 13))
  return hour >= openHours.from && hour < openHours.until
}

export const sellingStaff: Topic = {
  backstage: [
    onTrades('其他用户', '带货卖家确认收款', ({ Status }) => Status === TradeStatus.paid, confirmPayment),
    onListings('其他用户', '买下代售商品并付款', ListingStatus.onSale, (db, id) => {
      const listing = listingOf(db, id)
      // Nobody buys his own listing here: 105 buys what 106 sells, and 106 buys everything else.
      const buyer = userOf(db, members[listing.seller === members[0] ? 1 : 0])
      settle(db, orderOf(db, openTrade(db, buyer, listing).OrderSn), buyer, PayType.wechat)
    }),
    onTrades('商家、快递员', '提货单发货', ({ Status }) => Status === TradeStatus.toShip, shipTrade),
    onListings('商家、快递员', '待出售的商品开售', ListingStatus.waiting, (db, id) => {
      listingOf(db, id).Status = ListingStatus.onSale
    }),
    {
      group: '商家、快递员',
      title: '带货专区补货',
      cases: (db) => db.zones.map(({ MerchId }) => ({ id: MerchId, about: userOf(db, MerchId).ShopName })),
      // Adds a full batch for each goods on sale, however many listings are left: two goods give
      // six new listings.
      run: (db, id) => goodsOnSale(db, Number(id)).forEach((goods) => stock(db, goods)),
    },
    onTrades(
      '平台',
      '积分抢发结算',
      ({ PayUserId, paidOut }) => PayUserId > 0 && !paidOut,
      (db, trade) => {
        // A second run must not credit the user again.
        if (trade.paidOut) return
        trade.paidOut = true
        // At the rate of 0.8, a trade of 100 yuan credits 80.
        book(db, userOf(db, trade.PayUserId), 'Credit_balance', trade.Price * payoutRate, '积分抢发变现')
      },
    ),
    {
      group: '平台',
      title: '开通带货资格',
      cases: (db) =>
        db.users
          .filter(({ IsJoin, balances }) => !IsJoin && balances.Frozen_balance > 0)
          .map(({ Id, NickName }) => ({ id: Id, about: `${NickName}（${Id}）不买套餐即成为消费商` })),
      run: (db, id) => void Object.assign(userOf(db, Number(id)), { IsJoin: true, JoinLevel: 1 }),
    },
    {
      group: '开关',
      title: '快进到带货时间',
      cases: (db) =>
        isOpenHour(db) ? [] : [{ id: 1, about: `时钟拨到${openHours.from}点，各专区开始采购` }],
      run(db) {
        // Goes on by whole hours and keeps the minutes: from 21:40 it takes 13 steps to 10:40 the
        // next day.
        while (!isOpenHour(db)) db.daysAhead += 1 / 24
      },
    },
    {
      group: '开关',
      title: '下一单是本轮最后一单',
      cases: (db) =>
        db.users
          .filter(({ Id }) => db.trades.some(({ buyer }) => buyer === Id))
          .map(({ Id, NickName }) => ({ id: Id, about: `按${NickName}（${Id}）的单数缩短各专区的周期` })),
      run(db, id) {
        // The limits belong to the zone, so they change for all its users. With 4 trades in this
        // user's cycle the limit becomes 5.
        for (const record of db.zones)
          for (const zone of zones)
            record[`All${zone.key}xgnum`] =
              standingOf(db, userOf(db, Number(id)), record, zone).boughtInCycle + 1
      },
    },
  ],
}
