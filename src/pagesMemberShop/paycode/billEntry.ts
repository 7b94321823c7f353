// Typing a bill: its two amounts, and which of them the keypad is editing.
import { computed, reactive, ref } from 'vue'
import { billLimit } from '@/api/cashier'
import { showNone } from '@/framework/toast'
import { readBill, type TypedBill } from './bill'

export type BillEntry = ReturnType<typeof useBillEntry>

const toastTime = 2000

export function useBillEntry() {
  const typed = reactive<TypedBill>({ total: '', exempt: '' })
  /** `undefined` while the keypad is closed. */
  const editing = ref<keyof TypedBill | undefined>('total')
  const hasExempt = ref(false)
  const bill = computed(() => readBill(typed))

  const edit = (field?: keyof TypedBill) => void (editing.value = field)

  /** False, with a toast, while the exempt part exceeds the total. */
  function check(): boolean {
    if (bill.value.eligible < 0) showNone('不优惠金额大于消费金额', toastTime)
    return bill.value.eligible >= 0
  }

  function typeTotal(text: string) {
    const isOver = Number(text) > billLimit
    typed.total = isOver ? String(billLimit) : text
    if (isOver) showNone('支付金额超过5万,请重输', toastTime)
    else check()
  }

  function typeExempt(text: string) {
    const { total } = bill.value
    typed.exempt = total && Number(text) > total ? String(total) : text
  }

  function toggleExempt() {
    hasExempt.value = !hasExempt.value
    // The keys must not go on typing into the total.
    if (hasExempt.value) return edit()
    typed.exempt = ''
    edit('total')
  }

  function clear() {
    typed.total = typed.exempt = ''
    hasExempt.value = false
    edit('total')
  }

  const type = (text: string) => (editing.value === 'exempt' ? typeExempt(text) : typeTotal(text))

  return reactive({ typed, editing, hasExempt, bill, edit, type, toggleExempt, check, clear })
}
