// The query keys that the route table gives a page, as types, and the filter for links from outside.
import type { Query } from './address'
import type { Codes, CodeText } from './codes'
import { routes, type Route, type RouteTable } from './routes'

/** Who sent a link, and for which merchant: any link may carry these (see `launch.ts`). */
const launchKeys = [
  'shareid',
  'merchid',
  'sid',
  'uid',
  'from_id',
  'movieuid',
  'scene',
  'q',
  'qrCode',
  'custom_params',
] as const

type Listed<Entry, List extends string> =
  Entry extends Record<List, readonly (infer Key extends string)[]> ? Key : never

export type OwnKey<R extends Route> = Listed<RouteTable[R], 'ownKeys'>
export type LinkKey<R extends Route> = Listed<RouteTable[R], 'keys'> | (typeof launchKeys)[number]
export type QueryKey<R extends Route> = LinkKey<R> | OwnKey<R>

type Value = string | number | boolean | undefined | null

// A key that carries a code takes only that; every other key takes any text or number.
type Given<R, Key> = R extends keyof Codes
  ? Key extends keyof Codes[R]
    ? Codes[R][Key] | CodeText<Codes[R][Key]> | undefined | null
    : Value
  : Value
type Arrived<R, Key> = R extends keyof Codes
  ? Key extends keyof Codes[R]
    ? CodeText<Codes[R][Key]>
    : string
  : string

/** What one of the app's pages may hand to this route. */
export type QueryOf<R extends Route> = { [Key in QueryKey<R>]?: Given<R, Key> }
/** What a link to this route may carry. */
export type LinkQuery<R extends Route> = { [Key in LinkKey<R>]?: Given<R, Key> }
/** What the page gets. */
export type ArrivedQuery<R extends Route> = { [Key in QueryKey<R>]?: Arrived<R, Key> }

type Unlisted = {
  [R in keyof Codes]: R extends Route ? Exclude<keyof Codes[R], QueryKey<R>> : R
}[keyof Codes]
type None<Keys extends never> = Keys
/** Fails to compile when `Codes` names a page or a key that the route table lacks. */
export type CodesAreListed = None<Unlisted>

/** The arguments of `openPage`, for tables of entries: `[text: string, ...Target][]`. */
export type Target = { [R in Route]: [route: R, query?: QueryOf<R>] }[Route]
/** A page as a shared link names it. */
export type Link = { [R in Route]: { route: R; query?: LinkQuery<R> } }[Route]

/** A page with its query as it arrives: every value is a string. */
export interface Destination {
  route: Route
  query: Query
}

export function asStrings(query: Record<string, Value>): Query {
  const given = Object.entries(query).filter(([, value]) => value !== undefined && value !== null)
  return Object.fromEntries(given.map(([key, value]) => [key, String(value)]))
}

/** Keeps only what a link from outside may carry. An own key is dropped even if it is a launch key too. */
export function fromOutside(route: Route, query: Query): Query {
  const { keys = [], ownKeys = [] } = routes[route]
  const allowed = [...keys, ...launchKeys].filter((key) => !ownKeys.includes(key))
  return Object.fromEntries(Object.entries(query).filter(([key]) => allowed.includes(key)))
}
