/*
 * `knownCode` compares a text with the values of a table, so a name such as `none` counts as
 * unknown.
 */
import { expect, test } from 'vitest'
import { knownCode } from './codes'

/**
 * The 0 shows that a falsy code is found and not replaced by the default.
 */
const Numbers = { none: 0, some: 2 } as const
const Texts = { one: '1', bank: 'bank' } as const

test.each([
  ['0', 0],
  ['2', 2],
  [undefined, 2],
  ['', 2],
  ['3', 2],
  ['02', 2],
  ['none', 2],
  ['__proto__', 2],
])('the text %j of a query is read as the code %j', (text, code) => {
  expect(knownCode(Numbers, text, Numbers.some)).toBe(code)
})

test('a code of text stays one, and without a default an unknown one is missing', () => {
  expect(knownCode(Texts, '1')).toBe('1')
  expect(knownCode(Texts, '2')).toBeUndefined()
})
