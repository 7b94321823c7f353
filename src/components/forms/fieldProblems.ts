// A field may hold a text that is no value yet, such as "12,5" for an amount. It says so itself, and its form asks here
// before it sends.
import { inject, onBeforeUnmount, provide, type InjectionKey } from 'vue'
import type { Check } from '@/rules/checks'

/** The field's name and what is wrong with it; empty for a sound one. */
type Problem = () => string

const fieldsKey: InjectionKey<Set<Problem>> = Symbol('fields')

/** For a form, or a dialog without one: the first problem among its fields. */
export function useFieldCheck(): () => Check {
  const fields = new Set<Problem>()
  provide(fieldsKey, fields)
  return () => {
    const problem = [...fields].map((text) => text()).find(Boolean) ?? ''
    return [problem, problem]
  }
}

export function useFieldProblem(problem: Problem) {
  const fields = inject(fieldsKey, undefined)
  fields?.add(problem)
  onBeforeUnmount(() => fields?.delete(problem))
}
