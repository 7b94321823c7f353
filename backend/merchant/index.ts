/*
 * Gathers the merchant topics into one list and adds the tables of three of them to the `Db` type.
 */
import type { Topic } from '../core/topic'
import { centre, centreTables } from './centre'
import { applications } from './applications'
import { customerTables, customers } from './customers'
import { goodsEditing } from './goodsEditing'
import { storeGoods } from './storeGoods'
import { storeGoodsTables } from './storeGoodsRecords'
import { storeSettings } from './storeSettings'

declare module '../core/db' {
  interface Db extends ReturnType<typeof centreTables> {}
  interface Db extends ReturnType<typeof storeGoodsTables>, ReturnType<typeof customerTables> {}
}

/**
 * A table entered here needs its counterpart in the `Db` declaration above; `applications` brings
 * its own table and type.
 */
export const merchantTopics: Topic[] = [
  applications,
  storeSettings,
  { tables: centreTables },
  centre,
  { tables: storeGoodsTables },
  storeGoods,
  { tables: customerTables },
  goodsEditing,
  customers,
]
