/*
 * Runs the app in a browser and checks that the stack of pages, the address and the browser's
 * history stay in step through opening, stepping back, replacing, signing out and reloading, then
 * how dialogs, pulls and masks behave on top. The stack changes at once, while the history follows
 * through a queue. So a test may read `top` or `route()` right after a call, but waits with
 * `until`, `arrives` or `atRest` before it relies on the address or on `history.state`. Mocked
 * clocks and browser properties are put back within the test, since later steps depend on the real
 * ones.
 */
import { describe, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { nextTick } from 'vue'
import { openMap } from '@/phone/location'
import { openScanner } from '@/phone/scanner'
import { networkLost } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { ask, openDialog } from './ask'
import { atRest } from './history'
import { painted } from './frame'
import { follow, goBack, openPage } from './navigation'
import { top } from './stack'
import { showLoading } from './toast'
import {
  arrives,
  doubleTap,
  gone,
  openApp,
  pressBack,
  pressForward,
  pullDown,
  reloadApp,
  restartApp,
  route,
  sees,
  sent,
  server,
  settled,
  tap,
  type,
  until,
} from '~test/app'

/**
 * A function, as the hash changes asynchronously: `until` has to read it afresh on each try.
 */
const address = () => location.hash
const login = 'pagesMember/index/login'

test('the browser goes back page by page; covered pages stay as they were left', async () => {
  await openApp('pagesMember/index/login')
  await until(() => expect(address()).toBe('#/pagesMember/index/login'))
  await tap('其他登录')
  await tap('获取验证码登录')
  await type('请输入手机号', '138')
  openPage('pagesMember/member/agreement', { id: 2161 })
  openPage('pagesMember/member/agreement', { id: 2162, q: 'a&b=c%' })
  // The stack has the page already, though its entry is still queued. The number 2162 comes out as
  // a string, and `&`, `=` and `%` must not split or spoil the query.
  expect(top.value?.query).toEqual({ id: '2162', q: 'a&b=c%' })
  await until(() => expect(address()).toContain('2162'))

  await pressBack()
  await until(() => expect(top.value?.query.id).toBe('2161'))
  goBack()
  await until(() => expect(address()).toBe('#/pagesMember/index/login'))
  expect(document.querySelector<HTMLInputElement>('input')?.value).toBe('138')
  // The forward button finds an entry whose page was closed, so the page has to be opened again
  // from what the entry says.
  await pressForward()
  await until(() => expect(top.value?.query.id).toBe('2161'))
})

test('after an entry that the phone refuses, pages open and close as before', async () => {
  await openApp(login)
  // Empties the queue first, so that entries from opening the app don't use up the two refusals
  // below.
  await atRest()
  const refuse = () => {
    throw new DOMException('too many entries', 'SecurityError')
  }
  // The first refusal hits page 2160, the second 2161. Page 2162 then gets the entry directly
  // above the sign-in page, although its `place` is two higher.
  vi.spyOn(history, 'pushState').mockImplementationOnce(refuse).mockImplementationOnce(refuse)
  openPage('pagesMember/member/agreement', { id: 2160 })
  // No entry was added for 2160, so `moveSilently` finds a distance of 0 and stays. A fixed step
  // of -1 would leave the sign-in page's entry.
  goBack()
  await atRest()
  expect(address()).toContain(login)
  openPage('pagesMember/member/agreement', { id: 2161 })
  openPage('pagesMember/member/agreement', { id: 2162 })
  await until(() => expect(address()).toContain('2162'))
  // One step passes both pages, as 2161 has no entry of its own: the stack must follow the `place`
  // that it lands on, not count events.
  await pressBack()
  await arrives(login)
})

test('a covered page stands still, and the Tab key stays in the page in front', async () => {
  await openApp('pagesChi/index/index', { as: 101 })
  const farm = document.querySelector('[data-route="pagesChi/index/index"]')!
  // An infinite end time picks out the endless animations; transitions that are merely finishing
  // don't count.
  const moving = () =>
    farm
      .getAnimations({ subtree: true })
      .some((one) => one.playState === 'running' && one.effect?.getComputedTiming().endTime === Infinity)
  await until(() => expect(moving()).toBe(true))
  openPage('pagesCart/search/index')
  await sees('搜索发现')
  const front = document.querySelector('[data-route="pagesCart/search/index"]')!
  const field = front.querySelector('input')!
  field.focus()
  // `returnFocus` blurs the button and hands the focus back to the field it came from, within the
  // same call, so nothing needs to be awaited here.
  for (const below of document.querySelectorAll<HTMLElement>('.tab-bar button, .covered button')) {
    below.focus()
    expect(document.activeElement).toBe(field)
  }
  const buttons = () => [...front.querySelectorAll('button')]
  buttons()[0]!.focus()
  // Nothing that can be focused lies before the first button, so `goRound` stops the browser's own
  // step and takes the last one.
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}')
  expect(document.activeElement).toBe(buttons().at(-1))
  await until(() => expect(moving()).toBe(false))
  goBack()
  await until(() => expect(moving()).toBe(true))
})

test('a closed page can’t be tapped, knows that it is closed, and soon leaves the document', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  openPage('pagesMember/member/index')
  await sees('昵称')
  const closed = vi.fn()
  top.value!.onClose.add(closed)
  const arrow = await sees('返回')
  arrow.click()
  expect(closed).toHaveBeenCalled() // an answer that it waits for may arrive right now
  await nextTick()
  // The arrow is still in the document while its page leaves. A second click must not close the
  // settings page below as well.
  arrow.click() // by a key that is held
  // Asks what a finger would hit at this point while the closed page may still be on its way out.
  const tapped = document.elementFromPoint(187, 400)?.closest<HTMLElement>('.page')
  expect(tapped?.dataset.route).toBe('pagesMember/setting/setting')
  await until(() => expect(document.querySelector('.leaves')).toBeNull())
  expect(route()).toBe('pagesMember/setting/setting')
})

test('a step back that was meant for a replaced page doesn’t close the one in its place', async () => {
  await openApp('pagesMember/member/agreement', { as: 101, query: { id: 2161 } })
  // However busy the machine is, this step comes at once.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(performance.now())
  openPage('pagesCart/pay/paysuccess', { oid: 'SH1' }, 'replace')
  await pressBack()
  clock.mockRestore()
  expect(route()).toBe('pagesCart/pay/paysuccess')
  // Each try presses again, since a step that comes too early is ignored. The loop ends with the
  // first one that reaches the home tab.
  await until(async () => {
    await pressBack()
    expect(route()).toBe('pages/index/index')
  })
})

test('an address opened directly has the home tab under it, also after a restart', async () => {
  await openApp('pagesMember/member/agreement', { as: 101, query: { id: 2161 } })
  goBack()
  await arrives('pages/index/index')
  await restartApp('pagesMember/black/index')
  await sees('小黑屋')
  await pressBack()
  await arrives('pages/index/index')
})

test('a link that names no page opens nothing and says so', async () => {
  await openApp('pagesMember/member/agreement', { as: 101 })
  follow('/pages/nowhere/index')
  await sees('页面暂未开放')
  expect(route()).toBe('pagesMember/member/agreement')
  // The first message has to go, or the next `sees` would find it and pass without a second one.
  await gone('页面暂未开放')
  location.hash = '#/pages/nowhere/index'
  await sees('页面暂未开放')
  expect(route()).toBe('pages/index/index')
})

// The pages lie at depth 0 (home), 1 (settings) and 2 (member), so two taps must end at 0 in the
// stack and in the address.
test('two quick taps on the back arrow go two pages back, and so does the history', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  await tap('会员信息')
  await arrives('pagesMember/member/index')
  await doubleTap('返回')
  await arrives('pages/index/index')
  await until(() => expect(address()).toBe('#/pages/index/index'))
})

describe('steps back before the one under way is done', () => {
  // Leaves the stack at depth 4: home 0, settings 1, member 2, address list 3, black 4. `atRest`
  // makes sure that all entries are written before a test steps back.
  const openFour = async () => {
    await openApp('pagesMember/setting/setting', { as: 101 })
    openPage('pagesMember/member/index')
    openPage('pagesMember/address/list')
    openPage('pagesMember/black/index')
    await atRest()
  }
  // Compares both halves of the history with the page in front. The address can be built from the
  // route alone because these pages have no query.
  const inStep = () => expect([address(), history.state.place]).toEqual([`#/${route()}`, top.value!.depth])

  // Both set out from the same page, so the browser may take them for the same step.
  test('the back key in the moment of a step leaves page and address in step', async () => {
    await openFour()
    goBack()
    history.back()
    await atRest()
    await until(inStep)
    // Depth 3 if the browser merged the two steps into one, 2 if it took both. Either is right as
    // long as page and address agree.
    expect([3, 2]).toContain(top.value!.depth)
  })

  test('each closes a page', async () => {
    await openFour()
    goBack()
    // Lets the first step set out before the others, so that they aren't merged with it: from
    // depth 4, three steps lead to the settings at 1.
    await new Promise((resolve) => setTimeout(resolve))
    history.back()
    history.back()
    await arrives('pagesMember/setting/setting')
    await until(inStep)
  })
})

test('a link followed in a page’s frame is no step of the app’s', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  openPage('pagesMember/member/index')
  await until(() => expect(address()).toBe('#/pagesMember/member/index'))
  const frame = document.createElement('iframe')
  frame.src = '/static/logo.png'
  document.querySelector('[data-route="pagesMember/member/index"]')!.append(frame)
  await new Promise((resolve) => frame.addEventListener('load', resolve))
  await settled() // until then it would replace its entry
  // Adds an entry to the history that belongs to the frame. A plain `history.go(-1)` would undo
  // just that; `travel` looks up the app's own entry through `navigation` and goes there.
  frame.contentWindow!.location.hash = 'part'
  goBack()
  await until(() => expect(address()).toBe('#/pagesMember/setting/setting'))
})

test('after signing out neither the browser’s buttons nor an edited address open a user’s page', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  await tap('会员信息')
  await arrives('pagesMember/member/index')
  session.leave()
  await until(() => expect(address()).toBe('#/pagesMember/index/login'))
  await pressForward()
  // The sign-in page is in front before and after this step, so the route alone would prove
  // nothing. The `place` shows that the browser did move.
  await until(() => expect(history.state).toMatchObject({ place: 1 }))
  await arrives('pagesMember/index/login')
  location.hash = '#/pagesMember/address/list'
  // An edited address makes an entry without state. Once it has a `place`, the app has dealt with
  // it, and the route can be checked.
  await until(() => expect(history.state).toMatchObject({ place: 2 }))
  expect(route()).toBe('pagesMember/index/login')
})

test('the back arrow is refused by a page that has to stay, like the back key', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  // Kept in a variable because `delete` needs the same function that was added. Its `true` holds
  // the page.
  const stay = () => true
  top.value!.onBack.add(stay)
  await tap('返回')
  expect(route()).toBe('pagesMember/setting/setting')
  top.value!.onBack.delete(stay)
  await tap('返回')
  await arrives('pages/index/index')
})

test('a step back closes the phone’s map, and does not move the page behind it', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  openMap({ latitude: 31.5, longitude: 120.2, name: '湖滨小馆', address: '梁溪路28号' })
  await sees('梁溪路28号')
  await pressBack()
  // Still place 1: the step was spent on the map, and the settings page kept its entry.
  expect([route(), history.state.place]).toEqual(['pagesMember/setting/setting', 1])
  expect(document.querySelector('.phone-view')).toBeNull()
  await pressBack()
  await arrives('pages/index/index')
})

test('a step back closes the scanner, also over the app’s first page', async () => {
  await openApp('pages/index/index', { as: 101 })
  const scanned = openScanner('qr')
  await sees('扫描二维码')
  await pressBack()
  // Closing without a scan settles the promise with `undefined`, so whoever waits for a code isn't
  // left hanging.
  expect(await scanned).toBeUndefined()
  expect(route()).toBe('pages/index/index')
})

/** Where the current entry lies in the browser's history. */
const position = () => navigation.currentEntry!.index

test('a tab whose address is typed is the first page, as after a tap on the tab', async () => {
  await openApp('pages/index/index', { as: 101 })
  await atRest()
  // The index counts real entries, so it also shows leftovers that `place` in the state wouldn't
  // reveal.
  const first = position()
  openPage('pagesMember/setting/setting')
  await atRest()
  for (const tab of ['pages/member/index', 'pages/category/index'] as const) {
    // Typing adds an entry above the current one. The app has to return to its first entry and
    // write the tab there, hence the same position in both rounds.
    location.hash = `#/${tab}`
    await arrives(tab)
    await atRest()
    expect([address(), position()]).toEqual([`#/${tab}`, first])
  }
})

test('a sign-out in another tab leads to the sign-in, with no page of the user below', async () => {
  await openApp('pages/index/index', { as: 101 })
  await atRest()
  const first = position()
  openPage('pagesMember/setting/setting')
  await atRest()
  // Stands for the other tab: the stored session is gone, while this tab's history still holds the
  // settings page.
  localStorage.clear()
  await reloadApp()
  await atRest()
  expect([route(), address(), position()]).toEqual([login, `#/${login}`, first])
})

test('a question whose code can’t be fetched answers `undefined` and can be asked again', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  const load = vi.fn(() => import('./AskDialog.vue'))
  // Fails the first load only; the second call goes through to the real import. Both use the same
  // function, so a remembered failure would show.
  load.mockRejectedValueOnce(new TypeError('no such file'))
  const refused = openDialog(load, {})
  await sees('重新加载')
  await tap('以后再说')
  expect(await refused).toBeUndefined()
  const answer = openDialog(load, { title: '真的吗' })
  await tap('确定')
  expect(await answer).toBe(true)
})

test('a pull reloads the page, unless it is cancelled or begins in a popup or a scrolled inner list', async () => {
  const orders = 'ShopInfo/GetMyOrderListInfo'
  await openApp('pagesOrder/index/index', { as: 101 })
  const row = await sees('去付款')
  await settled()
  // Opening the page has sent requests already, so the checks below compare with this count.
  const before = sent(orders).length
  const spinner = () => document.querySelector('.page:not(.covered) .pull')

  await pullDown(row, 'touchcancel')
  const inner = row.appendChild(document.createElement('div'))
  // A box 10px high with 100px of content, scrolled by 20px: a pull there should scroll the box
  // back up first.
  inner.style.cssText = 'height: 10px; overflow: auto'
  inner.innerHTML = '<p style="height: 100px"></p>'
  inner.scrollTop = 20
  expect(await pullDown(inner)).toBe(false)
  inner.remove()
  await settled()
  // Covers both pulls above, as `settled` has given a late request time to show up.
  expect(sent(orders)).toHaveLength(before)

  // Holds the answer back until `answer()` is called, so that the spinner can be seen while the
  // request is under way.
  const answer = server.holds(orders)
  await pullDown(row)
  await until(() => expect(sent(orders)).toHaveLength(before + 1))
  expect(spinner()).not.toBeNull()
  answer()
  await until(() => expect(spinner()).toBeNull())

  // A failed reload must end the spinner too, not only a successful one.
  server.fails(orders)
  await pullDown(row)
  await sees(networkLost)
  await until(() => expect(spinner()).toBeNull())

  await tap('去付款')
  expect(await pullDown('请选择支付方式')).toBe(false)
})

test('a question under a loading mask can be answered, and the mask stays until its work is done', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  const close = showLoading('正在办理')
  const answer = ask('要继续吗？')
  await tap('确定')
  expect(await answer).toBe(true)
  await sees('正在办理')
  close()
  await gone('正在办理')
})

test('buttons go on working when the clock is set back', async () => {
  await openApp(login)
  await sees('其他登录')
  // An hour back, in milliseconds. Whatever was drawn before now carries a time in the future, and
  // a handler that compared the two would ignore taps for that hour.
  const earlier = Date.now() - 3_600_000
  const clock = vi.spyOn(Date, 'now').mockReturnValue(earlier)
  await tap('其他登录')
  await sees('获取验证码登录')
  clock.mockRestore()
})

test('a question whose code never arrives gives up and takes its mask away', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  // Has to come before `openDialog`, so that its time limit is set on the fake clock. Promises go
  // on as usual, as only `setTimeout` is replaced.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const answer = openDialog(() => new Promise<typeof import('./AskDialog.vue')>(() => {}), {})
  vi.advanceTimersByTime(60_000)
  // The limit has passed by now; the waits below need timers that run by themselves.
  vi.useRealTimers()
  expect(await answer).toBeUndefined()
  await sees('网络不给力')
  await gone('加载中')
})

test.each([
  ['a link', () => openApp('pagesOrder/goods/goods', { as: 101, query: { id: 1001 }, outside: true })],
  [
    'the home tab itself',
    async () => {
      await openApp('pages/index/index', { as: 101 })
      openPage('pagesOrder/goods/goods', { id: 1001 })
    },
  ],
])('in Safari, a page that %s has opened enters the history with the first tap', async (_, start) => {
  // `awaitTouch` looks at the vendor while the page opens, so the mock is needed only until
  // `start` is done.
  const vendor = vi.spyOn(navigator, 'vendor', 'get').mockReturnValue('Apple Computer, Inc.')
  await start()
  vendor.mockRestore()
  await painted()
  // The queue waits for a click, so the page is in front without an entry of its own. The state
  // may still be null here.
  expect(history.state?.place).not.toBe(1)
  // This one click both releases the waiting entry and opens the popup; the step back must then
  // close the popup and leave the page at place 1, above the home tab.
  await tap('立即购买')
  await sees('关闭')
  await pressBack()
  await gone('关闭')
  expect([route(), history.state]).toEqual(['pagesOrder/goods/goods', expect.objectContaining({ place: 1 })])
  await pressBack()
  await arrives('pages/index/index')
})
