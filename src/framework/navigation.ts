// Opening and leaving pages. Nothing here throws: what can't be opened is told to the user.
import { readAddress, type Query } from './address'
import { listen } from './events'
import { isRoute, routes, signInRoute, type Route } from './routes'
import * as stack from './stack'
import { showToast } from './toast'

export type QueryValues = Record<string, string | number | boolean | undefined | null>
type How = 'replace' | 'relaunch'

let signedIn = () => true

/** Tells the framework who may open the pages that need an account. */
export function guardPages(test: () => boolean) {
  signedIn = test
}

export const mayOpen = (route: Route) => !!routes[route].guest || signedIn()

/** Opens a page; a tab is switched to and takes no query. Each value arrives as the text it was. */
export function openPage(route: Route, query: QueryValues = {}, how?: How) {
  if (!stack.isBuilt(route)) return showToast('页面暂未开放')
  const texts: Query = {}
  for (const [key, value] of Object.entries(query)) {
    if (value !== undefined && value !== null) texts[key] = String(value)
  }
  if (!mayOpen(route)) {
    stack.holdBack(route, texts)
    return stack.relaunch(signInRoute, {})
  }
  if (how === 'relaunch') stack.relaunch(route, texts)
  else if (stack.isTab(route)) stack.switchTab(route)
  else if (how === 'replace') stack.replace(route, texts)
  else stack.push(route, texts)
}

/** For what only an account may do: after signing in the user is back on this page. */
export function signInFirst() {
  const page = stack.top.value
  if (page) stack.holdBack(page.route, page.query)
  stack.relaunch(signInRoute, {})
}

export const goBack = (pages = 1) => stack.back(pages)

/** For a page's own back arrow: like the back key. */
export const leavePage = stack.leave

/** For a page that must not begin anew after a reload: what the browser opens then in its place. */
export const reopenAs = stack.reopenAs

/** The query of a link or a scanned code; empty where there is none. */
export const getQuery = (text: string): Query => readAddress(text).query

/** The page that a text from outside names: "/route?query", or a web link whose part behind "#" is one. */
export function readLink(link: string): { route: Route; query: Query } | undefined {
  const { path, query } = readAddress(/^https?:/i.test(link) ? link.replace(/^[^#]*/, '') : link)
  return isRoute(path) ? { route: path, query } : undefined
}

/** Follows a link that came from outside (a notice, a menu of the server). False: it names no page. */
export function follow(link: string, how?: How): boolean {
  const target = readLink(link)
  if (target) openPage(target.route, target.query, how)
  else showToast('页面暂未开放')
  return !!target
}

/**
 * Opens a picker or editor and waits for the event that it answers with;
 * nothing when the user just comes back.
 */
export function openForResult<T>(route: Route, query: QueryValues, event: string): Promise<T | undefined> {
  const opener = stack.top.value
  return new Promise((resolve) => {
    const done = (value?: T) => {
      forget()
      opener?.onShow.delete(cameBack)
      resolve(value)
    }
    const forget = listen(event, (value) => done(value as T))
    const cameBack = () => done()
    opener?.onShow.add(cameBack)
    openPage(route, query)
  })
}
