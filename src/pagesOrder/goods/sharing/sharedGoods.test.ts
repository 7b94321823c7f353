/*
 * Checks the texts and figures of a share, and how text is broken into lines for the poster, by
 * calling the functions directly without opening a page.
 */
import { expect, test } from 'vitest'
import { wrapText } from './wrapText'
import { shareText, subsidyEstimate, type SharedGoods } from './sharedGoods'

const goods = {
  Id: 88,
  Title: '水蜜桃',
  ProductPrice: 118,
  CostPrice: 78,
  GiveMiaoSha: 12,
} as SharedGoods
/**
 * Level 1 matches the only LevelInfo entry; the second sharer below has level 0, which matches
 * none and so earns 0.
 */
const manager = {
  IsShop: true,
  MemberLevel: 1,
  LevelInfo: [{ Id: 1, Commission1: 50, Commission2: 20, Commission3: 10 }],
}

test.each<[string, Partial<SharedGoods>, string]>([
  ['what a friend pays and gets', {}, '特价￥118元\n赠送礼券：12'],
  ['no gift where there is none', { GiveMiaoSha: 0 }, '特价￥118元'],
  ['boutique goods with their market price', { IsJinPin: 1, MarketPrice: 20, GiveMiaoSha: 0 }, '特价￥138元'],
])('the text names %s', (_, change, terms) => {
  const rule = '————————'
  expect(shareText({ ...goods, ...change }, 'https://a.b/c')).toBe(
    `水蜜桃\n${rule}\n${terms}\n${rule}\n点击查看：https://a.b/c`,
  )
})

test('the sharer may expect the subsidy of his own level, and none without one', () => {
  expect([manager, { ...manager, MemberLevel: 0 }].map((sharer) => subsidyEstimate(goods, sharer))).toEqual([
    8, 0,
  ])
})

/**
 * Sixteen wide signs take 16 × 21 = 336 of the 341 available, and a seventeenth would make 357.
 * Letters take 10.5 each, so 32 of them fill a line as well.
 */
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
  // In the English case the first 31 characters, with the trailing space, take 325.5; "the" would
  // add 31.5 and pass 341.
  expect(wrapText(text, 341)).toEqual(lines)
})
