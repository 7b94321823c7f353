import { firstProblem, type Check } from '@/rules/checks'
import { showNone } from '@/framework/toast'

/** False after the toast of the first problem, and after that check's own step if it has one. */
export function passes(checks: Check<() => unknown>[]): boolean {
  const problem = firstProblem(checks)
  problem?.[2]?.()
  showNone(problem?.[1])
  return !problem
}
