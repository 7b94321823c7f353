/*
 * Joins the cashier tables, merchant settings, bill payment and member codes into one topic list,
 * and adds the tables' types to Db.
 */
import type { Topic } from '../core/topic'
import { bills } from './bills'
import { cashierTables } from './cashierRecords'
import { memberCodes } from './memberCodes'
import { settings } from './settings'

declare module '../core/db' {
  interface Db extends ReturnType<typeof cashierTables> {}
}

export const cashierTopics: Topic[] = [{ tables: cashierTables }, settings, bills, memberCodes]
