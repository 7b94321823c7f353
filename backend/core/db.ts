// The one record that holds everything, and the small tools that every topic uses on it.
import type { User } from '../account/userRecords'
import type { Order, OrderKind } from '../orders/orderRecords'

/** Each topic adds its tables to this interface in its `index.ts`. */
export interface Db {
  /** Milliseconds since 1970; tests may set it. */
  now: () => number
  /** Runs once for each paid order, by its kind; "any" follows for all kinds. */
  settled: Partial<Record<OrderKind | 'any', (db: Db, order: Order, payer: User) => void>>
}

/** Appends the row with the next `Id` of its table. */
export function add<T extends { Id: number }>(rows: T[], row: Omit<T, 'Id'>): T {
  const Id = rows.reduce((last, { Id }) => Math.max(last, Id), 0) + 1
  const added = { ...row, Id } as T
  rows.push(added)
  return added
}

export const byId = <T extends { Id: number }>(rows: T[], Id: number): T | undefined =>
  rows.find((row) => row.Id === Id)

/** A moment as the platform writes it: "2026-05-01T08:03:09", by China's clock and without a zone. */
export const timeText = (moment: number) => new Date(moment + 8 * 3_600_000).toISOString().slice(0, 19)
/** And back; also with a blank before the time. */
export const momentOf = (time: string) => Date.parse(`${time.replace(' ', 'T')}+08:00`)

export const timeNow = (db: Db) => timeText(db.now())
/** "2026-05-01" */
export const today = (db: Db) => timeNow(db).slice(0, 10)
/** "2026-04" */
export const lastMonth = (db: Db) => timeText(momentOf(`${today(db).slice(0, 8)}01T00:00`) - 1).slice(0, 7)

/** Whole fen. */
export const round2 = (amount: number) => Math.round(Number((amount * 100).toPrecision(15))) / 100

const isPlain = (value: unknown): value is object =>
  Array.isArray(value) || Object.getPrototypeOf(value ?? 0) === Object.prototype

/** Takes a deep snapshot; the returned function restores it into the same objects. */
export function remember(kept: object): () => void {
  const fields = { ...kept }
  const inner = Object.values(fields).filter(isPlain).map(remember)
  return () => {
    if (Array.isArray(kept)) kept.length = 0
    else for (const key of Object.keys(kept)) if (!(key in fields)) Reflect.deleteProperty(kept, key)
    Object.assign(kept, fields)
    for (const bringBack of inner) bringBack()
  }
}
