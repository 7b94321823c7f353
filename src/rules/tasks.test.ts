/*
 * Checks the limits, refusals and wordings drawn from a task record.
 */
import { expect, test } from 'vitest'
import {
  claimableSubsidy,
  consumptionLimit,
  shownReward,
  signLogWith,
  startUpRefusal,
  watchedMinutes,
} from './tasks'

test.each([
  [10, 10, undefined],
  [10, 9, '创业补贴不足，无法领取'],
  [9.99, 500, '创业补贴不足，无法领取'],
  [20, 15, '绿色积分不足，无法领取'],
])('a start-up subsidy of %d with %d green points: %s', (ShareReward, Join_balance, refusal) => {
  expect(startUpRefusal({ ShareReward, Join_balance })).toBe(refusal)
})

test('the day’s limits', () => {
  const rich = { MemberLevel: 1, ShareReward: 188.88, Join_balance: 500 }
  // Without a grade nothing can be claimed. Grades 3 and 8 release ten yuan per grade, and 9
  // reaches the top amount of 100; 188.88 is left, so the balance never caps these.
  const limits = [0, 3, 8, 9].map((RecommendLevel) => claimableSubsidy({ ...rich, RecommendLevel }))
  expect(limits).toEqual([0, 30, 80, 100])
  const refused = [{ Islinqu: true }, { MemberLevel: 0 }, { ShareReward: 9.99 }, { Join_balance: 100 }]
  for (const reason of refused)
    expect(claimableSubsidy({ ...rich, RecommendLevel: 3, ...reason }), JSON.stringify(reason)).toBe(0)
  // Grade 3 would release 30, but only 12.5 is left.
  expect(claimableSubsidy({ ...rich, RecommendLevel: 3, ShareReward: 12.5 })).toBe(12.5)
  // The first 13 are held back: 25.3 leaves 12.3, and 5 is clamped to 0.
  expect([5, 25.3].map((SDevote_integral) => consumptionLimit({ SDevote_integral }))).toEqual([0, 12.3])
})

test('a reward is shown in points until the month’s points are complete', () => {
  expect([12.5, 13].map((XDevote_integral) => shownReward(0.0213, { XDevote_integral }))).toEqual([
    213, 0.0213,
  ])
})

// A 31 in the log on the 5th must be from last month, so the log restarts. The trailing comma
// parses as 0, which matches no day.
test.each([
  [null, '5,'],
  ['3,', '3,5,'],
  ['1,5,', '1,5,'],
  ['1,31,', '5,'],
])('the 5th enters the log %s once', (log, expected) => expect(signLogWith(log, 5)).toBe(expected))

test('watched minutes stay within the ten', () => {
  // 500 seconds left means 100 watched, or 1.67 minutes; -30 would give 10.5 and is capped.
  expect([600, 500, -30].map(watchedMinutes)).toEqual(['0', '1.67', '10'])
})
