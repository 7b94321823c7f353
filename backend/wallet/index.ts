/*
 * Gathers the wallet's topics into the one list that the backend takes in.
 */
import type { Topic } from '../core/topic'
import { ledgerLists } from './ledgerLists'
import { memberCards } from './memberCards'
import { topUps } from './topUps'
import { income } from './income'
import { payoutTables } from './payoutRecords'
import { payouts } from './payouts'
import { startPayouts } from './startPayouts'
import { wallet } from './wallet'
import { withdrawals } from './withdrawals'

/**
 * Extends only the type of `Db`; the tables themselves come from the `tables` entry below, and
 * both use `payoutTables`, so they match.
 */
declare module '../core/db' {
  interface Db extends ReturnType<typeof payoutTables> {}
}

export const walletTopics: Topic[] = [
  ledgerLists,
  memberCards,
  topUps,
  wallet,
  { tables: payoutTables, start: startPayouts },
  payouts,
  withdrawals,
  income,
]
