/*
 * Follows menu entries, best sellers and partner offers from a tap to where they end: a mini
 * program, a page of the app or a toast. The helpers build an entry and hand back a function that
 * opens it, so tables can be written before the app runs. Each test starts on the home page as
 * user 101, whose id then shows up in the expected paths. Calls to the phone are recorded and
 * compared as program and path.
 */
import { beforeEach, expect, test } from 'vitest'
import { openMiniProgram, openProgramPage } from '@/phone/weixin'
import { LinkKind, type JumpItem, type MenuEntry } from '@/api/home'
import { arrives, openApp, query, route, sees, tap } from '~test/app'
import { calls, next } from '~test/phone'
import { config } from '@/utils/config'
import { session } from '@/utils/session'
import { followItem } from '@/components/tasks/taskSheet'
import { writeQuery } from '@/framework/address'
import type { Route } from '@/framework/routes'
import { openEntry } from './openEntry'
import { openBestSeller, openJumpItem } from './openOffer'

beforeEach(() => openApp('pages/index/index', { as: 101 }))

/**
 * Returns a function instead of opening at once: the tables are evaluated while tests are
 * collected, before beforeEach has started the app and set the session.
 */
const menu =
  (Detail: string, Link = '') =>
  () =>
    openEntry({ Detail, Link })
const best = (entry: Partial<MenuEntry>) => () => openBestSeller({ Title: '特惠', Thumb: '', ...entry })
const offer = (item: Partial<JumpItem>) => () =>
  openJumpItem({ act_name: '领券', act_logo: '', BType: 0, ...item })

const own = 'gh_own'
const coupons = '?apikey=&uid=101&index=/pages/index/index'

// Each row expects the program first and its path second. Where a link ends in `uid=`, the user's
// id is appended, so `a?uid=` becomes `a?uid=101`. CODE marks the places where `001` is replaced
// by the user's own code.
test.each([
  [
    'a plugin of the menu',
    menu(config.CityPluginPage),
    [own, `${config.CityPluginPage}${coupons}&isswitch=1`],
  ],
  ['an activity', offer({ BType: LinkKind.activity, actid: '7' }), [own, '/pages/index/index?actid=7']],
  [
    'an activity in a program',
    offer({ BType: LinkKind.programActivity, actid: '7', wxghid: 'gh_x' }),
    ['gh_x', 'pages/activity/index?id=7&extend_id=101'],
  ],
  [
    'a plugin for the user',
    best({ Color: '4', Link: 'plugin://a?uid=' }),
    [own, '/pages/index/index?plunid=plugin://a?uid=101'],
  ],
  [
    'a program for the user',
    offer({ BType: LinkKind.program, wxghid: 'gh_x', wxpath: 'a?uid=' }),
    ['gh_x', 'a?uid=101'],
  ],
  [
    'a program with codes',
    best({ Color: '7', Detail: 'gh_x', Link: 'a?b=001&c=001' }),
    ['gh_x', 'a?b=CODE&c=CODE'],
  ],
  ['a program alone', best({ Color: 7, Detail: 'gh_x', Link: null }), ['gh_x', '']],
])('%s opens in a mini program', async (_name, open, expected) => {
  next(openMiniProgram, undefined)
  open()
  // The code is known only now that the session exists, so CODE is filled in here and not in the
  // table.
  const code = session.account.ExtensionCode
  // Polled because an activity first waits for the server's reply before its program opens.
  await expect
    .poll(() => calls(openMiniProgram)[0])
    .toEqual(expected.map((part) => part.replaceAll('CODE', code)))
})

test('the car codes open in the mini program, or here where there is none', async () => {
  // Any answer but 'missing' leaves the app where it is. The second tap has no such answer
  // prepared, and there visitPage opens the app's own page.
  next(openProgramPage, undefined)
  menu('Movecode')()
  await expect.poll(() => calls(openProgramPage)).toEqual([['/pagesMovecode/manager/manager']])
  expect(route()).toBe('pages/index/index')
  menu('Movecode')()
  await arrives('pagesMovecode/manager/manager')
})

test('a best seller opens its page, or lets the user choose among the offers of a list', async () => {
  best({ Detail: '/pagesOrder/goods/goods?id=1001' })()
  await arrives('pagesOrder/goods/goods')
  expect(query()).toEqual({ id: '1001' })

  next(openMiniProgram, undefined)
  // This kind asks the server for the list named by Link, here 2, and shows its offers by name;
  // the chosen one then goes through openJumpItem like a single offer.
  best({ Color: '8', Link: '2' })()
  await tap('加油直降')
  await expect.poll(() => calls(openMiniProgram)[0]?.[0]).toBe('gh_partner')
})

// The two rows reach isWeb by different ways: the `webview` keyword and `read`. The second address
// ends in `?` so that the user's id appended to it lands in the query.
test.each([
  menu('webview', 'javascript:alert(1)'),
  offer({ BType: LinkKind.webPage, weburl: 'file:///etc/hosts?' }),
])('an address that is no web page stays closed', async (open) => {
  open()
  await sees('这个链接打不开')
  expect(route()).toBe('pages/index/index')
})

/**
 * An address with its own `?` and `=` shows whether the query is encoded and decoded exactly once;
 * otherwise `b=1` would break off or the address would arrive changed.
 */
const site = 'https://shop.example/a?b=1'
test.each([
  [menu, '/pagesMemberShop/webview/webview', { url: site }],
  [(Detail: string) => best({ Detail }), '/pagesMember/playvideo/playvideo', { vid: site, id: '1001' }],
  [
    (plugin: string) => () => followItem({ act_name: '', act_logo: '', BType: 0, plugin }),
    '/pagesCell/besell/list',
    { title: '早市' },
  ],
] as const)('%# an entry of the platform opens its page with the whole query', async (entry, page, keys) => {
  entry(page + writeQuery(keys))()
  await arrives(page.slice(1) as Route)
  expect(query()).toEqual(keys)
})

test('but no entry pays an order before a tap', async () => {
  // The entry carries `paytype=1`, yet the page must arrive with `oid` and `own` alone.
  menu('/pagesCommission/pay/index?oid=SH1&own=1&paytype=1')()
  await arrives('pagesCommission/pay/index')
  expect(query()).toEqual({ oid: 'SH1', own: '1' })
})
