/*
 * Checks which clip names an amount becomes, in spoken order: opening, digits with their units,
 * and "yuan" for money alone.
 */
import { expect, test, vi } from 'vitest'
import { spokenTokens } from './voice'

vi.mock('@/phone/sound', () => ({ playSound: vi.fn() }))

// 100001 splits into 10 and 1: "1 ten" loses its 1, and the low group's zeros become one "0".
test.each([
  [25.5, '2 ten 5 dot 5'],
  [100, '1 hundred'],
  [105, '1 hundred 0 5'],
  [100.5, '1 hundred dot 5'],
  [1000.05, '1 thousand dot 0 5'],
  [12, 'ten 2'],
  [110, '1 hundred 1 ten'],
  [20000, '2 ten_thousand'],
  [100001, 'ten ten_thousand 0 1'],
  [1234567.89, '1 hundred 2 ten 3 ten_thousand 4 thousand 5 hundred 6 ten 7 dot 8 9'],
  [0.5, '0 dot 5'],
  [0, '0'],
])('%s is spoken as %s', (amount, words) => {
  expect(spokenTokens(amount).join(' ')).toBe(`success ${words} yuan`)
})

test('each kind of credit has its own opening', () => {
  expect(spokenTokens(8, 2)).toEqual(['lsjfdz', '8'])
  expect(spokenTokens(NaN, 2)).toEqual(['lsjfdz'])
})
