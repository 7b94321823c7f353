/*
 * Gathers the topics of the selling zones into one list. Its first entry brings the tables, the
 * start data and the handler for settled trades.
 */
import type { Topic } from '../core/topic'
import { receivingAccounts } from './receivingAccounts'
import { sellingTables } from './sellingRecords'
import { sellingStaff } from './sellingStaff'
import { startSelling } from './startSelling'
import { tradeActions } from './tradeActions'
import { tradeLists } from './tradeLists'
import { tradePaid } from './trades'
import { sellingZones } from './zones'

declare module '../core/db' {
  // Derived from the function that builds the tables, so both stay in step.
  interface Db extends ReturnType<typeof sellingTables> {}
}

export const sellingTopics: Topic[] = [
  { tables: sellingTables, settled: { trade: tradePaid }, start: startSelling },
  sellingZones,
  tradeLists,
  sellingStaff,
  tradeActions,
  receivingAccounts,
]
