// Gifts of orders over several goods, shops and people: each is booked once, to the one who was promised it.
import { beforeEach, expect, test } from 'vitest'
import { createBackend } from '~backend/index'
import { userRecord } from '~backend/account/users'
import { byId } from '~backend/core/db'
import type { Fields } from '~backend/core/fields'
import { promote } from '~backend/levels/levels'
import { BuyMode } from '@/api/goods'
import { MerchantOperation } from '@/api/merchantOrders'
import { OrderOperation } from '@/api/orders'
import { RewardCode } from '@/api/tasks'
import { billOf } from '@/rules/bill'
import { goodsSubsidy, sharersSubsidy } from '@/rules/goods/offer'
import type { Purchase } from '@/rules/purchase'
import { fromCart, fromPage, Pwd, sendOrder, type Backend } from './purchases.fixture'

let backend: Backend
// A new backend for every test, as balances, stock and claimed gifts would otherwise carry over.
// The buyer starts at level 1.
beforeEach(() => {
  backend = createBackend()
  promote(backend.db, buyer(), 1)
})
const buyer = () => byId(backend.db.users, 101)!
const goodsCalled = (name: string) => backend.db.goods.find(({ ShortTitle }) => ShortTitle === name)!
/**
 * Acts for any account by its Id: the buyer by default, or a shop, a friend or an inviter where a
 * test needs one.
 */
const call = (path: string, data: object, as = 101) => backend.call(path, data, backend.tokenOf(as)) as Fields

/** The orders that one payment makes: one a shop. */
function pay(purchase: Purchase, payer = 101) {
  const { CommInfo: OrderId = '', Info } = sendOrder(backend, purchase, BuyMode.ordinary)
  expect(Info ?? '').toBe('')
  // Set just before paying, so the balance suffices whoever pays. Tests that compare other
  // balances aren't touched by it.
  byId(backend.db.users, payer)!.balances.Credit_balance = 10_000
  expect(call('UserInfo/GetBalancePayInfo', { OrderId, Pwd }, payer)).toMatchObject({ Result: true })
  // An order belongs to the payment if it bears the number itself or names it in `paidWith`, which
  // finds the orders of the further shops too.
  return backend.db.orders.filter(({ OrderSn, paidWith }) => [OrderSn, paidWith].includes(OrderId))
}

/**
 * The shop has to ship before the buyer can confirm the receipt, so the two calls run in this
 * order and under different accounts.
 */
function receive({ OrderSn, MerchId }: { OrderSn: string; MerchId: number }) {
  const parcel = { ExpressCom: '顺丰速运', ExpressSn: 'SF1', Type: MerchantOperation.ship, OrderSn }
  call('ShopInfo/MerchOrderHandle', parcel, MerchId)
  call('ShopInfo/UpdateOrderOperateInfo', { Type: OrderOperation.receive, OrderSn })
}

test('an order over two shops pays its subsidy once, and a refunded line none', () => {
  // A fifth of their margins: 6.4, 13.4 and 4.8.
  const wanted: [string, number][] = [
    ['每日坚果', 1],
    ['护眼台灯', 1],
    ['惠山油酥', 2],
  ]
  const orders = pay(fromCart(backend, wanted))
  expect(orders).toHaveLength(2)
  const refund = { Type: OrderOperation.refundLine, OrderSn: orders[0]!.OrderSn, OptionName: '' }
  const before = buyer().balances.SDevote_integral
  const lamp = { ...refund, Id: goodsCalled('护眼台灯').Id }
  // Refunded before the receipt, so the 13.4 of the lamp are never credited. What arrives is 6.4
  // for the nuts and 4.8 for the two pieces from the other shop, 11.2 in all.
  expect(call('ShopInfo/UpdateOrderOperateInfo', lamp, 3)).toMatchObject({ Result: true })
  orders.forEach(receive)
  expect(buyer().balances.SDevote_integral).toBeCloseTo(before + 6.4 + 4.8)

  // Paid back after the receipt, a line takes its own subsidy along.
  const nuts = { ...refund, Id: goodsCalled('每日坚果').Id }
  expect(call('ShopInfo/UpdateOrderOperateInfo', nuts, 3)).toMatchObject({ Result: true })
  expect(buyer().balances.SDevote_integral).toBeCloseTo(before + 4.8)
})

test('a cart doesn’t tell wholesale goods, which bring their whole subsidy all the same', () => {
  const terms = { ism: BuyMode.ordinary, buyer: userRecord(backend.db, buyer()), rules: [], Province: '' }
  const [atOnce, inCart] = [fromPage(backend, '釉下彩餐具'), fromCart(backend, [['釉下彩餐具', 1]])]
  // The same goods bought directly promise 33.6 and from the cart 13.8, as only the first purchase
  // carries the wholesale mark. The 19.8 between them must still be credited on receipt.
  expect([atOnce, inCart].map((purchase) => billOf(purchase, terms).ownSubsidy)).toEqual([33.6, 13.8])
  const before = buyer().balances.SDevote_integral
  pay(inCart).forEach(receive)
  expect(buyer().balances.SDevote_integral).toBeCloseTo(before + 33.6)
})

test.each([0, 1])(
  'the offer of the day brings a buyer of level %d what was promised, once',
  (MemberLevel) => {
    // Replaces the level given before each test, so that a buyer without a shop is covered too.
    Object.assign(buyer(), { MemberLevel, IsShop: MemberLevel > 0 })
    const offer = byId(backend.db.goods, Number(call('Public/UserInfo/GetGoods', { Type: 1 }).Id))!
    // Worked out before the purchase, as the promise that the credited amount is measured against.
    const promised = goodsSubsidy(offer, userRecord(backend.db, buyer()))
    // Another takes its place while it is sold out.
    const { Total } = offer
    offer.Total = 0
    expect(call('Public/UserInfo/GetGoods', { Type: 1 }).Id).not.toBe(offer.Id)
    // Back in stock, so that the order below can be filled.
    offer.Total = Total
    const before = buyer().balances.SDevote_integral
    pay(fromPage(backend, offer.ShortTitle)).forEach(receive)
    expect(buyer().balances.SDevote_integral - before).toBeCloseTo(promised)
  },
)

test.each(['每日坚果', '釉下彩餐具', '双排扣风衣', '洗衣凝珠', '绿色洗护套餐'])(
  'who shares %s gets what the share page lets him expect',
  (name) => {
    const [sharer, friend] = [104, 107].map((Id) => byId(backend.db.users, Id)!)
    const purchase = { ...fromPage(backend, name), shareid: sharer!.Id }
    const { CommInfo } = sendOrder(backend, purchase, BuyMode.ordinary, friend!.Id)
    const [line] = backend.db.orders.find(({ OrderSn }) => OrderSn === CommInfo)!.lines
    const expected = sharersSubsidy(goodsCalled(name), userRecord(backend.db, sharer!))
    // Where the share page promises nothing, `expected` is 0 and the line must name no sharer
    // either, hence 0 for both fields.
    expect(line).toMatchObject({ AgentId1: expected && sharer!.Id, Commission1: expected })
  },
)

test('the green points of an order are credited once', () => {
  const [order] = pay(fromPage(backend, '每日坚果'), 104)
  // A claim takes three calls: one gives a key, the key gives the data, and the data is exchanged
  // for points. Where no data comes, the text 'null' keeps the parsing from failing and no `Coin`
  // results.
  const claim = (as: number) => {
    const { Key } = call('ShopInfo/GetExchangeInfo', { Type: RewardCode.order, RewardId: order!.OrderSn }, as)
    const { Json = 'null' } = call('ShopInfo/MiniOrderInfo', { Key }, as)
    return call('ShopInfo/ExchangeCoin', JSON.parse(String(Json)) as object, as).Coin
  }
  // The buyer's inviter has to wait for what is left; the friend who paid comes before the buyer.
  expect([123, 104, 101, 104].map(claim)).toEqual([undefined, 78, undefined, undefined])
  receive(order!)
  expect(claim(123)).toBeUndefined()
})

test('a hen lays 365 eggs', () => {
  const eggs = () => Number(call('UserInfo/GetChiJiInfo', {}).JidanNum)
  const before = eggs()
  pay(fromPage(backend, '认养母鸡套餐'))
  expect(eggs()).toBe(before + 365)
})

/**
 * Far enough in the past and the future that the cases hold on whatever day they run.
 */
const yesterday = '2020-01-01 08:00'
const tomorrow = '2999-01-01 08:00'
// Each row gives the terms of the goods and the expected refusal, where an empty text means that
// the order is accepted. A fourth value names another buyer than 101. The level Ids appear both as
// text and as numbers, and either form has to be understood.
test.each([
  ['before its sale', { IsstatusTime: 1, StatustimeStart: tomorrow }, '该商品还没有开售'],
  ['after its sale', { IsstatusTime: 1, StatustimeEnd: yesterday }, '该商品已经停售'],
  ['during its sale', { IsstatusTime: 1, StatustimeStart: yesterday, StatustimeEnd: tomorrow }, ''],
  ['without the level', { BuyLevels: '[{"id":"2","levelName":"中级店长"}]' }, '该商品仅限中级店长购买'],
  ['while all levels may buy it', { BuyLevels: '[{"id":1},{"id":2},{"id":3},{"id":4}]' }, '', 107],
  ['with the level', { BuyLevels: '[{"id":1,"levelName":"初级店长","ischeck":true}]' }, ''],
])('ordered %s', (_when, terms, refusal, as = 101) => {
  // Changed before the purchase is built, so the record and the server go by the same terms and a
  // refusal can't stem from a difference between them.
  Object.assign(goodsCalled('每日坚果'), terms)
  expect(sendOrder(backend, fromPage(backend, '每日坚果'), BuyMode.ordinary, as).Info ?? '').toBe(refusal)
})
