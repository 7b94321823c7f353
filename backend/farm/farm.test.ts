/*
 * Drives the farm end to end on a backend newly made for each test: most steps go through
 * endpoints as a given user, payments go straight to settle, and results are read from replies,
 * balances and the basket. Eggs are not stored as a total, so the tests compare basketOf before
 * and after a step. User 101 starts with eggs and a sale of 60, which is why its figures are
 * relative to the start or include that sale.
 */
import { expect, test } from 'vitest'
import { EggOperation, farmMerchant, henPackage, purchaseDue } from '@/api/farm'
import { OrderOperation, PayType } from '@/api/orders'
import { RewardCode } from '@/api/tasks'
import { CommissionBusiness, CommissionFilter } from '@/api/teamOrders'
import { orderOf } from '../checkout/payments'
import { byId } from '../core/db'
import { createBackend } from '../index'
import { createOrder, settle } from '../orders/orderBook'
import { serviceLine } from '../orders/serviceLine'
import { orderEggParcel } from './eggParcels'
import { basketOf } from './eggRecords'

function start() {
  const { db, call, tokenOf } = createBackend()
  const user = (Id: number) => byId(db.users, Id)!
  const as = (Id: number, path: string, data: object = {}) =>
    call(path, data, tokenOf(Id)) as Record<string, unknown>
  return {
    db,
    user,
    as,
    basket: (Id: number) => basketOf(db, user(Id)),
    // Settles the order without a call, so a refusal throws here, while through as it comes back
    // as a reply with Result false.
    pay: (Id: number, OrderSn: unknown) => settle(db, orderOf(db, OrderSn), user(Id), PayType.wechat),
  }
}

test('a sale pays the seller what was bought, and its cancellation returns the rest', () => {
  const { db, user, as, basket, pay } = start()
  const [eggs, money] = [basket(101), user(101).balances.Credit_balance]
  as(101, 'UserInfo/GetSellJidanInfo', { Num: 50, Price: 0.655 })
  // The reply to a sale carries no number, so it is read from the record just added.
  const OrderSn = db.eggRecords.at(-1)!.LogNo
  const buy = (Id: number, Num: number) => as(Id, 'UserInfo/GetBuyJidanInfo', { Num, Price: 0.655, OrderSn })
  expect(basket(101)).toBe(eggs - 50)

  const first = buy(107, 31).Temp_Data_One
  expect(buy(107, 1)).toMatchObject({ Result: false, Code: purchaseDue })
  // The 31 eggs that 107 has not paid for are held already, which leaves 50 - 31 = 19.
  expect(buy(102, 20).Info).toBe('最多只能购买19枚')
  expect(basket(107)).toBe(0)
  pay(107, first)
  expect(basket(107)).toBe(31)
  // 31 × 0.655 is 20.305, and the order's price is rounded to 20.31 before the seller is credited.
  expect(user(101).balances.Credit_balance).toBeCloseTo(money + 20.31, 5)

  const unpaid = buy(102, 19).Temp_Data_One
  const cancel = (Id: number) =>
    as(Id, 'ShopInfo/UpdateJdOrderInfo', { Type: EggOperation.cancelSale, OrderSn }).Result
  // 107 does not own the sale, and 101's second attempt finds it cancelled and no longer open.
  expect([cancel(107), cancel(101), cancel(101)]).toEqual([false, true, false])
  expect(basket(101)).toBe(eggs - 31)
  // Cancelling the sale also cancelled this purchase's order, so its 19 eggs cannot be paid for
  // after they went back to the seller.
  expect(() => pay(102, unpaid)).toThrow('订单已取消')
  // At the start 60 were on sale.
  expect(as(101, 'UserInfo/GetChiJiInfo', { EType: 3 })).toMatchObject({ ChuShouNum: 40, AllChuShouNum: 91 })
})

test.each([
  [0, 0.65],
  [1.5, 0.65],
  [9999, 0.65],
  [1, 0.499],
  [1, 1.501],
])('%d eggs at %d yuan are not put on sale', (Num, Price) => {
  // The first two rows fail as counts, 9999 is more than the basket holds, and the last two leave
  // the price range.
  expect(start().as(101, 'UserInfo/GetSellJidanInfo', { Num, Price }).Result).toBe(false)
})

test('each paid share lays one egg a day', () => {
  const { db, as, basket, pay } = start()
  const collect = () => as(107, 'UserInfo/GetNongLinQuInfo').Result
  const { Temp_Data_One } = as(107, 'UserInfo/GetJoinNongInfo', { Num: '2', ShareId: 0 })
  // Nothing can be collected yet: the subscription is only recorded when its order is settled.
  expect(collect()).toBe(false)
  pay(107, Temp_Data_One)
  expect([collect(), collect()]).toEqual([true, false])
  db.daysAhead++
  collect()
  // Two shares on two days, so 2 × 2 eggs; the refused second try on the first day added none.
  expect(basket(107)).toBe(4)
})

test('a farm owner wins an egg on one of ten days with a clock-in', () => {
  const { db, user, as, basket } = start()
  user(107).farmOwner = true
  const clockIn = (Id: number, RewardId: string) => {
    const { Key } = as(Id, 'ShopInfo/GetExchangeInfo', { Type: RewardCode.clockIn, RewardId })
    const { Json } = as(Id, 'ShopInfo/MiniOrderInfo', { Key })
    expect(as(Id, 'ShopInfo/ExchangeCoin', JSON.parse(String(Json)) as object).Result).toBe(true)
  }
  const baskets = Array.from({ length: 20 }, (_, day) => {
    // The second clock-in of 107 on the same day must not win again, and 102, who is no farm
    // owner, wins nothing.
    for (const Id of [107, 107, 102]) clockIn(Id, `${db.claims.length}`)
    db.daysAhead++
    return { day, eggs: [basket(107), basket(102)] }
  })
  // Days count from 0, so day 10 is the eleventh with a clock-in and brings the second egg.
  expect(baskets).toEqual(baskets.map(({ day }) => ({ day, eggs: [day < 10 ? 1 : 2, 0] })))
})

test('the inviter of a new subscriber gets eggs once, and sees them beside the order', () => {
  const { as, basket, pay } = start()
  const eggs = basket(101)
  for (let order = 0; order < 2; order++)
    pay(107, as(107, 'UserInfo/GetJoinNongInfo', { Num: '1', ShareId: 101 }).Temp_Data_One)
  expect(basket(101)).toBe(eggs + 10)
  const farm = { Type: CommissionFilter.all, SType: CommissionBusiness.farm }
  const { TeamOrderList } = as(101, 'ShopInfo/GetTeamOrderListInfo', farm)
  // The second order comes first and brought no eggs; the 10 belong to the first one.
  expect(TeamOrderList).toMatchObject([{ JiDanNum1: 0 }, { JiDanNum1: 10 }])
})

test.each(['a subscription', 'a hen'])(
  '%s is not refunded once it is paid, as its eggs would stay',
  (what) => {
    const { db, user, as, pay } = start()
    const lines = [serviceLine('认养母鸡', 999, { GoodsId: henPackage, MerchId: farmMerchant })]
    const hen = { Price: 999, MerchId: farmMerchant, lines }
    const OrderSn =
      what === 'a hen'
        ? createOrder(db, user(107), 'goods', hen).OrderSn
        : as(107, 'UserInfo/GetJoinNongInfo', { Num: '1', ShareId: 0 }).Temp_Data_One
    pay(107, OrderSn)
    // Both ways are tried: the buyer asks for a refund, and the merchant refunds the whole order
    // unasked.
    const replies = [
      as(107, 'ShopInfo/UpdateOrderRefundInfo', { OrderSn, ApplyPrice: 200, Reason: '不想要了' }),
      as(farmMerchant, 'ShopInfo/UpdateOrderOperateInfo', { Type: OrderOperation.refundAll, OrderSn }),
    ]
    expect(replies.map(({ Info }) => Info)).toEqual(['该商品不支持退款', '该商品不支持退款'])
  },
)

test('the eggs of a cancelled parcel return to the basket', () => {
  const { db, user, as, basket } = start()
  const eggs = basket(101)
  const to = { RealName: '林', Mobile: '1', Province: '省', City: '市', Area: '区', Address: '路' }
  // 15 less 11 of freight leaves 4, which has to be the fee of a packing or the order is refused.
  const head = { Price: 15, MerchList: [{ DispatchPrice: 11 }] }
  const { OrderSn } = orderEggParcel(db, user(101), head, [{ Total: 40 }], to)
  expect(basket(101)).toBe(eggs - 40)
  as(101, 'ShopInfo/UpdateOrderOperateInfo', { Type: OrderOperation.cancel, OrderSn })
  // No egg record is changed by the cancellation: the parcel's status is read from its order, and
  // a returned parcel takes nothing from the basket.
  expect(basket(101)).toBe(eggs)
})
