/*
 * Checks the rules for a new step and the merging of typed steps into stored ones, on plain values
 * without a page.
 */
import { expect, test } from 'vitest'
import type { TierList } from '@/api/cashier'
import { firstProblem } from '@/rules/checks'
import { joinTiers, stepChecks } from './tierTexts'

// The bar is 50 and the ratio limit 20: a threshold of exactly 50 fails, while a rate of exactly
// 20 passes.
test.each<[TierList, money: string, gift: string, problem?: string]>([
  ['MemberShip', '100', '1000'],
  ['ConsumeFree', '100', ''],
  ['DistriBution', '100', '0'],
  ['DistriBution', '100', '20'],
  ['DistriBution', '100', '20.01', '分销金额超过分账比例20%'],
  ['MemberShip', '', '10', '充值金额必须大于50元'],
  ['FrozenFree', '50', '10', '消费金额必须大于50元'],
])('a step of %s at %s that gives %s: %s', (list, money, persent, problem = undefined) => {
  expect(firstProblem(stepChecks(list, { money, persent }, 50, 20))?.[1]).toBe(problem)
})

test('steps that were typed before the record came find their places in it', () => {
  const stored = [100, 500].map((money) => ({ money: String(money), persent: '5' }))
  const typed = [
    { money: '1000', persent: '9' },
    { money: '500', persent: '8' },
    { money: '200', persent: '6' },
  ]
  // The typed 500 replaces the stored one, and 200 moves between 100 and 500 by number.
  const joined = joinTiers(stored, typed).map(({ money, persent }) => `${money} ${persent}`)
  expect(joined).toEqual(['100 5', '200 6', '500 8', '1000 9'])
})
