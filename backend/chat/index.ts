/*
 * Gathers the chat's tables and endpoint as topics and adds the tables' types to `Db`.
 */
import type { Topic } from '../core/topic'
import { chat } from './chat'
import { chatTables } from './chatRecords'

declare module '../core/db' {
  interface Db extends ReturnType<typeof chatTables> {}
}

export const chatTopics: Topic[] = [{ tables: chatTables }, chat]
