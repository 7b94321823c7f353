// An amount that the user types, to be paid or sent exactly as it stands.
import type { Check } from './checks'
import { readAmount, round2 } from './money'

/** 0 for an empty, negative or unreadable text. */
export const typedAmount = (text: string): number => readAmount(text) ?? 0

/** `missing` is the toast for an amount of 0. */
export const amountChecks = (amount: number, missing: string): Check[] => [
  [!amount, missing],
  [amount !== round2(amount), '最多只能输入两位小数'],
]
