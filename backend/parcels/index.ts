/*
 * Gathers the parcel topics into one list and merges the type of the waybill table into `Db`, so
 * that other code can use `db.waybills`.
 */
import type { Topic } from '../core/topic'
import { couriers } from './couriers'
import { help } from './help'
import { quotes } from './quotes'
import { startWaybills } from './startWaybills'
import { waybillTables } from './waybillRecords'
import { waybills } from './waybills'

declare module '../core/db' {
  interface Db extends ReturnType<typeof waybillTables> {}
}

export const parcelsTopics: Topic[] = [
  { tables: waybillTables, start: startWaybills },
  quotes,
  waybills,
  couriers,
  help,
]
