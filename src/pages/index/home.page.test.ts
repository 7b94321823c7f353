/*
 * Drives the home tab by taps, swipes, pulls and scrolling, and checks the visible pane, its
 * scroll position and the number of requests that reached the test server. Lost, held and altered
 * replies are set on `server` before the step that makes the request. `until` repeats a check
 * until it passes, so a test moves on only when the tab has caught up.
 */
import { expect, test } from 'vitest'
import { showOfferNotice } from '@/components/home/offerNotice'
import { goBack, openPage } from '@/framework/navigation'
import { showNotice } from '@/phone/notices'
import { globalData } from '@/utils/globalData'
import { networkLost } from '@/utils/httpClient'
import { arrives, gone, openApp, pullDown, sees, sent, server, settled, tap, until } from '~test/app'
import { calls } from '~test/phone'

const home = 'pages/index/index'
const feed = 'Public/ShopInfo/GetMiniIndexShopGoodsInfo'
/**
 * Covered pages and hidden panes stay in the document, so both conditions are needed to get the
 * one on view. It is looked up at each call, since a swipe puts another pane there.
 */
const pane = () => document.querySelector<HTMLElement>('.page:not(.covered) .pane[aria-hidden="false"]')!
const shows = (category: string) => until(() => expect(pane().ariaLabel).toBe(category))

/** Swipes from a neighbouring page, once the swiper has come to rest there. */
async function swipeTo(index: number) {
  const swiper = pane().parentElement!
  const { clientWidth } = swiper
  // At rest next to the target, the offset is exactly one page. With a width of 400 and target 3,
  // a scrollLeft of 800 gives |2 - 3| = 1, while 700, still moving, gives 1.25 and is tried again.
  await until(() => expect(Math.abs(swiper.scrollLeft / clientWidth - index)).toBe(1))
  swiper.dispatchEvent(new Event('touchmove'))
  swiper.scrollLeft = index * clientWidth
}

test('a category that the user has left keeps its goods and scroll position', async () => {
  await openApp(home, { as: 101 })
  await tap('女装')
  await shows('女装')
  await until(() => expect(pane().textContent).toMatch(/半身裙.*双排扣风衣/))
  // The shelves get their height a frame after their first cards.
  await until(() => {
    // A pane that is still too short clamps the value, so it is set again on each try until 60
    // reads back.
    pane().scrollTop = 60
    expect(pane().scrollTop).toBe(60)
  })
  // Counted once the goods of 女装 are there. The one request added later is that of 女鞋, so the way
  // back to 女装 must do without any.
  const before = sent(feed).length

  await swipeTo(3)
  await shows('女鞋')
  await until(() => expect(sent(feed)).toHaveLength(before + 1))
  openPage('pagesCart/search/index')
  await arrives('pagesCart/search/index')
  goBack()
  await shows('女鞋')
  await swipeTo(2)
  await shows('女装')
  expect(pane().scrollTop).toBe(60)
  expect(sent(feed)).toHaveLength(before + 1)
})

test('live rooms that come or go late move nothing that the user reads', async () => {
  let release = () => {}
  // Held from before the launch, so that the rooms arrive only after the user has scrolled down to
  // 900.
  await openApp(home, { as: 101, before: () => (release = server.holds('Public/UserInfo/getliveinfo')) })
  await until(() => {
    pane().scrollTop = 900
    expect(pane().scrollTop).toBe(900)
  })
  await until(() => expect(sent('Public/UserInfo/getliveinfo')).toHaveLength(1))
  release()
  await settled()
  expect(document.querySelector('.live-rooms')).toBeNull()
  pane().scrollTop = 0
  await sees('进入直播间')

  // The held feed keeps the refresh unfinished until the pane has been scrolled away from the top.
  // The emptied list of rooms then arrives below the top, where the old rooms must stay until the
  // user scrolls up.
  release = server.holds(feed)
  server.answers('Public/UserInfo/getliveinfo', '{"Result":true,"RoomInfo":[]}')
  await until(async () => expect(await pullDown(pane())).toBe(true))
  pane().scrollTop = 900
  release()
  await until(() => expect(sent('Public/UserInfo/getliveinfo')).toHaveLength(2))
  await settled()
  expect(document.querySelector('.live-rooms')).not.toBeNull()
  pane().scrollTop = 0
  await until(() => expect(document.querySelector('.live-rooms')).toBeNull())
})

test('goods don’t wait for a stalled menu, which then moves nothing that the user reads', async () => {
  let release = () => {}
  await openApp(home, {
    as: 101,
    before: () => (release = server.holds('Public/UserInfo/GetMiniShouYeInfo')),
  })
  await sees('碎花雪纺连衣裙')
  await until(() => {
    pane().scrollTop = 500
    expect(pane().scrollTop).toBe(500)
  })
  // Measures where the zones stand on the screen. An unchanged scrollTop alone would prove little,
  // because banners that push the content down can leave it at 500 while the zones move.
  const place = () => pane().querySelector('.zones')!.getBoundingClientRect().top
  const before = place()
  release()
  await until(() => expect(pane().querySelector('.banners')).not.toBeNull())
  expect([pane().scrollTop, Math.round(place() - before)]).toEqual([500, 0])
})

test('pulling the feed down reads its goods again and opens the panel of stores', async () => {
  await openApp(home, { as: 101 })
  await sees('为您推荐')
  await settled()
  const before = sent(feed).length
  await until(async () => expect(await pullDown(pane())).toBe(true))
  await sees('我关注的店')
  expect(sent(feed)).toHaveLength(before + 1)
})

test('back on the tab, the category shows that was left or that another page asks for', async () => {
  await openApp(home, { as: 101, query: { idx: 10 } })
  await shows('生鲜')
  await tap('12只礼盒')
  await arrives('pagesOrder/goods/goods')
  goBack()
  await shows('生鲜')

  await tap('12只礼盒')
  await arrives('pagesOrder/goods/goods')
  // 0 is a real index, that of 商盟 in `categoryList`, so it has to count as a request and not as an
  // unset value.
  globalData.homeCategory = 0
  goBack()
  await shows('商盟')
  await sees('权限申请')
})

test('entries of the menu open the panels and categories of the tab', async () => {
  await openApp(home, { as: 101 })
  await tap('常逛店铺')
  await sees('我关注的店')
  await tap('关闭')
  await gone('我关注的店')
  await tap('时令生鲜')
  await shows('生鲜')
})

test('a lost menu is fetched again; the offers of a partner begin with their first page', async () => {
  // Starting on another page leaves time to set up the failure, because the home tab asks for its
  // menu only after goBack().
  await openApp('pagesMember/member/agreement', { as: 101 })
  server.fails('Public/UserInfo/GetMiniShouYeInfo')
  goBack()
  await tap('加载失败，点击重试')
  await sees('常逛店铺')

  const slider = () => document.querySelector('.offers .slider')!
  // Moves the offers off their first page, so that the 0 expected after the change to 天猫 proves a
  // reset.
  slider().scrollLeft = slider().clientWidth
  await tap('天猫')
  await sees('天猫超市')
  expect(slider().scrollLeft).toBe(0)
  await until(() => expect(sent('Rovozoz/pingtaohuodong')).toEqual([{ uid: 101 }]))
})

// Neither reply may keep the goods from showing. The first has no `Result` and still counts as a
// menu; the second is turned down by `Result: false` and leaves the retry text in the menu's
// place.
test.each([
  [
    'what the server leaves empty is left out',
    { MiniNavInfo: [{ Title: '全部分类' }], TuiSong: null },
    '全部分类',
  ],
  ['a refusal is no menu', { Result: false, Info: '系统维护中' }, '加载失败，点击重试'],
])('%s', async (_name, reply, seen) => {
  await openApp('pagesMember/member/agreement', { as: 101 })
  server.answers('Public/UserInfo/GetMiniShouYeInfo', JSON.stringify(reply))
  goBack()
  await sees(seen)
  await sees('碎花雪纺连衣裙')
})

test('a start without network goes on by itself when there is one', async () => {
  await openApp('pagesMember/member/agreement', { as: 101 })
  for (const call of [feed, 'Public/UserInfo/GetMiniShouYeInfo'] as const) server.fails(call)
  goBack()
  await sees(networkLost)
  // Nothing is tapped here: the browser's event alone has to bring back both the menu and the
  // goods.
  dispatchEvent(new Event('online'))
  await sees('全部分类')
  await sees('碎花雪纺连衣裙')
})

test.each([
  ['a user', 101, 1],
  ['a visitor', undefined, 0],
])('the notice of an offer is for who is signed in: %s', async (_who, as, count) => {
  await openApp(home, { as })
  showOfferNotice({ Title: '晚八点开播', Thumb: '', Content: '', Session_id: '', Page: '' })
  expect(calls(showNotice)).toHaveLength(count)
})
