/*
 * Checks number fields as they are typed into, pasted into and shown again. Keys go through
 * `takeNumber` one at a time, so half-typed texts must survive each step.
 */
import { expect, test } from 'vitest'
import { numberIn, numberProblem, shownNumber, takeNumber, type NumberKind } from './typedAmount'

/** Key by key, as a merchant types; a pasted text comes at once. */
const typeInto = (held: string, keys: string[], kind: NumberKind) =>
  keys.reduce((text, key) => takeNumber(text + key, kind), held)

// "1,299" stays as typed through "1,29" and loses its comma only once the group has three digits.
// In `menuStock`, "-12" becomes "2", so the next key gives "25".
test.each<[NumberKind, held: string, typed: string, shown: string, problem?: string]>([
  ['amount', '', '15.5', '15.5'],
  ['amount', '', '1,299', '1299'],
  ['amount', '', '.5', '0.5'],
  ['amount', '0', '3', '3'],
  ['menuStock', '5', '0', '50'],
  ['menuStock', '-1', '25', '25'],
  // Without a refused key, the others would make another number.
  ['count', '', '15.5', '15.5', '请输入整数'],
  ['stock', '', '10.5', '10.5', '请输入0或正整数'],
  ['amount', '', '19.999', '19.999', '请输入数字，最多两位小数'],
  ['amount', '', '12,5', '12,5', '请输入数字，最多两位小数'],
  ['amount', '', '1234567891', '1234567891', '最多9位数'],
])('into a field for an %s that holds "%s", "%s" is typed', (kind, held, typed, shown, problem) => {
  const text = typeInto(held, [...typed], kind)
  expect([text, numberProblem(text, kind)]).toEqual([shown, problem])
})

test('a pasted amount loses what is around its number', () => {
  // NFKC turns full-width digits and the yen sign into plain ones, but not "。", which is replaced
  // separately.
  expect(['￥1,299.00 元', '１５。５'].map((text) => takeNumber(text, 'amount'))).toEqual(['1299.00', '15.5'])
})

test('what is saved is the number that shows; only a stock says 0 by itself', () => {
  expect(numberIn('12.')).toBe('12')
  // "12." stands for the saved 12, so the typed text stays; 25 differs from the saved 20, so the
  // saved value shows.
  expect(shownNumber('12', '12.')).toBe('12.')
  expect(shownNumber('20', '25')).toBe('20')
  expect([shownNumber(0), shownNumber('0', '0'), shownNumber(0, undefined, 'stock')]).toEqual(['', '0', '0'])
})
