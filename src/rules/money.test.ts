/*
 * Exact decimal sums, rounding and display of amounts, and the reading of typed ones.
 */
import { expect, test } from 'vitest'
import { add, amountText, percentOf, round2, subtract, times, wanText } from './money'
import { readAmount } from './typedAmount'

// The sixth pair of steps takes 35 percent of 40, which is 14, from 100. Half of 0.29 is 0.145 and
// rounds up to 0.15.
test('amounts stay exact where floats drift', () => {
  expect([
    add(0.1, 0.2),
    add(...(JSON.parse('["12.50", null, 1.5]') as number[])), // as servers send them
    subtract(1, 0.9),
    times(19.9, 3),
    round2(1.005),
    round2(-1.005),
    round2(subtract(100, percentOf(subtract(100, 60), 35))),
    round2(percentOf(0.29, 50)),
    round2(1e-7),
    times(1e21, 10),
  ]).toEqual([0.3, 14, 0.1, 59.7, 1.01, -1.01, 86, 0.15, 0, 1e22])
})

// Exactly 10000 stays plain, because 万 starts above it.
test.each([
  [12.5, '12.5', '12.5'],
  ['100.00', '100', '100'],
  [10000, '10000', '10000'],
  [12345.6, '12345.6', '1.23万'],
  [undefined, '0', '0'],
])('%s reads as %s and %s', (amount, plain, wan) => {
  expect([amountText(amount), wanText(amount)]).toEqual([plain, wan])
})

// Unreadable text gives undefined, which keeps it apart from a typed 0.
test.each([
  ['12.50', 12.5],
  [' .5 ', 0.5],
  ['0', 0],
  ['', undefined],
  ['-5', undefined],
  ['1e5', undefined],
  ['1.2.3', undefined],
  ['12,5', undefined],
  ['￥1,299.00 元', 1299],
])('typed "%s" is %s', (text, amount) => expect(readAmount(text)).toBe(amount))
