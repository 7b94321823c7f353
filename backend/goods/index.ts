/*
 * Joins the goods endpoints into one list of topics; the first topic brings the merged tables and
 * their start data, and `Db` takes its fields from those tables.
 */
import type { Topic } from '../core/topic'
import { goods } from './goods'
import { goodsTables } from './goodsRecords'
import { goodsSearch } from './goodsSearch'
import { liveTables, liveGoods } from './liveGoods'
import { startGoods } from './startGoods'
import { wholesale } from './wholesale'

const tables = () => ({ ...goodsTables(), ...liveTables() })

declare module '../core/db' {
  interface Db extends ReturnType<typeof tables> {}
}

export const goodsTopics: Topic[] = [{ tables, start: startGoods }, goods, goodsSearch, wholesale, liveGoods]
