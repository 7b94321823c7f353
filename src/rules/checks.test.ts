/*
 * Tries both form patterns with texts that pass and with near misses that each break one rule.
 */
import { expect, test } from 'vitest'
import { isIdNumber, isPassword } from './checks'

// Letters of either case are one kind, so "abcDEF" fails; Chinese characters fall under all
// others.
test.each([
  ['abc123', true],
  ['abcde_', true],
  ['1234.5', true],
  ['密码1234', true],
  ['a23456789012345678', true],
  ['a234567890123456789', false],
  ['abc12', false],
  ['123456', false],
  ['abcDEF', false],
  ['!?.,-_', false],
])('%s as a sign-in password: %s', (text, good) => expect(isPassword(text)).toBe(good))

// The failing rows have 17 digits, month 13, day 00 and a leading zero.
test.each([
  ['320211199003074525', true],
  ['11010519491231002x', true],
  ['32021119900307452', false],
  ['320211199013074525', false],
  ['320211199003004525', false],
  ['020211199003074525', false],
])('%s as an identity number: %s', (text, good) => expect(isIdNumber(text)).toBe(good))
