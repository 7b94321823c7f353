/*
 * Gathers the topics about codes into one list and merges the tables for stickers, cars and WiFi
 * codes into the `Db` type; the pet topic declares its own.
 */
import type { Topic } from '../core/topic'
import type { carTables } from './carRecords'
import { cars } from './cars'
import { noticePackages } from './noticePackages'
import { pets } from './pets'
import type { stickerTables } from './stickerRecords'
import { stickers } from './stickers'
import { wifi } from './wifi'
import type { wifiTables } from './wifiRecords'

declare module '../core/db' {
  interface Db
    extends ReturnType<typeof stickerTables>, ReturnType<typeof carTables>, ReturnType<typeof wifiTables> {}
}

export const codesTopics: Topic[] = [stickers, cars, noticePackages, pets, wifi]
