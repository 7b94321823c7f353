/*
 * Checks that reading, formatting and day arithmetic all follow China's clock, so the expected
 * moments are built with `Date.UTC` and don't shift with the zone of the device.
 */
import { expect, test } from 'vitest'
import { dayName, momentOn, secondsSince } from './calendar'
import { dateTime, day, readTime } from './dates'

// In every zone of the device that runs this.
test.each([
  '2026-01-05T08:03:09',
  '2026-01-05 08:03:09',
  '2026-01-05T08:03:09.1234567',
  '2026/1/5 8:03:09',
  '2026-01-05T08:03:09+08:00',
  '2026-01-05T00:03:09Z',
])('%s is a moment by China’s clock, and reads so', (time) => {
  // 08:03:09 in China is 00:03:09 UTC. The forms with an offset or "Z" don't match `written` and
  // go to `Date` unchanged.
  expect(readTime(time).getTime()).toBe(Date.UTC(2026, 0, 5, 0, 3, 9))
  expect(dateTime(time)).toBe('2026-01-05 08:03:09')
})

test('days begin at midnight in China', () => {
  // This is 23:59 in China, so one more minute starts March there.
  const lateEvening = Date.UTC(2026, 1, 28, 15, 59)
  expect([day(lateEvening), day(lateEvening + 60_000), day('1990-05-01')]).toEqual([
    '2026-02-28',
    '2026-03-01',
    '1990-05-01',
  ])
  expect(dateTime(momentOn(lateEvening, 9 * 60))).toBe('2026-02-28 09:00:00')
  expect([
    dayName('2026-03-01T01:00:00', '2026-02-28T23:00:00'),
    dayName('2026-03-09', '2026-03-01'),
  ]).toEqual(['明天', '2026-03-09'])
})

test('a missing time shows nothing', () => {
  expect(['0001-01-01T00:00:00', null].map(dateTime)).toEqual(['', ''])
  // 90.9 seconds are truncated, not rounded.
  expect(secondsSince(1000, 91_900)).toBe(90)
})
