// Which pages need an account, and the page that waits while the user signs in.
import type { Query } from './address'
import type { Destination } from './query'
import { isTab, routes, type Route } from './routes'

let signedIn = () => true
let heldBack: Destination | undefined

/** Tells the framework how to find out whether somebody is signed in. */
export function guardPages(test: () => boolean) {
  signedIn = test
}

export const mayOpen = (route: Route) => !!routes[route].guest || signedIn()

/** By address a signed-out user gets the sign-in page in place of any tab. */
export const mayOpenByAddress = (route: Route) => (isTab(route) ? signedIn() : mayOpen(route))

/** The query is opened later as it is: one from outside must have passed `fromOutside`. */
export function holdBack(route: Route, query: Query) {
  if (!isTab(route)) heldBack = { route, query: { ...query } }
}

/** History entries store it, so that it survives a reload. */
export const peekHeldBack = () => heldBack

/** The page that the user wanted before signing in; it is returned only once. */
export function takeHeldBack() {
  const page = heldBack
  heldBack = undefined
  return page
}
