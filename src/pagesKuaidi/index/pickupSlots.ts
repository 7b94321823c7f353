// When a courier can be booked: two-hour slots of today, tomorrow and the day after.
import { dayName, momentOn } from '@/rules/calendar'
import { dateTime, dayLength, readTime, type Time } from '@/rules/dates'

const startHours = [9, 11, 13, 15, 17]
const slotHours = 2

export interface PickupSlot {
  /** "09:00-11:00" */
  time: string
  /** "2026-05-01 09:00:00" */
  sendStartTime: string
  sendEndTime: string
}

/**
 * A slot is gone from the moment it starts: at 09:00:00 the slot 09:00-11:00 has begun, one second
 * earlier it has not.
 */
export const hasBegun = (slot: PickupSlot, now: number) => readTime(slot.sendStartTime).getTime() <= now

function slotOn(date: number, hour: number): PickupSlot {
  // momentOn is given minutes, so hour 9 is passed as 540.
  const at = (hours: number) => dateTime(momentOn(date, hours * 60))
  const [sendStartTime, sendEndTime] = [at(hour), at(hour + slotHours)]
  // Characters 11 to 15 of "2026-05-01 09:00:00" are "09:00", so the label depends on that fixed
  // layout.
  return { time: `${sendStartTime.slice(11, 16)}-${sendEndTime.slice(11, 16)}`, sendStartTime, sendEndTime }
}

/** The days that still have a slot. */
export const pickupDays = (now: number): { name: string; slots: PickupSlot[] }[] =>
  [0, 1, 2]
    .map((daysAhead) => {
      const date = now + daysAhead * dayLength
      // Begun slots drop out of today alone; from 17:00 on today has none left, and the last
      // filter removes the day.
      const slots = startHours.map((hour) => slotOn(date, hour)).filter((slot) => !hasBegun(slot, now))
      return { name: dayName(date, now), slots }
    })
    .filter(({ slots }) => slots.length)

/** "明天 9:00-11:00" */
export const slotText = (slot: PickupSlot, now: Time) =>
  `${dayName(slot.sendStartTime, now)} ${slot.time.replace(/^0/, '')}`
