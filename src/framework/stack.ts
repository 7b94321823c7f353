// The stack of open pages and the browser's history beside it. Covered pages stay as they were left.
import { computed, reactive, shallowReactive, shallowRef, type Component } from 'vue'
import { readAddress, writeQuery, type Query } from './address'
import { homeRoute, isRoute, routes, type Route } from './routes'
import { overlay, showToast } from './toast'

export interface Dialog {
  key: number
  component: Component
  props: Record<string, unknown>
  answer: (value?: unknown) => void
}

export interface Page {
  key: number
  route: Route
  query: Query
  title: string
  /** Steps from the first history entry of the app. */
  place: number
  dialogs: Dialog[]
  /** Run each time the page comes to the front. */
  onShow: Set<() => void>
  onPullDown: Set<() => unknown>
  /** What a step back meets, the latest first; an answer of true ends it there. */
  onBack: Set<() => boolean>
  scroller?: HTMLElement
}

type Loader = () => Promise<{ default: Component }>

const files = import.meta.glob<{ default: Component }>([
  '/src/pages*/**/[a-z]*.vue',
  '!/src/pages/index/index.vue',
  '/src/pagesMember/member/MyTutor.vue',
  '/src/pagesMemberShop/register/PayingBank.vue',
])
const loaderOf = (route: string): Loader | undefined => files[`/src/${route}.vue`]

/** Pages whose code has arrived; they open at once. */
const views = shallowReactive(new Map<Route, Component>())

export const isBuilt = (route: Route) => views.has(route) || !!loaderOf(route)
export const viewOf = (route: Route) => views.get(route)
/** For the page whose code comes along with the app's own. */
export const keepView = (route: Route, view: Component) => void views.set(route, view)

export async function loadView(route: Route) {
  if (!views.has(route)) views.set(route, (await loaderOf(route)!()).default)
}

const preloaded = new Set<readonly string[]>()

/** Fetches the code of pages in the background, once; `wanted` are packages or routes. */
export function preload(wanted: readonly string[]) {
  if (preloaded.has(wanted)) return
  preloaded.add(wanted)
  for (const route of Object.keys(routes) as Route[]) {
    if (isBuilt(route) && wanted.some((name) => route === name || route.startsWith(name + '/'))) {
      loadView(route).catch(() => {}) // asked for again when the page opens
    }
  }
}

const pages = shallowRef<Page[]>([])
const tabs = shallowReactive(new Map<Route, Page>())

export const top = computed(() => pages.value.at(-1))
/** All pages that are kept alive: visited tabs, then the stack above them. */
export const kept = computed(() => [...tabs.values(), ...pages.value.filter((page) => !isTab(page.route))])

export const isTab = (route: Route) => !!routes[route].tab

let lastKey = 0

function makePage(route: Route, query: Query, place: number): Page {
  return reactive({
    key: ++lastKey,
    route,
    query,
    title: routes[route].title ?? '柚栈',
    place,
    dialogs: shallowReactive([]),
    onShow: new Set<() => void>(),
    onPullDown: new Set<() => unknown>(),
    onBack: new Set<() => boolean>(),
  }) as Page
}

function tabPage(route: Route, query: Query = {}): Page {
  const page = tabs.get(route) ?? makePage(route, query, 0)
  tabs.set(route, page)
  return page
}

export function setScroller(page: Page, scroller: HTMLElement | undefined) {
  page.scroller = scroller
}

// -- addresses

const addressOf = (page: Pick<Page, 'route' | 'query'>) => `#/${page.route}${writeQuery(page.query)}`

// -- the browser's history, one step after the other

let steps = Promise.resolve()
let moved: (() => void) | undefined

function inHistory(step: () => void | Promise<void>) {
  steps = steps.then(step)
}

const record = (page: Page, how: 'pushState' | 'replaceState') =>
  inHistory(() => history[how]({ place: page.place, heldBack }, '', addressOf(page)))

/** The page in front stays; a reload, or the browser's way forward, opens the given one in its place. */
export const reopenAs = (route: Route, query: Query) =>
  inHistory(() => history.replaceState(history.state, '', addressOf({ route, query })))

function moveHistory(by: number) {
  if (!by) return
  inHistory(
    () =>
      new Promise<void>((resolve) => {
        moved = resolve
        history.go(by)
        setTimeout(resolve, 500) // an entry that the browser no longer has
      }),
  )
}

// -- moves

export function push(route: Route, query: Query) {
  const page = makePage(route, query, (top.value?.place ?? -1) + 1)
  pages.value = [...pages.value, page]
  record(page, 'pushState')
}

export function replace(route: Route, query: Query) {
  const old = top.value
  if (!old || isTab(old.route)) return push(route, query)
  const page = makePage(route, query, old.place)
  pages.value = [...pages.value.slice(0, -1), page]
  close([old])
  record(page, 'replaceState')
}

export function switchTab(route: Route) {
  restart(tabPage(route))
}

export function relaunch(route: Route, query: Query) {
  close([...tabs.values()])
  tabs.clear()
  restart(isTab(route) ? tabPage(route, query) : makePage(route, query, 0))
}

function restart(page: Page) {
  const old = pages.value
  const place = top.value?.place ?? 0
  pages.value = [page]
  close(old.filter((other) => !isTab(other.route)))
  moveHistory(-place)
  record(page, 'replaceState')
}

export function back(count = 1) {
  const place = (top.value?.place ?? 0) - count
  if (place < 0) {
    if (!top.value || !isTab(top.value.route)) switchTab(homeRoute)
    return
  }
  const known = pages.value.some((page) => page.place === place)
  if (known) {
    showPlace(place)
    moveHistory(-count)
  } else {
    inHistory(() => history.go(-count)) // left before a reload: the address tells what it was
  }
}

function showPlace(place: number) {
  const gone = pages.value.filter((page) => page.place > place)
  pages.value = pages.value.filter((page) => page.place <= place)
  close(gone)
}

/** Whoever waits for a dialog of a closed page gets no answer. */
function close(gone: Page[]) {
  for (const page of gone) for (const dialog of [...page.dialogs]) dialog.answer()
}

/**
 * A dialog in front closes instead, and the page may have reasons to stay. Under a mask it waits for the
 * answer: what leaves the page by itself then would leave the one below it, too.
 */
const stays = (page: Page) =>
  !!overlay.masks.length || isAway() || [...page.onBack].reverse().some((keeps) => keeps())

/** The user is in what stands in for another app, or for the phone's map. */
const isAway = () => !!document.querySelector('.phone-view')

/** The user taps the back arrow of a page. */
export function leave() {
  if (top.value && !stays(top.value)) back()
}

/** The user moved: the back key, the browser's buttons, an edited address. */
function onMove(event: PopStateEvent) {
  if (moved) {
    const done = moved
    moved = undefined
    return done()
  }
  const place = (event.state as { place?: number } | null)?.place
  const old = top.value
  if (place !== undefined && old && place < old.place && stays(old)) {
    return moveHistory(old.place - place)
  }
  if (place !== undefined) {
    showPlace(place)
    if (top.value?.place === place) return
  }
  const { route, query } = addressed()
  const next = place ?? (old?.place ?? -1) + 1
  const page = isTab(route) ? tabPage(route) : makePage(route, query, next)
  pages.value = isTab(route) ? [page] : [...pages.value, page]
  record(page, 'replaceState')
}

/** What the user or a link asked for, while he signs in first. The browser's history keeps it over a reload. */
let heldBack: { route: Route; query: Query } | undefined

export function holdBack(route: Route, query: Query) {
  if (!isTab(route)) heldBack = { route, query: { ...query } }
}

/** The page that the user was on the way to, once the user may open it; each is handed out once. */
export function takeHeldBack() {
  const page = heldBack
  heldBack = undefined
  return page
}

let allowed = (route: Route) => route

/** The page that the address names, or the one that the user has to pass before. */
function addressed(): { route: Route; query: Query; barred: boolean } {
  const { path, query } = readAddress(location.hash)
  const known = isRoute(path) && isBuilt(path)
  if (path && !known) showToast('页面暂未开放')
  const wanted = known ? path : homeRoute
  const route = allowed(wanted)
  if (route === wanted) return { route, query, barred: false }
  holdBack(wanted, query)
  return { route, query: {}, barred: true }
}

/** Opens the address that the app was started with; a page has the home tab under it. */
export function startStack(gate: (route: Route) => Route) {
  allowed = gate
  addEventListener('popstate', onMove)
  const before = history.state as { place?: number; heldBack?: typeof heldBack } | null
  heldBack = before?.heldBack
  const { route, query, barred } = addressed()
  const place = before?.place
  if (isTab(route) || barred) {
    pages.value = [isTab(route) ? tabPage(route, query) : makePage(route, query, 0)]
    record(pages.value[0]!, 'replaceState')
  } else if (place !== undefined) {
    pages.value = [makePage(route, query, place)]
  } else {
    const home = tabPage(homeRoute)
    pages.value = [home]
    record(home, 'replaceState')
    push(route, query)
  }
}

/** For tests: once the browser has made every move of its history. */
export const atRest = () => steps

/** For tests: as if the app had never been opened. */
export function resetStack() {
  removeEventListener('popstate', onMove)
  close([...kept.value])
  pages.value = []
  tabs.clear()
  heldBack = undefined
}
