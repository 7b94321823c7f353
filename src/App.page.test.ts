/*
 * Runs the app against a scripted phone and server, and checks what a start, a reload, a followed
 * link or a phone notice leaves behind. Answers that the launch itself asks for, such as that of
 * `takeLink`, have to be set before the app opens. The tests then wait for a page, a text or a
 * request, and read the route, the device store or the shared `globalData`. Where nothing visible
 * would change, another sign is awaited first, since too early a check would pass without proving
 * anything.
 */
import { expect, test } from 'vitest'
import { isInstalled, takeLink } from '@/phone/apps'
import { readClipboard } from '@/phone/device'
import { clearNotices } from '@/phone/notices'
import { playSound } from '@/phone/sound'
import { goBack, openPage } from '@/framework/navigation'
import { overlay } from '@/framework/toast'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { session } from '@/utils/session'
import {
  arrives,
  openApp,
  query,
  reloadApp,
  restartApp,
  route,
  sees,
  sent,
  server,
  settled,
  signInHere,
  storedUnder,
  tap,
  until,
} from '~test/app'
import { calls, next, noticeArrives } from '~test/phone'

const home = 'pages/index/index'

// Share codes lie 800000000 above the user id: 800000346 names user 346. The store starts with
// sharer 7, which stays in force when user 101 brings his own code, 800000101; a launch without a
// code gives 0, not 7.
test.each([
  ['a stranger’s code', 101, { shareid: 800000346 }, { shareid: 346, merchid: 3 }],
  ['the own code keeps the earlier referrer', 101, { shareid: 800000101 }, { shareid: 7, merchid: 3 }],
  ['nobody', 101, {}, { shareid: 0, merchid: 3 }],
  ['a merchant acts for his own shop', 3, { sid: 8 }, { shareid: 8, merchid: 3 }],
  ['a shop’s link', 900, { merchid: 12 }, { shareid: 0, merchid: 12 }],
])('a launch brought by %s', async (_, as, query, expected) => {
  await openApp(home, { as, query, stored: { shareid: 7 } })
  expect(globalData).toMatchObject(expected)
})

test('a reload of a page that the app opened itself is no launch', async () => {
  const query = { id: 1016, shareid: 104, merchid: 12 }
  await openApp('pagesOrder/goods/goods', { as: 101, outside: true, query })
  // A launch takes `sid` for a sharer, as the row with `sid: 8` above shows, so a reload that read
  // this address as a launch would replace 104 by 25.
  openPage('pagesMemberShop/index/index', { sid: 25 })
  await arrives('pagesMemberShop/index/index')
  await reloadApp()
  expect(globalData).toMatchObject({ shareid: 104, merchid: 12 })
})

test('a reload keeps the sharer of its own tab, and a sign-in takes him over', async () => {
  next(isInstalled, false)
  await openApp('pagesMember/index/login', { outside: true, query: { shareid: 104 } })
  // Tabs of one origin share `localStorage`, so this write acts like a second tab with another
  // sharer. If a reload or the sign-in took the value from there, 346 would replace 104.
  const openElsewhere = () => localStorage.setItem('shareid', '346')
  openElsewhere()
  next(isInstalled, false)
  await reloadApp()
  expect(globalData.shareid).toBe(104)
  openElsewhere()
  await signInHere(101)
  await until(() => expect(session.signedIn && route()).not.toBe('pagesMember/index/login'))
  openElsewhere()
  await reloadApp()
  expect(globalData.shareid).toBe(104)
})

test('a link of the app opens its page once; a copied invitation names the referrer', async () => {
  next(takeLink, 'yoshop://pagesOrder/goods/goods?id=47')
  next(readClipboard, '下载柚栈：https://shop.example/#/pagesCell/index/down?sid=777，邀请码：800000777')
  await openApp(home, { as: 101 })
  await arrives('pagesOrder/goods/goods')
  expect(query()).toEqual({ id: '47' })
  // Comes from the clipboard text, where `sid=777` and the code 800000777 name the same user; the
  // link itself has no sharer.
  expect(storedUnder('shareid')).toBe(777)
  await restartApp()
  expect(route()).toBe(home)
})

test('a link that is opened where the app runs already names its sharer, too', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  location.hash = '#/pagesOrder/goods/goods?id=1016&shareid=800000104&merchid=12'
  await arrives('pagesOrder/goods/goods')
  expect(globalData).toMatchObject({ shareid: 104, merchid: 12 })
  // User 101 can't be his own sharer, and this link has no `merchid`, so both values of the
  // earlier link stay.
  location.hash = '#/pagesOrder/goods/goods?id=47&shareid=101'
  // The route is the goods page before and after, so waiting for it would end at once; the new id
  // shows that the second link has opened.
  await until(() => expect(query()).toMatchObject({ id: '47' }))
  expect(globalData).toMatchObject({ shareid: 104, merchid: 12 })
})

test('the activity of a link opens once, and leaves the home tab in use on a dead line', async () => {
  const path = 'Rovozoz/haojingkelianjie'
  let answer = () => {}
  // The answer must be held before the launch asks for it. Calling `answer` later releases it
  // while the search page is in front, which the late activity must not replace.
  const before = () => void (answer = server.holds(path))
  await openApp(home, { as: 101, outside: true, query: { actid: 301 }, before })
  await until(() => expect(sent(path)).toHaveLength(1))
  await tap('商品/店铺加查询')
  await arrives('pagesCart/search/index')
  answer()
  await settled()
  expect(route()).toBe('pagesCart/search/index')
  goBack()
  await arrives(home)
  await reloadApp()
  await settled()
  expect(sent(path)).toHaveLength(1)
})

test('what can’t be read in the device store doesn’t stop the app, and stays there', async () => {
  await openApp(home, { as: 101 })
  // `{half` is no valid JSON, so parsing it throws.
  for (const key of ['shareid', 'tuijian', 'searchList', config.UserData]) localStorage.setItem(key, '{half')
  await restartApp('pagesCart/search/index')
  await sees('搜索')
  expect(localStorage.getItem(config.UserData)).toBe('{half')

  // This value parses, but it is an empty list and no user record, so the start ends at the
  // sign-in page.
  localStorage.setItem(config.UserInfo, '[]')
  await restartApp()
  await arrives('pagesMember/index/login')
})

// An empty text and an HTML page fail to parse, while `null` parses but has no fields. A list that
// fails offers to load again; a failed write shows a message.
test.each(['', 'null', '<h1>502 Bad Gateway</h1>'])('the answer %o shows as a failure', async (answer) => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  server.answers('UserInfo/GetMemberAddress', answer)
  openPage('pagesMember/address/list')
  await sees('重新加载')
  goBack()
  server.answers('UserInfo/UpdateUserType', answer)
  await tap('开启隐私保护', 1)
  await sees('服务器开小差了')
})

const notice = (title: string | null, session_id: string, page: string | null, price?: number) => ({
  title: '到账通知',
  content: title ?? '',
  payload: { title, session_id, page, price },
})

test('a notice sounds once, shows as a banner, and opens its page when tapped', async () => {
  await openApp(home, { as: 101 })
  await until(() => expect(sent('Login/UserLoginCid')).toHaveLength(1))
  noticeArrives(notice('绿色积分到账了', '100001', '/pagesMember/setting/setting', 8))
  await sees('绿色积分到账了')
  // One call gets the whole list: price 8 gives `tts_lsjfdz.mp3`, then `tts_8.mp3`.
  expect(calls(playSound)).toEqual([[['lsjfdz', '8'].map((word) => `/static/sound/tts_${word}.mp3`)]])
  expect(route()).toBe(home)
  // `true` makes it a tapped notice; the one before, without it, left the route at home.
  noticeArrives(notice('您有新的订单', '100004', '/pages/member/index?butie=1&isad=2'), true)
  await arrives('pages/member/index')
  expect([storedUnder('butie'), storedUnder('isad')]).toEqual(['1', '2'])
})

test('a notice without a title plays nothing, and opens its page', async () => {
  await openApp(home, { as: 101 })
  await until(() => expect(sent('Login/UserLoginCid')).toHaveLength(1))
  noticeArrives(notice(null, '100001', '/pagesMember/setting/setting'), true)
  await arrives('pagesMember/setting/setting')
  // Having arrived at the page proves that the notice was handled, so the empty list means silence
  // and not a check made too early.
  expect(calls(playSound)).toEqual([])
})

test.each(['', null])('a notice whose page is %o opens nothing and shows no error', async (page) => {
  await openApp(home, { as: 101 })
  await until(() => expect(sent('Login/UserLoginCid')).toHaveLength(1))
  noticeArrives(notice('系统维护', '100001', page), true)
  // Neither route nor toast changes here, so the clearing of the notices is the sign that the tap
  // was handled.
  await until(() => expect(calls(clearNotices)).toHaveLength(1))
  expect([route(), overlay.toast]).toEqual([home, undefined])
})

test('with recommendations off notices are silent, and still open their page', async () => {
  await openApp(home, { as: 101, stored: { tuijian: false } })
  await until(() => expect(sent('Login/UserLoginCid')).toHaveLength(1))
  noticeArrives(notice('您有新的订单', '100003', '/pagesMember/setting/setting'), true)
  await arrives('pagesMember/setting/setting')
  expect(calls(playSound)).toEqual([])
})
