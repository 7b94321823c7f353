/*
 * Checks the amounts of selling an order on, both as the dialog computes them and as the card's
 * profit text, on plain and split orders.
 */
import { expect, test } from 'vitest'
import { TradeStatus } from '@/api/trades'
import { consignment, profitText } from './consignment'

const terms = { InitialQuantity: 1, uponenum: 0.5, uptwonum: 0.05, uppencent: 0.6, ShuiDianPrice: 0.06 }

// In the second row 0.5 + 0.05 gives 0.55 added; 19.9 × 0.55 × 0.6 rounds to 6.57, and the tax on
// 4.38 is 0.26. The third row is a split, whose value doesn't follow the price.
test.each([
  [10, 1, 0, { added: 0.5, quantity: 1.5, value: 15, cost: 3, profit: 2, tax: 0.12, fees: 3.12 }],
  [19.9, 1.5, 0.5, { added: 0.55, quantity: 2.05, value: 40.8, cost: 6.57, profit: 4.38, fees: 6.83 }],
  [100, 9.25, 1, { quantity: 9.25, value: 983.88, cost: 58.88, fees: 62.41 }],
])('consigning at %f yuan, %f pieces', (GoodsPrice, SNumber, ANumber, figures) => {
  expect(consignment({ ...terms, GoodsPrice, SNumber, ANumber })).toMatchObject(figures)
})

test.each([
  [1.5, 0, '20元'],
  [1, 0.5, '22元'],
])('the profit on a card with %f pieces and %f added', (SNumber, ANumber, text) => {
  const order = { ...terms, GoodsPrice: 100, SNumber, ANumber, Status: TradeStatus.finished, CellgoryId: 1 }
  expect(profitText(order)).toBe(text)
})

// The zone alone changes the last two profits.
test.each([
  [TradeStatus.confirmed, 3, '请先上架'],
  [TradeStatus.finished, 2, '117.76元'],
  [TradeStatus.finished, 3, '294.4元'],
])('the profit of a split in state %i, zone %i', (Status, CellgoryId, text) => {
  expect(profitText({ ...terms, GoodsPrice: 100, SNumber: 9.25, ANumber: 1, Status, CellgoryId })).toBe(text)
})
