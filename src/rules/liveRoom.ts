// The status line of a live room's card.
import { LiveStatus, type LiveRoom } from '@/api/home'
import { dayName, onPhone } from './calendar'
import { clock } from './dates'

/** "明天 09:05", "02-03 09:00", by the phone's own clock. */
function startText(start_time: number, now: number): string {
  const start = onPhone(start_time * 1000)
  return `${dayName(start, onPhone(now)).replace(/^\d{4}-/, '')} ${clock(start)}`
}

/** "预告 明天 09:05", "回放 120观看"; empty for any other status. */
export function roomNote({ live_status, look_num, start_time }: LiveRoom, now: number): string {
  if (live_status === LiveStatus.onAir) return `${look_num ?? 0}观看`
  if (live_status === LiveStatus.announced) return `预告 ${startText(start_time, now)}`
  return live_status === LiveStatus.replay ? `回放 ${look_num ?? 0}观看` : ''
}
