/*
 * Checks the note of a live room by its state and, for announced rooms, by the calendar day of the
 * start.
 */
import { expect, test } from 'vitest'
import { roomNote } from './liveRoom'

/** By the clock of whatever device runs this. */
const at = (time: string) => new Date(`2026-${time.replace(' ', 'T')}:00`).getTime() / 1000
/**
 * `at` gives seconds, as `start_time` needs, but the clock is passed in milliseconds.
 */
const now = at('01-31 22:00') * 1000

// 00:30 is only two and a half hours away yet reads 明天, across the end of a month.
test.each([
  [101, 0, '88观看'],
  [103, 0, '回放 88观看'],
  [104, 0, ''],
  [102, at('01-31 23:05'), '预告 今天 23:05'],
  [102, at('02-01 00:30'), '预告 明天 00:30'],
  [102, at('02-03 09:00'), '预告 02-03 09:00'],
])('a room in state %s says "%s %s"', (live_status, start_time, note) => {
  const room = { roomid: 1, feeds_img: '', goodsnum: 0, look_num: 88, live_status, start_time }
  expect(roomNote(room, now)).toBe(note)
})
