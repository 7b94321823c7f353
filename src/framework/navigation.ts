// Opening and leaving pages. Nothing here throws: a page that can't be opened gives a toast.
import { onBeforeMount, onScopeDispose } from 'vue'
import { readAddress, type Query } from './address'
import type { AppEvent, AppEvents } from './events'
import { rewriteAddress } from './history'
import { usePage } from './page'
import type { Picked, Wish } from './memory'
import type { Page } from './pageRecord'
import { keepPages, keptBy } from './picks'
import { asStrings, fromOutside, type Destination, type QueryOf } from './query'
import { isRoute, isTab, signInRoute, type Route } from './routes'
import { holdBack, mayOpen, type HeldBack } from './signInGuard'
import * as stack from './stack'
import { showNone } from './toast'

export type How = 'replace' | 'relaunch'

/**
 * Opens a page; a tab is switched to and takes no query. Each value arrives as a string.
 * The query counts as the app's own: links from outside go through `follow` or `readLink`.
 */
export function openPage<R extends Route>(route: R, query: NoInfer<QueryOf<R>> = {}, how?: How) {
  open(route, asStrings(query), how)
}

function open(route: Route, strings: Query, how?: How, wish?: Wish) {
  if (!mayOpen(route)) {
    const page = stack.top.value
    const stays = !how && page && !isTab(page.route) && page.route !== signInRoute && mayOpen(page.route)
    holdBack({ route, query: strings, from: stays ? asLeft(page) : undefined })
    return stack.relaunch(signInRoute, {})
  }
  if (how === 'relaunch') stack.relaunch(route, strings)
  else if (isTab(route)) stack.switchTab(route)
  else if (how === 'replace') stack.replace(route, strings)
  else {
    keepPages()
    stack.push(route, strings, wish)
  }
}

/** The page with what was typed on it, and those below it. */
function asLeft(page: Page): HeldBack {
  const { route, query, owner, key, wishes } = page
  const below = stack.pages.value[stack.pages.value.indexOf(page) - 1]
  const returns = below && !isTab(below.route) && below.route !== signInRoute
  const from = returns ? asLeft(below) : undefined
  return { route, query: { ...query }, owner, key, wishes, kept: keptBy(page), from }
}

/** For what only an account may do: after signing in the user is back on this page. */
export function signInFirst() {
  if (stack.top.value) holdBack(asLeft(stack.top.value))
  stack.relaunch(signInRoute, {})
}

/** All else that was typed is the user's own: a search, and the option and count of a goods, are not. */
const visitorsKeep = ['search', 'choice']

/** The session has ended. A page that any link could open stays, for a visitor; any other waits for its user. */
export function signInAgain() {
  const page = stack.top.value && asLeft(stack.top.value)
  const isPublic =
    page &&
    !isTab(page.route) &&
    mayOpen(page.route) &&
    Object.keys(page.kept ?? {}).every((name) => visitorsKeep.includes(name)) &&
    Object.keys(fromOutside(page.route, page.query)).length === Object.keys(page.query).length
  if (isPublic) stack.relaunch(page.route, page.query, page.kept)
  else signInFirst()
}

export const goBack = (pages = 1) => stack.back(pages)

/** For a page's own back arrow: like the back key. */
export const leavePage = stack.leave

/** The page in front stays, but a reload or the browser's forward button opens this one instead. */
export function reopenAs<R extends Route>(route: R, query: NoInfer<QueryOf<R>>) {
  rewriteAddress({ route, query: asStrings(query) })
}

/** The unfiltered query of a link or a scanned code. Pick single keys from it; never pass it on whole. */
export const getQuery = (text: string): Query => readAddress(text).query

/**
 * The page that a link from outside names, without the route's own keys.
 * The link is "/route?query", or a web address with that behind its "#".
 */
export function readLink(link: string): Destination | undefined {
  const { path, query } = readAddress(/^https?:/i.test(link) ? link.replace(/^[^#]*/, '') : link)
  return isRoute(path) ? { route: path, query: fromOutside(path, query) } : undefined
}

/** Follows a link from outside (a notice, a menu of the server). False if it names no page. */
export function follow(link: string, how?: How): boolean {
  const target = readLink(link)
  if (target) openPage(target.route, target.query, how)
  else showNone('页面暂未开放')
  return !!target
}

type Takers<Note> = { [Event in AppEvent]?: (value: AppEvents[Event], note: Note) => unknown }

/**
 * Lets another page pick or edit something. What that one sends with `emit` comes to the taker of this event, also when
 * either page was reloaded meanwhile. The `note` says what it is for. A page has one taker for each event.
 */
export function usePick<Note = undefined>(takers: Takers<Note>) {
  const page = usePage()
  const events = Object.keys(takers) as AppEvent[]
  const take = ({ event, value, note }: Picked) => takers[event]?.(value as never, note as Note)
  for (const event of events) page.takers.set(event, take)
  onScopeDispose(() => {
    for (const event of events) if (page.takers.get(event) === take) page.takers.delete(event)
  })
  // Once the whole setup is done: what is picked may change any of it.
  onBeforeMount(() => {
    const isOwn = ({ event }: Picked) => events.includes(event)
    const meanwhile = page.picked.filter(isOwn)
    page.picked = page.picked.filter((pick) => !isOwn(pick))
    meanwhile.forEach(take)
  })
  return <R extends Route>(route: R, query: NoInfer<QueryOf<R>> = {}, note?: Note) =>
    open(route, asStrings(query), undefined, { events, depth: page.depth, key: page.key, note })
}
