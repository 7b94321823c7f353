// Numbers that the user types, to be paid or sent exactly as they stand.
import type { Check } from './checks'
import { readAmount, round2 } from './money'

/** 0 for an empty, negative or unreadable text. */
export const typedAmount = (text: string): number => readAmount(text) ?? 0

/**
 * What a number field shows. A 0 that nobody `typed` leaves it empty: the placeholder stands there, and a digit
 * that is typed can't land beside the 0.
 */
export function shownNumber(value: string | number | null | undefined, typed?: string): string {
  const text = String(value ?? '')
  return text !== typed && Number(text) === 0 ? '' : text
}

/** "010" is 10; "0.5" stays. */
export const withoutLeadingZeros = (text: string): string => text.replace(/^0+(?=\d)/, '')

/** `missing` is the toast for an amount of 0. */
export const amountChecks = (amount: number, missing: string): Check[] => [
  [!amount, missing],
  [amount !== round2(amount), '最多只能输入两位小数'],
]
