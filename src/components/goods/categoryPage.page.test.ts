/*
 * Drives the category panes of the home page and checks both the feed requests they send and the
 * goods they show. Held or prepared answers stand for a slow server and for a list that shifts
 * between pages.
 */
import { expect, test } from 'vitest'
import { gone, openApp, sees, sent, server, settled, tap, until } from '~test/app'

const feed = 'Public/ShopInfo/GetMiniIndexShopGoodsInfo'
const household = 951
const umbrellas = 95103
const everything = 95106

test('goods are asked for kind by kind, in order and page by page; a late answer changes nothing', async () => {
  await openApp('pages/index/index', { as: 101, query: { idx: 8 } })
  await sees('手绘釉下彩餐具 16件套')
  await sees('全部商品')
  const answerLate = server.holds(feed)
  await tap('雨伞')
  await tap('全部商品')
  await tap('价格')
  const pane = document.querySelector('.pane[aria-hidden="false"]')!
  await until(() => expect(pane.querySelectorAll('.goods-card').length).toBeGreaterThan(4))
  // The home feed calls the same path without `TCcates`, so its requests are left out.
  const asked = () => sent(feed).filter(({ TCcates }) => TCcates)
  // At the very end, where the next page must not take the user along.
  pane.scrollTop = pane.scrollHeight
  // Read back because the browser limits the assigned height to the furthest possible position.
  const { scrollTop } = pane
  const height = pane.scrollHeight
  await until(() => expect(pane.scrollHeight).toBeGreaterThan(height + 500))
  expect(pane.scrollTop).toBe(scrollTop)
  expect(asked().map(({ Pcate, TCcates, SortId, PageIndex }) => [Pcate, TCcates, SortId, PageIndex])).toEqual(
    [
      ['', umbrellas, 0, 1],
      ['', everything, 0, 1],
      [household, everything, 2, 1],
      [household, everything, 2, 2],
    ],
  )
  pane.scrollTop = 0
  // The umbrellas arrive two choices late and must not replace the goods now listed.
  answerLate()
  await settled()
  await gone('全自动折叠晴雨伞 10骨加固防风')
})

test('without a number of pages an empty one is the last; goods that moved to the next page show once', async () => {
  await openApp('pages/index/index', { as: 101 })
  await sees('碎花雪纺连衣裙')
  const goods = (Id: number) => ({ Id, Title: `第${Id}件`, Thumb: '', ProductPrice: 1, CostPrice: 1 })
  // One answer for each page: goods 3 comes twice but shows once, and the empty third page ends
  // the list.
  for (const ids of [[1, 2, 3], [3, 4], []]) {
    server.answers(feed, JSON.stringify({ ShopGoodsInfo: ids.map(goods) }))
  }
  await tap('女装')
  await sees('第4件')
  const pane = document.querySelector('.pane[aria-hidden="false"]')!
  await until(() => expect(pane.textContent).toContain('没有更多了'))
  expect([...pane.querySelectorAll('.title')].map((title) => title.textContent)).toEqual(
    [1, 2, 3, 4].map((Id) => `第${Id}件`),
  )
})
