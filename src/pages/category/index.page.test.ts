/*
 * Drives the local-life tab in a running app: the stores around a position or in a picked city,
 * the row of category panes that slides sideways, and the buttons on a store's card. Every test
 * lines up the phone's answers with `next` or `hold` before it opens the tab, because the tab asks
 * for the position as it opens. The `union` request fills the first pane, 商盟, and `category` the
 * others. The checks compare the cards shown, the scroll positions and the requests sent. Store
 * names and counts such as 20 and 25 depend on the test server's data.
 */
import { expect, test, vi } from 'vitest'
import { goBack, openPage } from '@/framework/navigation'
import { openLink } from '@/phone/apps'
import { choosePlace, findPosition, openMap, type Place } from '@/phone/location'
import { askPermission, permissionState } from '@/phone/permission'
import {
  arrives,
  gone,
  openApp,
  pressBack,
  query,
  route,
  sees,
  sent,
  server,
  settled,
  tap,
  type,
  until,
  view,
} from '~test/app'
import { calls, hold, next } from '~test/phone'

const union = 'StoreInfo/GetMerchStoreInfo'
const category = 'StoreInfo/GetMerchStoreListInfo'

/**
 * Serves both as the position that the phone finds and as the place that the user picks. The
 * expected requests repeat its coordinates and city as literals, so change them together.
 */
const suzhou: Place = {
  latitude: 31.3117,
  longitude: 120.6268,
  province: '江苏省',
  city: '苏州市',
  district: '姑苏区',
  street: '观前街1号',
  address: '江苏省苏州市姑苏区观前街1号',
  name: '观前街',
}

/** The user lets the app locate the phone. */
function located(place: Place | undefined) {
  // With permission already given the position is looked up without a question. `undefined` as the
  // place is a phone that may look but finds nothing, which most tests use to be independent of a
  // position.
  next(permissionState, 1)
  next(findPosition, place)
}

/** The same, but the position arrives only when the returned function is called. */
function locatedLater(place: Place) {
  // The permission is answered at once; only the position is held back.
  next(permissionState, 1)
  return hold(findPosition, place)
}

const open = () => openApp('pages/category/index', { as: 101 })

const swiper = () => document.querySelector<HTMLElement>('.swiper')!
const pane = (name: string) => document.querySelector<HTMLElement>(`.pane[aria-label="${name}"]`)!
const cards = (name: string) => [...pane(name).querySelectorAll('.store-card .name')]
/**
 * Looks at the first card of the first pane only, as the cards are read in page order. While the
 * list is empty the text is undefined, the check fails and `until` tries again.
 */
const nearestIs = (name: string) => until(() => expect(cards('商盟')[0]?.textContent).toContain(name))

/** As a finger does: the browser moves the pages, the app only watches. */
function swipeTo(index: number) {
  // The touch goes first, because it sets this scroll apart from one that the app starts itself.
  // Page 2 of a swiper 400 pixels wide lies at 800.
  swiper().dispatchEvent(new Event('touchmove'))
  swiper().scrollTo({ left: index * swiper().clientWidth, behavior: 'smooth' })
}

/** Waits until the pages have slid there: what is still out of view can't be tapped. */
const slidTo = (index: number) => until(() => expect(swiper().scrollLeft).toBe(index * swiper().clientWidth))

test('stores around the phone, the nearest first, for a user in another city too', async () => {
  located(suzhou)
  await open()
  await nearestIs('柚味小笼·观前街')
  await sees('距你0km')
  await sees('苏州市')
  // `toMatchObject` compares the length of arrays too, so exactly one request may have gone out,
  // and none for another city before it.
  expect(sent(union)).toMatchObject([{ Lat: 31.3117, Lng: 120.6268, StoreCity: '苏州市', PageIndex: 1 }])
  await tap('美食')
  await until(() => expect(cards('美食')).toHaveLength(1))
  expect(sent(category)).toMatchObject([{ MainCategoryId: 1, CategoryId: '', StoreCity: '苏州市' }])
})

test('who refuses the position sees stores all the same, and can pick a place', async () => {
  // The answers wait in line until they are asked for; the one of `choosePlace` is used only at
  // the tap on 选择位置.
  next(permissionState, 0)
  next(askPermission, 0)
  next(choosePlace, suzhou)
  await open()
  await nearestIs('阿婆手工馄饨')
  await gone('距你') // measured from somewhere else
  await tap('选择位置')
  await sees('观前街 附近')
  await nearestIs('柚味小笼·观前街')
})

test('who is found while choosing a city sees the stores around him, at their tables', async () => {
  next(permissionState, 0)
  next(askPermission, 0)
  await open()
  await nearestIs('阿婆手工馄饨')
  await tap('切换城市')
  // The refusal was used up when the tab opened. New answers are needed before the tap below,
  // which asks the phone once more.
  located(suzhou)
  await tap('定位当前城市')
  await nearestIs('柚味小笼·观前街')
  await sees('苏州市')
  expect(sent(union).at(-1)).toMatchObject({ Lat: 31.3117, Lng: 120.6268, StoreCity: '苏州市' })
  await tap('柚味小笼·观前街')
  await arrives('pagesCommission/userindex/index')
  expect(query()).toMatchObject({ mtype: '4' })
})

test.each([
  ['an online shop', '商盟', '澄露生态农场', '加入柚商'],
  ['a restaurant', '美食', '阿婆手工馄饨', '点单团购'],
])('%s opens from the list %s as what it is', async (_, list, name, entry) => {
  located(undefined)
  await open()
  await tap(list)
  await tap(name)
  await arrives('pagesCommission/userindex/index')
  await sees(entry)
})

test('a phone that takes long to find itself keeps nobody waiting', async () => {
  // The first list has to appear while the position is still held; only then does `arrive` let it
  // through, and the nearest store changes.
  const arrive = locatedLater(suzhou)
  await open()
  await nearestIs('阿婆手工馄饨')
  arrive()
  await nearestIs('柚味小笼·观前街')
})

test('a swipe away and back leaves the list as it was, deep down on its second page', async () => {
  located(undefined)
  await open()
  await tap('美食')
  // The first page brings 20 stores; scrolling down fetches the 5 of the second.
  await until(() => expect(cards('美食')).toHaveLength(20))
  pane('美食').scrollTop = 2000
  await until(() => expect(cards('美食')).toHaveLength(25))
  // Read back, not assumed to be 2000, since the browser limits it to what the content allows.
  const { scrollTop } = pane('美食')
  swipeTo(2)
  await until(() => expect(cards('果蔬生鲜').length).toBeGreaterThan(0))
  swipeTo(1)
  // Coming back asks for the first page again. Its reply must neither cut the list to 20 nor be
  // added to it, and the 25 different names below rule out both.
  await until(() => expect(sent(category).at(-1)).toMatchObject({ MainCategoryId: 1, PageIndex: 1 }))
  expect(cards('美食')).toHaveLength(25)
  expect(pane('美食').scrollTop).toBe(scrollTop)
  expect(new Set(cards('美食').map((name) => name.textContent)).size).toBe(25)
})

test('the back key closes the panel of categories, not the page', async () => {
  located(undefined)
  await open()
  await tap('全部分类')
  await sees('收起分类')
  await pressBack()
  await sees('全部分类')
  expect(route()).toBe('pages/category/index')
})

test('the tab comes back to the category that was tapped, not to the one swiped to', async () => {
  located(undefined)
  await open()
  await tap('全部分类')
  await tap('鲜花绿植')
  await until(() => expect(cards('鲜花绿植')).toHaveLength(2))
  // 旅游景点 is page 15 and the tapped 鲜花绿植 page 16, so the return has to end one page further than
  // the swipe did.
  swipeTo(15)
  await until(() => expect(cards('旅游景点')).toHaveLength(3))
  await tap('我的')
  await arrives('pages/member/index')
  await tap('本地生活')
  await slidTo(16)
})

test('back from a store or a call, the category that was swiped to is still there', async () => {
  located(undefined)
  await open()
  await tap('美食')
  await until(() => expect(cards('美食')).toHaveLength(20))
  swipeTo(2)
  await until(() => expect(cards('果蔬生鲜').length).toBeGreaterThan(0))
  openPage('pagesCart/search/index')
  await arrives('pagesCart/search/index')
  goBack()
  await arrives('pages/category/index')
  // `resume` is what the app gets when the user returns from a phone call.
  document.dispatchEvent(new Event('resume'))
  // The swiper already stands where it should, so `until` would pass at once. The pause gives an
  // unwanted slide the time to show.
  await new Promise((resolve) => setTimeout(resolve, 300))
  expect(swiper().scrollLeft).toBe(2 * swiper().clientWidth)
})

test('a city that was picked stays when the phone is found elsewhere later', async () => {
  const arrive = locatedLater(suzhou)
  await open()
  await tap('切换城市')
  await tap('北京市')
  // The position arrives after the pick. It may reorder the first pane, but the categories must go
  // on asking for 北京市.
  arrive()
  await nearestIs('柚味小笼·观前街')
  await tap('美食')
  await sees('柚味小笼·王府井大街')
  expect(sent(category).at(-1)).toMatchObject({ StoreCity: '北京市' })
})

test('a busy phone that stops on the way still ends at the tapped category', async () => {
  located(undefined)
  await open()
  await settled()
  const stopped = vi.spyOn(swiper(), 'scrollTo')
  // The first slide is swallowed: a scroll event comes, but the swiper stays where it was, so the
  // app has to start again. Later calls reach the real `scrollTo`.
  stopped.mockImplementationOnce(() => swiper().dispatchEvent(new Event('scroll')))
  await tap('美食')
  await slidTo(1)
  await tap(/^火锅$/) // stores have it in their names
  // With a kind of food chosen, the request names no main category.
  await until(() => expect(sent(category).at(-1)).toMatchObject({ MainCategoryId: '' }))
})

test('a phone that halts on the way to the tapped category goes neither past it nor back', async () => {
  located(undefined)
  await open()
  await settled()
  let isHalted = false
  swiper().addEventListener('scroll', () => {
    if (isHalted || swiper().scrollLeft < 60) return
    isHalted = true
    // Blocks the page's only thread for 400 ms, once, when the slide is at least 60 pixels under
    // way. No timer or event of the app gets its turn meanwhile.
    for (const start = performance.now(); performance.now() - start < 400;);
  })
  await tap('美食')
  // Long enough for a late correction after the halt to have moved the swiper away again.
  await new Promise((done) => setTimeout(done, 1000))
  await slidTo(1)
  expect(pane('美食').ariaHidden).toBe('false')
})

test('a late reply of another kind of store never mixes into the list', async () => {
  located(undefined)
  await open()
  await tap('美食')
  await sees('银丝面馆')
  await slidTo(1)
  // Everything must be at rest before the hold, or another request could be the one that is held.
  await settled()
  const answerLate = server.holds(category)
  await tap(/^火锅$/)
  // Makes sure that the held request is the one for 火锅. The one for 面馆 is answered at once and is
  // thus overtaken by an older reply.
  await until(() => expect(sent(category)).toHaveLength(2))
  await tap('面馆')
  await until(() => expect(cards('美食')).toHaveLength(2))
  answerLate()
  await settled()
  expect(cards('美食').map((name) => name.textContent?.trim())).toEqual(['银丝面馆', '陇上牛肉面'])
})

test('another city is asked for at once; without an answer the user tries again', async () => {
  located(undefined)
  await open()
  await tap('美食')
  await sees('银丝面馆')
  await tap('切换城市')
  await type('输入城市名称', '北京')
  // Only the next request fails, so the tap on 重新加载 succeeds without further preparation.
  server.fails(category)
  await tap('北京市')
  await tap('重新加载')
  await sees('柚味小笼·王府井大街')
  expect(sent(category).at(-1)).toMatchObject({ StoreCity: '北京市' })
})

test('a store can be called and found, one without a phone number copies nothing', async () => {
  located(undefined)
  await open()
  await tap('美食')
  await until(() => expect(cards('美食')).toHaveLength(20))
  // The buttons have the same labels on other cards, so they are looked up inside one card.
  const own = pane('美食').querySelector<HTMLElement>('.store-card')!
  next(permissionState, 1)
  next(openLink, undefined)
  next(openMap, undefined)
  own.querySelector<HTMLElement>('[aria-label="拨打电话"]')!.click()
  await until(() => expect(calls(openLink)).toEqual([['tel:13900000025']]))
  own.querySelector<HTMLElement>('[aria-label="导航"]')!.click()
  expect(calls(openMap)).toMatchObject([[{ name: '阿婆手工馄饨', address: '梁溪路8号' }]])

  // This store has no phone number. The user must be told so, and not that something was copied.
  const silent = cards('美食')
    .find((name) => name.textContent?.includes('银丝面馆'))!
    .closest('.store-card')!
  ;[...silent.querySelectorAll('button')].find((one) => one.textContent?.includes('邀请入驻'))!.click()
  await sees('这家店还没有留下电话')
  expect(view()).not.toContain('复制成功')
  await tap('银丝面馆')
  await sees('商家免费申请开户入驻，店长可复制商家微信联系协助商家入驻！')
})
