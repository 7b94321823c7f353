/*
 * Pins down the freight of a parcel and the first complaint of the purchase and sale forms, mostly
 * at the edges where a result changes.
 */
import { expect, test } from 'vitest'
import { firstProblem } from '@/rules/checks'
import { eggFreight, purchaseChecks, saleChecks, type EggFreightRule } from './eggRules'

/**
 * The cases below override single fields of this rule. The amounts come as numbers and as texts,
 * and both must add up.
 */
const byWeight: EggFreightRule = {
  Type: false,
  DispatchPrice: 8,
  IsSendFree: false,
  EnoughFree: false,
  EnoughOrder: 25,
  CalculateType: false,
  Areas: JSON.stringify([
    { cityName: '全国', firstMoney: 20, addMoney: 5 },
    { cityName: '江苏省,浙江省', firstMoney: '12', addMoney: '6.5' },
  ]),
}

// 40 eggs to 江苏省 cost 12 + 6.5 = 18.5, cut to 18. 海南省 isn't listed and falls back to 全国: 20 + 5 =
// 25. The flat rate is 8 × 2 = 16.
test.each<[Partial<EggFreightRule>, number, string, number]>([
  [{}, 40, '江苏省', 18],
  [{}, 30, '江苏省', 12],
  [{}, 40, '海南省', 25],
  [{ Type: true }, 60, '江苏省', 16],
  [{ EnoughFree: true }, 40, '江苏省', 18],
  [{ EnoughFree: true }, 60, '江苏省', 0],
  [{ Areas: '[' }, 40, '江苏省', 0],
])('freight with %o for %d eggs to %s is %d', (rule, eggs, Province, freight) => {
  expect(eggFreight({ ...byWeight, ...rule }, eggs, Province)).toBe(freight)
})

// `Number` reads "1e2" as 100, so the pattern for digits has to refuse it. 4000 breaks both upper
// limits, and the offer is named first.
test.each([
  ['', 100, '请输入鸡蛋购买数量'],
  ['2.5', 100, '数量必须是整数'],
  ['1e2', 100, '数量必须是整数'],
  ['4000', 100, '最多只能购买100枚'],
  ['3001', 5000, '购买鸡蛋总数不得超过3000枚'],
  ['3000', 3000, undefined],
])('buying "%s" of %d eggs: %s', (count, onOffer, text) => {
  expect(firstProblem(purchaseChecks({ count, price: 0.65, agreed: true }, onOffer))?.[1]).toBe(text)
})

// Both limits are inclusive: 40 of 40 eggs at 1.500 passes.
test.each([
  ['41', '0.650', '售卖鸡蛋数量不足'],
  ['40', '1.501', '价格须在0.5元到1.5元之间'],
  ['40', '1.500', undefined],
])('selling %s of 40 eggs at %s: %s', (count, price, text) => {
  expect(firstProblem(saleChecks({ count, price, agreed: true }, 40))?.[1]).toBe(text)
})
