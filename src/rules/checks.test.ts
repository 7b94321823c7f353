import { expect, test } from 'vitest'
import { isPassword } from './checks'

test.each([
  ['abc123', true],
  ['abcde_', true],
  ['1234.5', true],
  ['密码1234', true],
  ['a234567890123456', true],
  ['a2345678901234567', false],
  ['abc12', false],
  ['123456', false],
  ['abcDEF', false],
  ['!?.,-_', false],
])('%s as a sign-in password: %s', (text, good) => expect(isPassword(text)).toBe(good))
