// The deposit of a reservation comes back to whoever orders and pays within an hour, and when the owner closes the zone.
import type { User } from '../account/userRecords'
import { byId, momentOf, today, type Db } from '../core/db'
import { book } from '../wallet/ledger'
import { inZone, type Reservation, type ZoneKey } from './sellingRecords'

const hour = 3_600_000

/** `opens`: when the zone has something to buy. The hour of those who reserve earlier begins then. */
export function reserve(db: Db, user: User, key: ZoneKey, amount: number, title: string, opens: string) {
  book(db, user, 'Frozen_balance', -amount, `${title}预约订金`)
  const deposit = { amount, until: Math.max(db.now(), momentOf(`${today(db)}T${opens}`)) + hour }
  db.reservations.push({ ...key, UserId: user.Id, date: today(db), deposit })
}

function payBack(db: Db, reservation: Reservation) {
  const { UserId, deposit } = reservation
  const user = byId(db.users, UserId)
  if (user && deposit && deposit.until >= db.now())
    book(db, user, 'Frozen_balance', deposit.amount, '预约订金退还')
  delete reservation.deposit
}

export const returnDeposit = (db: Db, buyer: number, zone: ZoneKey) =>
  db.reservations
    .filter((row) => row.UserId === buyer && inZone(row, zone))
    .forEach((row) => payBack(db, row))

export function cancelReservations(db: Db, zone: ZoneKey) {
  const cancelled = db.reservations.filter((row) => inZone(row, zone) && row.date === today(db))
  for (const row of cancelled) payBack(db, row)
  db.reservations = db.reservations.filter((row) => !cancelled.includes(row))
}
