// The kinds of rows that the editor's cards are made of.
import { choose } from '@/framework/ask'
import type { Typed } from '@/api/goodsSpecs'
import type { NumberKind } from '@/rules/typedAmount'
import { showNone } from '@/framework/toast'
import type { Choices } from './choices'
import type { GoodsForm, InputField, SwitchField } from './goodsForm'

export interface InputRow {
  kind: 'input'
  label: string
  /** What is typed is a text. */
  value: Typed
  take: (text: string) => void
  placeholder?: string
  /** The most characters; of a number, the most digits before its point. */
  max?: number
  /** Anything else is said to be a mistake. */
  number?: NumberKind
  clearable?: boolean
  /** Texts on both sides of the input. */
  before?: string
  after?: string
}

export interface FormSwitchRow {
  kind: 'switch'
  label: string
  on: boolean
  turn: (on: boolean) => void
  hint?: string
  disabled?: boolean
}

export interface LinkRow {
  kind: 'link'
  label: string
  /** Without it the row shows `placeholder`. */
  text?: string | null
  placeholder?: string
  open: () => unknown
}

/** Drawn by the editor itself. */
interface OwnRow {
  kind: 'categories' | 'video' | 'mainImages' | 'detailImages' | 'specs'
}

/** Explains the row above it, or says what is wrong there. */
interface NoteRow {
  kind: 'hint' | 'note'
  text: string
}

export type FormRow = InputRow | FormSwitchRow | LinkRow | OwnRow | NoteRow

/** Rows that show and set a field of `form`. */
export const rowsFor = (form: GoodsForm) => ({
  input: (label: string, field: InputField, more?: Partial<InputRow>): InputRow => ({
    kind: 'input',
    label,
    value: form[field] ?? '',
    take: (text) => (form[field] = text),
    ...more,
  }),
  toggle: (label: string, field: SwitchField, more?: Partial<FormSwitchRow>): FormSwitchRow => ({
    kind: 'switch',
    label,
    on: form[field],
    turn: (on) => (form[field] = on),
    ...more,
  }),
})

export const link = (
  label: string,
  text: LinkRow['text'],
  open: LinkRow['open'],
  placeholder = '请选择',
): LinkRow => ({
  kind: 'link',
  label,
  text,
  placeholder,
  open,
})

/** A picker over fixed names. */
export const picker = (
  label: string,
  names: string[],
  text: string | undefined,
  take: (index: number) => void,
) =>
  link(label, text, async () => {
    const index = await choose(names, label.replace('：', ''))
    if (index !== undefined) take(index)
  })

interface ListPicker<Entry> {
  list: Choices<Entry>
  nameOf: (entry: Entry) => string
  chosen: Entry | undefined
  take: (entry: Entry) => void
  placeholder?: string
  whenEmpty?: () => void
}

/** A picker over a list from the server. */
export function listPicker<Entry>(label: string, wish: ListPicker<Entry>): LinkRow {
  const { list, nameOf, chosen, take, placeholder, whenEmpty = () => showNone('暂无可选项') } = wish
  async function open() {
    if (!(await list.ready())) return
    if (!list.entries.length) return whenEmpty()
    const entry = list.entries[(await choose(list.entries.map(nameOf), label.replace('：', ''))) ?? -1]
    if (entry) take(entry)
  }
  return link(label, chosen && nameOf(chosen), open, placeholder)
}
