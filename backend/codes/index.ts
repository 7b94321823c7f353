import type { Topic } from '../core/topic'
import { stickerTables } from './stickerRecords'

declare module '../core/db' {
  interface Db extends ReturnType<typeof stickerTables> {}
}

export const codesTopics: Topic[] = [{ tables: stickerTables }]
