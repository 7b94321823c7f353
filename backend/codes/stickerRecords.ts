// Printed codes that a user bought and may bind to a car, a pet or a WiFi.
import type { Db } from '../core/db'

export interface Sticker {
  /** What its code says. */
  Scannum: string
  kind: 'car' | 'pet' | 'wifi'
  /** Who bought it. Whoever scans it first may bind it, as agents hand stickers on. */
  UserId: number
  /** Bound to something. */
  used: boolean
  carId?: number
  /** Who has taken a WiFi sticker, to fill it with the next new code. */
  takenBy?: number
}

/** The WiFi sticker with this number. */
export const stickerOf = (db: Db, sn: string) =>
  db.stickers.find(({ kind, Scannum }) => kind === 'wifi' && Scannum === sn)

export const stickerTables = () => ({
  stickers: [] as Sticker[],
})
