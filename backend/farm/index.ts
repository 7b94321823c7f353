/*
 * Gathers the farm's tables, start data and topics into one list, and adds the tables to the Db
 * type.
 */
import type { Topic } from '../core/topic'
import { eggTables } from './eggRecords'
import { farmGoods } from './farmGoods'
import { hens } from './hens'
import { market } from './market'
import { startFarm } from './startFarm'

declare module '../core/db' {
  interface Db extends ReturnType<typeof eggTables> {}
}

export const farmTopics: Topic[] = [{ tables: eggTables, start: startFarm }, hens, market, farmGoods]
