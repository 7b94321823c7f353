// Bills and the orders made of them, against fixed cases and against the shop's own sums.
import { BuyMode } from '@/api/goods'
import { expect, test } from 'vitest'
import { createBackend } from '~backend/index'
import { byId } from '~backend/core/db'
import { isOnSale } from '~backend/goods/goodsLists'
import { promote } from '~backend/levels/levels'
import type { FreightRule } from '@/rules/freight'
import type { Purchase, PurchaseLine } from '@/rules/purchase'
import { amountDue, billOf, fundsFor } from '@/rules/bill'
import type { Buyer } from '@/rules/goods/offer'
import { orderRecord } from './orderRecord'
import { address, fromCart, fromPage, sendOrder, type Backend } from './purchases.fixture'

/**
 * Percentages of the margin. At a price of 100 and a cost of 60, the first takes 20 off the
 * manager's price and the second gives 8 as subsidy.
 */
const rates = { Id: 1, Commission1: 50, Commission2: 20, Commission3: 10 }
const buyer: Buyer = {
  Id: 101,
  IsShop: true,
  IsJoin: false,
  MemberLevel: 1,
  LevelInfo: [rates],
  AgentThreeLevel: { AgentId1: 123 },
}
const post = (GoodsId: number): FreightRule => ({
  GoodsId,
  Type: true,
  DispatchPrice: 6,
  IsSendFree: false,
  EnoughFree: false,
  EnoughOrder: 0,
  Ednum: 0,
  CalculateType: true,
  Areas: '',
})

/** 100 yuan at a cost of 60, half a kilogram. */
const line = (changes: Partial<PurchaseLine> = {}) =>
  ({
    GoodsId: 7,
    MerchId: 3,
    GoodsType: 2,
    Type: 0,
    Total: 1,
    NocomMission: 1,
    FrozenFree: 10,
    NewProductPrice: 100,
    NewCostPrice: 60,
    NewMarketPrice: 20,
    NewWeight: 500,
    OptionId: '红',
    OptionJson: '{"content1":"红"}',
    ...changes,
  }) as PurchaseLine
/**
 * The shop takes its `MerchId` from its first line; without lines it is 0.
 */
const shop = (...cartList: PurchaseLine[]) => {
  return { MerchId: cartList[0]?.MerchId ?? 0, ShopName: '店', ShopLogo: '', cartList }
}
const buy = (shopList: Purchase['shopList'], changes: Partial<Purchase> = {}) =>
  ({ shareid: 0, shopList, ...changes }) as Purchase

/**
 * Runs a purchase through the bill and then through the order made of that bill, and returns both,
 * so that a test can compare either. Only goods 7 and 8 have a freight rule here.
 */
function place(
  purchase: Purchase,
  ism: BuyMode = BuyMode.ordinary,
  { dikouPrice = 0, by = buyer, remarks = {} } = {},
) {
  const rules = [7, 8].map(post)
  const bill = billOf(purchase, { ism, buyer: by, rules, Province: address.Province })
  const checkout = { ism, buyer: by, purchase, bill, address, dikouPrice, remarks }
  return { bill, ...orderRecord({ ...checkout, Exchange_Rate: 10_000, Pwd: '' }) }
}

/**
 * In the order in which the test below collects them. `AllCostPrice` is the discount, not a cost:
 * 40 for two pieces with a margin of 40 each, of which a manager keeps half.
 */
type Expected = [
  AllPrice: number,
  AllCostPrice: number,
  allTemple: number,
  due: number,
  subsidy: number,
  funds: number,
]

test.each<[what: string, ism: BuyMode, Partial<PurchaseLine>, Expected]>([
  ['two pieces for a manager', 0, { Total: 2 }, [200, 40, 6, 166, 16, 14.4]],
  [
    'counts and prices that arrive as texts',
    0,
    { Total: '2', NewProductPrice: '100.0' } as never,
    [200, 40, 6, 166, 16, 14.4],
  ],
  ['boutique goods with their market price', 0, { IsJinPin: 1 }, [120, 20, 6, 106, 8, 7.2]],
  ['a package of the scheme', 0, { IsJoin: 1 }, [100, 0, 6, 106, 0, 0]],
  ['livestock', 0, { Type: 5 }, [100, 20, 6, 86, 0, 8]],
  [
    'fractions of a fen',
    0,
    { NewProductPrice: 9.99, NewCostPrice: 5.5, Total: 3 },
    [29.97, 6.74, 6, 29.23, 2.69, 2.05],
  ],
  ['selling points', 1, { Total: 2 }, [480, 0, 12, 492, 0, 0]],
  ['selling points for goods of that zone', 1, { ism: 1, IsJinPin: 1 }, [120, 0, 6, 126, 0, 0]],
  ['vouchers: the freight is due', 2, { IsJinPin: 1 }, [1000, 0, 6, 6, 0, 0]],
  ['a selling top-up', 3, {}, [100, 0, 6, 106, 0, 0]],
  ['a repurchase', 4, {}, [100, 20, 6, 86, 0, 0]],
  ['the plain price', 5, {}, [100, 0, 6, 106, 0, 0]],
])('%s', (_, ism, changes, expected) => {
  const { bill } = place(buy([shop(line(changes))]), ism)
  const { AllPrice, AllCostPrice, allTemple, ButiePrice } = bill
  // With 800 held, the buyer's balance never limits the result; that limit has its own test below.
  const funds = fundsFor(bill, buyer, 800)
  expect([AllPrice, AllCostPrice, allTemple, amountDue(bill, ism, 0), ButiePrice, funds]).toEqual(expected)
})

test.each([
  [1, 6],
  [2, 0],
])('with free freight from 200 yuan, %i at 100 yuan pay %i', (Total, freight) => {
  const Areas = JSON.stringify([{ cityName: '全国', firstMoney: 6, addMoney: 0 }])
  // `EnoughOrder` is met by the goods' price before the manager's discount: two pieces count as
  // 200 and travel free, although 160 is paid for them.
  const rules = [{ ...post(7), Type: false, EnoughFree: true, EnoughOrder: 200, Areas }]
  const terms = { ism: BuyMode.ordinary, buyer, rules, Province: address.Province }
  expect(billOf(buy([shop(line({ Total }))]), terms).allTemple).toBe(freight)
})

test('only managers are offered a deduction, and never more than they hold', () => {
  const { bill } = place(buy([shop(line())]))
  // The line allows 7.2, so a holder of 3 is offered 3. The other buyer holds 800 and still gets
  // nothing.
  expect([fundsFor(bill, buyer, 3), fundsFor(bill, { ...buyer, IsShop: false }, 800)]).toEqual([3, 0])
})

test('an order over two shops carries a part for each, with what the buyer entered for it', () => {
  const first = shop(line({ Total: 2, IsJinPin: 1 }), line({ IsJoin: 1 }))
  const second = shop(line({ GoodsId: 8, MerchId: 25, GoodsType: 1 }))
  // The empty shop in front must leave no part in the order. The referrer 9 takes the place of the
  // buyer's own agent 123, and remarks are found by `MerchId`.
  const purchase = buy([shop(), first, second], { shareid: 9 })
  const { json_Order, json_OrderChild } = place(purchase, 0, { dikouPrice: 5, remarks: { 25: '少糖' } })
  // The goods come to 240 for two boutique pieces with their market price, 100 for the package and
  // 100 from the second shop. 440 less 60 discount plus 18 freight less 5 deduction is 393. The
  // two shops' prices add up to 358: they lack the boutique surcharge of 40 and ignore the
  // deduction.
  expect(json_Order).toMatchObject({
    GoodsPrice: 440,
    DiscountPrice: 60,
    DeductCredit4: 5,
    Price: 393,
    AgentId: 9,
    RealName: '林小柚',
    Street: '',
    Address: '湖滨路1号',
    UserId: 101,
  })
  // The shops' parts leave out what boutique goods add.
  expect(json_Order.MerchList).toMatchObject([
    { MerchId: 3, DispatchPrice: 12, DiscountPrice: 40, GoodsPrice: 260, Price: 272, Remark: '' },
    { MerchId: 25, DispatchPrice: 6, DiscountPrice: 20, GoodsPrice: 80, Price: 86, Remark: '少糖' },
  ])
  expect(json_OrderChild).toMatchObject([
    { GoodsId: 7, IsMemberLevel: 0, GoodsDiscountPrice: 40, AgentId1: 9, Commission1: 24, Commission4: 0 },
    { GoodsId: 7, IsMemberLevel: 0, GoodsDiscountPrice: 20, AgentId1: 9, Commission1: 24, Commission4: 20 },
    { GoodsId: 8, IsMemberLevel: 3, GoodsDiscountPrice: 0, Total: 1, MemberPrice: 80, OptionName: '红' },
  ])
})

test('with vouchers the shop gets points, and nobody a commission', () => {
  const { json_Order, json_OrderChild } = place(buy([shop(line())], { shareid: 9 }), 2)
  // The goods cost ten times their price in points, and just the freight is left to pay. The
  // shop's part carries the 1000 as `DeductPrice`.
  expect(json_Order).toMatchObject({ Price: 6, GoodsPrice: 1000 })
  expect(json_Order.MerchList[0]).toMatchObject({ DeductPrice: 1000, Price: 6, DispatchPrice: 6 })
  expect(json_OrderChild[0]).toMatchObject({
    Price: 1000,
    ProductPrice: 100,
    GoodsDiscountPrice: 0,
    AgentId1: 0,
    Commission1: 0,
    Commission4: 0,
  })
})

test('the agent is credited up to the first line that pays none, and again by the next order', () => {
  // The third line would pay a commission by itself, but comes after one that pays none, so the
  // order of the lines matters. The same purchase is placed twice to show that this stop is not
  // carried over into the next order.
  const purchase = buy([shop(line(), line({ NocomMission: 0 }), line())])
  const agents = () => place(purchase).json_OrderChild.map(({ AgentId1 }) => AgentId1)
  expect([agents(), agents()]).toEqual([
    [123, 0, 0],
    [123, 0, 0],
  ])
})

// One line earns 8. The second line ends the count, so the third adds nothing; with a referrer the
// sum is 0 from the start.
test.each([
  ['without a referrer, up to the first line that pays none', 0, 8],
  ['but not a referrer’s', 9, 0],
])('a manager is told his own subsidy %s', (_, shareid, own) =>
  expect(place(buy([shop(line(), line({ NocomMission: 0 }), line())], { shareid })).bill.ownSubsidy).toBe(
    own,
  ),
)

// -- against the shop's own sums

/** Why the order was refused, or ''. */
const order = (backend: Backend, purchase: Purchase, ism: BuyMode) =>
  sendOrder(backend, purchase, ism, 101, 800).Info ?? ''

/**
 * Purchasing is left out because its orders are placed as ordinary ones.
 */
const everyMode = Object.values(BuyMode).filter((mode) => mode !== BuyMode.purchasing)

test.each([0, 1, 4])(
  'a member of level %i buys the whole shop, and the server finds the same sums',
  (level) => {
    // Each mode gets a new backend, so that stock and balances used up by one order can't make the
    // next one fail.
    for (const ism of everyMode) {
      const backend = createBackend()
      const { db } = backend
      const member = byId(db.users, 101)!
      if (level) promote(db, member, level)
      // Enough selling points for the whole shop at once; the other balances are kept by the
      // spread.
      Object.assign(member, { IsJoin: true, balances: { ...member.balances, MiaoShaCredit: 1e8 } })
      const goods = db.goods.filter((one) => isOnSale(one) && one.Total && one.ProductPrice)
      for (const one of goods) Object.assign(one, { MaxBuy: 0, UserMaxBuy: 0 })
      // Counts run 2, 3, 4 and start again, so that rounding over several pieces is put to the
      // test. The limits lifted above would otherwise refuse some of them.
      const wanted = goods.map(({ ShortTitle }, index): [string, number] => [ShortTitle, 2 + (index % 3)])
      expect(wanted.length).toBeGreaterThan(60)
      // One order holds the whole selection, so a single sum that differs from the server's gets
      // it refused; the message then names the mode.
      expect(order(backend, fromCart(backend, wanted), ism), `mode ${ism}`).toBe('')
    }
  },
)

test('so it does for wholesale goods, which earn more when bought on their own page', () => {
  const backend = createBackend()
  promote(backend.db, byId(backend.db.users, 101)!, 1)
  expect(order(backend, fromPage(backend, '釉下彩餐具', 3), 0)).toBe('')
})

test('and for goods whose subsidy is above their member price', () => {
  const backend = createBackend()
  promote(backend.db, byId(backend.db.users, 101)!, 4)
  // Without a cost the whole price counts as margin, which lifts the subsidy above the member
  // price. This has to happen before `fromPage` reads the goods.
  Object.assign(
    backend.db.goods.find(({ ShortTitle }) => ShortTitle === '每日坚果')!,
    { CostPrice: 0 },
  )
  expect(order(backend, fromPage(backend, '每日坚果'), 0)).toBe('')
})
