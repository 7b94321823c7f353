// Times as the platform writes and shows them: by China's clock, whatever zone the phone is in.

export type Time = string | number | Date

/** In milliseconds. China has one time zone and no summer time. */
export const zone = 8 * 3_600_000
export const dayLength = 24 * 3_600_000

/** "2026-05-01", "2026-05-01T08:03:09", "2026/5/1 8:03:09": without a zone it is China's. */
const written = /^(\d{4})[-/](\d\d?)[-/](\d\d?)(?:[T ]+(\d\d?):(\d\d)(?::(\d\d)(?:\.\d+)?)?)?$/

export function readTime(time: Time): Date {
  const parts = typeof time === 'string' && written.exec(time.trim())
  if (!parts) return new Date(time)
  const [year = 0, month = 1, date, hours, minutes, seconds] = parts.slice(1).map((part) => Number(part ?? 0))
  return new Date(Date.UTC(year, month - 1, date, hours, minutes, seconds) - zone)
}

export function clockFields(time: Time) {
  const date = new Date(readTime(time).getTime() + zone)
  const two = (value: number) => String(value).padStart(2, '0')
  return {
    Y: String(date.getUTCFullYear()),
    M: two(date.getUTCMonth() + 1),
    D: two(date.getUTCDate()),
    h: two(date.getUTCHours()),
    m: two(date.getUTCMinutes()),
    s: two(date.getUTCSeconds()),
  }
}

/** The platform also writes a missing time as the year 1. */
const isNone = (time: Time | null | undefined): time is null | undefined =>
  !time || String(time).startsWith('0001-')

/** "2026-05-01 08:03:09"; empty for a missing time. */
export function dateTime(time: Time | null | undefined): string {
  if (isNone(time)) return ''
  const { Y, M, D, h, m, s } = clockFields(time)
  return `${Y}-${M}-${D} ${h}:${m}:${s}`
}

/** "2026-05-01"; empty for a missing time. */
export function day(time: Time | null | undefined): string {
  if (isNone(time)) return ''
  const { Y, M, D } = clockFields(time)
  return `${Y}-${M}-${D}`
}

/** "09:05" */
export const clock = (time: Time): string => dateTime(time).slice(11, 16)
