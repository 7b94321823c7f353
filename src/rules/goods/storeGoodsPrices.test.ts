/*
 * Pins the figures that follow a typed price or cost, and the objection a save meets first.
 * Several rows sit right at a limit, so a change of rounding or of `<` to `<=` makes them fail.
 * The check lists are read through `firstProblem`, which makes their order part of what is tested.
 */
import { expect, test } from 'vitest'
import { firstProblem } from '../checks'
import {
  blurCostPrice,
  cappedCostTyped,
  sellingPriceChecks,
  storePriceChecks,
  storePriceTyped,
} from './storeGoodsPrices'

const ordinary = (max_ratio: number) => ({ IsJoin: false, max_ratio })
const franchise = (max_ratio: number) => ({ IsJoin: true, max_ratio })

// 84 % of 10.03 is 8.4252, rounded to 8.43, which leaves 1.60. A ratio of exactly 16 still passes.
test.each([
  ['10', ordinary(20), { CostPrice: 8.4, InCome: 1.6 }],
  ['10.03', ordinary(16), { CostPrice: 8.43, InCome: 1.6 }],
  ['10', franchise(5), { CostPrice: 8.4, InCome: 1.6 }],
  ['10', ordinary(10), { CostPrice: 0, toast: '分账权限小于16%，请先调整分账比例' }],
])('the price %s typed by %o', (ProductPrice, seller, change) => {
  expect(storePriceTyped({ ProductPrice, CostPrice: 1 }, seller)).toEqual(change)
})

test('a typed cost is held against the ratio, or against the cap', () => {
  const costing = (CostPrice: string) => ({ ProductPrice: '100', CostPrice })
  expect(blurCostPrice(costing('80'), franchise(20))).toEqual({ InCome: 20 })
  // At 20 % the least cost is 80.00. No `CostPrice` comes back, so the typed one stands, while the
  // cap below replaces 25 with 20.
  expect(blurCostPrice(costing('79.99'), franchise(20))).toEqual({ InCome: 0, toast: '分销总额不能超过20%' })
  expect(cappedCostTyped(costing('20'), 20)).toEqual({ InCome: 80 })
  expect(cappedCostTyped(costing('25'), 20)).toEqual({
    CostPrice: 20,
    InCome: 80,
    toast: '成本高于零售价20%',
  })
})

// An empty price with cost 1 breaks both price rules, and the cost message wins because it is
// listed first.
test.each([
  ['10.03', 8.43, ordinary(20), {}, undefined],
  ['', 1, ordinary(20), {}, '成本价高于零售价格'],
  ['', 0, ordinary(20), {}, '请输入商品价格'],
  [100, 84.01, ordinary(20), {}, '非加盟商佣金不得少于16%'],
  [100, 0, ordinary(10), {}, '分账比例16%以上'],
  [100, 99, franchise(5), {}, '成本不得低于2%'],
  [100, 98, franchise(0), {}, '联系客服开通分账权限'],
  [100, 98, franchise(1), {}, '分账比例2%以上'],
  [500, 200, franchise(5), { IsJoin: 1 }, '加盟选购商品拨比少于330元'],
  [500, 170, franchise(5), { IsJoin: 1 }, undefined],
  [150, 60, franchise(5), { IsNineStatrs: 1 }, '七曜新零售商品价格请设置成100元以上'],
])(
  'a store goods at %s costing %s, by %o with %o: %s',
  (ProductPrice, CostPrice, seller, switches, problem) => {
    // This `IsJoin` belongs to the goods and is independent of the seller's: only with it does the
    // fee of 300 fall short of 330.
    const goods = { ProductPrice, CostPrice, IsJoin: 0, IsNineStatrs: 0, ...switches }
    expect(firstProblem(storePriceChecks(goods, seller))?.[1]).toBe(problem)
  },
)

// 20 % of 99.99 is 19.998, rounded to 20.00, so a cost of 20 just passes.
test.each([
  [99.99, 20, undefined],
  [100, 20.01, '成本价超过20%零售价'],
])('a selling goods at %s costing %s: %s', (ProductPrice, CostPrice, problem) => {
  expect(firstProblem(sellingPriceChecks({ ProductPrice, CostPrice }))?.[1]).toBe(problem)
})
