// Numbers that the user types, to be paid or sent exactly as they stand.
import type { Check } from './checks'
import { readAmount, round2 } from './money'

/** 0 for an empty, negative or unreadable text. */
export const typedAmount = (text: string): number => readAmount(text) ?? 0

/** What a number field takes. */
const numberKinds = {
  count: /^\d*$/,
  amount: /^\d*(\.\d{0,2})?$/,
  /** Pieces, where 0 means sold out. */
  stock: /^\d*$/,
  /** The same, or -1 for no limit. */
  menuStock: /^(-1?|\d*)$/,
}
export type NumberKind = keyof typeof numberKinds

const isStock = (kind: NumberKind) => kind === 'stock' || kind === 'menuStock'

/** With more digits, sums would no longer be exact to the fen. */
const mostDigits = 9

/** "010" is 10; "0.5" stays. */
const withoutLeadingZeros = (text: string): string => text.replace(/^0+(?=\d)/, '')

/** "￥1,299.00元" is 1299.00. `undefined` where the text is no such number, or has more `digits` before its point. */
function readNumber(text: string, kind: NumberKind, digits: number): string | undefined {
  const plain = text
    .normalize('NFKC')
    .replace(/[\s¥元]/g, '')
    .replace('。', '.')
  const whole = /^\d{1,3}(,\d{3})+(\.\d*)?$/.test(plain) ? plain.replaceAll(',', '') : plain
  // A digit behind the -1 of an unlimited stock takes its place. A lone "." is no number yet.
  const number = withoutLeadingZeros(whole.replace(/^-1(?=\d)/, '').replace(/^\./, '0.'))
  return numberKinds[kind].test(number) && number.split('.')[0]!.length <= digits ? number : undefined
}

/**
 * The text of a number field after a change: the whole number or, since a part of it would be another number, the
 * text from `before`.
 */
export function takeNumber(text: string, before: string, kind: NumberKind, digits = mostDigits): string {
  const most = kind === 'amount' ? Math.min(digits, mostDigits) : digits
  const number = readNumber(text, kind, most)
  // A stored number may be longer; it can still be shortened.
  const shortens = text.length < before.length && readNumber(before, kind, most) === undefined
  return number ?? (shortens ? text : before)
}

/** The number of a field that shows `text`: the point of "12." still waits for its decimals. */
export const numberIn = (text: string): string => text.replace(/\.$/, '')

/**
 * What a number field shows. A 0 that nobody `typed` leaves it empty, unless it is a stock: the placeholder stands
 * there, and a digit that is typed can't land beside the 0.
 */
export function shownNumber(
  value: string | number | null | undefined,
  typed?: string,
  kind: NumberKind = 'amount',
): string {
  const text = String(value ?? '')
  if (typed !== undefined && numberIn(typed) === text) return typed
  return Number(text) === 0 && !isStock(kind) ? '' : text
}

type Stock = string | number | null | undefined

/** What a stock says, for the place beside its field. An empty one says nothing, so that `lacksStock` asks for it. */
export const stockMeaning = (stock: Stock): string =>
  ({ '0': '已售罄', '-1': '不限量' })[String(stock ?? '')] ?? ''

export const lacksStock = (stock: Stock): boolean => !/^(-1|\d+)$/.test(String(stock ?? ''))

/** `missing` is the toast for an amount of 0. */
export const amountChecks = (amount: number, missing: string): Check[] => [
  [!amount, missing],
  [amount !== round2(amount), '最多只能输入两位小数'],
]
