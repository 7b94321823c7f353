// A number field of the merchant's forms. It keeps what is typed and says at once what is wrong with it.
import { computed, onBeforeUnmount, reactive, ref } from 'vue'
import type { Typed } from '@/api/goodsSpecs'
import { numberIn, numberProblem, shownNumber, takeNumber, type NumberKind } from '@/rules/typedAmount'
import { useFieldProblem } from '../forms/fieldProblems'

interface NumberField {
  label: string
  value: Typed | null | undefined
  /** Without it the field is one for texts. */
  kind?: NumberKind
  /** The most digits before the point. */
  max?: number
}

/** `take` gets the number that is typed, or a text that is none. */
export function useNumberField(field: () => NumberField, take: (text: string) => void) {
  const typed = ref<string>()
  const shown = computed(() => {
    const { value, kind } = field()
    return kind ? shownNumber(value, typed.value, kind) : String(value ?? '')
  })
  // A number from the server is never wrong: only what is typed is a text.
  const problem = computed(() => {
    const { value, kind, max } = field()
    return kind && typeof value !== 'number' ? numberProblem(shown.value, kind, max) : undefined
  })
  const nameOf = (label: string) => label.replace(/[*:：\s]/g, '')
  useFieldProblem(() => (problem.value ? `${nameOf(field().label)}：${problem.value}` : ''))
  // A field that leaves the form can't be corrected any more.
  onBeforeUnmount(() => problem.value && take(''))

  /** The text as the field shows it from now on. */
  function read(text: string): string {
    const { kind } = field()
    return kind && text !== shown.value ? takeNumber(text, kind) : text
  }
  function type(text: string) {
    typed.value = text
    take(field().kind ? numberIn(text) : text)
  }
  return reactive({ shown, problem, read, type })
}
