// Opening and leaving pages. Nothing here throws: a page that can't be opened gives a toast.
import { readAddress, type Query } from './address'
import type { Wish } from './memory'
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
 * The query counts as the app's own: links from outside go through `follow` or `readLink`. For a `wish`, see `usePick`.
 */
export function openPage<R extends Route>(route: R, query: NoInfer<QueryOf<R>> = {}, how?: How, wish?: Wish) {
  open(route, asStrings(query), how, wish)
}

function open(route: Route, strings: Query, how?: How, wish?: Wish) {
  if (!mayOpen(route)) {
    const page = stack.top.value
    const stays = !how && page && mayOpen(page.route)
    return askToSignIn({ route, query: strings, from: stays ? asLeft(page) : undefined }, stays)
  }
  if (how === 'relaunch') stack.relaunch(route, strings)
  else if (isTab(route)) stack.switchTab(route)
  else if (how === 'replace') stack.replace(route, strings)
  else {
    keepPages()
    stack.push(route, strings, wish, asLeft(stack.top.value))
  }
}

/** The page with what was typed on it, and those below it. After a reload only its record knows these. */
function asLeft(page?: Page): HeldBack | undefined {
  if (!page || isTab(page.route) || page.route === signInRoute) return undefined
  const { owner, depth, key, wishes, instead: { route, query } = page } = page
  const below = stack.pages.value.find((other) => other.depth === depth - 1)
  const from = below ? asLeft(below) : page.from
  return { route, query: { ...query }, owner, key, wishes, kept: keptBy(page), from }
}

/** `stays`: the page in front is one for visitors, and a step back leads to it again. */
function askToSignIn(wanted: HeldBack | undefined, stays: boolean | undefined) {
  const isAsked = stack.top.value?.route === signInRoute
  if (wanted || !isAsked) holdBack(wanted)
  if (isAsked) return
  showNone('请先登录')
  if (!stays) return stack.relaunch(signInRoute, {})
  keepPages()
  stack.push(signInRoute, {})
}

/** For what only an account may do: after signing in the user is back on this page. */
export function signInFirst() {
  const page = stack.top.value
  askToSignIn(asLeft(page), page && mayOpen(page.route))
}

/** All else that was typed is the user's own: a search, and the option and count of a goods, are not. */
const visitorsKeep = ['search', 'choice']

/** The session has ended. A page that any link could open stays, for a visitor; any other waits for its user. */
export function signInAgain() {
  const page = asLeft(stack.top.value)
  const isPublic =
    page &&
    mayOpen(page.route) &&
    Object.keys(page.kept ?? {}).every((name) => visitorsKeep.includes(name)) &&
    Object.keys(fromOutside(page.route, page.query)).length === Object.keys(page.query).length
  if (isPublic) stack.relaunch(page.route, page.query, page.kept)
  else {
    holdBack(page)
    stack.relaunch(signInRoute, {})
  }
}

export const goBack = () => stack.back()

/** For a page's own back arrow: like the back key. */
export const leavePage = stack.leave

/** The unfiltered query of a link or a scanned code. Pick single keys from it; never pass it on whole. */
export const getQuery = (text: string): Query => readAddress(text).query

/** The page that a link names: "/route?query", or a web address with that behind its "#". */
function readRoute(link: string): Destination | undefined {
  const { path, query } = readAddress(/^https?:/i.test(link) ? link.replace(/^[^#]*/, '') : link)
  return isRoute(path) ? { route: path, query } : undefined
}

/** The page that a link from outside names, without the route's own keys. */
export function readLink(link: string): Destination | undefined {
  const target = readRoute(link)
  return target && { ...target, query: fromOutside(target.route, target.query) }
}

function visit(target: Destination | undefined, how?: How): boolean {
  if (target) openPage(target.route, target.query, how)
  else showNone('页面暂未开放')
  return !!target
}

/** Follows a link from outside: a scanned code, a rich text, a push, a merchant's banner. False if it names no page. */
export const follow = (link: string, how?: How) => visit(readLink(link), how)

/** Opens what an entry of the platform itself names, with the route's own keys: a menu, a notice, an advertisement. */
export function followMenu(link: string, how?: How) {
  const target = readRoute(link)
  // It would pay the order as soon as its page opens.
  delete target?.query.paytype
  visit(target, how)
}
