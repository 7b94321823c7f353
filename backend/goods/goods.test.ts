// Finding goods, the scheme's packages, wholesale offers and the merchant's own goods.
import { beforeEach, expect, test } from 'vitest'
import { ListKind } from '@/api/goodsLists'
import { TaskList, type JumpItem } from '@/api/home'
import { readAddress } from '@/framework/address'
import { nobody } from '@/rules/nobody'
import { offerOf, type Offered } from '@/rules/goods/offer'
import { createBackend } from '../index'
import { byId } from '../core/db'
import { settle } from '../orders/orderBook'
import type { Fields } from '../core/fields'
import { orderGoods } from '../checkout/goodsOrders'
import { mustSellFirst } from '../levels/scheme'

/**
 * The card fields that these tests read, on top of what `offerOf` needs to work out a price.
 */
interface Card extends Offered {
  Title: string
  Sales: number
  IsAdd: boolean
  OfferId: string
}
/**
 * One type for the answers of all endpoints. `call` casts to it without a check, so a field is
 * there only if the called path sends it.
 */
type Answer = Fields & { Result: boolean; Info: string; ShopGoodsInfo: Card[]; TotalPage: number }

/**
 * Made anew before each test, because the tests change goods, orders and even the day. Read
 * `backend` inside a test, never while the file loads, when it is still unset.
 */
let backend: ReturnType<typeof createBackend>
beforeEach(() => {
  backend = createBackend()
})
/**
 * Without `as` the call carries an empty token instead of a user's.
 */
const call = (path: string, data: object, as?: number) =>
  backend.call(path, data, as ? backend.tokenOf(as) : '') as Answer
/**
 * `data` is spread last, so a test can replace the default `Type` and page size.
 */
const feed = (data: object) =>
  call('Public/ShopInfo/GetMiniIndexShopGoodsInfo', { Type: '1', PageSize: '20', ...data })

test('the home feed shows every listed goods once over its pages', () => {
  const { TotalPage } = feed({ PageIndex: 1, SortId: 1 })
  expect(TotalPage).toBeGreaterThanOrEqual(3)
  // Pages count from 1, hence `index + 1`.
  const pages = Array.from(
    { length: TotalPage },
    (_, index) => feed({ PageIndex: index + 1, SortId: 1 }).ShopGoodsInfo,
  )
  const ids = pages.flat().map(({ Id }) => Id)
  // Fails if a goods turns up on two pages, which would happen if the sort order changed between
  // calls.
  expect(new Set(ids).size).toBe(ids.length)
  expect(ids).not.toContain(47)
  expect(ids.every((Id) => byId(backend.db.goods, Id)?.Status === 1)).toBe(true)
})

// Each row holds a sort code and the rule that two neighbouring cards must keep. The comparisons
// allow equal values, so ties pass.
test.each([
  [2, (a: Card, b: Card) => a.ProductPrice <= b.ProductPrice],
  [3, (a: Card, b: Card) => a.ProductPrice >= b.ProductPrice],
  [4, (a: Card, b: Card) => a.Sales >= b.Sales],
])('sort code %i orders a category', (SortId, inOrder) => {
  const { ShopGoodsInfo } = feed({ Pcate: 1087, SortId })
  // Without enough cards the check of neighbours would pass without comparing anything.
  expect(ShopGoodsInfo.length).toBeGreaterThan(4)
  // `slice(1)` shifts the cards by one, so `index` points at the card before: at index 0 the first
  // card is compared with the second.
  expect(ShopGoodsInfo.slice(1).every((card, index) => inOrder(ShopGoodsInfo[index]!, card))).toBe(true)
})

test('the long shelf has 2,000 goods that open and can be ordered', () => {
  // 95106 is the sixth sub-category of 951: 951 * 100 + 6. At 20 cards a page, 2,000 goods fill
  // exactly 100 pages, so this request reads the last one.
  const { ShopGoodsInfo, TotalPage } = feed({ TCcates: 95106, PageIndex: 100 })
  expect(TotalPage).toBe(100)
  const { Id } = ShopGoodsInfo.at(-1)!
  expect(call('Public/ShopInfo/GetShareShopGoodsDetails', { Id })).toMatchObject({ ShopGoods: { Id } })
  expect(
    call('ShopInfo/UpdateCartInfo', { Type: 1, GoodsId: Id, MerchId: 3, GoodsType: 2, Total: 1 }, 101),
  ).toMatchObject({ Result: true })
  expect(call('ShopInfo/GetCartInfo', {}, 101)).toMatchObject({
    CartInfo: { CartInfoChild: [{ GoodsId: Id, Total: 1 }] },
  })
})

test('an offer becomes one goods for a merchant, and the platform’s for anybody else', () => {
  const search = (as: number) =>
    call('AliCallBack/GetSearchAliIndexShopGoodsInfo', { Condition: '针织毛衣' }, as).ShopGoodsInfo
  // A function, not a value, so that the price is worked out from a new search each time and can
  // be compared before and after the offer is taken.
  const price = () => offerOf(search(3)[0]!, nobody).price
  const [offer] = search(3)
  const before = price()
  expect(offer).toMatchObject({ IsAdd: false })
  const take = (as: number) => call('AliCallBack/ProductInfo', { offerId: offer!.OfferId, MerchId: 1 }, as)
  const { Id } = take(3)
  // The request names merchant 1, yet the goods belongs to 3: a merchant who takes an offer gets
  // it in their own shop.
  expect(byId(backend.db.goods, Number(Id))).toMatchObject({ MerchId: 3, OfferId: offer!.OfferId })
  // Taking the same offer again must return the goods already made, not a second one.
  expect(take(3).Id).toBe(Id)
  expect(price()).toBe(before)
  // Merchant 3 having the offer does not mark it as added for user 101. Only once 101 has taken
  // it, which makes a goods of merchant 1, does `IsAdd` turn true for them.
  expect(search(101)[0]).toMatchObject({ IsAdd: false })
  expect(byId(backend.db.goods, Number(take(101).Id))).toMatchObject({ MerchId: 1 })
  expect(search(101)[0]).toMatchObject({ IsAdd: true })
  expect(call('AliCallBack/ProductInfo', { offerId: '1234567' }, 3)).toMatchObject({ Result: false })
})

test('a green package opens the scheme and gives its points; the next one waits for three sales', () => {
  const { db } = backend
  const buyer = byId(db.users, 101)!
  const goods = db.goods.find(({ IsJoin, JoinLevel }) => IsJoin && JoinLevel === 1)!
  expect(mustSellFirst(db, buyer, goods)).toBe(false)
  const place = { Province: '江苏省', City: '无锡市', Area: '滨湖区', Street: '', Address: '湖滨路1号' }
  const buy = (UserId: number) => {
    const { Total: Stock, ProductWeight: weight } = goods
    // A choice calls the goods' `Total` its `Stock` and `ProductWeight` its `weight`, so both are
    // renamed here.
    const choice = { ...goods, Stock, weight, picture: '' }
    const user = byId(db.users, UserId)!
    const address = { RealName: '林小柚', Mobile: '13900000101', ...place }
    // Orders and settles directly, without going through the endpoints, so that `buy` works the
    // same for each user.
    const { order } = orderGoods(db, user, {
      address,
      ism: 0,
      wanted: [{ goods, choice, OptionName: '', count: 1 }],
    })
    settle(db, order, user, 21)
  }
  // Read before buying, because `buyer` is the live record and its balance changes when the order
  // is settled.
  const points = buyer.balances.Join_balance
  buy(101)
  expect(buyer).toMatchObject({ IsJoin: true, JoinLevel: 1, balances: { Join_balance: points + 10_000 } })
  expect(mustSellFirst(db, buyer, goods)).toBe(true)
  for (const invited of [102, 107, 104]) {
    // The buyer is placed under 101 before the purchase, so that the sale can count for 101.
    byId(db.users, invited)!.schemeAgents[3] = 101
    buy(invited)
  }
  expect(call('ShopInfo/GetJoinShopCategory', { MerchId: 3 }, 101)).toMatchObject({
    IsLvse: true,
    LvseNum: 3,
  })
  expect(mustSellFirst(db, buyer, goods)).toBe(false)
})

test('a merchant without packages or zone goods offers those of the default shop', () => {
  const titles = (path: string, data: object) =>
    (call(path, data, 101).JoinShopInfo as Card[]).map(({ Title }) => Title)
  for (const [path, request] of [
    ['ShopInfo/GetJoinShopInfo', { Level: 1 }],
    ['ShopInfo/GetFlJoinShopInfo', { Type: 2, Level: 1 }],
    ['ShopInfo/GetFlJoinShopInfo', { Type: 3, Level: 1 }],
  ] as const) {
    const offered = titles(path, { ...request, MerchId: 3 })
    // Two empty lists would also be equal, so the comparison below means something only when goods
    // were found.
    expect(offered).not.toEqual([])
    for (const MerchId of [1, 25]) expect(titles(path, { ...request, MerchId })).toEqual(offered)
  }
  // Merchant 900 has a package of its own, so it shows that one and nothing of the default shop.
  expect(titles('ShopInfo/GetJoinShopInfo', { Level: 1, MerchId: 900 })).toEqual([
    '湖畔绿色生活套餐 开通柚商代理',
  ])
})

test('a search finds goods without a category, but none that only their own pages sell', () => {
  // Without a category the goods drops out of `listed`, but `findable` still holds it.
  byId(backend.db.goods, 1001)!.Pcate = 0
  const found = (Condition: string) =>
    call('ShopInfo/GetSearchGoodsInfo', { Condition }, 101).ShopGoodsInfo.map(({ Id }) => Id)
  expect(found('碎花连衣裙')).toContain(1001)
  expect(found('农场鸡蛋')).not.toContain(60)
})

test('only its merchant bins, brings back and deletes a goods', () => {
  const goods = backend.db.goods.find(({ MerchId }) => MerchId === 25)!
  const operate = (Type: number, Action: number, as: number) =>
    call('BShopInfo/OperationGoodsListInfo', { Type, Action, IdList: String(goods.Id), MerchId: 25 }, as)
      .Result
  // The request names merchant 25 in each call, so this shows that the signed-in user decides, not
  // the `MerchId` sent.
  expect(operate(0, 0, 3)).toBe(false)
  expect(operate(0, 0, 25)).toBe(true)
  expect(goods.Status).toBe(4)
  expect(operate(1, 0, 25)).toBe(true)
  expect(goods.Status).toBe(1)
  // `Action` 1 removes the record itself, where `Action` 0 only changed its `Status` to 4 and back
  // to 1.
  expect(operate(0, 1, 25)).toBe(true)
  expect(byId(backend.db.goods, goods.Id)).toBeUndefined()
})

test('the offer of the day is in the list that its button opens', () => {
  const { ShopGoodsInfo } = call('Public/ShopInfo/GetShopGoodsInfo', {
    Type: ListKind.newcomers,
    PageSize: 99,
  })
  // `daysAhead` moves the backend's clock on by a day after each round, so twelve days in a row
  // are checked against one list.
  for (let day = 0; day < 12; day++, backend.db.daysAhead++)
    expect(ShopGoodsInfo.map(({ Id }) => Id)).toContain(call('Public/UserInfo/GetGoods', { Type: 1 }).Id)
})

test('each best seller of the jump list opens goods of its kind', () => {
  const { CatInfo } = call('Public/UserInfo/GetCatListInfo', { cid: TaskList.hotGoods })
  // The entry's address holds the list to open; its `type` and `cid` become the `Type` and
  // `CatesId` of the request, as a tap would send them.
  const opened = (CatInfo as JumpItem[]).map(({ act_name, plugin = '' }) => {
    const { type: Type, cid: CatesId } = readAddress(plugin).query
    const { ShopGoodsInfo } = call('Public/ShopInfo/GetShopGoodsInfo', { Type, CatesId, SortId: 4 })
    return [act_name, ...ShopGoodsInfo.map(({ Id }) => byId(backend.db.goods, Id)!.ShortTitle)]
  })
  // The goods' names stand in order of sales, the best sold first, because the lists were asked
  // for with sort code 4.
  expect(opened).toEqual([
    ['爆款零食', '每日坚果', '惠山油酥'],
    ['爆款日用', '竹浆抽纸', '生姜洗发水'],
  ])
})
