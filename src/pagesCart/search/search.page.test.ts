/*
 * Drives the search page through the running app, against a test server and a preset storage. The
 * tests type or tap, wait for a text or a route, then read the route's query, the stored history
 * and the requests sent. Waiting comes first because suggestions and page changes arrive
 * asynchronously.
 */
import { expect, test } from 'vitest'
import { listen } from '@/framework/events'
import { openPage } from '@/framework/navigation'
import {
  arrives,
  gone,
  openApp,
  query,
  route,
  sees,
  sent,
  server,
  settled,
  storedUnder,
  tap,
  type,
  until,
} from '~test/app'

const field = '请输入商品名称'

test('suggestions follow what is typed, and a search is remembered until its history is cleared', async () => {
  // Ten words, so that one more has to push out the oldest: the new word goes in front and
  // `slice(0, 9)` drops 旧词8.
  const searchList = ['耳机', ...Array.from({ length: 9 }, (_, place) => `旧词${place}`)]
  await openApp('pagesCart/search/index', { as: 101, stored: { searchList } })
  await sees('历史记录')
  const answerLate = server.holds('ShopInfo/GetSearchKwInfo')
  await type(field, '耳')
  // The request for 耳 must be out before the text changes, or there would be no older reply to
  // come in late. Once released, it must not replace the suggestions for 连衣.
  await until(() => expect(sent('ShopInfo/GetSearchKwInfo')).toHaveLength(1))
  await type(field, '连衣')
  await sees('碎花连衣裙')
  answerLate()
  await settled()
  await gone('降噪耳机')

  await tap('碎花连衣裙')
  await arrives('pagesCart/search/searchResult')
  expect(query()).toEqual({ ism: '0', searchText: '碎花连衣裙', type: '0' })
  expect(storedUnder('searchList')).toEqual(['碎花连衣裙', ...searchList.slice(0, 9)])

  openPage('pagesCart/search/index')
  await tap('旧词3')
  await arrives('pagesCart/search/searchResult')
  // A word tapped in the history keeps its place: 旧词3 doesn't move to the front.
  expect(storedUnder('searchList')).toEqual(['碎花连衣裙', ...searchList.slice(0, 9)])

  openPage('pagesCart/search/index')
  await tap('清空历史记录')
  await tap('确定')
  await gone('历史记录')
  expect(storedUnder('searchList')).toBeNull()
})

test('who begins to type deep in the ideas sees the first word that fits', async () => {
  await openApp('pagesCart/search/index', { as: 101, query: { type: 2 } })
  await sees('没有更多了')
  const body = document.querySelector<HTMLElement>('.page:not(.covered) .page-body')!
  // A browser limits `scrollTop` to what can be scrolled, so the assignment is repeated until the
  // page is tall enough to keep 200.
  await until(() => {
    body.scrollTop = 200
    expect(body.scrollTop).toBe(200)
  })
  // A phone types without moving the page.
  const input = document.querySelector<HTMLInputElement>('.search-field input')!
  input.value = 'a'
  input.dispatchEvent(new Event('input'))
  const word = await sees('a')
  // Both boxes are measured against the viewport, so a word still scrolled up behind the field
  // would fail here.
  expect(word.getBoundingClientRect().top).toBeGreaterThan(input.getBoundingClientRect().bottom)
})

test('a text that begins with a blank, or none, is not searched for', async () => {
  await openApp('pagesCart/search/index', { as: 101 })
  await type(field, ' 耳机')
  await sees('输入内容带有非法字符，请重新输入')
  // The refused text is also removed from the field, which is why the following tap on 搜索
  // complains of a missing text.
  expect(document.querySelector<HTMLInputElement>('.search-field input')?.value).toBe('')
  await tap('搜索')
  await sees('请输入搜索内容')
  expect(route()).toBe('pagesCart/search/index')
  expect(sent('ShopInfo/GetSearchKwInfo')).toEqual([])
})

test('goods for points cost ten a yuan and open in that mode; searches for packages stay out of the history', async () => {
  await openApp('pagesCart/search/index', {
    as: 101,
    query: { type: 3, ism: 2 },
    stored: { searchList: ['水蜜桃'] },
  })
  // 1180 is 118 yuan times ten.
  await tap(/积分1180/)
  await arrives('pagesOrder/goods/goods')
  expect(query()).toMatchObject({ ism: '2' })

  openPage('pagesCart/search/index', { type: 2, ism: 7 })
  await type('请输入加盟的商品名称', '礼包')
  await tap('搜索')
  await arrives('pagesCart/search/searchResult')
  expect(query()).toMatchObject({ ism: '7', type: '2' })
  // Tab 2 has no `history` key, so neither the goods history nor the store history may change.
  expect([storedUnder('searchList'), storedUnder('searchstroeList')]).toEqual([['水蜜桃'], null])
})

test('who asked for a goods gets it', async () => {
  await openApp('pages/index/index', { as: 101, stored: { searchList: ['水蜜桃'] } })
  const got: unknown[] = []
  const stop = listen('shoplink', (goods) => got.push(goods))
  openPage('pagesCart/search/index', { im: 1 })
  await tap('发送该商品链接')
  stop()
  await arrives('pages/index/index')
  // `toMatchObject` also compares the array's length, so a second event from the same tap would
  // fail.
  expect(got).toMatchObject([
    { shoplink: { title: expect.stringContaining('水蜜桃') as string, shareid: 101, ProductPrice: 118 } },
  ])
})
