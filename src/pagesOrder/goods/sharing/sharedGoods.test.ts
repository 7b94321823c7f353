import { expect, test } from 'vitest'
import { wrapText } from './wrapText'
import { shareText, subsidyEstimate, type SharedGoods } from './sharedGoods'

const goods: SharedGoods = {
  Id: 88,
  Title: '水蜜桃',
  Thumb: '',
  Thumburls: '',
  ShopLogo: '',
  ShopName: '',
  Video: '',
  HasOption: 0,
  ProductPrice: 118,
  CostPrice: 78,
  GoodsOption: '',
}
const rates = { Id: 1, Commission1: 33.3, Commission2: 20, Commission3: 10 }
const manager = { IsShop: false, MemberLevel: 1, LevelInfo: [rates] }
const customer = { ...manager, MemberLevel: 0 }
const option = (ProductPrice: string, CostPrice: string) =>
  JSON.stringify([
    [
      { ProductPrice, CostPrice },
      { ProductPrice: '500', CostPrice: '1' },
    ],
  ])

test('the text names the price of the sharer, to the fen', () => {
  expect(shareText(goods, manager, 'https://a.b/c')).toBe(
    '水蜜桃\n————————\n特价￥104.68元\n赠送礼券：104.68\n————————\n点击查看：https://a.b/c',
  )
})

test.each<[string, Partial<SharedGoods>, typeof manager, number]>([
  ['a share of the margin and of the cost', {}, manager, 3.93],
  ['nothing without margin', { ProductPrice: 78 }, manager, 0],
  ['that of the first option', { HasOption: 1, GoodsOption: option('200', '100') }, manager, 6.66],
  [
    'nothing when the first option has no margin',
    { HasOption: 1, GoodsOption: option('9', '9') },
    manager,
    0,
  ],
  ['never less than nothing', { ProductPrice: 100, CostPrice: 1, GoodsOption: '' }, customer, 0],
])('the sharer may expect %s', (_name, change, viewer, expected) => {
  expect(subsidyEstimate({ ...goods, ...change }, viewer)).toBe(expected)
})

const sixteen = '一二三四五六七八九十一二三四五六'
test.each<[string, string, string[]]>([
  ['sixteen signs fill a line', `${sixteen}七八`, [sixteen, '七八']],
  ['letters and digits stay together', `${sixteen.slice(1)}iPhone15手机`, [sixteen.slice(1), 'iPhone15手机']],
  [
    'English breaks between words',
    'the quick brown fox jumps over the lazy dog',
    ['the quick brown fox jumps over ', 'the lazy dog'],
  ],
  ['what no line can hold is cut', 'a'.repeat(40), ['a'.repeat(32), 'a'.repeat(8)]],
  ['line feeds count, also written ones', '甲\n乙\\n丙', ['甲', '乙', '丙']],
])('on the poster, %s', (_name, text, lines) => {
  expect(wrapText(text, 341)).toEqual(lines)
})
