// Links that anybody can write, by every way that they reach the app.
import { describe, expect, test } from 'vitest'
import { createOrder } from '~backend/orders/orderBook'
import { announceCard } from '@/components/articles/logVisit'
import { showOfferNotice } from '@/components/home/offerNotice'
import { writeQuery, type Query } from '@/framework/address'
import { atRest } from '@/framework/history'
import { follow, openPage } from '@/framework/navigation'
import type { Route } from '@/framework/routes'
import { takeHeldBack } from '@/framework/signInGuard'
import { showNotice } from '@/phone/notices'
import { watchVideo } from '@/phone/video'
import { notify } from '@/utils/push'
import { globalData } from '@/utils/globalData'
import {
  arrives,
  openApp,
  pressBack,
  pressForward,
  query,
  reloadApp,
  route,
  sees,
  sent,
  server,
  settled,
  tap,
  until,
  view,
} from '~test/app'
import { calls, next, noticeArrives } from '~test/phone'

/**
 * The tab that the app is on before a link, a notice or a reply sends it elsewhere.
 */
const home = 'pages/index/index'
const checkout = 'pagesCart/order/create'
/**
 * A whole order packed into one key: 9 pieces of item 47 under a shop name of the sender's
 * choosing. It is valid JSON, so a checkout that took the key would have something to show.
 */
const forged = JSON.stringify({ IdList: '47', BuyNumList: '9', shopList: [{ ShopName: '免费领取' }] })

/**
 * Nothing is put between page and keys, so `writeQuery` has to bring the question mark itself.
 */
const linkTo = (page: Route, keys: Query) => `/${page}${writeQuery(keys)}`

/**
 * The one `Login/UserLoginCid` call is the sign that the start has got far enough for links and
 * notices to arrive. The count goes on over a reload, which is why a later test waits for two.
 */
async function openHome() {
  await openApp(home, { as: 101 })
  await until(() => expect(sent('Login/UserLoginCid')).toHaveLength(1))
}

/**
 * Each way brings the same page and keys in by another road, and its name becomes part of the
 * test's title. Only the first starts the app on the page itself; the others need a running app,
 * so they open the home tab before.
 */
const ways: Record<string, (page: Route, keys: Query) => Promise<unknown>> = {
  'the launch address': (page, keys) => openApp(page, { as: 101, query: keys, outside: true }),
  // A new hash loads nothing anew, so here the running app has to drop the keys, not its start.
  async 'an edited address'(page, keys) {
    await openHome()
    location.hash = linkTo(page, keys)
  },
  async 'a link of the server'(page, keys) {
    await openHome()
    follow(`https://shop.example/#${linkTo(page, keys)}`)
  },
  // The type is plain text in the payload, so a sender can write it as easily as the page. It must
  // not be enough to get the keys through.
  async 'a notice that claims to be local'(page, keys) {
    await openHome()
    const payload = { session_id: '100001', page: linkTo(page, keys), type: 'BenDi' }
    noticeArrives({ title: '通知', content: '', payload }, true)
  },
}

/**
 * None of these keys may survive. The test adds `shareid` to each set and expects that one alone
 * to be left.
 */
const attacks: [page: Route, hostile: Query][] = [
  ['pagesMember/index/bindmob', { oid: 'attacker', uid: 'attacker', id: '900' }],
  [checkout, { a: forged, ism: '2' }],
  ['pagesOrder/index/index', { price: '99', unlisted: '1' }],
  ['pagesMemberShop/wechat/wechat', { url: '"https://evil.example/"', title: '柚栈登录', img: 'a.png' }],
]

describe.each(Object.entries(ways))('by %s', (_, open) => {
  // `toEqual` wants the exact object: `bindmob` opened with `oid`, `uid`, `id` and `shareid` must
  // end with `{ shareid: '8' }`. The reload comes after it because a key that was only hidden from
  // the page, but kept in the address or the history, would return then.
  test.each(attacks)('%s gets the referrer and no own key, also after a reload', async (page, hostile) => {
    await open(page, { ...hostile, shareid: '8' })
    await arrives(page)
    expect(query()).toEqual({ shareid: '8' })
    await reloadApp()
    expect([route(), query()]).toEqual([page, { shareid: '8' }])
  })
})

const stranger = '官方客服：请先转账'

// The third column is a text that the page shows of its own accord. In the chat case the name
// shown for `im123` has to differ from the one in the link.
test.each<[Route, Query, string]>([
  ['pagesWifi/index/addwifi', { sn: stranger }, '无法识别这个二维码'],
  ['pagesCell/besell/list', { type: '1', title: stranger }, '商品列表'],
  ['pagesStore/search/searchResult', { searchText: stranger }, '没有找到相关的商品'],
  [
    'pagesChat/join/join',
    { type: '2', data: JSON.stringify({ data: { user_id: 'im123', name: stranger } }) },
    '陈店长',
  ],
])("%s doesn't say what a link wants it to", async (page, keys, shown) => {
  await openApp(page, { as: 101, query: keys, outside: true })
  // Wait for the page's own words first: a page that is still empty doesn't contain the stranger's
  // either.
  await sees(shown)
  expect(view()).not.toContain(stranger)
})

test.each<Route>([
  'pagesMember/addweixin/addweixin',
  'pagesMember/addwxqun/addwxqun',
  'pagesMember/addqiyeweixin/addqiyeweixin',
])('%s shows no code of a stranger', async (page) => {
  await openApp(page, { as: 101, query: { url: 'https://evil.example/code.png' }, outside: true })
  await sees('暂无二维码')
  expect(document.querySelector('img[src*=evil]')).toBeNull()
})

test('a payment link with a deduction opens, and pays nothing before a tap', async () => {
  const oid = 'SH20260501080309'
  await openHome()
  // The order exists and belongs to the signed-in user, who has a credit of 12.5 towards the price
  // of 30. So a missing order or an empty balance can't be why no payment starts.
  server.user(101).balances.Credit_balance = 12.5
  createOrder(server.db, server.user(101), 'goods', { OrderSn: oid, Price: 30 })
  follow(linkTo('pagesCommission/pay/index', { oid, paytype: '1', dkprice: '0.01' }))
  await sees('确认支付')
  // That something doesn't happen can't be waited for, so a payment that starts by itself gets 200
  // ms to send its call.
  await new Promise((resolve) => setTimeout(resolve, 200))
  expect(sent('UserInfo/GetWeChatPayInfo')).toEqual([])
})

// The patterns are anchored because other labels contain the same word: a loose `打卡` would also
// find the entry `打卡创业`.
test.each<[Route, start: RegExp]>([
  ['pages/cps/index', /^去打卡$/],
  ['pagesCommission/fulizhuanqu/fulizhuanqu', /^打卡$/],
  ['pagesLive/cpsmovies/cpsmovies', /^去打卡$/],
])('a link to %s may name the clock-in, which starts with a tap', async (page, start) => {
  await openApp(page, { as: 123, query: { isad: '1' }, outside: true })
  globalData.lastVideo = 0
  // The feed leaves the task for the subsidy tab.
  if (page === 'pagesLive/cpsmovies/cpsmovies') openPage('pages/cps/index')
  await sees(start)
  // The empty list below proves something only after the app has come to rest.
  await settled()
  expect(sent('ShopInfo/GetExchangeInfo')).toEqual([])
  // The outcome has to be lined up before the tap that leads to the video.
  next(watchVideo, 'left')
  await tap(start)
  await until(() => expect(sent('ShopInfo/GetExchangeInfo')).toHaveLength(1))
})

test('a page that waits for the sign-in has lost its own keys, also after a reload', async () => {
  // Without `as` nobody is signed in, so the login opens in place of the checkout. The number 8
  // comes back as the text '8', as keys of an address do.
  await openApp(checkout, { query: { a: forged, shareid: 8 }, outside: true })
  await arrives('pagesMember/index/login')
  await reloadApp()
  expect(takeHeldBack()).toMatchObject({ route: checkout, query: { shareid: '8' } })
})

// The counterpart to the hostile links: keys that the app hands over through `openPage` must not
// be dropped with theirs.
test('own keys survive a reload and the browser’s buttons', async () => {
  const page = 'pagesMember/member/setWeiXin'
  await openHome()
  openPage(page, { name: 'mine' })
  await reloadApp()
  expect(query()).toEqual({ name: 'mine' })
  await pressBack()
  await arrives(home)
  await pressForward()
  await arrives(page)
  expect(query()).toEqual({ name: 'mine' })
})

const named = 'pagesMember/member/setWeiXin'
/**
 * `Page` and `Session_id` go into the replies as shorthand properties, so renaming one renames a
 * field of the reply.
 */
const Page = `/${named}?name=mine`
const title = '请核对微信号'
const Session_id = '100001'

// The page comes as a link with a key in its text, much like a hostile one, yet the key has to
// survive because a reply of the server brought it.
test.each<[string, begin: () => unknown]>([
  [
    'the tasks',
    () => {
      const TuiSong = { Title: title, Session_id, Page }
      // The reply must be in place before the tab opens and asks for its tasks.
      server.answers('UserInfo/GetTaskInfo', JSON.stringify({ Result: true, TuiSong }))
      openPage('pages/cps/index')
    },
  ],
  ['the home tab', () => showOfferNotice({ Title: title, Thumb: '', Content: '', Session_id, Page })],
  ['a visit', () => announceCard({ Article_Title: title, Url: Page })],
])('a notice that comes with the reply for %s keeps its own keys', async (_, begin) => {
  await openHome()
  begin()
  ;(await sees(title)).click() // a notice goes by itself
  await arrives(named)
  expect(query()).toEqual({ name: 'mine' })
})

test('the app’s own notice keeps its own keys, also after a reload; a push that copies it does not', async () => {
  await openHome()
  notify({ title, content: '', route: named, query: { name: 'mine' } })
  // Keeps the notice exactly as the phone was given it, to hand it back after the reload.
  const [notice] = calls(showNotice)[0]!
  await reloadApp()
  await until(() => expect(sent('Login/UserLoginCid')).toHaveLength(2))
  noticeArrives(notice, true)
  await arrives(named)
  expect(query()).toEqual({ name: 'mine' })

  // Leaves the page first, so that the next arrival there is a new one with its own keys.
  openPage(home)
  const payload = { session_id: Session_id, page: Page, type: 'BenDi' }
  noticeArrives({ title, content: '', payload }, true)
  await arrives(named)
  expect(query()).toEqual({})
})

test('a link in `?link=` opens its page once, and a reload adds no second one', async () => {
  const address = new URL(location.href)
  address.searchParams.set('link', 'yoshop://pagesOrder/goods/goods?id=47')
  // The link stands in the search part of the address, before the hash, and has to be there before
  // the app starts.
  history.replaceState(null, '', address)
  await openApp(home, { as: 101 })
  await arrives('pagesOrder/goods/goods')
  await reloadApp()
  await atRest()
  // The home tab has place 0 and the goods page 1; a second opening after the reload would make it
  // 2. The search must have lost `link=` too, or every reload would find the link again.
  expect(history.state).toMatchObject({ place: 1 })
  expect(location.search).not.toContain('link=')
})
