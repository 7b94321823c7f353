// The stack of open pages, kept in step with the browser's history. Covered pages stay as they were left.
import { computed, reactive, shallowReactive, shallowRef, type Component } from 'vue'
import { readAddress, type Query } from './address'
import { currentEntry, move, moveSilently, watchHistory, writeEntry } from './history'
import { isPhoneViewOpen } from './phoneView'
import { fromOutside, type Destination } from './query'
import { homeRoute, isRoute, isTab, routes, signInRoute, type Route } from './routes'
import { holdBack, mayOpenByAddress, peekHeldBack, takeHeldBack } from './signInGuard'
import { overlay, showNone } from './toast'

interface Dialog {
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
  /** The number of history entries between this page's and the app's first. */
  depth: number
  dialogs: Dialog[]
  /** Run each time the page comes to the front. */
  onShow: Set<() => void>
  onPullDown: Set<() => unknown>
  /** Asked on a step back, the latest first; one that returns true keeps the page open. */
  onBack: Set<() => boolean>
  scroller?: HTMLElement
}

const pages = shallowRef<Page[]>([])
const tabs = shallowReactive(new Map<Route, Page>())

export const top = computed(() => pages.value.at(-1))
/** The tab at the bottom of the stack; it stays the current one while pages cover it. */
export const currentTab = computed(() => pages.value.find((page) => isTab(page.route))?.route)
/** All pages that are kept alive: visited tabs, then the stack above them. */
export const kept = computed(() => [...tabs.values(), ...pages.value.filter((page) => !isTab(page.route))])

let lastKey = 0

function makePage(route: Route, query: Query, depth: number): Page {
  return reactive({
    key: ++lastKey,
    route,
    query,
    title: routes[route].title ?? '柚栈',
    depth,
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

const record = (page: Page, how: 'pushState' | 'replaceState') =>
  writeEntry(how, page, () => ({ place: page.depth, heldBack: peekHeldBack() }))

// -- moves

export function push(route: Route, query: Query) {
  const page = makePage(route, query, (top.value?.depth ?? -1) + 1)
  pages.value = [...pages.value, page]
  record(page, 'pushState')
}

export function replace(route: Route, query: Query) {
  const old = top.value
  if (!old || isTab(old.route)) return push(route, query)
  const page = makePage(route, query, old.depth)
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
  const depth = top.value?.depth ?? 0
  pages.value = [page]
  close(old.filter((other) => !isTab(other.route)))
  moveSilently(-depth)
  record(page, 'replaceState')
}

export function back(count = 1) {
  const depth = (top.value?.depth ?? 0) - count
  if (depth < 0) {
    if (!top.value || !isTab(top.value.route)) switchTab(homeRoute)
    return
  }
  const known = pages.value.some((page) => page.depth === depth)
  if (known) {
    closeAbove(depth)
    moveSilently(-count)
  } else {
    move(-count) // a page from before a reload: only its history entry knows it
  }
}

function closeAbove(depth: number) {
  const gone = pages.value.filter((page) => page.depth > depth)
  pages.value = pages.value.filter((page) => page.depth <= depth)
  close(gone)
}

/** Dialogs of a closed page answer `undefined`. */
function close(gone: Page[]) {
  for (const page of gone) for (const dialog of [...page.dialogs]) dialog.answer()
}

/**
 * Whether a step back is refused: a dialog closes instead, or the page has a reason to stay. It is also
 * refused under a loading mask, as the request may end by going back itself, which would close two pages.
 */
const stays = (page: Page) =>
  !!overlay.masks.length || isPhoneViewOpen() || [...page.onBack].reverse().some((keeps) => keeps())

/** The user taps the back arrow of a page. */
export function leave() {
  if (top.value && !stays(top.value)) back()
}

// -- addresses

/** The user moved: the back key, the browser's buttons, an edited address. */
function onMove() {
  const depth = currentEntry()?.place
  const old = top.value
  if (depth !== undefined) {
    if (old && depth < old.depth && stays(old)) return moveSilently(old.depth - depth)
    closeAbove(depth)
    if (top.value?.depth === depth) return
  }
  const { route, query } = addressed(depth !== undefined)
  const page = isTab(route) ? tabPage(route) : makePage(route, query, depth ?? (old?.depth ?? -1) + 1)
  pages.value = isTab(route) ? [page] : [...pages.value, page]
  record(page, 'replaceState')
}

/** The page that the address names, or the sign-in page if the user is `barred` from it. */
function addressed(isOwn: boolean): Destination & { barred: boolean } {
  const { path, query: written } = readAddress(location.hash)
  const known = isRoute(path)
  if (path && !known) showNone('页面暂未开放')
  const route = known ? path : homeRoute
  const query = isOwn ? written : fromOutside(route, written)
  if (mayOpenByAddress(route)) return { route, query, barred: false }
  holdBack(route, query)
  return { route: signInRoute, query: {}, barred: true }
}

let stopWatching: (() => void) | undefined

/**
 * Opens the address that the app was started with; a page gets the home tab under it.
 * With `trustAddress` it keeps all its keys even though it is no history entry of the app.
 */
export function startStack(trustAddress: boolean) {
  stopWatching = watchHistory(onMove)
  const reloaded = currentEntry()
  if (reloaded?.heldBack) holdBack(reloaded.heldBack.route, reloaded.heldBack.query)
  const { route, query, barred } = addressed(trustAddress || !!reloaded)
  if (isTab(route) || barred) {
    pages.value = [isTab(route) ? tabPage(route, query) : makePage(route, query, 0)]
    record(pages.value[0]!, 'replaceState')
  } else if (reloaded) {
    pages.value = [makePage(route, query, reloaded.place)]
  } else {
    const home = tabPage(homeRoute)
    pages.value = [home]
    record(home, 'replaceState')
    push(route, query)
  }
}

/** For tests: as if the app had never been opened. */
export function resetStack() {
  stopWatching?.()
  close([...kept.value])
  pages.value = []
  tabs.clear()
  takeHeldBack()
}
