import { expect, test } from 'vitest'
import { numberIn, shownNumber, takeNumber, type NumberKind } from './typedAmount'

test.each<[NumberKind, before: string, typed: string, after: string]>([
  ['amount', '', '￥1,299.00 元', '1299.00'],
  ['amount', '', '１５。５', '15.5'],
  ['amount', '12', '12.', '12.'],
  ['amount', '', '.5', '0.5'],
  ['amount', '0', '03', '3'],
  // A part of these would be another number.
  ['amount', '8', '12,5', '8'],
  ['amount', '8', '19.999', '8'],
  ['amount', '8', '15.5-20', '8'],
  ['amount', '123456789', '1234567891', '123456789'],
  ['amount', '12.3456', '12.345', '12.345'],
  ['count', '8', '1.5', '8'],
  ['stock', '5', '-1', '5'],
  ['menuStock', '5', '-1', '-1'],
  ['menuStock', '-1', '-125', '25'],
])('a field for an %s that holds "%s" makes of "%s": "%s"', (kind, before, typed, after) => {
  expect(takeNumber(typed, before, kind)).toBe(after)
})

test('what is saved is the number that shows; only a stock says 0 by itself', () => {
  expect(numberIn('12.')).toBe('12')
  expect(shownNumber('12', '12.')).toBe('12.')
  expect(shownNumber('20', '25')).toBe('20')
  expect([shownNumber(0), shownNumber('0', '0'), shownNumber(0, undefined, 'stock')]).toEqual(['', '0', '0'])
})
