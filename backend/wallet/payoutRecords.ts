// Withdrawals, and the four sources that they take from.
import { PayoutChannel, PayoutStatus, type Payout } from '@/api/withdrawals'
import type { Balances, User } from '../account/userRecords'
import { round2, type Db } from '../core/db'

export type Source = 'wallet' | 'merchantBalance' | 'income' | 'takings'

interface SourceRow {
  name: string
  ofMerchant: boolean
  /** Missing where the source is worked out from orders. */
  balance?: keyof Balances
  /** The balances on the platform that it can go to, by channel. */
  into: Partial<Record<number, keyof Balances>>
}

export const sources: Record<Source, SourceRow> = {
  wallet: { name: '余额', ofMerchant: false, balance: 'Credit_balance', into: {} },
  merchantBalance: {
    name: '商家余额',
    ofMerchant: true,
    balance: 'Merch_balance',
    into: { [PayoutChannel.personal]: 'Credit_balance' },
  },
  income: { name: '推广收益', ofMerchant: false, into: { [PayoutChannel.own]: 'Credit_balance' } },
  takings: {
    name: '订单收入',
    ofMerchant: true,
    into: { [PayoutChannel.own]: 'Merch_balance', [PayoutChannel.personal]: 'Credit_balance' },
  },
}

export interface Withdrawal extends Payout {
  Id: number
  userId: number
  source: Source
  /** A `DailyTier`, or 0. */
  tier: number
}

export const payoutTables = () => ({ withdrawals: [] as Withdrawal[] })

/** Those that were neither refused nor failed. */
export const standing = (db: Db, user: User, source: Source) =>
  db.withdrawals.filter(
    (one) => one.userId === user.Id && one.source === source && one.Status >= PayoutStatus.applied,
  )

export const sumOf = <T>(rows: T[], amountOf: (row: T) => number) =>
  round2(rows.reduce((sum, row) => sum + amountOf(row), 0))

/** Yuan in standing withdrawals: all of them, or those in one state. */
export const withdrawn = (db: Db, user: User, source: Source, state?: number) =>
  sumOf(standing(db, user, source), ({ Status, Commission }) =>
    (state ?? Status) === Status ? Commission : 0,
  )
