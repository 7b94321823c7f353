/*
 * Drives the app in a real browser with mouse, wheel and keyboard, and checks what a desktop user
 * gets from it. Most tests open a route with `openApp`, act on it, then poll with `until` or
 * `sees`, because pages and dialogs settle later. Pushes and wheel turns are synthetic events sent
 * through two small helpers, while key presses go through `userEvent` to whatever has the focus.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { pickDay } from '@/components/dialogs'
import { isInstalled } from '@/phone/apps'
import { ask } from './ask'
import './mouse'
import { openPage } from './navigation'
import type { QueryOf } from './query'
import type { Route } from './routes'
import { arrives, gone, openApp, pressBack, route, sees, server, tap, type, until } from '~test/app'
import { next } from '~test/phone'

const fire = (on: Element, type: string, clientX = 0, more: MouseEventInit = {}) =>
  on.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, clientX, ...more }))

/**
 * It has to be cancelable: the returned false, which tells that a listener called
 * `preventDefault`, is what the dialog test reads.
 */
const wheel = (on: Element, deltaY: number) =>
  on.dispatchEvent(new WheelEvent('wheel', { bubbles: true, cancelable: true, deltaY }))

test('a mouse reaches the second page of tiles, by its dot and by a push that opens nothing', async () => {
  await openApp('pages/index/index', { as: 101 })
  const slides = () => document.querySelector('.icon-pages .slider')!
  // Before its tiles overflow, the slider doesn't count as a strip, and a push would find nothing
  // to follow.
  await until(() => expect(slides().scrollWidth).toBeGreaterThan(slides().clientWidth))
  const slider = slides()
  const tile = slider.querySelector('button')!
  // The push covers 300 - 150 = 150 pixels. That is over the 5 that make it a push, and over a
  // sixth of any strip narrower than 900, so it rests one full width further on.
  fire(tile, 'mousedown', 300)
  fire(tile, 'mousemove', 150)
  fire(tile, 'mouseup', 150)
  // Must follow the mouseup without an `await`: clicks are swallowed only until the next timeout
  // runs.
  fire(tile, 'click', 150, { detail: 1 })
  await until(() => expect(slider.scrollLeft).toBe(slider.clientWidth))
  expect(route()).toBe('pages/index/index')
  document.querySelector<HTMLElement>('.icon-pages .dots i')!.click()
  await until(() => expect(slider.scrollLeft).toBe(0))
})

test('Escape closes what lies over the page, and leaves the page open', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  void ask('确定要清除缓存吗？')
  await sees('确定要清除缓存吗？')
  ;(document.activeElement as HTMLElement).blur()
  await userEvent.keyboard('{Escape}')
  await gone('确定要清除缓存吗？')
  // With nothing left over the page, this Escape must not count as a step back.
  await userEvent.keyboard('{Escape}')
  expect(route()).toBe('pagesMember/setting/setting')
})

test('the wheel scrolls the page beside it, but not under a dialog', async () => {
  await page.viewport(900, 500)
  await openApp('pagesMember/setting/setting', { as: 101 })
  const scroller = document.querySelector('.page:not(.covered) .page-body')!
  wheel(document.body, 100)
  expect(scroller.scrollTop).toBe(100)
  void ask('确定要清除缓存吗？')
  const text = await sees('确定要清除缓存吗？')
  expect(wheel(text, 100)).toBe(false)
  wheel(document.body, 100)
  expect(scroller.scrollTop).toBe(100)
  await page.viewport(375, 812)
})

test('the text of a covered page is out of reach of a search', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  const text = await sees('会员信息')
  // A covered page stays in the document, so the same element is asked before and after; the
  // option makes `visibility: hidden` count as well.
  const isFound = () => text.checkVisibility({ visibilityProperty: true })
  openPage('pagesMember/address/list')
  await arrives('pagesMember/address/list')
  await until(() => expect(isFound()).toBe(false))
  await pressBack()
  await until(() => expect(isFound()).toBe(true))
})

test('Tab leads past the cross of a field, and Enter sends the form', async () => {
  next(isInstalled, false)
  await openApp('pagesMember/index/login')
  await type('请输入手机号', '13900000101')
  // If the cross took the focus, the password would not land in its field.
  await userEvent.keyboard('{Tab}yz123456{Enter}')
  await sees('请先同意协议')
  await openApp('pagesMember/member/changeNickName', { as: 101, query: { name: '小柚' } })
  await type('请输入昵称', '林大柚')
  await userEvent.keyboard('{Enter}')
  await until(() => expect(server.user(101).NickName).toBe('林大柚'))
})

test('the keyboard opens a picker, turns its wheels and takes the day', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  const day = pickDay({ title: '请选择生日', start: '1990-03-07', from: '1900-01-01' })
  await sees('请选择生日')
  // The Tabs below are counted from where the picker puts the focus.
  await until(() => expect(document.activeElement).not.toBe(document.body))
  // Two steps down turn 1990 into 1992, one Tab moves to the month, and one step up turns 03 into
  // 02; the day stays 07.
  await userEvent.keyboard('{Tab}{Tab}{Tab}{ArrowDown}{ArrowDown}{Tab}{ArrowUp}')
  await tap('确定')
  expect(await day).toBe('1992-02-07')
})

test.each<[Route, QueryOf<Route>, string]>([
  ['pagesOrder/goods/goods', { id: 47 }, '挪车码贴 扫码联系车主 保护手机号'],
  ['pagesMemberShop/index/index', { sid: 3 }, '柚见生活馆'],
  ['pagesCommission/userindex/index', { mid: 25 }, '阿婆手工馄饨'],
  ['pagesStore/index/index', { mid: 25 }, '阿婆手工馄饨'],
])('the browser calls %s by what it shows', async (page, query, name) => {
  await openApp(page, { as: 101, query })
  await until(() => expect(document.title).toBe(name))
})
