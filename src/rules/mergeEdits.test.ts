/*
 * Merges an edited record with the one on the server, both compared with the same starting record.
 * Each row gives the edited, the current and the expected goods.
 */
import { expect, test } from 'vitest'
import { mergeEdits } from './mergeEdits'

type Amounts = Record<string, number | string>

/** A row for each colour, by its stock. */
const goods = (Title: string, Price: number | string, stocks: Amounts, prices: Amounts = {}) => ({
  Title,
  Price,
  matrix: Object.entries(stocks).map(([paramsId, Stock]) => [
    { paramsId, Stock, ProductPrice: prices[paramsId] ?? 20 },
  ]),
})

type Values = Parameters<typeof goods>

// 绿 takes the second place, but 蓝, which stood there, is still named, so 绿 is new and stays as
// typed. 深红 stands where the vanished 红 stood, so it counts as renamed and takes over the sold
// stock of 4.
test.each<[string, edited: Values, now: Values, merged: Values]>([
  [
    'others’ changes stay',
    ['茶叶', 20, { 红: 5, 蓝: 8 }],
    ['茶', 25, { 红: 5, 蓝: 7 }],
    ['茶叶', 25, { 红: 5, 蓝: 7 }],
  ],
  [
    'the own change wins',
    ['茶', '30', { 红: 5, 蓝: '100' }],
    ['茶', 25, { 红: 4, 蓝: 7 }],
    ['茶', '30', { 红: 4, 蓝: '100' }],
  ],
  [
    'an option sells while another one is removed, and it gets a new price',
    ['茶', 20, { 蓝: 8, 绿: 9 }, { 蓝: 12 }],
    ['茶', 20, { 红: 4, 蓝: 7 }],
    ['茶', 20, { 蓝: 7, 绿: 9 }, { 蓝: 12 }],
  ],
  [
    'a renamed option sells',
    ['茶', 20, { 深红: 5, 蓝: 8 }],
    ['茶', 20, { 红: 4, 蓝: 8 }],
    ['茶', 20, { 深红: 4, 蓝: 8 }],
  ],
])('%s', (_, edited, now, merged) => {
  const start = goods('茶', 20, { 红: 5, 蓝: 8 })
  expect(mergeEdits(goods(...edited), start, goods(...now))).toEqual(goods(...merged))
})

test('a list that both have lengthened goes out whole', () => {
  expect(mergeEdits(['a', 'b'], ['a'], ['a', 'c'])).toEqual(['a', 'b'])
})
