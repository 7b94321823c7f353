// Printed codes that a user bought and may bind to a car, a pet or a WiFi.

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

export const stickerTables = () => ({
  stickers: [] as Sticker[],
})
