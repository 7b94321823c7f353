/*
 * Lists the host's topics and merges the fields that its tables create into the type Db, which
 * thus follows the table functions by itself.
 */
import type { Topic } from '../core/topic'
import { backstage } from './backstage'
import { noticeTables } from './notices'
import { programs } from './programs'
import { switches } from './switches'
import { uploadTables } from './uploads'

const tables = () => ({ ...noticeTables(), ...uploadTables(), ...switches() })

declare module '../core/db' {
  interface Db extends ReturnType<typeof tables> {}
}

export const hostTopics: Topic[] = [{ tables }, programs, backstage]
