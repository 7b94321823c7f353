// The live rooms that the home tab and the store pages show.
import { dayName, readTime } from './dates'

export interface LiveRoom {
  roomid: number
  /** The cover. */
  feeds_img: string
  goods?: { cover_img: string; url?: string }[]
  goodsnum: number
  /** 101 on air, 102 announced, 103 a recording. */
  live_status: number
  look_num: number | null
  /** Seconds since 1970. */
  start_time: number
}

/** "明天 09:05", "02-03 09:00" */
function startText(start_time: number, now: number): string {
  const start = readTime(start_time * 1000)
  const time = [start.getHours(), start.getMinutes()].map((part) => String(part).padStart(2, '0'))
  return `${dayName(start, now).replace(/^\d{4}-/, '')} ${time.join(':')}`
}

/** "预告 明天 09:05", "回放 120观看"; nothing for a state that pages don't know. */
export function roomNote({ live_status, look_num, start_time }: LiveRoom, now: number): string {
  if (live_status === 101) return `${look_num ?? 0}观看`
  if (live_status === 102) return `预告 ${startText(start_time, now)}`
  return live_status === 103 ? `回放 ${look_num ?? 0}观看` : ''
}
