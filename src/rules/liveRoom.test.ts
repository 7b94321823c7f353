import { expect, test } from 'vitest'
import { roomNote } from './liveRoom'

const now = new Date(2026, 0, 31, 22, 0).getTime()
const at = (month: number, day: number, hour: number, minute = 0) =>
  new Date(2026, month, day, hour, minute).getTime() / 1000

test.each([
  [101, 0, '88观看'],
  [103, 0, '回放 88观看'],
  [104, 0, ''],
  [102, at(0, 31, 23, 5), '预告 今天 23:05'],
  [102, at(1, 1, 0, 30), '预告 明天 00:30'],
  [102, at(1, 3, 9), '预告 02-03 09:00'],
])('a room in state %s says "%s %s"', (live_status, start_time, note) => {
  const room = { roomid: 1, feeds_img: '', goodsnum: 0, look_num: 88, live_status, start_time }
  expect(roomNote(room, now)).toBe(note)
})
