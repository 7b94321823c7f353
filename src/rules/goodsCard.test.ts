/*
 * Checks the price, gift tags and stock line of goods cards for a visitor and for a store manager.
 * The cases vary one base record, so each row names only the fields that matter to it. The base
 * cost has three decimals to tell rounding from cutting.
 */
import { expect, test } from 'vitest'
import { feedCard, gridCard } from './goodsCard'
import type { ShopGoodsInfo } from '@/api/goods'

const visitor = { IsShop: false, MemberLevel: 0 }
const manager = {
  IsShop: true,
  MemberLevel: 1,
  LevelInfo: [{ Id: 1, Commission1: 50, Commission2: 20, Commission3: 10 }],
}
/**
 * The margin is 2.002; half of it off the price gives 8.999, which the feed shows as 9 and the
 * grid as 8.99.
 */
const goods: ShopGoodsInfo = {
  Id: 1,
  Title: '',
  Thumb: '',
  Unit: '件',
  Total: 5,
  Sales: 12_345,
  ProductPrice: 10,
  CostPrice: 7.998,
  MarketPrice: 3,
}

test.each([
  ['a visitor', visitor, {}, 10, []],
  ['a manager, rounded and not cut', manager, {}, 9, []],
  ['a manager, boutique goods', manager, { IsJinPin: 1 }, 12, []],
  ['a manager, a package', manager, { IsJoin: 1 }, 10, []],
  ['vouchers of the goods', visitor, { GiveMiaoSha: 6.9 }, 10, ['送6.9礼券']],
  ['vouchers of a package from the marketplace', manager, { IsJoin: 1, IsAliGoods: 1 }, 10, ['送9礼券']],
  ['no margin, no vouchers', visitor, { IsAliGoods: 1, CostPrice: 10 }, 10, []],
])('the feed card: %s', (_name, viewer, special, price, tags) => {
  // `special` is spread last so that it overrides the base. `toMatchObject` ignores the card's
  // other fields, but `tags` must match in full.
  const card = feedCard({ ...goods, ...special }, viewer)
  expect(card).toMatchObject({ price, tags, sold: '库存5　已售1万+件' })
})

test('the grid cuts where the feed rounds', () => {
  expect(gridCard(goods, manager, { ism: 0, shucai: false }).price).toBe(8.99)
})

test('a gift of nothing is left out', () => {
  expect(gridCard(goods, visitor, { ism: 0, shucai: true }).tags).toEqual([])
})

// Sales of 3 also cover a count too small for the 万 form.
test('goods without a unit', () => {
  expect(feedCard({ ...goods, Unit: null, Sales: 3 }, visitor).sold).toBe('库存5　已售3')
})
