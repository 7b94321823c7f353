// What a topic file consists of: endpoints, and what it adds to orders, start data and /backstage.
import type { Db } from './db'
import type { Fields } from './fields'
import type { OrderKind, Order } from './orderRecords'
import type { User } from './userRecords'

/** `Result` true, an empty `Info` and `ServerTime` are added to every record. */
export type Reply = object | number | string | void

type Endpoint<Who> = (db: Db, user: Who, request: Fields, token: string) => Reply
interface ForAll {
  forAll: Endpoint<User | undefined>
}

export interface Topic {
  /** From "Controller/Action" to its function; without `open` around it, it needs a sign-in. */
  endpoints?: Record<string, Endpoint<User> | ForAll>
  /** What a paid order of a kind brings about, once. */
  settled?: Partial<Record<OrderKind, (db: Db, order: Order, payer: User) => void>>
  /** Buttons of /backstage. */
  backstage?: StaffAction[]
  start?: (db: Db) => void
}

/** A step of somebody who has no page in the app: a button for each case that waits for it. */
export interface StaffAction {
  group: '平台' | '商家、快递员' | '其他用户' | '开关'
  title: string
  /** What it can be done to now; a switch has one case. */
  cases: (db: Db) => { id: string | number; about: string }[]
  run: (db: Db, id: string) => void
}

/** An endpoint that answers visitors too. */
export const open = (forAll: ForAll['forAll']): ForAll => ({ forAll })

export class Refusal extends Error {
  constructor(
    info: string,
    readonly extra: object = {},
  ) {
    super(info)
  }
}

/** Ends the call: nothing that it changed stays, and the user reads `info`. */
export function refuse(info: string, extra?: object): never {
  throw new Refusal(info, extra)
}

/** The asked page of `rows`, newest first when they are sorted so. Some searches write `pageSize`. */
export function page<T>(rows: T[], request: Fields): { rows: T[]; TotalPage: number } {
  const size = Math.max(1, Number(request.PageSize ?? request.pageSize) || 20)
  const first = (Math.max(1, Number(request.PageIndex) || 1) - 1) * size
  return { rows: rows.slice(first, first + size), TotalPage: Math.ceil(rows.length / size) }
}
