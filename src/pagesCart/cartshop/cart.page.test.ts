/*
 * Drives the cart page as user 101 against a test server whose database a `before` function fills
 * before the app opens. Actions go through taps and typed text; the checks compare what the page
 * shows with the calls sent, the stored cart and the purchase handed to the checkout in the query
 * `a`. Changes travel through a queue, so stored values are read after arriving at the checkout or
 * inside `until`. Replies can be held, refused or lost to reach the states in between.
 */
import { expect, test } from 'vitest'
import type { Db } from '~backend/core/db'
import { newGoods } from '~backend/goods/goodsRecords'
import { promote } from '~backend/levels/levels'
import {
  arrives,
  doubleTap,
  gone,
  openApp,
  query,
  route,
  sees,
  sent,
  server,
  tap,
  type,
  until,
} from '~test/app'
import type { Purchase } from '@/rules/purchase'

const update = 'ShopInfo/UpdateCartInfo'

/** Two umbrellas of one shop and a cup of another. */
function fill(db: Db) {
  const goods = { CreateTime: '', Unit: '件' }
  db.goods.push(
    newGoods({ ...goods, Id: 7001, MerchId: 3, Title: '试验伞', ProductPrice: 49.9, Total: 50 }),
    newGoods({ ...goods, Id: 7002, MerchId: 25, Title: '试验杯', ProductPrice: 10.1, MaxBuy: 3 }),
  )
  // The cup's 5 pieces exceed its `MaxBuy` of 3: the page cuts the count it shows, while the
  // server's line stays at 5 until a count is sent for it.
  const line = { UserId: 101, GoodsType: 0, OptionId: '', OptionJson: '{}', Selected: 1, CreateTime: '' }
  db.cart.push(
    { ...line, Id: 1, GoodsId: 7001, MerchId: 3, Total: 2 },
    { ...line, Id: 2, GoodsId: 7002, MerchId: 25, Total: 5 },
  )
}
/**
 * The same cart, but user 101 is raised to level 1, which brings the discounts and subsidies that
 * the manager tests read.
 */
function fillForManager(db: Db) {
  fill(db)
  promote(
    db,
    db.users.find(({ Id }) => Id === 101)!,
    1,
  )
}
const openCart = () => openApp('pagesCart/cartshop/index', { as: 101, before: fill })
/**
 * Reads the server's line, not the page's; undefined when no line has these goods.
 */
const stored = (GoodsId: number) => server.db.cart.find((line) => line.GoodsId === GoodsId)?.Total

test('the checkout gets the counts on the screen, after the server has them', async () => {
  await openCart()
  // 2 x 49.9 and, for 5 in the cart, the 3 that a person may buy.
  await sees('¥130.10')
  // Index 0 is the cup, since the newer line is listed first. It stands at its limit already, so
  // nothing is sent.
  await tap('增加', 0)
  await sees('不能再增加了')
  const answer = server.holds(update)
  // The umbrella goes from 2 to 6. The first tap sends 3, whose reply is held; 4, 5 and 6 share
  // the key `count 1` and replace each other in the queue. The page is ahead of the server: 6 x
  // 49.9 + 3 x 10.1 = 329.70.
  for (let taps = 0; taps < 4; taps++) await tap('增加', 1)
  await sees('¥329.70')
  await tap('去结算')
  // Released only after the tap on the checkout, which therefore has to wait for the held call and
  // the queued one.
  answer()
  await arrives('pagesCart/order/create')
  expect(stored(7001)).toBe(6)
  // Of the taps during the first call only the last was sent.
  expect(sent(update).map(({ Total }) => Total)).toEqual([3, 6])
  const purchase = JSON.parse(query()!.a!) as Purchase
  expect(purchase).toMatchObject({ IdList: '7002,7001', BuyNumList: '3,6' })
})

test('a manager reads what his goods cost, and what comes off', async () => {
  await openApp('pagesCart/cartshop/index', { as: 101, before: fillForManager })
  await sees('返¥49.90')
  await sees('¥130.10')
  // Half of 130.10, just as 49.90 is half of the 99.80 for two umbrellas.
  await sees('立减65.05元')
  await tap('去结算')
  await arrives('pagesCart/order/create')
  await sees(/^¥65.05$/)
  await sees(/会员立减\s*65.05元/)
})

test('wholesale goods promise in the cart and at the checkout what their page does', async () => {
  const before = (db: Db) => {
    fillForManager(db)
    // Only the goods is exchanged; the line keeps its `Total` of 2. `fill` doesn't add these
    // goods, so the database must hold them beforehand.
    db.cart[0]!.GoodsId = db.goods.find(({ ShortTitle }) => ShortTitle === '釉下彩餐具')!.Id
  }
  await openApp('pagesCart/cartshop/index', { as: 101, before })
  await sees('赠¥67.20')
  // The wholesale line's 67.20 and 6.06 for the cups.
  await sees('补贴+73.26个')
  await tap('去结算')
  await sees('消费补贴+73.26')
  await tap('立即支付')
  await sees('请选择支付方式')
})

test('who earns no subsidy orders without the marks that a manager before him has looked up', async () => {
  const withWholesale = (db: Db) =>
    (db.cart[0]!.GoodsId = db.goods.find(({ ShortTitle }) => ShortTitle === '釉下彩餐具')!.Id)
  const open = (fillCart: (db: Db) => void) =>
    openApp('pagesCart/cartshop/index', {
      as: 101,
      before(db) {
        fillCart(db)
        withWholesale(db)
      },
    })
  await open(fillForManager)
  // Waiting for this gift makes sure that the lookup is done: its result is kept at module level,
  // beyond this visit.
  await sees('赠¥67.20')
  await open(fill)
  await tap('去结算')
  await arrives('pagesCart/order/create')
  const { shopList } = JSON.parse(query()!.a!) as Purchase
  expect(shopList.flatMap(({ cartList }) => cartList.filter(({ IsAliGoods }) => IsAliGoods))).toEqual([])
})

test('a goods that can’t be read takes the wholesale subsidy from the others only while it is chosen', async () => {
  const details = 'Public/ShopInfo/GetShareShopGoodsDetails'
  const before = (db: Db) => {
    fillForManager(db)
    // The pot has a margin of 40, the bowl, sold at cost, none. So the sums below come from the
    // pot alone.
    const goods = { CreateTime: '', MerchId: 3, ProductPrice: 100, CostPrice: 60, Total: 9 }
    db.goods.push(
      newGoods({ ...goods, Id: 7003, Title: '批发锅', IsAliGoods: true }),
      newGoods({ ...goods, Id: 7004, Title: '读不到的碗', CostPrice: 100 }),
    )
    db.cart.forEach((line, index) => Object.assign(line, { GoodsId: 7003 + index, MerchId: 3, Total: 1 }))
    server.refuses(details, '系统繁忙') // the newest line comes first
  }
  await openApp('pagesCart/cartshop/index', { as: 101, before })
  await sees('赠¥20.00')
  // The pot's row shows its own 20, but the sum falls to the plain 8, as `markWholesale` marks no
  // line while a chosen one is unknown.
  await sees('补贴+8个')
  // Choosing or unchoosing asks again for goods still unknown, so this refusal meets the bowl's
  // second lookup.
  server.refuses(details, '系统繁忙')
  await tap('读不到的碗')
  await sees('补贴+20个')
  await until(() => expect(sent(details).map(({ Id }) => Id)).toEqual([7004, 7003, 7004]))
  // Now it can be read.
  await tap('读不到的碗')
  // The text checked next was on the page before this tap too, so the fourth lookup is awaited
  // first.
  await until(() => expect(sent(details)).toHaveLength(4))
  await sees('补贴+20个')
  await tap('去结算')
  await sees('消费补贴+20')
})

test('a typed count is corrected before the checkout, an emptied field restored', async () => {
  await openCart()
  await type('数量', '99')
  await tap('去结算')
  await sees('限购3件')
  await type('数量', '')
  await tap('试验伞')
  // 3 x 10.10: the emptied field went back to 3, and the tap took the umbrella out of the choice.
  await sees('¥30.30')
  expect(route()).toBe('pagesCart/cartshop/index')

  await tap('试验杯')
  await tap('去结算')
  await sees('请先挑选商品')
  // Index 1 is the umbrella: the first tap brings it from 2 to 1, the second is turned down.
  await tap('减少', 1)
  await tap('减少', 1)
  await sees('不能再减少了')
  await until(() => expect(stored(7001)).toBe(1))
})

test('after a refusal or a lost connection the cart shows what the server holds', async () => {
  await openCart()
  await sees('¥130.10')
  server.refuses(update, '库存不足，仅剩2件')
  await tap('增加', 1)
  await sees('库存不足，仅剩2件')
  // The tap had raised the umbrella to 3; the refusal made the cart load again, with 2.
  await sees('¥130.10')

  server.fails('ShopInfo/DeleteCartInfo')
  // The two bad replies are used up in order: this one by the load after the lost removal, the
  // refusal by the load that the tap on the checkout starts.
  server.fails('ShopInfo/GetCartInfo')
  server.refuses('ShopInfo/GetCartInfo', '系统繁忙')
  await tap('删除', 1)
  await sees('购物车没有更新，点击重试')
  await tap('去结算')
  expect(route()).toBe('pagesCart/cartshop/index')
  await tap('购物车没有更新，点击重试')
  await sees('试验伞')
  await gone('购物车没有更新')
})

test('the emptied cart invites to go on', async () => {
  await openCart()
  // The second tap must not remove the umbrella, which moves up into the cup's place.
  await doubleTap('删除')
  await gone('试验杯')
  await sees('试验伞')
  await tap('清空')
  await tap('确定')
  await sees('购物车竟然是空的')
  await sees('猜你喜欢')
  await until(() => expect(server.db.cart).toEqual([]))
  await tap('去逛逛')
  await arrives('pages/index/index')
})
