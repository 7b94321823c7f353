import { expect, test } from 'vitest'
import { mergeEdits } from './mergeEdits'

const goods = (Title: string, Price: number | string, ...stocks: (number | string)[]) => ({
  Title,
  Price,
  options: stocks.map((Stock) => ({ Stock })),
})

test.each([
  ['others’ changes stay', goods('茶叶', 20, 5, 8), goods('茶', 25, 5, 7), goods('茶叶', 25, 5, 7)],
  ['the own change wins', goods('茶', '30', 5, '100'), goods('茶', 25, 4, 7), goods('茶', '30', 4, '100')],
  [
    'what is left of a list stays',
    goods('茶', 20, 8, '9', 1),
    goods('茶', 25, 4, 7),
    goods('茶', 25, 7, '9', 1),
  ],
  [
    'a list that both have changed goes out whole',
    goods('茶', 20, 5),
    goods('茶', 25, 4),
    goods('茶', 25, 5),
  ],
])('%s', (_, edited, now, merged) => {
  expect(mergeEdits(edited, goods('茶', 20, 5, 8), now)).toEqual(merged)
})
