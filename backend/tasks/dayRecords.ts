// What a user did and took on one day. The logs are texts of digits, one a step.
import { round2, timeNow, today, type Db } from '../core/db'
import { book } from '../wallet/ledger'
import { subsidyFrom } from '@/api/tasks'
import type { User } from '../account/userRecords'

interface Day {
  UserId: number
  /** "2026-05-01" */
  date: string
  LingquLog: string
  QiandaoLog: string
  MiniLingquLog: string
  /** Clock-ins in the platform's mini program, out of 5. */
  MiJihuo: number
  /** Clock-ins in the app before and after noon, out of 5 each. */
  clockIns: [number, number]
  /** The ten-minute video task is done. */
  IsMyFriend: boolean
  /** Points left for group sends, once some were spent or earned. */
  sendQuota?: number
  startUpSubsidyTaken?: boolean
  consumptionSubsidyTaken?: boolean
  /** The task slots whose offers were rewarded. */
  offersTaken?: string[]
  /** The goods whose gifts the earn centre has promised: another takes the place of one that sells out. */
  offered?: number[]
}

export const dayTables = () => ({
  days: [] as Day[],
})

/** The user's present day. */
export function dayOf(db: Db, { Id }: User): Day {
  const date = today(db)
  const known = db.days.find((day) => day.UserId === Id && day.date === date)
  if (known) return known
  const logs = { LingquLog: '0', QiandaoLog: '0', MiniLingquLog: '0' }
  const day: Day = { UserId: Id, date, ...logs, MiJihuo: 0, clockIns: [0, 0], IsMyFriend: false }
  db.days.push(day)
  return day
}

/** The month's points, which begin at 0 in each month. */
export function monthPointsOf(db: Db, user: User): number {
  const pointsMonth = today(db).slice(0, 'YYYY-MM'.length)
  if (user.pointsMonth && user.pointsMonth !== pointsMonth) user.monthPoints = 0
  user.pointsMonth = pointsMonth
  return user.monthPoints
}

/** Consumption subsidy. The month's points are the part of it that can't be claimed. */
export function earnSubsidy(db: Db, user: User, amount: number, title: string) {
  const points = monthPointsOf(db, user)
  if (points < subsidyFrom) user.monthPoints = round2(points + amount)
  book(db, user, 'SDevote_integral', amount, title)
}

export const hasClockedIn = (db: Db, user: User) => dayOf(db, user).clockIns.some(Boolean)

/** The platform's `IsJihuo`: the start-up subsidy can be claimed now. */
export const mayClaimSubsidy = (db: Db, user: User) =>
  hasClockedIn(db, user) && !dayOf(db, user).startUpSubsidyTaken

/** Before noon 0, after it 1: the half day that clock-ins count for. */
export const halfDay = (db: Db): 0 | 1 => (timeNow(db).slice(11) < '12' ? 0 : 1)
