/*
 * Follows a purchase from the JSON texts of a goods to the record for the checkout. `readOptions`
 * parses the options, `findOption` picks one by its values, and that option then sets the stock
 * for `countLimits` and the prices for `goodsPurchase`; `cartPurchase` starts from finished lines
 * instead. The fixtures nest JSON within JSON and hold the numbers of an option as text, so the
 * parsing is tested along the way.
 */
import { expect, test } from 'vitest'
import type { GoodsDetail, ShopGoods } from '@/api/goods'
import {
  cartPurchase,
  countLimits,
  findOption,
  goodsPurchase,
  holdCount,
  joinDiscount,
  readOptions,
  type PurchaseLine,
} from './purchase'

const item = (content: string, url = '') => JSON.stringify({ content, url })
/**
 * `paramsId` joins the values without a separator, so 1 with 11 and 11 with 1 both become 111. The
 * missing `MarketPrice` is read as 0.
 */
const cell = (first: string, second: string, ProductPrice: string, Stock: string, url = '') => ({
  params1Title: '颜色',
  params1Content: item(first, url),
  paramsId: first + second,
  params2Title: '尺码',
  params2Content: item(second),
  ProductPrice,
  CostPrice: '5',
  Stock,
  weight: '300',
})

/**
 * A 0 in `MaxBuy` or `UserMaxBuy` means no such limit, and `MinBuy` 0 still gives a least count of
 * 1.
 */
const plain = {
  Id: 7,
  MerchId: 3,
  Title: '伞',
  Unit: '件',
  ProductPrice: 49,
  CostPrice: 26,
  MarketPrice: 79,
  Total: 50,
  MinBuy: 0,
  MaxBuy: 0,
  UserMaxBuy: 0,
  ProductWeight: 500,
  HasOption: 0,
} as ShopGoods
/**
 * The rows of the grid differ in length because 11 with 11 isn't sold; `readOptions` flattens them
 * into three options.
 */
const dress: ShopGoods = {
  ...plain,
  HasOption: 1,
  ShopGoodsSpec: JSON.stringify([
    { Title: '颜色', SpecItem: item('1'), displayorder: 1 },
    { Title: '尺码', SpecItem: item('11'), displayorder: 2 },
  ]),
  GoodsOption: JSON.stringify([
    [cell('1', '11', '9.9', '4', 'red.jpg'), cell('1', '1', '8.8', '0')],
    [cell('11', '1', '7.7', '6')],
  ]),
}
/**
 * The one entry in `specs` matters: with an empty list `optionJson` would leave out the second
 * title and value.
 */
const detail = (goods: ShopGoods) =>
  ({ goods, child: {}, specs: [{}], CartNum: 0, CanBuy: 0, shareid: 9 }) as unknown as GoodsDetail

test('an option is found by each value, not by their joined text', () => {
  const options = readOptions(dress)
  expect(findOption(options, ['1', '11'])).toMatchObject({ ProductPrice: 9.9, Stock: 4, url: 'red.jpg' })
  expect(findOption(options, ['11', '1'])).toMatchObject({ ProductPrice: 7.7, paramsId: '111', url: '' })
  expect(findOption(options, ['11', '11'])).toBeUndefined()
  // Goods without options yield one option with no values, which an empty choice finds.
  expect(findOption(readOptions(plain), [])).toMatchObject({ ProductPrice: 49, Stock: 50, paramsId: '' })
  expect(readOptions({ ...dress, GoodsOption: '' })).toEqual([])
})

// Each limit is reduced by what the buyer already has: 5 − 2 = 3 with the cart, 10 − 8 = 2 with
// earlier orders. In the fourth row the caps are 4, 6 and 3; the lowest wins, and its text names
// the full 9.
test.each<[string, Partial<ShopGoods>, had: object, wanted: number, count: number, toast: string]>([
  ['stock', { Total: 5 }, {}, 8, 5, '库存仅剩5件'],
  ['a person, with the cart', { MaxBuy: 5 }, { CartNum: 2 }, 4, 3, '每人限购3件'],
  ['a member, with earlier orders', { UserMaxBuy: 10 }, { CanBuy: 8 }, 3, 2, '会员总限购10件'],
  ['the tightest of all', { Total: 4, MaxBuy: 6, UserMaxBuy: 9 }, { CanBuy: 6 }, 7, 3, '会员总限购9件'],
  ['least count', { MinBuy: 3 }, {}, 1, 3, ''],
])('the count is held to the limit: %s', (_, limits, had, wanted, count, toast) => {
  const found = countLimits(
    { ...detail({ ...plain, ...limits }), ...had },
    readOptions({ ...plain, ...limits })[0],
  )
  expect(holdCount(wanted, found)).toBe(count)
  expect(found.most).toBeGreaterThanOrEqual(found.least)
  // `tooMany` is filled even when the wanted count fits, so an empty toast in the table means that
  // the text isn't checked.
  if (toast) expect(found.tooMany).toBe(toast)
})

// Once less than the least count is left, the text names the whole limit and what the cart holds:
// 5 − 3 = 2 is below 3. With 6 in the cart the rest is held at 0 instead of −1.
test.each<[Partial<ShopGoods>, had: object, toast: string]>([
  [{ Total: 0 }, {}, '该商品已经暂无库存'],
  [{ MaxBuy: 5 }, { CartNum: 6 }, '每人限购5件，购物车已有6件'],
  [{ MinBuy: 3, MaxBuy: 5 }, { CartNum: 3 }, '每人限购5件，购物车已有3件'],
  [{ UserMaxBuy: 2 }, { CanBuy: 2 }, '会员总限购2件'],
  [{ MinBuy: 3, Total: 2 }, {}, '库存仅剩2件'],
])('nothing can be bought below the least count: %o', (limits, had, toast) => {
  const goods = { ...plain, ...limits }
  const found = countLimits({ ...detail(goods), ...had }, readOptions(goods)[0])
  // Callers must compare the two themselves, since `holdCount` returns `least` even when `most` is
  // lower.
  expect(found.most).toBeLessThan(found.least)
  expect(found.tooMany).toBe(toast)
})

test('a missing combination can never be bought', () => {
  // No option counts as stock 0. That undercuts the 5 allowed per person, so the stock text is the
  // reason given.
  const { least, most, tooMany } = countLimits(detail({ ...dress, MaxBuy: 5 }), undefined)
  expect(most).toBeLessThan(least)
  expect(tooMany).toBe('该规格商品无库存，请选择其他规格')
})

test('the record of one goods carries the option, its prices and the referrer', () => {
  const option = findOption(readOptions(dress), ['1', '11'])!
  const purchase = goodsPurchase(detail(dress), option, 2, 101)
  expect(purchase).toMatchObject({
    IdList: '7',
    BuyNumList: '2',
    OptionIdList: '111',
    UserId: 101,
    shareid: 9,
  })
  const line = purchase.shopList[0]!.cartList[0]!
  // `Total` is the count bought here, while in the goods it is the stock. The cost, text in the
  // option, has become a number.
  expect(line).toMatchObject({
    Total: 2,
    NewProductPrice: 9.9,
    NewCostPrice: 5,
    NewWeight: 300,
    OptionId: '111',
  })
  // Keeps apart the two values that the id 111 runs together.
  expect(JSON.parse(line.OptionJson)).toEqual({
    content1: '1',
    content2: '11',
    title1: '颜色',
    title2: '尺码',
  })
})

test('the record of a cart names all lines, and holds the selected ones under their shops', () => {
  // An empty `OptionId` still takes its place in the list, so two lines give a lone comma and the
  // positions of the three lists stay aligned.
  const line = (GoodsId: number, MerchId: number, Total: number, Selected: boolean) =>
    ({ GoodsId, MerchId, Total, Selected, OptionId: '' }) as PurchaseLine & { Selected: boolean }
  const shop = (MerchId: number) => ({ MerchId, ShopLogo: '', ShopName: `店${MerchId}` })
  const lines = [line(5, 1, 2, false), line(6, 2, 1, true)]
  const purchase = cartPurchase(lines, [shop(1), shop(2)], 101, 0)
  expect(purchase).toMatchObject({ IdList: '5,6', BuyNumList: '2,1', OptionIdList: ',' })
  expect(purchase.shopList.map(({ cartList }) => cartList)).toEqual([[], [lines[1]]])
})

// This `joinDiscount` comes from `./purchase` and has the same body as the one in `./price`, so a
// change of the rule has to reach both.
test('a package costs members of the scheme less by its level', () => {
  const levels = [1, 2, 3, 4].map((Level) => ({ Level, Commission1: 10, Commission2: Level }))
  expect([1, 2, 3, 4, 9].map((level) => joinDiscount(levels, level))).toEqual([1, 12, 13, 4, 0])
})
