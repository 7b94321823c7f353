// The inputs of a dialog that edits a few numbers of the goods.
import { computed, reactive } from 'vue'
import type { Typed } from '@/api/goodsSpecs'
import { useFieldCheck } from '@/components/forms/fieldProblems'
import type { InputRow } from './rowKinds'

/** In `values`, an input that is empty or was left alone has its current value; `fieldCheck` tells of one that holds no number. */
export function useNumberRows<Field extends string>(
  current: Record<NoInfer<Field>, Typed | undefined>,
  fields: [field: Field, label: string, placeholder: string][],
  look: Pick<InputRow, 'number' | 'after'>,
) {
  const typed = reactive(new Map<string, string>())
  const rows = computed(() =>
    fields.map(([field, label, placeholder]): InputRow => ({
      ...look,
      kind: 'input',
      label,
      placeholder,
      max: 10,
      value: typed.get(field) ?? current[field] ?? '',
      take: (text) => typed.set(field, text),
    })),
  )
  const values = () =>
    Object.fromEntries(fields.map(([field]) => [field, typed.get(field) || current[field]])) as typeof current
  return { rows, values, fieldCheck: useFieldCheck() }
}
