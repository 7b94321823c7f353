/*
 * Gathers the order tables, their start function and the order topics into one list, and merges
 * the tables' types into `Db`, so a table added to `orderTables` is typed on every `db`.
 */
import type { Topic } from '../core/topic'
import { merchantOrders } from './merchantOrders'
import { orderChanges } from './orderChanges'
import { orderTables } from './orderRecords'
import { orderStaff } from './orderStaff'
import { orders } from './orders'
import { startOrders } from './startOrders'
import { teamOrders } from './teamOrders'

declare module '../core/db' {
  interface Db extends ReturnType<typeof orderTables> {}
}

export const ordersTopics: Topic[] = [
  { tables: orderTables, start: startOrders },
  orders,
  teamOrders,
  merchantOrders,
  orderChanges,
  orderStaff,
]
