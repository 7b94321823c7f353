/*
 * Lists the topics around stores for the backend, and merges the tables of the two record modules
 * into the Db type, so that db.stores and db.storeServices are typed wherever Db is used.
 */
import type { Topic } from '../core/topic'
import { catering } from './catering'
import { menu } from './menu'
import { serviceTables, startServices } from './serviceRecords'
import { storePage } from './storePage'
import { startStores } from './startStores'
import { storefront } from './storefront'
import { storeTables } from './storeRecords'
import { stores } from './stores'

declare module '../core/db' {
  interface Db extends ReturnType<typeof storeTables>, ReturnType<typeof serviceTables> {}
}

export const storesTopics: Topic[] = [
  { tables: storeTables, start: startStores },
  { tables: serviceTables, start: startServices },
  storePage,
  menu,
  catering,
  stores,
  storefront,
]
