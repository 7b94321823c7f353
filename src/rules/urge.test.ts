/*
 * Checks the promised shipping hours and when they run out.
 */
import { expect, test } from 'vitest'
import { readTime } from './dates'
import { promiseOf } from './urge'

// An unlisted promise such as "尽快" counts as 24 hours, so 25 is over.
test.each([
  ['48小时', 30, { hours: 48, over: false }],
  ['48小时', 48.5, { hours: 48, over: true }],
  ['72小时', 49, { hours: 72, over: false }],
  ['尽快', 25, { hours: 24, over: true }],
])('promised within %s, paid %d hours ago', (DeliveryDay, ago, answer) => {
  const PayTime = '2026-05-01T08:00:00'
  // Built from the same `readTime`, so the time zone cancels out.
  const now = readTime(PayTime).getTime() + ago * 3_600_000
  expect(promiseOf(DeliveryDay, PayTime, now)).toEqual(answer)
})
