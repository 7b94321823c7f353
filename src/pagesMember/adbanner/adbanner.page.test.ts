/*
 * Opens the advertisement page in the running app and checks how it is left: when its count ends,
 * by a tap on the advertisement, or at once when there is none. Going back from a page opened over
 * it or from the advertised goods must end on the home tab, not on the advertisement.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { goBack, openPage } from '@/framework/navigation'
import { arrives, openApp, route, sees, sent, tap } from '~test/app'

const splash = 'pagesMember/adbanner/adbanner'

afterEach(() => void vi.useRealTimers())

/** Lets the clock jump; the timers of the app notice it by themselves. */
function pass(seconds: number) {
  // Read before the date is set again: on a second call it is the time already jumped to, so
  // pass(8) and pass(4) add up to 12 seconds.
  const now = Date.now()
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.setSystemTime(now + seconds * 1000)
}

test('the count ends on the home tab', async () => {
  await openApp(splash, { as: 101 })
  ;(await sees('10秒 跳过')).click() // ignored while it counts
  pass(8)
  await sees(/^[12]秒 跳过$/)
  expect(route()).toBe(splash)
  pass(4)
  await arrives('pages/index/index')
})

test('a page that was opened over the advertisement stays', async () => {
  await openApp(splash, { as: 101 })
  await sees(/秒 跳过$/)
  openPage('pagesMember/member/agreement', { id: 2161 })
  pass(12)
  // Just the date is faked, so this is a real wait; without it the route would be checked before
  // the ended count could act.
  await new Promise((resolve) => setTimeout(resolve, 600))
  expect(route()).toBe('pagesMember/member/agreement')
  goBack()
  await arrives('pages/index/index')
})

test('a tap follows the advertisement, whose page takes its place', async () => {
  await openApp(splash, { as: 101 })
  await sees(/秒 跳过$/)
  pass(0) // from here on the clock stands still
  await tap('点击查看该商品详情')
  await arrives('pagesOrder/goods/goods')
  goBack()
  await arrives('pages/index/index')
})

test('without an advertisement the user can go on at once', async () => {
  await openApp(splash)
  expect(sent('Public/UserInfo/GetUpdateCode')).toEqual([])
  await tap('进入首页')
  await arrives('pages/index/index')
})
