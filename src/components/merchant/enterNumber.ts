// What a number field of the merchant's forms does with a change.
import { takeNumber, type NumberKind } from '@/rules/typedAmount'
import { showNone } from '@/framework/toast'

/** The field's new text. Whoever pastes what is no number is told why nothing changes. */
export function enterNumber(text: string, before: string, kind: NumberKind, max?: number): string {
  const entered = takeNumber(text, before, kind, max)
  const isPasted = text.length > before.length + 1
  if (isPasted && entered === before) showNone(kind === 'amount' ? '请输入正确的金额' : '请输入整数')
  return entered
}
