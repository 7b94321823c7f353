// What a topic file consists of: endpoints, and what it adds to orders, start data and /backstage.
import type { Answers, Path, Takes } from '@/api'
import type { Envelope } from '@/api/reply'
import type { User } from '../account/userRecords'
import type { Db } from './db'
import type { Fields } from './fields'

/** A record, to which `Result` true and `ServerTime` are added, or a bare value. */
export type Reply = object | number | string | void

/** Takes the place of `Result`; JSON leaves a symbol out. */
const absent: unique symbol = Symbol('no Result')

type KeysOf<T> = T extends unknown ? keyof T : never

/** The fields that the contract names, with values that are still to be checked (`fields.ts`). */
export type Sent<P extends Path> = { [Key in KeysOf<Takes<P>>]?: unknown }

type Payload<A> = Omit<A, 'Result'> & Envelope & { Result?: boolean }

/** What the contract asks an endpoint to return. */
type Returned<A> = 'Result' extends keyof A
  ? Payload<A> | (object extends Omit<A, 'Result'> ? void : never)
  : A extends object
    ? A & { Result: typeof absent }
    : A

export type Handler<Who, Request = Fields, Answer = Reply> = (
  db: Db,
  user: Who,
  request: Request,
  token: string,
) => Answer

export type Endpoint<Request = Fields, Answer = Reply> =
  Handler<User, Request, Answer> | { forAll: Handler<User | undefined, Request, Answer> }

export interface Topic {
  /** The topic's empty tables; see `Db`. */
  tables?: () => Partial<Db>
  /** From "Controller/Action" to its function; without `open` around it, it needs a sign-in. */
  endpoints?: { [P in Path]?: Endpoint<Sent<P>, Returned<Answers<P>>> }
  settled?: Db['settled']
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
export const open = <Request, Answer>(forAll: Handler<User | undefined, Request, Answer>) => ({ forAll })

/** The reply of an endpoint to which the platform sends no `Result`. */
export const noResult = <Payload extends object>(payload: Payload): Payload & { Result: typeof absent } => ({
  ...payload,
  Result: absent,
})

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
