/*
 * Joins the account topics into one list, with their tables and starting data in its first entry,
 * and adds those tables to the Db type for the other modules.
 */
import type { Topic } from '../core/topic'
import { account } from './account'
import { addressBook } from './addressBook'
import { favourites } from './favourites'
import { releases } from './releases'
import { signIn } from './signIn'
import { startAccounts } from './startAccounts'
import { userTables } from './userRecords'

declare module '../core/db' {
  interface Db extends ReturnType<typeof userTables> {}
}

export const accountTopics: Topic[] = [
  { tables: userTables, start: startAccounts },
  signIn,
  account,
  addressBook,
  favourites,
  releases,
]
