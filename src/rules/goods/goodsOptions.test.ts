/*
 * Checks the pure functions that edit a goods' specs, mostly by typing one-character values into
 * `priced` and comparing the matrix as `shown` prints it. Each printed cell is its key followed by
 * its price, so an expectation tells both which cells survive and whether they kept their own
 * prices. Later tests cover storing, numbering kinds and summing up prices.
 */
import { expect, test } from 'vitest'
import type { OptionMatrix } from '@/api/goodsSpecs'
import {
  addKind,
  addValue,
  changeValue,
  firstUnpriced,
  isFullyPriced,
  lowestPrices,
  noSpecs,
  readSpecs,
  removeValue,
  writeSpecs,
  type SpecLists,
} from './goodsOptions'

const value = (content: string) => {
  const isSize = /[A-Z]/.test(content)
  return { Title: isSize ? '尺寸' : '颜色', displayorder: isSize ? 2 : 1, SpecItem: { content, url: '' } }
}

/** The values in the order of typing; the cells cost 1, 2, 3 ... */
function priced(typed: string, kindCount = 2): SpecLists {
  // Prices are set only after the last value, because each `addValue` rebuilds the matrix without
  // them.
  const { values, matrix } = [...typed].reduce<SpecLists>(
    (lists, text) => addValue(lists, value(text), kindCount),
    noSpecs(),
  )
  let price = 0
  return { values, matrix: matrix.map((row) => row.map((cell) => ({ ...cell, ProductPrice: ++price }))) }
}

const shown = ({ matrix }: SpecLists) =>
  matrix.map((row) => row.map((cell) => cell.paramsId + (cell.ProductPrice ?? '')).join(' '))

test.each([
  ['红蓝', 1, ['红1', '蓝2']],
  ['S红M蓝', 2, ['红S1 红M2', '蓝S3 蓝M4']],
  ['红蓝', 2, ['', '']],
])('%s in %i kinds make %j', (typed, kindCount, rows) =>
  expect(shown(priced(typed, kindCount))).toEqual(rows),
)

test('a new value drops all prices', () => {
  expect(shown(addValue(priced('红S'), value('蓝'), 2))).toEqual(['红S', '蓝S'])
})

// Twins are told apart by order: in 红红S, index 1 is the second 红, so the cell priced 2 goes. With
// 红蓝 there are only empty rows, so the row is found by position.
test.each([
  ['S红M蓝', 3, ['红S1 红M2'], ['红S1 红M2', '新S3 新M4']],
  ['S红M蓝', 0, ['红M2', '蓝M4'], ['红新1 红M2', '蓝新3 蓝M4']],
  ['红红S', 1, ['红S1'], ['红S1', '新S2']],
  ['红SS', 2, ['红S1'], ['红S1 红新2']],
  ['红蓝', 1, [''], ['', '']],
])('of %s, value %i is removed and renamed with its own cells only', (typed, index, removed, renamed) => {
  expect(shown(removeValue(priced(typed), index, 2))).toEqual(removed)
  expect(shown(changeValue(priced(typed), index, { content: '新', url: '' }, 2))).toEqual(renamed)
})

test('a stored matrix that lacks a combination loses no other one', () => {
  const lists = priced('红蓝SM')
  // Leaves 蓝 with M alone. Removing S by column position would then take 蓝M4 as well.
  lists.matrix[1]?.shift()
  expect(shown(removeValue(lists, 2, 2))).toEqual(['红M2', '蓝M4'])
})

test('values go out in kind order, and come back with the kinds and the matrix unchanged', () => {
  const lists = priced('S红M蓝')
  const written = writeSpecs(lists)
  const read = readSpecs(written.ShopGoodsSpec, written.GoodsOption)
  expect(JSON.parse(written.ShopGoodsSpec)[0]).toEqual({
    ...value('红'),
    SpecItem: '{"content":"红","url":""}',
  })
  expect(read.kinds.map(({ Title }) => Title)).toEqual(['颜色', '尺寸'])
  expect(read.matrix).toEqual(lists.matrix)
  expect(readSpecs(null, 'null')).toEqual(noSpecs())
})

test('a new kind takes the free number', () => {
  const size = { Title: '尺寸', displayorder: 2 }
  expect(addKind([size], '颜色')).toEqual([{ Title: '颜色', displayorder: 1 }, size])
  expect(addKind([size], '尺寸')).toEqual([size])
})

const red = { ProductPrice: '12', CostPrice: '8', MarketPrice: '3' }

// 9 must beat "12", which comparing as text would get wrong, and zero stock doesn't exclude it.
// The last case has a price but no cost: fully priced, yet without lowest prices.
test.each([
  [
    { ProductPrice: '9', CostPrice: 8.5, Stock: 0 },
    undefined,
    true,
    { ProductPrice: '9', CostPrice: 8.5, MarketPrice: 0 },
  ],
  [{ ProductPrice: 20, CostPrice: 0, Stock: 1 }, undefined, true, red],
  [{ ProductPrice: '', CostPrice: 1 }, '请设置蓝零售价格', false, undefined],
  [{ ProductPrice: 5 }, '请设置蓝成本价格', true, undefined],
])('beside a cell of 12 and 8, %o', (prices, problem, full, lowest) => {
  const [[one], [other]] = priced('红蓝', 1).matrix as [[OptionMatrix[0][0]], [OptionMatrix[0][0]]]
  const matrix = [[{ ...one, ...red, Stock: 5 }], [{ ...other, ...prices }]]
  expect([firstUnpriced(matrix), isFullyPriced(matrix), lowestPrices(matrix)]).toEqual([
    problem,
    full,
    lowest,
  ])
})
