/*
 * Checks the freight text for one province against a goods worth 99, where each case overrides a
 * few fields of the goods or its child record. The limits are tried at their exact value, because
 * reaching them is already enough.
 */
import { expect, test } from 'vitest'
import type { GoodsDetail, ShopGoods, ShopGoodsChild } from '@/api/goods'
import { freightText } from './freightText'

/**
 * The province must match its own entry, with a first fee of 6, and not the nationwide one with
 * 10.
 */
const Areas = JSON.stringify([
  { cityName: '江苏省,浙江省', firstMoney: 6, addMoney: 1 },
  { cityName: '全国', firstMoney: 10, addMoney: 2 },
])

// At its limits the checkout charges nothing, so the page must not name a fee.
test.each<[what: string, Partial<ShopGoods>, Partial<ShopGoodsChild>, expected: string]>([
  ['the province’s own fee', {}, {}, '快递费：6元'],
  ['free from exactly its worth', {}, { Edmoney: 99 }, '包邮'],
  ['not yet worth enough', {}, { Edmoney: 99.01 }, '快递费：6元'],
  ['free from an order of exactly that worth', { EnoughFree: true, EnoughOrder: 99 }, {}, '包邮'],
  ['free from exactly so many pieces', { MinBuy: 2 }, { Ednum: 2 }, '包邮'],
  ['one price everywhere', {}, { DispatchType: 1, DispatchPrice: 8 }, '快递费：8元'],
])('%s', (_, goods, child, expected) => {
  // Without a `MinBuy` the count is 1 and the worth 99, so 99.01 is just out of reach.
  const detail = { ism: 0, goods: { ProductPrice: 99, ...goods }, child: { Areas, ...child } } as GoodsDetail
  expect(freightText(detail, '江苏省')).toBe(expected)
})
