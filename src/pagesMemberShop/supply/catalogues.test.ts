/*
 * Checks the action label and the price text that each catalogue gives an offer. A base offer and
 * a base viewer are spread and overridden row by row, so a row names just the fields that decide
 * its case. The viewer's Id is 3, which makes MerchId 3 the viewer's own goods.
 */
import { expect, test } from 'vitest'
import type { SupplyOffer } from '@/api/goodsLists'
import { nobody } from '@/rules/nobody'
import { catalogues, offerButton } from './catalogues'

const LevelInfo = [{ Id: 1, Commission1: 50, Commission2: 0, Commission3: 0 }]
const viewer = { ...nobody, Id: 3, IsShop: true, MemberLevel: 1, LevelInfo }
const prices = { ProductPrice: 25.9, CostPrice: 16.01, MarketPrice: 8 }
const offer: SupplyOffer = {
  ...prices,
  Title: '',
  Thumb: '',
  Sales: 0,
  MerchId: 0,
}

test.each<[keyof typeof catalogues, Partial<SupplyOffer>, boolean, string]>([
  ['online', {}, true, '一键添加商品到店'],
  ['online', { MerchId: 1 }, false, '一键添加商品到店'],
  ['online', { MerchId: 1, IsVip: 1 }, false, '查看购买此商品'],
  ['online', { MerchId: 1 }, true, '管理员更新该商品'],
  ['online', { MerchId: 3 }, true, '更新此款商品信息'],
  ['premium', { MerchId: 3 }, false, '更新为精品商品'],
  ['premium', { MerchId: 25 }, true, '管理员更新为精品'],
])('the %s button of %j, administrator %s: %s', (name, fields, IsAdmin, label) => {
  expect(offerButton(catalogues[name], { ...offer, ...fields }, { ...viewer, IsAdmin }).label).toBe(label)
})

// The first row shows CostPrice untouched because it has no GoodsId. The range rows set
// ProductPrice to 0, and equal bounds collapse to one number.
test.each<[keyof typeof catalogues, Partial<SupplyOffer>, string]>([
  ['online', {}, '16.01'],
  ['online', { GoodsId: 7 }, '20.95'],
  ['premium', { IsJinPin: 1 }, '28.95'],
  ['premium', { ProductPrice: 0, minPrice: 3, maxPrice: 4.5 }, '3-4.5元'],
  ['premium', { ProductPrice: 0, minPrice: 3, maxPrice: 3 }, '3元'],
])('the %s price of %j: %s', (name, fields, text) => {
  expect(catalogues[name].price({ ...offer, ...fields }, viewer)).toBe(text)
})
