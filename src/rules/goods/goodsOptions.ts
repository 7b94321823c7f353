// Editing the specs of a goods: kinds, their values, and the matrix of options that the values make.
import type { GoodsOption, ShopGoodsSpec, SpecItem } from '@/api/goods'
import type { OptionCell, OptionFields, OptionMatrix, SpecValue, Typed } from '@/api/goodsSpecs'
import { readList, readRecord } from '../json'
import { lacksStock } from '../typedAmount'

export type EditedKind = Pick<SpecValue, 'Title' | 'displayorder'>

export interface SpecLists {
  values: SpecValue[]
  matrix: OptionMatrix
}

export interface Specs extends SpecLists {
  /** At most two; a new one has no values yet. */
  kinds: EditedKind[]
}

export const mostKinds = 2

export const noSpecs = (): Specs => ({ kinds: [], values: [], matrix: [] })

const inKindOrder = <T extends EditedKind>(list: T[]) =>
  [...list].sort((a, b) => a.displayorder - b.displayorder)

const readItem = (text: string | undefined): SpecItem => ({
  content: '',
  url: '',
  ...readRecord<SpecItem>(text),
})

const readCell = (cell: GoodsOption): OptionCell => ({
  ...cell,
  params1Content: readItem(cell.params1Content),
  params2Content: cell.params2Content ? readItem(cell.params2Content) : undefined,
})

/** From a goods record. Some replies carry the values as a list, others as its JSON text. */
export function readSpecs(
  stored: ShopGoodsSpec[] | string | null | undefined,
  GoodsOption: string | null | undefined,
): Specs {
  const list = Array.isArray(stored) ? stored : readList<ShopGoodsSpec>(stored ?? '')
  const values = inKindOrder(list.map((value) => ({ ...value, SpecItem: readItem(value.SpecItem) })))
  const kinds = values
    .filter(({ Title }, index) => values.findIndex((value) => value.Title === Title) === index)
    .map(({ Title, displayorder }) => ({ Title, displayorder }))
  const rows = readList<GoodsOption[]>(GoodsOption ?? '').filter((row) => Array.isArray(row))
  return { kinds, values, matrix: rows.map((row) => row.map(readCell)) }
}

/** For a goods record. Values go in kind order: the goods page takes the first value's kind as the first kind. */
export function writeSpecs({ values, matrix }: SpecLists) {
  const writeCell = (cell: OptionCell) => ({
    ...cell,
    params1Content: JSON.stringify(cell.params1Content),
    params2Content: JSON.stringify(cell.params2Content),
  })
  const written = inKindOrder(values).map((value) => ({ ...value, SpecItem: JSON.stringify(value.SpecItem) }))
  return {
    ShopGoodsSpec: JSON.stringify(written),
    GoodsOption: JSON.stringify(matrix.map((row) => row.map(writeCell))),
  }
}

/** The kinds with one more, under the first free number; a name that is there already adds none. */
export function addKind(kinds: EditedKind[], Title: string): EditedKind[] {
  if (kinds.length >= mostKinds || kinds.some((kind) => kind.Title === Title)) return kinds
  return inKindOrder([...kinds, { Title, displayorder: kinds[0]?.displayorder === 1 ? 2 : 1 }])
}

const withKey = (cell: Omit<OptionCell, 'paramsId'>): OptionCell => ({
  ...cell,
  paramsId: cell.params1Content.content + (cell.params2Content?.content ?? ''),
})

const newCell = (first: SpecValue, second?: SpecValue) =>
  withKey({
    params1Title: first.Title,
    params1Content: { ...first.SpecItem },
    ...(second && { params2Title: second.Title, params2Content: { ...second.SpecItem } }),
  })

function buildMatrix(values: SpecValue[], kindCount: number): OptionMatrix {
  if (kindCount < mostKinds) return values.map((value) => [newCell(value)])
  const ofKind = (number: number) => values.filter(({ displayorder }) => displayorder === number)
  return ofKind(1).map((first) => ofKind(2).map((second) => newCell(first, second)))
}

/** Builds the matrix anew: every option has to be priced again. */
export function addValue({ values }: SpecLists, value: SpecValue, kindCount: number): SpecLists {
  const all = [...values, value]
  return { values: all, matrix: buildMatrix(all, kindCount) }
}

/**
 * The rows or cells that carry the value at `index`. They are found by their text, since a stored matrix may lack
 * combinations; values with the same text are told apart by their order.
 */
function carriersOf({ values, matrix }: SpecLists, index: number, kindCount: number) {
  const value = values[index]
  const earlier = values.slice(0, index).filter(({ Title }) => Title === value?.Title)
  const hasText = (item: SpecItem | undefined) => !!item && item.content === value?.SpecItem.content
  const twins = earlier.filter(({ SpecItem }) => hasText(SpecItem)).length

  if (kindCount >= mostKinds && value?.displayorder === 2) {
    const cells = matrix.flatMap((row) => row.filter((cell) => hasText(cell.params2Content))[twins] ?? [])
    return { row: undefined, cells, part: 'params2Content' } as const
  }
  const emptyRow = matrix[earlier.length]?.length === 0 ? matrix[earlier.length] : undefined
  const row = matrix.filter(([cell]) => hasText(cell?.params1Content))[twins] ?? emptyRow
  return { row, cells: row ?? [], part: 'params1Content' } as const
}

/** Gives a value another text and picture; its options keep their prices. */
export function changeValue(lists: SpecLists, index: number, item: SpecItem, kindCount: number): SpecLists {
  const { cells, part } = carriersOf(lists, index, kindCount)
  return {
    values: lists.values.map((value, at) => (at === index ? { ...value, SpecItem: item } : value)),
    matrix: lists.matrix.map((row) =>
      row.map((cell) => (cells.includes(cell) ? withKey({ ...cell, [part]: { ...item } }) : cell)),
    ),
  }
}

/** Removes a value with its options; the others keep their prices. */
export function removeValue(lists: SpecLists, index: number, kindCount: number): SpecLists {
  const carriers = carriersOf(lists, index, kindCount)
  return {
    values: lists.values.filter((_, at) => at !== index),
    matrix: lists.matrix
      .filter((row) => row !== carriers.row)
      .map((row) => row.filter((cell) => !carriers.cells.includes(cell))),
  }
}

export const replaceCell = (
  matrix: OptionMatrix,
  [row, column]: [number, number],
  edited: OptionCell,
): OptionMatrix =>
  matrix.map((cells, at) =>
    at === row ? cells.map((cell, index) => (index === column ? edited : cell)) : cells,
  )

/** Gives every cell the fields of `source` that `fieldsFor` names for it. */
export function copyToAll(
  matrix: OptionMatrix,
  source: OptionFields,
  fieldsFor: (cell: OptionCell) => (keyof OptionFields)[],
): OptionMatrix {
  const copied = (cell: OptionCell) => Object.fromEntries(fieldsFor(cell).map((name) => [name, source[name]]))
  return matrix.map((row) => row.map((cell) => ({ ...cell, ...copied(cell) })))
}

export const isPriced = (cell: OptionCell): boolean => !!cell.ProductPrice

/** There is an option to buy, and none without a price. */
export function isFullyPriced(matrix: OptionMatrix): boolean {
  const cells = matrix.flat()
  return cells.length > 0 && cells.every(isPriced)
}

const isMissing = (amount: Typed | undefined) => (amount ?? '') === ''

/** The toast for the first cell that lacks its price or its cost; 0 is a cost. */
export function firstUnpriced(matrix: OptionMatrix): string | undefined {
  for (const { paramsId, ProductPrice, CostPrice } of matrix.flat()) {
    if (isMissing(ProductPrice)) return `请设置${paramsId}零售价格`
    if (isMissing(CostPrice)) return `请设置${paramsId}成本价格`
  }
}

export function firstWithoutStock(matrix: OptionMatrix): string | undefined {
  const found = matrix.flat().find(({ Stock }) => lacksStock(Stock))
  return found && `请设置${found.paramsId}库存数量`
}

export type OptionPrices = Record<'ProductPrice' | 'CostPrice' | 'MarketPrice', Typed>

/** The goods' own prices: those of its cheapest option, sold out or not. `undefined` until every cell has price and cost. */
export function lowestPrices(matrix: OptionMatrix): OptionPrices | undefined {
  if (firstUnpriced(matrix)) return undefined
  const [first] = matrix
    .flat()
    .map(({ ProductPrice = 0, CostPrice = 0, MarketPrice = 0 }) => ({ ProductPrice, CostPrice, MarketPrice }))
    .sort((a, b) => Number(a.ProductPrice) - Number(b.ProductPrice))
  return first
}
