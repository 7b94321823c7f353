// Printed codes that a user bought and may bind to a car, a pet or a WiFi.

export interface Sticker {
  /** What its code says. */
  Scannum: string
  kind: 'car' | 'pet' | 'wifi'
  UserId: number
  /** Bound to something. */
  used: boolean
}

export const stickerTables = () => ({
  stickers: [] as Sticker[],
})
