import type { Topic } from '../core/topic'
import { startStores } from './startStores'
import { storeTables } from './storeRecords'
import { stores } from './stores'

declare module '../core/db' {
  interface Db extends ReturnType<typeof storeTables> {}
}

export const storesTopics: Topic[] = [{ tables: storeTables, start: startStores }, stores]
