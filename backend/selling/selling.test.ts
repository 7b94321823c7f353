/*
 * Runs the selling zones through the same endpoints that the client calls, and reads or changes
 * `backend.db` directly where a test needs a special state. Each test gets a new backend in which
 * user 101 may sell and the clock stands at 11:00 tomorrow. User 1 owns the zone, and the other
 * users serve as outsiders or rival buyers. The expected balances depend on the start data, in
 * which 101 has 800 in `Frozen_balance`.
 */
import { beforeEach, expect, test } from 'vitest'
import { OrderOperation } from '@/api/orders'
import { fundsShortCode, TradeAction } from '@/api/selling'
import { RewardCode } from '@/api/tasks'
import { ListingStatus, splitTerms, TradeStatus } from '@/api/trades'
import { momentOn } from '@/rules/calendar'
import { sign } from '@/rules/signature'
import { round2 } from '../core/db'
import type { Fields } from '../core/fields'
import { createBackend } from '../index'
import { sellingStaff } from './sellingStaff'
import { userOf } from './trades'

let backend: ReturnType<typeof createBackend>
const call = (path: string, data: object, as = 101) => backend.call(path, data, backend.tokenOf(as)) as Fields
/**
 * Sends the user's own payment password, so that a refusal comes from the rule under test and not
 * from the password.
 */
const act = (Type: TradeAction, fields: object, as = 101) =>
  call('StoreInfo/GetOrderChuliInfo', { Type, Pwd: userOf(backend.db, as).payPassword, ...fields }, as)
const balances = (Id: number) => userOf(backend.db, Id).balances
/**
 * Finds a backstage action by its exact title; renaming one there makes the lookup throw here.
 */
const staff = (title: string, id: string | number = 1) =>
  sellingStaff.backstage!.find((action) => action.title === title)!.run(backend.db, String(id))
const overview = () => call('StoreInfo/GetIndexzhuanquInfo', { MerchId: 1 })
const reserve = () => call('StoreInfo/GetKouquyyprice', { MerchId: 1, Type: 1 })
const lastTrade = () => backend.db.trades.at(-1)!

/** Tomorrow, so that no trade of the start data counts for the day. */
function setHour(hour: number) {
  // Counts from the real date and replaces an earlier shift instead of adding to it: 35 means
  // 11:00 on the day after tomorrow. The extra second puts the clock safely past the full hour.
  const moment = momentOn(Date.now(), (24 + hour) * 60)
  backend.db.daysAhead = (moment + 1000 - Date.now()) / 86_400_000
}

function grab(Id: number, as = 101) {
  // A new id for each call, so that two grabs never look like the same request sent twice.
  const jti = crypto.randomUUID()
  const claims = { json_Order: JSON.stringify({ MerchId: '1', Type: '1', Id }), exp: backend.db.now(), jti }
  const { token, ...proof } = sign(claims, jti, { key: 'local-order-key', salt: 'local-order-salt' })
  return call('StoreInfo/GetQianGouInfo', { ...proof, OrderInfo: token }, as)
}

beforeEach(() => {
  backend = createBackend()
  staff('开通带货资格', 101)
  setHour(11)
})

test('a listing goes from the owner to a member and on to the next, each step once', () => {
  expect([reserve().Result, reserve().Result]).toEqual([true, false])
  expect([grab(1).Result, grab(1, 105).Info]).toEqual([true, '手慢了，该商品已被抢走'])
  const { OrderSn } = lastTrade()
  // Reads the numbers now, because `balances` returns the live object.
  const [owner, wallet] = [balances(1).Credit_balance, balances(101).Credit_balance]
  const earnings = () => Number(overview().ChuPrice)
  const earned = earnings()
  for (const [Type, as] of [
    [TradeAction.payFromFunds, 101],
    [TradeAction.confirmPayment, 1],
    [TradeAction.consign, 101],
  ] as const) {
    // An outsider, the right user, and the right user again: just the middle one may succeed,
    // which covers both permission and repetition.
    const tries = [105, as, as].map((user) => act(Type, { OrderSn }, user).Result)
    expect(tries, `action ${Type}`).toEqual([false, true, false])
  }
  // Price 100, cost 30, tax 1.2; the deposit has come back.
  expect([balances(101).Frozen_balance, balances(1).Credit_balance]).toEqual([668.8, owner + 100])
  // Putting goods up for sale is not yet a profit.
  expect(earnings()).toBe(earned)
  staff('买下代售商品并付款', backend.db.listings.at(-1)!.Id)
  // The price, and 5% for pieces that were added.
  expect(balances(101).Credit_balance).toBeCloseTo(wallet + 157.5)
  // The 157.5 above are a price of 150 and 5% of it. Of the 150, the 100 paid and the 30 added are
  // cost, which leaves 20.
  expect(earnings()).toBe(earned + 20)
})

test('a deposit is lost after an hour, and comes back when its zone is closed before', () => {
  const { db } = backend
  reserve()
  grab(1)
  // Moves 1.1 hours on, just past the hour in which the deposit can come back.
  db.daysAhead += 1.1 / 24
  act(TradeAction.payFromFunds, { OrderSn: lastTrade().OrderSn })
  // 800 less the deposit of 10 and the price of 100.
  expect(balances(101).Frozen_balance).toBe(690)

  // A new day, for a new reservation. This one is still within its hour when the owner closes the
  // zone, so its 10 yuan return.
  setHour(35)
  reserve()
  expect(balances(101).Frozen_balance).toBe(680)
  const { ZhuanquInfo } = call('StoreInfo/GetZhuanquInfo', { MerchId: 1 }, 1)
  call('StoreInfo/ZhuanquSet', { ...(ZhuanquInfo as object), MerchId: 1, Ischuji: 0 }, 1)
  expect([balances(101).Frozen_balance, overview().IsChuji]).toEqual([690, 0])
})

test('the zones follow what the owner does to his goods, but not those that members have bought', () => {
  const { db } = backend
  const offered = () =>
    (call('StoreInfo/GetCellShopGoodsInfo', { MerchId: 1, Type: 1 }).CellShopGoodsInfo as Fields[])
      .filter(({ Title }) => String(Title).startsWith('太湖翠竹绿茶'))
      .map(({ ProductPrice }) => ProductPrice)
  const goods = db.storeGoods.find(({ Title, IsCell }) => IsCell && Title === '太湖翠竹绿茶')!
  const before = offered()
  // Leaves out the owner and the caller 101. What remains belongs to other members and must
  // survive each change to the owner's goods below.
  const ofMembers = db.listings.filter(
    ({ Title, seller, taken, Status }) =>
      Title === goods.Title && ![1, 101].includes(seller) && !taken && Status === ListingStatus.onSale,
  ).length
  goods.ProductPrice = 88
  // The new price reaches the owner's own listings and no others.
  expect(offered().filter((price) => price === 88)).toHaveLength(before.length - ofMembers)
  goods.Status = 0
  expect(offered()).toHaveLength(ofMembers)
  goods.Status = 1
  expect(offered()).toHaveLength(before.length)
  // Deleting the goods has to work like taking them off sale.
  db.storeGoods = db.storeGoods.filter((one) => one !== goods)
  expect(offered()).toHaveLength(ofMembers)
})

test('a listing that the zone’s owner takes off sale stays with its seller', () => {
  const onSale = () => call('StoreInfo/GetStoreMyOrderListInfo', { SType: 1, Type: 1 }).Myshop as Fields[]
  // The empty default keeps the destructuring from throwing on an empty list; the last expectation
  // would then fail instead.
  const [{ Id } = {}] = onSale()
  act(TradeAction.takeOffSale, { OrderSn: Id }, 1)
  expect(onSale().find((listing) => listing.Id === Id)).toMatchObject({ Status: ListingStatus.off })
})

test('the window opens at 08:00 with a reservation, and /backstage opens it at night', () => {
  setHour(8)
  expect(grab(1).Info).toBe('带货时间还未开始')
  reserve()
  expect(grab(1).Result).toBe(true)
  // Goes back to 03:00 of the same day, outside the window.
  setHour(3)
  expect(grab(2).Info).toBe('带货时间还未开始')
  staff('快进到带货时间')
  expect(grab(2).Result).toBe(true)
})

test.each([
  ['at the day’s limit', { Chujixgnum: 1 }, '本场限购满1件，请去支付'],
  ['at the cycle’s limit', { AllChujixgnum: 1 }, '本轮限购1件，请先提货'],
  ['in a zone that is sold out', undefined, '带货结束,明天再来'],
])('a user %s pays no deposit', (_where, limits, Info) => {
  // Uses up one place, so that a limit of 1 is already reached when the reservation is tried.
  grab(1)
  if (limits) Object.assign(backend.db.zones[0]!, limits)
  else for (const listing of backend.db.listings) listing.taken = true
  expect(reserve()).toMatchObject({ Result: false, Info })
  expect(balances(101).Frozen_balance).toBe(800)
})

test('before the daily start a zone without listings can be reserved: they may still come', () => {
  // The same state in which the test above is refused at 11:00; only the hour differs.
  for (const listing of backend.db.listings) listing.taken = true
  setHour(8)
  expect(reserve().Result).toBe(true)
})

test('a cancelled order frees its listing and its place in the daily limit, and cannot be paid', () => {
  // Three a day are allowed, so the fourth is refused and the last trade is the one for listing 3.
  expect([1, 2, 3, 4].map((Id) => grab(Id).Result)).toEqual([true, true, true, false])
  const { OrderSn } = lastTrade()
  act(TradeAction.cancel, { OrderSn })
  expect(act(TradeAction.payFromFunds, { OrderSn }).Result).toBe(false)
  // Grabbing listing 3 again needs both the listing and a place in the daily limit to be free.
  expect([grab(3).Result, balances(101).Frozen_balance]).toEqual([true, 800])
})

test('the first cycle ends with a pick-up, the next with a paid restart', () => {
  staff('下一单是本轮最后一单', 101)
  // Just above the 1.5 pieces that the last order of a cycle may have.
  backend.db.listings[3]!.SNumber = 1.55
  expect(grab(4).Info).toBe('提货单不能超过1.5件')
  grab(1)
  const { OrderSn } = lastTrade()
  expect(grab(2).Info).toMatch('请先提货')
  act(TradeAction.payFromFunds, { OrderSn })
  staff('带货卖家确认收款', OrderSn)
  // The last order of the cycle cannot be consigned; it has to be picked up.
  expect(act(TradeAction.consign, { OrderSn }).Result).toBe(false)
  const address = {
    RealName: '林',
    Mobile: '1',
    Province: '江苏省',
    City: '无锡市',
    Area: '滨湖区',
    Address: '1号',
  }
  act(TradeAction.pickUp, { OrderSn, ...address })
  staff('提货单发货', OrderSn)
  call('ShopInfo/UpdateOrderOperateInfo', { Type: OrderOperation.receive, OrderSn })
  // Receiving the goods finishes the trade and sets the count of the cycle back to 0.
  expect([lastTrade().Status, overview().AllChujiNum]).toEqual([TradeStatus.finished, 0])

  grab(2)
  staff('下一单是本轮最后一单', 101)
  expect(grab(3).Info).toBe('请先重启带货')
  const restart = () => act(TradeAction.restartZone, { PayType: 1 }).Result
  // The elements run from left to right, so the balance is read after both attempts.
  expect([restart(), restart(), balances(101).Frozen_balance]).toEqual([true, false, 600])
})

test('only the buyer of a finished trade gets its reward', () => {
  // Follows the client's three steps: get a key, exchange it for the order data, then send these
  // back to redeem. The trade is always one of buyer 101, whoever claims it.
  const claim = (Status: number, as: number) => {
    const trade = backend.db.trades.find((one) => one.buyer === 101 && one.Status === Status)!
    const reward = { Type: RewardCode.redPacket, RewardId: trade.OrderSn }
    const { Key } = call('ShopInfo/GetExchangeInfo', reward, as)
    const { Json } = call('ShopInfo/MiniOrderInfo', { ...reward, Key }, as)
    return call('ShopInfo/ExchangeCoin', { ...JSON.parse(String(Json)), ECType: 2, IsApp: true }, as).Result
  }
  const { paid, finished } = TradeStatus
  // The valid claim comes last, so that the refusals before it cannot be due to a reward already
  // taken.
  expect([claim(paid, 101), claim(finished, 1), claim(finished, 101)]).toEqual([false, false, true])
})

test('a split takes exactly 62.41 and lists nine pieces, which sell for the sum that it promised', () => {
  const { db } = backend
  const whole = db.listings.find(({ ANumber }) => ANumber === 1)!
  const { OrderSn } = db.trades.find(({ listing }) => listing === whole.Id)!
  const count = db.listings.length
  // One cent short. The refusal must leave the trade as it was, because the same order is split
  // right afterwards.
  balances(101).Frozen_balance = 62.4
  expect(act(TradeAction.consignSplit, { OrderSn }).Code).toBe(fundsShortCode)
  balances(101).Frozen_balance = 62.41
  act(TradeAction.consignSplit, { OrderSn })
  // New listings are appended, so everything from the old length on belongs to the split.
  const pieces = db.listings.slice(count)
  expect([balances(101).Frozen_balance, pieces.length]).toEqual([0, 9])
  const sum = (field: 'GoodsPrice' | 'paid' | 'fees') =>
    round2(pieces.reduce((all, one) => all + one[field], 0))
  expect([sum('GoodsPrice'), sum('paid'), sum('fees')]).toEqual([splitTerms.value, 925, 62.41])
})

test('only its seller turns a listing into points and vouchers, and only the owner runs the zones', () => {
  const own = backend.db.listings.find(
    ({ seller, taken, Status }) => seller === 101 && !taken && Status === ListingStatus.onSale,
  )!
  // Taking off sale is the zone owner's action, so even the seller is refused, and the listing
  // stays available for the steps below.
  expect(act(TradeAction.takeOffSale, { OrderSn: own.Id }).Result).toBe(false)
  expect(call('StoreInfo/ZhuanquSet', { MerchId: 1 }, 3).Result).toBe(false)
  const tries = [105, 1, 101, 101].map(
    (as) => act(TradeAction.turnIntoPoints, { OrderSn: own.Id }, as).Result,
  )
  expect(tries).toEqual([false, false, true, false])
  // One piece was bought for 499; adding half a piece cost 149.7 and 5.99 of tax.
  expect(balances(101)).toMatchObject({ Join_balance: 1288 + 654.69, MiaoShaCredit: 3000 + 7485 })

  // The owner's stock has cost him nothing.
  const before = { ...balances(1) }
  // `before` has to be a copy: compared with the live object, the check would pass whatever
  // happened.
  act(
    TradeAction.turnIntoPoints,
    { OrderSn: backend.db.listings.find(({ seller, taken }) => seller === 1 && !taken)!.Id },
    1,
  )
  expect(balances(1)).toEqual(before)
})
