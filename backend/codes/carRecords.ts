// Car-moving codes, and the notices that were sent through them.
import type { CarCode } from '@/api/codes'

interface CarMessage {
  Id: number
  /** 0 for a visitor without an account. */
  from: number
  to: number
  channel: 'sms' | 'wechat'
  Content: string
}

export const carTables = () => ({
  cars: [] as CarCode[],
  carMessages: [] as CarMessage[],
  /** By visitor, the car that was looked up last: a notice through a sticker names neither code nor owner. */
  carLookUps: {} as Record<number, { carId: number; time: number }>,
})
