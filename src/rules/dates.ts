// Times as the platform writes and shows them, in the device's own zone.

export type Time = string | number | Date

/** The platform writes "2026-05-01T08:03:09" or with a blank; both mean local time. */
export function readTime(time: Time): Date {
  return new Date(
    typeof time === 'string' ? time.trim().replace(/^(\d{4})[-/](\d\d?)[-/](\d\d?) /, '$1/$2/$3 ') : time,
  )
}

function fields(time: Time) {
  const date = readTime(time)
  const two = (value: number) => String(value).padStart(2, '0')
  return {
    Y: String(date.getFullYear()),
    M: two(date.getMonth() + 1),
    D: two(date.getDate()),
    h: two(date.getHours()),
    m: two(date.getMinutes()),
    s: two(date.getSeconds()),
  }
}

/** The platform also writes a missing time as the year 1. */
const isNone = (time: Time | null | undefined): time is null | undefined =>
  !time || String(time).startsWith('0001-')

/** "2026-05-01 08:03:09"; empty for a missing time. */
export function dateTime(time: Time | null | undefined): string {
  if (isNone(time)) return ''
  const { Y, M, D, h, m, s } = fields(time)
  return `${Y}-${M}-${D} ${h}:${m}:${s}`
}

/** "2026-05-01"; empty for a missing time. */
export function day(time: Time | null | undefined): string {
  if (isNone(time)) return ''
  const { Y, M, D } = fields(time)
  return `${Y}-${M}-${D}`
}

/** "2026年05月01日" */
export function chineseDay(time: Time): string {
  const { Y, M, D } = fields(time)
  return `${Y}年${M}月${D}日`
}

/** Whole seconds since that time. */
export const secondsSince = (time: Time, now: number) => Math.trunc((now - readTime(time).getTime()) / 1000)

/** Calendar days from `now` to the date; negative for one in the past. */
export function daysUntil(date: Time, now: Time): number {
  const midnight = (time: Time) => readTime(time).setHours(0, 0, 0, 0)
  return Math.round((midnight(date) - midnight(now)) / 86_400_000)
}

/** "今天", "明天", "后天", "昨天", else the date. */
export function dayName(date: Time, now: Time): string {
  const away = daysUntil(date, now)
  return { '-1': '昨天', 0: '今天', 1: '明天', 2: '后天' }[String(away)] ?? day(date)
}
