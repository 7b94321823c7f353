/*
 * Passes the rate that a merchant is shown straight on to the checks of a save, beside the stored
 * one. For a member a stored 3 is unchanged and passes, while a stored 1 is shown as 2, counts as
 * a new rate and meets the 6% limit.
 */
import { expect, test } from 'vitest'
import { firstProblem } from '@/rules/checks'
import { rateChecks, shownRate } from './serviceRate'

test.each([
  [3, { IsJoin: true, max_ratio: 20 }, '3', undefined],
  [1, { IsJoin: true, max_ratio: 20 }, '2', '商家服务费率低于6%'],
  [1, { IsJoin: true, max_ratio: 5 }, '2', '分账权限少于6%，联系客服修改'],
  [6, { IsJoin: true, max_ratio: 5 }, '6', undefined],
  [1, { IsJoin: false, max_ratio: 20 }, '16', undefined],
  [31, { IsJoin: false, max_ratio: 20 }, '31', '商家服务费率不得超过30%'],
])('a stored rate of %d for %o shows as %s, and a save says %s', (stored, merchant, shown, text) => {
  expect(shownRate(stored, merchant)).toBe(shown)
  expect(firstProblem(rateChecks(Number(shown), merchant, stored))?.[1]).toBe(text)
})
