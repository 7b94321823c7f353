// The amount of a withdrawal form: what is typed, and what would be sent.
import { nextTick, reactive, ref } from 'vue'
import { readPayout, type AmountRules, type PayoutEntry, type Purse } from '@/rules/payout'
import { showNone } from '@/framework/toast'

export function useAmountField(rules: AmountRules, purse: () => Purse) {
  const text = ref('')
  const amount = ref(0)
  /** The amount when the field was last left. A refused text brings it back, not a part of what was typed. */
  let settled = 0
  /** Why the text in the field isn't the amount. */
  const refusal = ref('')
  /** Shown below the field, since a half-typed amount is often too small. */
  const hint = ref('')

  function fill(entry: PayoutEntry) {
    amount.value = entry.amount ?? amount.value
    text.value = amount.value ? String(amount.value) : ''
    refusal.value = hint.value = ''
    showNone(entry.note, 3000)
  }

  async function type(typed: string) {
    const entry = readPayout(typed, rules, purse())
    const isCorrected = entry.amount !== undefined && entry.amount !== Number(typed)
    text.value = typed
    amount.value = entry.amount ?? settled
    hint.value = entry.note ?? ''
    refusal.value = entry.amount === undefined ? hint.value : ''
    if (!isCorrected) return
    // The typed text is rendered first; else an unchanged correction would leave it in the field.
    await nextTick()
    fill(entry)
  }

  function settle(entry: PayoutEntry) {
    fill(entry)
    settled = amount.value
  }

  return reactive({
    text,
    amount,
    refusal,
    hint,
    type,
    leave: () => settle({ note: refusal.value }),
    takeAll: () => settle(rules.all(purse())),
  })
}

export type AmountField = ReturnType<typeof useAmountField>
