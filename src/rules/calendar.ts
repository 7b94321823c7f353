// Days and hours by China’s clock. Reading and writing times is the matter of `dates.ts`.
import { day, dayLength, clockFields, readTime, zone, type Time } from './dates'

/** "2026年05月01日" */
export function chineseDay(time: Time): string {
  const { Y, M, D } = clockFields(time)
  return `${Y}年${M}月${D}日`
}

/** "今天", "明天", "后天", "昨天", else the date. */
export function dayName(date: Time, now: Time): string {
  const away = daysUntil(date, now)
  return { '-1': '昨天', 0: '今天', 1: '明天', 2: '后天' }[String(away)] ?? day(date)
}

/** 0 to 23 */
export const hourOf = (time: Time) => Number(clockFields(time).h)

/** Calendar days from `now` to the date; negative for one in the past. */
export const daysUntil = (date: Time, now: Time) => (momentOn(date, 0) - momentOn(now, 0)) / dayLength

/** The moment, on the day of `time`, that lies so many minutes after midnight. */
export function momentOn(time: Time, minutes: number): number {
  const moment = readTime(time).getTime() + zone
  return Math.floor(moment / dayLength) * dayLength - zone + minutes * 60_000
}

/** What people write to each other stands by the phone's own clock: its time, as these functions take it. */
export const onPhone = (moment: number) => moment - new Date(moment).getTimezoneOffset() * 60_000 - zone

/** Whole seconds since that time. */
export const secondsSince = (time: Time, now: number) => Math.trunc((now - readTime(time).getTime()) / 1000)
