import { expect, test } from 'vitest'
import type { TierList } from '@/api/cashier'
import { firstProblem } from '@/rules/checks'
import { stepChecks } from './tierTexts'

test.each<[TierList, money: string, gift: string, problem?: string]>([
  ['MemberShip', '100', '10'],
  ['MemberShip', '100', '1000', '赠送金额不能大于充值金额'],
  ['ConsumeFree', '100', '100.01', '赠送金额不能大于消费金额'],
  ['MemberShip', '100', '', '请输入赠送金额'],
  ['MemberShip', '', '10', '请输入充值金额'],
  ['MemberShip', '50', '10', '充值金额必须大于50元'],
  ['FrozenFree', '60', '101', '消费抵扣不能超过100%'],
])('a step of %s at %s that gives %s: %s', (list, money, persent, problem = undefined) => {
  expect(firstProblem(stepChecks(list, { money, persent }, 50, 20))?.[1]).toBe(problem)
})
