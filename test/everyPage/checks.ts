// Opens pages and their tabs under each behaviour of the server.
import { expect, onTestFinished, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { defaultMerchId } from '@/api/knownMerchants'
import { homeRoute, isRoute, type Route } from '@/framework/routes'
import { overlay } from '@/framework/toast'
import { loadView } from '@/framework/views'
import { globalData } from '@/utils/globalData'
import { callCount, launch, route as inFront, server, settled, until, view } from '../app'
import { visits } from '../visits'

interface Behaviour {
  name: string
  begin?: () => void
  /** What becomes of a page's loads; absent where a page may read the reply as failed or as empty. */
  loads?: 'succeed' | 'fail'
  /** Its tabs would show nothing that another behaviour doesn't. */
  onlyFirstView?: true
}

const writesNull: Behaviour = { name: 'writes null', begin: () => server.writesNull('*'), loads: 'succeed' }
const behaviours: Behaviour[] = [
  { name: 'answers', loads: 'succeed', onlyFirstView: true },
  writesNull,
  { name: 'is lost', begin: () => server.fails('*'), loads: 'fail' },
  {
    name: 'sends an error page',
    begin: () => server.answers('*', '<h1>502 Bad Gateway</h1>'),
    loads: 'fail',
    onlyFirstView: true,
  },
  { name: 'refuses', begin: () => server.refuses('*', '系统繁忙'), loads: 'fail' },
  { name: 'answers {}', begin: () => server.answers('*', '{}') },
  {
    name: 'answers a bare success',
    begin: () => server.answers('*', '{"Result":true}'),
    onlyFirstView: true,
  },
]

const inView = () => view().slice(0, 200)
const body = () => document.querySelector<HTMLElement>('.page:not(.covered) .page-body')!
export const shown = (selector: string) =>
  [...body().querySelectorAll<HTMLElement>(selector)].filter((one) => one.checkVisibility())
export const seen = (selector: string) =>
  [...document.querySelectorAll<HTMLElement>(selector)].filter((one) => one.checkVisibility())

/** What lies over the page: its dialogs and popups, the phone's sheets, a toast. */
export const above = () => seen('.layer:not(.covered), .page:not(.covered) .van-popup, .phone-view, .toast')

/** What a service that only a phone has says in a browser. */
export const excuse = '需要在手机 App 中使用'

export function expectNoExcuse(when: string) {
  const texts = above().map(({ innerText }) => innerText)
  expect(texts.join(), when).not.toContain(excuse)
}

const retryButton = () => shown('button').find(({ innerHTML }) => /重试|重新加载|重新查询/.test(innerHTML))

/** Collects uncaught errors and Vue's warnings until the test ends. */
export function watchErrors(): string[] {
  const errors: string[] = []
  for (const level of ['error', 'warn'] as const) {
    const spy = vi.spyOn(console, level).mockImplementation((error: unknown) => {
      if (error === 'call failed:') return
      errors.push(String(error instanceof Error ? error.stack : error))
    })
    onTestFinished(() => spy.mockRestore())
  }
  const stop = new AbortController()
  addEventListener('error', ({ message }) => errors.push(message), stop)
  addEventListener('unhandledrejection', ({ reason }) => errors.push(String(reason?.stack ?? reason)), stop)
  onTestFinished(() => stop.abort())
  return errors
}

export async function expectFinished() {
  await settled()
  await until(() => {
    expect(overlay.masks, 'a mask is left up').toEqual([])
    expect(shown('.spinner:not(.still), .van-loading').length, 'a spinner is left').toBe(0)
    expect(body().innerText.trim() || shown('img, video, iframe')[0], 'the page is blank').toBeTruthy()
  })
  expect(view(), 'a raw value shows').not.toMatch(/undefined|null|NaN|\[object|Invalid Date/)
}

/** Waits for Vue's next update only: no timer can fire meanwhile, so a late call of something else never counts. */
async function hasSentSince(calls: number) {
  await nextTick()
  return callCount() > calls
}

/** Resolves with whether the page has begun to load. `visit` changes the route's own. */
export async function open(
  route: Route,
  { begin }: Pick<Behaviour, 'begin'> = {},
  visit: Parameters<typeof launch>[1] = {},
) {
  const { as, query, before, stored } = { ...visits[route], ...visit }
  let calls = 0
  await launch(route, {
    as,
    query,
    stored: { phonePermissions: { location: 1 }, ...stored },
    before(db, backend) {
      before?.(db, backend)
      begin?.()
      calls = callCount()
      // The start sets this before a page's code arrives, but here the code is at hand.
      globalData.merchid = defaultMerchId
    },
  })
  return hasSentSince(calls)
}

async function checkFirstView(route: Route, behaviour: Behaviour) {
  const { empty, offline, noRetry } = visits[route]
  const isLoading = await open(route, behaviour)
  if (offline) expect(isLoading, 'the visit says offline, but the page loads').toBe(false)
  await expectFinished()
  if (behaviour.loads === 'succeed') {
    expect(inFront()).toBe(route)
    expectNoFailure()
    await until(() => expect(!!shown('.state-note')[0], `an empty state in: ${inView()}`).toBe(!!empty))
  }
  if (behaviour.loads === 'fail' && !noRetry) await expectRetryWorks()
}

const expectNoFailure = () => expect(retryButton()?.innerText, 'a load has failed').toBeUndefined()

async function expectRetryWorks() {
  await until(() => expect(retryButton(), `no way to try again in: ${inView()}`).toBeDefined())
  const calls = callCount()
  server.recovers()
  retryButton()!.click()
  await until(() => expect(callCount(), 'trying again sends nothing').toBeGreaterThan(calls))
  await expectFinished()
}

/** A longer strip lists categories, which all work alike. */
const mostTabs = 7

/** The last strip comes first, since it may belong to the open tab of the one above. A bottom bar leads to other pages. */
const tabs = () =>
  shown('[role=tablist]:not(.van-tabbar)')
    .reverse()
    .flatMap((strip) => [...strip.querySelectorAll<HTMLElement>('[role=tab]')].slice(0, mostTabs))

const isOpen = (tab: HTMLElement) => tab.ariaSelected === 'true'

async function checkTabs(route: Route, { begin, loads, onlyFirstView }: Behaviour) {
  if (onlyFirstView) return
  // Trying again has ended the behaviour, and has brought the tabs that the server sends.
  begin?.()
  const seen = new Set<string>()
  for (;;) {
    for (const { innerText } of tabs().filter(isOpen)) seen.add(innerText)
    const tab = tabs().find(({ innerText }) => !seen.has(innerText))
    if (!tab) return
    const name = tab.innerText
    seen.add(name)
    await checkTab(route, tab, loads).catch((error: Error) => {
      throw new Error(`on the tab ${name}: ${error.message}`)
    })
  }
}

async function checkTab(route: Route, tab: HTMLElement, loads: Behaviour['loads']) {
  const calls = callCount()
  tab.click()
  const isLoading = await hasSentSince(calls)
  await expectFinished()
  if (loads === 'succeed') expectNoFailure()
  // A tab that springs back can be tapped again.
  if (loads === 'fail' && isLoading && !visits[route].noRetryOnTabs)
    await until(() =>
      expect(retryButton() ?? !isOpen(tab), `no way to try again in: ${inView()}`).toBeTruthy(),
    )
}

type Package<R extends Route = Route> = R extends `${infer P}/${string}` ? P : never
type Topic = 'account' | 'merchant' | 'services' | 'shopping'

/** Each topic has a test file; side by side they take about equally long. */
const topics: Record<Package, Topic> = {
  pagesMember: 'account',

  pages: 'shopping',
  pagesCart: 'shopping',
  pagesOrder: 'shopping',
  pagesStore: 'shopping',

  pagesCommission: 'merchant',
  pagesMemberShop: 'merchant',
  pagesNewShop: 'merchant',

  pagesCell: 'services',
  pagesChat: 'services',
  pagesChi: 'services',
  pagesKuaidi: 'services',
  pagesLive: 'services',
  pagesMovecode: 'services',
  pagesNewDetail: 'services',
  pagesPetcode: 'services',
  pagesShui: 'services',
  pagesWifi: 'services',
}

const topicOf = (route: Route) => topics[route.split('/')[0] as Package]

export function testPages(topic: Topic) {
  const routes = Object.keys(visits).filter(isRoute)
  test.each(routes.filter((route) => topicOf(route) === topic))('%s never breaks', async (route) => {
    const errors = watchErrors()
    // With its code at hand the page is drawn at once. The home tab's comes with the app.
    if (route !== homeRoute) await loadView(route)
    // A page that loads nothing is the same under every behaviour.
    for (const behaviour of visits[route].offline ? [writesNull] : behaviours) {
      await checkFirstView(route, behaviour)
        .then(() => checkTabs(route, behaviour))
        .catch((error: Error) => errors.push(error.message))
      expect(errors, `when the server ${behaviour.name}`).toEqual([])
    }
  })
}
