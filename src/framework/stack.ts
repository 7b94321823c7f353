// The stack of open pages, kept in step with the browser's history. Covered pages stay as they were left.
import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { readAddress, type Query } from './address'
import { painted } from './frame'
import { covers } from './cover'
import {
  awaitTouch,
  currentEntry,
  keepSpare,
  move,
  moveSilently,
  watchHistory,
  writeEntry,
  type Entry,
} from './history'
import { forget, forgetPages, type Kept, type Wish } from './memory'
import { makePage, type Origin, type Page } from './pageRecord'
import { fromOutside, type Destination } from './query'
import { homeRoute, isRoute, isTab, signInRoute, type Route } from './routes'
import { holdBack, isMine, mayOpenByAddress, peekHeldBack, takeHeldBack, type HeldBack } from './signInGuard'
import { overlay, showNone } from './toast'

/** The stack, the page in front last. */
export const pages = shallowRef<Page[]>([])
const tabs = shallowReactive(new Map<Route, Page>())

export const top = computed(() => pages.value.at(-1))
/** The page that a step back shows. */
export const beneath = computed(() => pages.value.at(-2))
/** The mask that covers the app. One that a dialog lies above waits until that is answered. */
export const mask = computed(() =>
  overlay.masks.findLast((one) => !top.value?.dialogs.some(({ above }) => above.includes(one))),
)
/** The tab at the bottom of the stack; it stays the current one while pages cover it. */
export const currentTab = computed(() => pages.value.find((page) => isTab(page.route))?.route)

/** All pages that are kept alive: visited tabs, and the stack above them. */
export const alive = computed(() => [...tabs.values(), ...pages.value.filter((page) => !isTab(page.route))])

/** Closed, and out of view: it is taken apart once the page under it is painted. */
export const leaving = shallowRef<Page>()
/** All that is part of the document. */
export const built = computed(() => (leaving.value ? [...alive.value, leaving.value] : alive.value))

function tabPage(route: Route, query: Query = {}, origin?: Origin): Page {
  const page = tabs.get(route) ?? makePage(route, query, 0, origin)
  tabs.set(route, page)
  return page
}

/** A tab is always the first page. */
const pageAt = (depth: number, route: Route, query: Query, origin?: Origin) =>
  isTab(route) ? tabPage(route, query, origin) : makePage(route, query, depth, origin)

export function setScroller(page: Page, scroller: HTMLElement | undefined) {
  page.scroller = scroller
}

export const record = (page: Page, how: 'pushState' | 'replaceState') =>
  writeEntry(how, page, () => ({
    place: page.depth,
    owner: page.owner,
    key: page.key,
    wishes: page.wishes,
    from: page.from,
    heldBack: peekHeldBack(),
  }))

// -- moves

export const depthAbove = () => (top.value?.depth ?? -1) + 1

/** `wish`: what the page in front waits for; `from`: that page as it stands. */
export function push(route: Route, query: Query, wish?: Wish, from?: HeldBack) {
  const wishes = [top.value?.wishes ?? [], wish ?? []].flat()
  const page = makePage(route, query, depthAbove(), { wishes, from })
  pages.value = [...pages.value, page]
  record(page, 'pushState')
}

/** A step back right after it was meant for the old page: it would close a success page before it was seen. */
let replacedAt = -Infinity

export function replace(route: Route, query: Query) {
  const old = top.value
  if (!old || isTab(old.route)) return push(route, query)
  const page = makePage(route, query, old.depth, { wishes: old.wishes, from: old.from })
  pages.value = [...pages.value.slice(0, -1), page]
  close([old])
  record(page, 'replaceState')
  replacedAt = performance.now()
}

export function switchTab(route: Route) {
  restart(tabPage(route))
}

export function relaunch(route: Route, query: Query, kept?: Kept) {
  close([...tabs.values()])
  tabs.clear()
  restart(pageAt(0, route, query, { kept }))
}

/** The page takes the place of the app's first entry; a reloaded one keeps its own. For `from`, see `moveSilently`. */
function restart(page: Page, from?: number) {
  const old = pages.value
  pages.value = [page]
  close(old.filter((other) => !isTab(other.route)))
  moveSilently(page.depth, from)
  record(page, 'replaceState')
  keepSpare(coversFirst.value)
}

export function back() {
  const depth = (top.value?.depth ?? 0) - 1
  if (depth < 0) {
    if (!top.value || !isTab(top.value.route)) switchTab(homeRoute)
    return
  }
  const known = pages.value.some((page) => page.depth === depth)
  if (known) {
    closeAbove(depth)
    moveSilently(depth)
  } else {
    move(-1) // a page from before a reload: only its history entry knows it
  }
}

function closeAbove(depth: number) {
  const gone = pages.value.filter((page) => page.depth > depth)
  if (!gone.length) return
  const last = gone.at(-1)
  leaving.value = last
  void painted().then(() => leaving.value === last && (leaving.value = undefined))
  pages.value = pages.value.filter((page) => page.depth <= depth)
  close(gone)
}

function close(gone: Page[]) {
  gone.forEach(forget)
  end(gone)
}

/** Dialogs of a closed page answer `undefined`. */
function end(gone: Page[]) {
  for (const page of gone) {
    for (const dialog of [...page.dialogs]) dialog.answer()
    for (const run of [...page.onClose]) run()
  }
}

/**
 * Whether a step back is refused: a dialog closes instead, or the page has a reason to stay. It is also
 * refused under a loading mask, as the request may end by going back itself, which would close two pages.
 */
function stays(page: Page): boolean {
  const covering = covers.at(-1)
  covering?.()
  return !!covering || !!mask.value || [...page.onBack].reverse().some((keeps) => keeps())
}

const isTooSoon = () => performance.now() - replacedAt < 500

/** The user taps the back arrow of a page. */
export function leave() {
  if (top.value && !stays(top.value) && !isTooSoon()) back()
}

// -- addresses

/** Something is open over the app's first page that a step back closes. */
const coversFirst = computed(() => top.value?.depth === 0 && top.value.onBack.size + covers.length > 0)

/** The user moved: the back key, the browser's buttons, an edited address. */
function onMove(leftSpare: number) {
  const entry = currentEntry()
  const depth = entry?.place
  const old = top.value
  const above = depthAbove()
  if (depth !== undefined) {
    if (old && depth < old.depth + leftSpare && (stays(old) || isTooSoon())) {
      return moveSilently(old.depth + leftSpare)
    }
    closeAbove(depth)
    if (top.value?.depth === depth) {
      // The browser's forward button leads back to a spare entry.
      if (!coversFirst.value) keepSpare(false)
      return
    }
  }
  const { route, query } = addressed(entry)
  // An edited address adds an entry, and a tab is always the first.
  if (!entry && isTab(route)) return restart(tabPage(route), above + leftSpare)
  const page = pageAt(depth ?? above, route, isTab(route) ? {} : query, { entry })
  pages.value = isTab(route) ? [page] : [...pages.value, page]
  record(page, 'replaceState')
}

/** The page that the address names, or the sign-in page if the user is `barred` from it. */
function addressed(entry?: Entry, trusted = false): Destination & { barred: boolean } {
  const { path, query: written } = readAddress(location.hash)
  const known = isRoute(path)
  if (path && !known) showNone('页面暂未开放')
  const route = known ? path : homeRoute
  const query = trusted || (entry && isMine(entry)) ? written : fromOutside(route, written)
  if (mayOpenByAddress(route)) return { route, query, barred: false }
  // The history entry names its user, and only that one gets the page back as it was.
  holdBack({ ...entry, route, query: entry ? written : query })
  return { route: signInRoute, query: {}, barred: true }
}

let stopWatching: (() => void) | undefined

/**
 * Opens the address that the app was started with; a page gets the home tab under it.
 * With `trustAddress` it keeps all its keys even though it is no history entry of the app.
 */
export function startStack(trustAddress: boolean) {
  const stops = [watchHistory(onMove), watch(coversFirst, keepSpare, { immediate: true })]
  stopWatching = () => stops.forEach((stop) => stop())
  const reloaded = currentEntry()
  holdBack(reloaded?.heldBack)
  if (reloaded && !isMine(reloaded)) forgetPages()
  const { route, query, barred } = addressed(reloaded, trustAddress)
  const isOnly = isTab(route) || barred || reloaded
  const depth = barred ? 0 : (reloaded?.place ?? 0)
  const first = isOnly ? pageAt(depth, route, query, { entry: reloaded }) : tabPage(homeRoute)
  // Until then the entry is the link's, so that a reload opens it again.
  if (!isOnly) awaitTouch()
  restart(first)
  if (isOnly) awaitTouch()
  else push(route, query)
}

/** For tests: as if the app had never been opened. */
export function resetStack() {
  stopWatching?.()
  end([...alive.value])
  pages.value = []
  leaving.value = undefined
  tabs.clear()
  covers.length = 0
  takeHeldBack()
}
