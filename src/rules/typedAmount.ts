// Numbers that the user types, to be paid or sent exactly as they stand.
import { unlimitedStock } from '@/api/storeGoods'
import type { Check } from './checks'
import { round2 } from './money'

/** A typed number without what stands around it: "￥1,299.00元" becomes "1299.00"; "12,5" is none, and stays. */
function bareNumber(text: string): string {
  const plain = text
    .normalize('NFKC')
    .replace(/[\s¥元]/g, '')
    .replace('。', '.')
  return /^\d{1,3}(,\d{3})+(\.\d*)?$/.test(plain) ? plain.replaceAll(',', '') : plain
}

/** Parses a typed amount; `undefined` for an empty, negative or unreadable amount. */
export function readAmount(text: string): number | undefined {
  const bare = bareNumber(text)
  return /^(\d+\.?\d*|\.\d+)$/.test(bare) ? Number(bare) : undefined
}

/** 0 for an empty, negative or unreadable text. */
export const typedAmount = (text: string): number => readAmount(text) ?? 0

/** What a number field takes, and what it says of anything else. */
const numberKinds = {
  count: { takes: /^\d*$/, else: '请输入整数' },
  amount: { takes: /^\d*(\.\d{0,2})?$/, else: '请输入数字，最多两位小数' },
  /** Pieces, where 0 means sold out. */
  stock: { takes: /^\d*$/, else: '请输入0或正整数' },
  /** The same, or -1 for no limit. */
  menuStock: { takes: /^(-1?|\d*)$/, else: '请输入0或正整数，-1为不限量' },
}
export type NumberKind = keyof typeof numberKinds

const isStock = (kind: NumberKind) => kind === 'stock' || kind === 'menuStock'

/** With more digits, sums would no longer be exact to the fen. */
const mostDigits = 9

/**
 * The text of a number field after a change: "￥1,299.00元" becomes 1299.00, "010" becomes 10. What is no number stays as
 * it was typed, for `numberProblem` to tell: without the refused key, the next ones would make another number.
 */
export function takeNumber(text: string, kind: NumberKind): string {
  // A digit behind the -1 of an unlimited stock takes its place. A lone "." is no number yet.
  const number = bareNumber(text)
    .replace(/^-1(?=\d+$)/, kind === 'menuStock' ? '' : '-1')
    .replace(/^\./, '0.')
    .replace(/^0+(?=\d)/, '')
  return numberKinds[kind].takes.test(number) ? number : text
}

/** What is wrong with the text of a number field; `digits` is the most before its point. */
export function numberProblem(text: string, kind: NumberKind, digits = mostDigits): string | undefined {
  const { takes, else: problem } = numberKinds[kind]
  if (!takes.test(text)) return problem
  const most = kind === 'amount' ? Math.min(digits, mostDigits) : digits
  return text.split('.')[0]!.length > most ? `最多${most}位数` : undefined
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

/** The stock of a dish, or of one of its options: without a number there is no limit. */
export const dishStock = (stock: Stock): string | number => (lacksStock(stock) ? unlimitedStock : stock!)

/** `missing` is the toast for an amount of 0. */
export const amountChecks = (amount: number, missing: string): Check[] => [
  [!amount, missing],
  [amount !== round2(amount), '最多只能输入两位小数'],
]
