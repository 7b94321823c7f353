/*
 * Drives the results page through the running app and checks both the screen and the requests that
 * went out. The test server can hold, refuse, lose or preset an answer, and `next` sets what a
 * phone function gives. `sent` counts from the last `openApp`, so each opening begins with an
 * empty record. An expected empty list therefore speaks of the current opening alone.
 */
import { expect, test } from 'vitest'
import type { Path } from '@/api'
import { goBack } from '@/framework/navigation'
import { isInstalled } from '@/phone/apps'
import { findPosition, openMap } from '@/phone/location'
import { askPermission } from '@/phone/permission'
import {
  arrives,
  gone,
  openApp,
  pressBack,
  query,
  reloadApp,
  sees,
  sent,
  server,
  settled,
  signInHere,
  tap,
  tapTwice,
  type,
  until,
  view,
} from '~test/app'
import { calls, next } from '~test/phone'

const open = (searchText: string, { as = 101, type = 0, ism = 0 } = {}) =>
  openApp('pagesCart/search/searchResult', { as, query: { searchText, type, ism } })

test('only the newest search is shown, whatever arrives later', async () => {
  await open('耳机')
  await sees('为您找到耳机相关的商品')
  // Set after the first search has been shown, so that the held reply is the one for 水蜜桃. It is
  // released when 连衣裙 is already on screen.
  const answerLate = server.holds('ShopInfo/GetSearchGoodsInfo')
  await type('粘贴宝贝标题', '水蜜桃')
  await tap('搜索')
  await type('粘贴宝贝标题', '连衣裙')
  await tap('搜索')
  await sees('为您找到连衣裙相关的商品')
  answerLate()
  await settled()
  expect(view()).not.toContain('水蜜桃')
  // Proves that the overtaken search really was sent; otherwise its absence from the screen would
  // say nothing.
  expect(sent('ShopInfo/GetSearchGoodsInfo').map(({ Condition }) => Condition)).toEqual([
    '耳机',
    '水蜜桃',
    '连衣裙',
  ])
})

test('an offer becomes goods once, however often it is tapped, and opens in the mode of the list', async () => {
  await open('养生壶', { ism: 2 })
  // Three taps follow, two at once and one after coming back, and the count may grow by one. After
  // an import `goodsOf` has marked the offer as added, so the later tap opens the stored id.
  const before = server.db.goods.length
  await tapTwice('养生壶 源头工厂直供')
  await arrives('pagesOrder/goods/goods')
  const made = server.db.goods.at(-1)!
  expect(query()).toEqual({ ism: '2', id: String(made.Id) })
  goBack()
  await arrives('pagesCart/search/searchResult')
  await tap('养生壶 源头工厂直供')
  await arrives('pagesOrder/goods/goods')
  expect(query()?.id).toBe(String(made.Id))
  expect(server.db.goods.length).toBe(before + 1)
  // User 101 is no merchant, so the import is made in the platform's name, merchant 1.
  expect(sent('AliCallBack/ProductInfo')).toMatchObject([{ offerId: made.OfferId, MerchId: 1 }])
})

test('a visitor signs in to have an offer opened, and then is back at the search', async () => {
  next(isInstalled, false)
  await openApp('pagesCart/search/searchResult', { query: { searchText: '养生壶' } })
  await tap('养生壶 源头工厂直供')
  await arrives('pagesMember/index/login')
  await signInHere()
  await arrives('pagesCart/search/searchResult')
})

test('a visitor who opens a found store signs in, and goes back to the newest search', async () => {
  next(isInstalled, false)
  next(askPermission, 0)
  await openApp('pagesCart/search/searchResult', { query: { searchText: '没有这家店', type: 1 } })
  await type('粘贴宝贝标题', '湖畔')
  await tap('搜索')
  await tap('湖畔便利店')
  await arrives('pagesMember/index/login')
  await signInHere()
  await arrives('pagesCommission/userindex/index')
  // The page was opened with 没有这家店, but going back must show the text typed since, not the one in
  // the link.
  goBack()
  await arrives('pagesCart/search/searchResult')
  await sees('湖畔便利店')
})

test('a merchant opens an offer by its number; others search for it', async () => {
  const searchFor = async (number: string) => {
    await openApp('pagesCart/search/index', { as: 900 })
    await type('请输入商品名称', number)
    await tap('搜索')
  }
  // Above 1,000,000, so for a merchant this counts as an offer number and no goods search is sent,
  // even though the import fails.
  await searchFor('1234567')
  await sees('没有找到该货源，请核对货源编号')
  await sees('重新打开')
  expect(sent('ShopInfo/GetSearchGoodsInfo')).toEqual([])

  await searchFor('660010029')
  await arrives('pagesOrder/goods/goods')
  expect(server.db.goods.find(({ Id }) => String(Id) === query()?.id)).toMatchObject({ MerchId: 900 })
  // Reloading and stepping back must show the search list, not import the offer a second time; the
  // count of one below covers the whole way.
  await reloadApp()
  await pressBack()
  await sees('养生壶 源头工厂直供')
  expect(sent('AliCallBack/ProductInfo')).toHaveLength(1)

  // For user 101 the same number is plain text: the offer is found by searching and nothing is
  // imported.
  await open('660010029')
  await sees('养生壶 源头工厂直供')
  expect(sent('AliCallBack/ProductInfo')).toEqual([])
})

test('a link with the number of an offer brings nothing into the shop before a tap', async () => {
  const query = { searchText: '660010029', open: 1 } as const
  await openApp('pagesCart/search/searchResult', { as: 900, query, outside: true })
  await sees('货源660010029还没有打开')
  // Waits for outstanding work, since an import that started late would otherwise slip past the
  // empty check.
  await settled()
  expect(sent('AliCallBack/ProductInfo')).toEqual([])
  await tap('重新打开')
  await arrives('pagesOrder/goods/goods')
  expect(sent('AliCallBack/ProductInfo')).toMatchObject([{ offerId: '660010029', MerchId: 900 }])
})

test('offers are found also while the platform’s own goods can’t be read', async () => {
  await open('耳机')
  await sees('为您找到耳机相关的商品')
  // Goods and offers are requested side by side, so a refusal of the goods leaves the offers.
  // `useFoundGoods` then shows the toast and makes a single page of them.
  server.refuses('ShopInfo/GetSearchGoodsInfo', '系统繁忙')
  await type('粘贴宝贝标题', '养生壶')
  await tap('搜索')
  await sees('请稍候再试')
  await sees('养生壶 源头工厂直供')
})

test('hits that only repeat the offers don’t end the list, and the same search asks again', async () => {
  await open('没有这样的商品')
  await sees('没有找到')
  const goods = (Id: number) => ({ Id, Title: `第${Id}件`, Thumb: '', ProductPrice: 1, CostPrice: 1 })
  const answers = (path: Path, TotalPage: number, ...ids: number[]) =>
    server.answers(path, JSON.stringify({ Result: true, TotalPage, ShopGoodsInfo: ids.map(goods) }))
  // Offers 1 and 2 come with goods 2 and 1, which reduce to two cards. `TotalPage` 2 keeps the
  // list going, and the second goods answer, used on page two, adds 3.
  answers('AliCallBack/GetSearchAliIndexShopGoodsInfo', 1, 1, 2)
  answers('ShopInfo/GetSearchGoodsInfo', 2, 2, 1)
  answers('ShopInfo/GetSearchGoodsInfo', 2, 2, 3)
  await tap('搜索')
  await sees('第3件')
  expect([...document.querySelectorAll('.goods-card .title')].map((title) => title.textContent)).toEqual(
    [1, 2, 3].map((Id) => `第${Id}件`),
  )
})

test('a search that found nothing offers other words, a lost one another try', async () => {
  await open('没有这样的商品', { type: 2 })
  await sees('没有找到“没有这样的商品”相关的商品')
  server.fails('ShopInfo/GetSearchGoodsInfo')
  await tap('水蜜桃')
  await tap('重新加载')
  await sees('为您找到水蜜桃相关的商品')
  // The first tap on 价格 sorts by rising price, the second by falling price. The page's `type` 2
  // goes out as `Type` 1 throughout.
  for (const name of ['价格', '价格', '销量']) await tap(name)
  await until(() =>
    expect(sent('ShopInfo/GetSearchGoodsInfo').slice(-3)).toMatchObject([
      { SortId: '3', Type: 1 },
      { SortId: '4', Type: 1 },
      { SortId: '2', Type: 1 },
    ]),
  )
})

test('stores are found by name, also without the place of the user', async () => {
  // Neither permission nor a position is given, so the request has to carry the fallback city 无锡市.
  next(askPermission, 0)
  next(findPosition, undefined)
  await open('便利店', { type: 1 })
  await sees('湖畔便利店')
  await sees('请允许获取位置定位权限')
  await sees('为了获取周边商铺，方便就近创业消费！现在显示无锡市的店铺')
  await gone('阿婆手工馄饨')
  await tap('湖畔便利店')
  expect(sent('StoreInfo/GetSearchStoreListInfo')[0]).toMatchObject({
    Condition: '便利店',
    StoreCity: '无锡市',
  })
})

test('a found store’s address opens its page, and only the button beside it the map', async () => {
  next(askPermission, 0)
  await open('湖畔便利店', { type: 1 })
  await sees('湖畔便利店')
  const { Address, StoreName, MerchId } = server.db.stores.find((store) => store.StoreName === '湖畔便利店')!
  next(openMap, undefined)
  await tap('导航')
  // The outer array lists the calls, the inner one a call's arguments, so this also demands
  // exactly one call.
  expect(calls(openMap)).toMatchObject([[{ name: StoreName, address: Address }]])

  await tap(Address)
  await until(() => expect(query()?.mid).toBe(String(MerchId)))
  // Checked after the store page has opened: the tap on the address must not have added a call.
  expect(calls(openMap)).toHaveLength(1)
})
