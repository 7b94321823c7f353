// What a form or a buy button tests before it sends: the first problem wins.
import type { Route } from '@/framework/routes'

/** [is it a problem, what the user reads, a page that helps] */
export type Check = [problem: unknown, text: string, route?: Route]

export const firstProblem = (checks: Check[]): Check | undefined => checks.find(([problem]) => problem)

export { isMobile } from './member'

/** A sign-in password: 6 to 16 characters of at least two kinds among digits, letters and all others. */
export const isPassword = (text: string): boolean =>
  text.length >= 6 && text.length <= 16 && !/^(\d+|[a-z]+|[^\da-z]+)$/i.test(text)

const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]

/** 18 digits with the right check digit. */
export function isIdNumber(text: string): boolean {
  if (!/^\d{17}[\dXx]$/.test(text)) return false
  const sum = weights.reduce((total, weight, place) => total + weight * Number(text[place]), 0)
  return '10X98765432'[sum % 11] === text[17]!.toUpperCase()
}
