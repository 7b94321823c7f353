/*
 * Places catering orders through the backend's calls and then looks into its tables. Each test
 * starts with a new backend and two wontons in user 123's cart at store 25; the order helper signs
 * a request that fits this cart, and a test overrides just the fields it is about. Payment,
 * cancelling, refunds and receipt then act directly on the order placed last. The remaining tests
 * cover a store's red packet and coins, and a dish that brings a level.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { menuGoodsType } from '@/api/catering'
import { CartChange } from '@/api/checkout'
import { OrderSubtype, PayType } from '@/api/orders'
import { sign } from '@/rules/signature'
import { cashierOf } from '../cashier/cashierRecords'
import { byId } from '../core/db'
import type { Fields } from '../core/fields'
import { createBackend } from '../index'
import { settle } from '../orders/orderBook'
import { cancel, receive, refundLine } from '../orders/refunds'
import { cardOf } from '../wallet/ledger'

let backend: ReturnType<typeof createBackend>
const call = (path: string, data: object) => backend.call(path, data, backend.tokenOf(123)) as Fields
/**
 * Looked up again at each use, because a new backend brings new rows and a kept reference would
 * point into the old one.
 */
const wontons = () => backend.db.storeGoods.find(({ Title }) => Title === '三鲜大馄饨')!

beforeEach(() => {
  backend = createBackend()
  // The dine-in and pick-up rebates expected below depend on this cost; the delivery rebate is
  // worked out from the price alone.
  wontons().CostPrice = 12
  const line = { GoodsType: menuGoodsType, GoodsId: wontons().Id, MerchId: 25, Total: 2 }
  call('ShopInfo/UpdateCartInfo', { ...line, Type: CartChange.add })
})

/**
 * GoodsPrice 44 is 2 × 22, as in the cart. The Commission1 of 99 must not reach the stored line,
 * since orderMeal works out the rebate itself.
 */
function order(head: Fields = {}, line: Fields = {}, key = 'local-order-key', more: Fields[] = []) {
  const jti = crypto.randomUUID()
  const delivery = { OrderType: OrderSubtype.delivery, Address: '隐秀路1号', DispatchPrice: 4 }
  const claims = {
    json_Order: JSON.stringify({ ...delivery, MerchId: '25', GoodsPrice: 44, Price: 44, ...head }),
    json_OrderChild: JSON.stringify([
      { GoodsId: wontons().Id, Price: 22, Total: 2, Commission1: 99, ...line },
      ...more,
    ]),
    exp: Math.floor(backend.db.now() / 1000) + 28_920,
    jti,
  }
  const { token, ...proof } = sign(claims, jti, { key, salt: 'local-order-salt' })
  return call('StoreInfo/CreateStoreBuyLogInfo', { ...proof, StoreBuyInfo: token })
}

// With a rate of 50 percent, delivery gives 15% of 44, halved: 3.30. Eaten there or fetched, it is
// 99% of 44 less the cost of 24, so 19.56, halved: 9.78. The 48 is 44 plus the delivery fee of 4.
test.each([
  [OrderSubtype.delivery, 48, 3.3],
  [OrderSubtype.dineIn, 44, 9.78],
  [OrderSubtype.pickUp, 44, 9.78],
])(
  'order type %d is due %d, with the rebate worked out here; the cart is used up',
  (OrderType, Price, rebate) => {
    const { CommInfo } = order({ OrderType })
    expect(backend.db.orders.at(-1)).toMatchObject({
      OrderSn: CommInfo,
      Price,
      lines: [{ Commission1: rebate }],
    })
    // The first order has emptied the cart, so the same request now finds no lines where it names
    // one.
    expect(order({ OrderType }).Info).toContain('购物车已有变动')
  },
)

// The rows rely on the order of the checks: the first one has a wrong total as well, but the price
// of the dish is compared before the bill is.
test.each<[string, () => Fields]>([
  ['价格有变动', () => order({ GoodsPrice: 2 }, { Price: 1 })],
  ['账单金额有误', () => order({ GoodsPrice: 2 })],
  ['购物车已有变动', () => order({}, { Total: 1 })],
  ['配送费有变动', () => order({ DispatchPrice: 0 })],
  ['请填写配送收货地址', () => order({ Address: '' })],
  ['订单签名不正确', () => order({}, {}, 'another-key')],
  ['库存不足', () => Object.assign(wontons(), { Total: 1 }) && order()],
])('a refusal changes nothing: %s', (reason, send) => {
  const before = [backend.db.orders.length, backend.db.cart.length]
  expect(send().Info).toContain(reason)
  expect([backend.db.orders.length, backend.db.cart.length]).toEqual(before)
})

describe('with two dishes, one of them an option with a stock of its own', () => {
  const tossed = () => backend.db.storeGoods.find(({ Title }) => Title === '红汤拌馄饨')!
  // The option's stock is text until an order rewrites it as a number, which is why a refused
  // order leaves '2' and a successful one leaves 0.
  const stocks = () => [wontons().Total, (JSON.parse(tossed().GoodsOption) as Fields[][])[0]?.[0]?.Stock]

  function orderBoth(Stock: string) {
    wontons().Total = 10
    tossed().GoodsOption = JSON.stringify([[{ paramsId: '微辣', ProductPrice: 18, CostPrice: 9, Stock }]])
    const line = { GoodsId: tossed().Id, OptionJson: '微辣', OptionId: '微辣', Total: 3 }
    call('ShopInfo/UpdateCartInfo', { ...line, GoodsType: menuGoodsType, MerchId: 25, Type: CartChange.add })
    // 98 is 2 × 22 for the wontons plus 3 × 18 for the second dish, whose price comes from the
    // option.
    return order({ GoodsPrice: 98 }, {}, undefined, [{ ...line, OptionName: '微辣', Price: 18 }])
  }

  // Both -1 and an empty text stand for unlimited stock. The dishes are taken one after another,
  // so the 10 in the last row also checks that a refusal at one dish leaves no pieces of another
  // taken.
  test.each([
    ['3', undefined, [8, 0]],
    ['-1', undefined, [8, -1]],
    ['', undefined, [8, -1]],
    ['2', '红汤拌馄饨（微辣）库存不足，仅剩2份', [10, '2']],
  ])('an option stock of "%s"', (Stock, refusal, left) => {
    expect([orderBoth(Stock).Info, stocks()]).toEqual([refusal, left])
  })

  test('cancelling puts both back', () => {
    orderBoth('5')
    cancel(backend.db, backend.db.orders.at(-1)!, '')
    expect(stocks()).toEqual([10, 5])
  })

  test('a refund of the second dish pays back its price, and takes its stock and rebate back', () => {
    orderBoth('5')
    const { db } = backend
    // The sales figure is read before settle raises it by 3, so the refund has to bring it back to
    // this number.
    const [meal, sold] = [db.orders.at(-1)!, tossed().Sales]
    settle(db, meal, byId(db.users, 123)!, PayType.wechat)
    refundLine(db, meal, meal.lines[1]!.GoodsId)
    // The refund is 3 × 18 = 54. The option goes from 5 to 2 and back to 5, while the wontons stay
    // sold at 8.
    expect([meal.refunded, stocks(), tossed().Sales]).toEqual([54, [8, 5], sold])
    receive(db, meal)
    expect(db.ledger.at(-1)).toMatchObject({ Title: `订单${meal.OrderSn}消费补贴`, Money: 3.3 })
  })
})

test('a meal brings what the store promised when it was ordered, and a refund takes it back', () => {
  const { db } = backend
  const buyer = byId(db.users, 123)!
  const card = () => cardOf(db, buyer, 25).Merchbalance
  call('ShopInfo/UpdateCartInfo', {
    GoodsType: menuGoodsType,
    GoodsId: wontons().Id,
    MerchId: 25,
    Total: 3,
    Type: CartChange.add,
  })
  // The cart adds up to 2 + 3 = 5 pieces, and 5 × 22 = 110 earns a gift of 5.
  order({ GoodsPrice: 110 }, { Total: 5 })
  // Clearing the store's offer between order and payment shows that the gift comes from the order,
  // not from the current settings.
  cashierOf(db, 25)!.ConsumeFree = '[]'
  const before = card()
  settle(db, db.orders.at(-1)!, buyer, PayType.wechat)
  expect(card()).toBe(before + 5)
  refundLine(db, db.orders.at(-1)!, wontons().Id)
  expect(card()).toBe(before)
})

test('a store gives its red packet once, and its coins once a day under any code', () => {
  const packet = () => call('StoreInfo/GetMerchBusinessAct', { MerchId: 900 })
  expect([packet(), packet()]).toMatchObject([{ Credit_balance: 5 }, { Result: false }])

  // Json is text that holds the whole exchange request, so it is parsed and sent on as it is.
  // Another RewardId must not earn coins a second time.
  function coins(RewardId: string) {
    const { Key } = call('ShopInfo/GetExchangeInfo', { Type: 26, RewardId })
    const { Json } = call('ShopInfo/MiniOrderInfo', { Key, UserId: 900 })
    return call('ShopInfo/ExchangeCoin', JSON.parse(String(Json)) as object).Result
  }
  expect([coins('1'), coins('77')]).toEqual([true, false])
})

test('a dish that comes with a level gives it', () => {
  const guest = byId(backend.db.users, 123)!
  // The guest starts without a level, so that what the dish gives can be seen.
  Object.assign(guest, { IsShop: false, MemberLevel: 0, AgentVipTime: '' })
  wontons().IsVip = 1
  order()
  settle(backend.db, backend.db.orders.at(-1)!, guest, PayType.wechat)
  expect(guest).toMatchObject({ IsShop: true, MemberLevel: 1 })
})
