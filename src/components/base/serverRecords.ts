// What the server's records say of something that was sent and not answered.
import { subtract } from '@/rules/money'

/** What the server shows; a part that can't be read is missing. */
export interface ServerRecords<Id> {
  /** The entries that look like what is sent, in any order. */
  ids?: Id[]
  /** What it is paid from. */
  balance?: number
}

/** The record that was made, if it has an `Id`; `missing` when none was, `unread` when that can't be told. */
export type Finding<Id> = { Id?: Id } | 'missing' | 'unread'

/** Compares the records from before the sending with those of now. `spent` is by how much it lowers the balance. */
export function findSent<Id>(before: ServerRecords<Id>, now: ServerRecords<Id>, spent?: number): Finding<Id> {
  // Some records have nothing but their time, so two of them may be alike.
  const known = [...(before.ids ?? [])]
  const Id = (before.ids && now.ids)?.find((one) => {
    const at = known.indexOf(one)
    if (at >= 0) known.splice(at, 1)
    return at < 0
  })
  if (Id !== undefined) return { Id }
  const hadBalance = before.balance !== undefined
  if (hadBalance && spent && now.balance === subtract(before.balance!, spent)) return {}
  const isUnread = (before.ids && !now.ids) || (hadBalance && now.balance === undefined)
  return isUnread ? 'unread' : 'missing'
}
