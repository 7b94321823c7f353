// Which pages need an account, and the page that waits while the user signs in.
import type { Kept, Wish } from './memory'
import type { Destination } from './query'
import { isTab, routes, type Route } from './routes'

/** A page belongs to whoever opened it: its query may hold an address, a password, an amount. */
export interface Owned {
  /** The user's Id; 0 for a visitor, whose pages anybody may take over. */
  owner?: number
}

export interface HeldBack extends Destination, Owned {
  /** What was typed and chosen on it. */
  kept?: Kept
  /** By these it goes on picking for a page below it, and that one finds the pick; absent if it was never open. */
  key?: string
  wishes?: Wish[]
  /** The page that a step back led to; it opens below. */
  from?: HeldBack
}

let findUser = () => 0
let heldBack: HeldBack | undefined

/** Tells the framework how to find out who is signed in: an Id, or 0. */
export function guardPages(find: () => number) {
  findUser = find
}

export const currentUser = () => findUser()
export const isMine = ({ owner }: Owned) => !owner || owner === findUser()

export const mayOpen = (route: Route) => !!routes[route].guest || !!findUser()

/** By address a signed-out user gets the sign-in page in place of any tab. */
export const mayOpenByAddress = (route: Route) => (isTab(route) ? !!findUser() : mayOpen(route))

/** The query is opened later as it is: one from outside must have passed `fromOutside`. */
export function holdBack(page?: HeldBack) {
  heldBack = page && !isTab(page.route) ? page : undefined
}

/** History entries store it, so that it survives a reload. */
export const peekHeldBack = () => heldBack

/** The page that the user wanted before signing in; it is returned only once, and never to another user. */
export function takeHeldBack() {
  const page = heldBack
  heldBack = undefined
  return page && isMine(page) ? page : undefined
}
