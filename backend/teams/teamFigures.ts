// Who is in whose team, and what members have earned: all worked out from inviters, orders and trades.
import type { MemberIncome } from '@/api/teamLists'
import type { User } from '../account/userRecords'
import { lastMonth, timeText, today, type Db } from '../core/db'
import { commissionOf } from '../orders/orderViews'
import { tradeProfits } from '../selling/standing'
import { dayLength, isPaid, promotedBy } from '../wallet/earnings'
import { sumOf } from '../wallet/payoutRecords'

export type InviterOf = (user: User) => number

export interface Team {
  direct: User[]
  indirect: User[]
  /** The direct members first. */
  all: User[]
}

export const directOf = (db: Db, { Id }: User, inviterOf: InviterOf) =>
  db.users.filter((user) => user.Id !== Id && inviterOf(user) === Id)

export function teamOf(db: Db, owner: User, inviterOf: InviterOf): Team {
  const direct = directOf(db, owner, inviterOf)
  // A set also visits what is added while it is walked, and ends a ring of inviters.
  const found = new Set(direct)
  for (const member of found)
    for (const invited of directOf(db, member, inviterOf)) if (invited !== owner) found.add(invited)
  const all = [...found]
  return { direct, indirect: all.slice(direct.length), all }
}

/** The first date of a period of this many days that ends today. Dates and times compare as texts. */
export const firstDayOf = (db: Db, days: number) => timeText(db.now() - (days - 1) * dayLength).slice(0, 10)

export const ordersOf = (db: Db, { Id }: User) =>
  db.orders.filter((order) => order.UserId === Id && isPaid(order))

/** The latest of registration, sign-in and order. */
export const lastActive = (db: Db, user: User) =>
  ordersOf(db, user)
    .map(({ CreateTime }) => CreateTime)
    .reduce((last, time) => (time > last ? time : last), user.lastSignIn ?? user.createTime)

/** Commissions and the profits of trades. */
export function incomesOf(db: Db, user: User): Record<MemberIncome, number> {
  const commissions = promotedBy(db, user)
    .filter(isPaid)
    .map((order) => ({ time: order.PayTime, amount: commissionOf(order) }))
  const earned = [...commissions, ...tradeProfits(db, user)]
  const sum = (counts: (time: string) => boolean) =>
    sumOf(earned, ({ time, amount }) => (counts(time) ? amount : 0))
  return {
    AllPrice: sum(() => true),
    DayPrice: sum((time) => time >= today(db)),
    sevenprice: sum((time) => time >= firstDayOf(db, 7)),
    benyuenprice: sum((time) => time.startsWith(today(db).slice(0, 7))),
    shangyueprice: sum((time) => time.startsWith(lastMonth(db))),
  }
}
