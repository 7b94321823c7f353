import type { Topic } from '../core/topic'
import { customerTables, customers } from './customers'
import { goodsEditing } from './goodsEditing'

declare module '../core/db' {
  interface Db extends ReturnType<typeof customerTables> {}
}

export const merchantTopics: Topic[] = [{ tables: customerTables }, goodsEditing, customers]
