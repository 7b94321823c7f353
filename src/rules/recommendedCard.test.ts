/*
 * Checks the label and price on a card for buyers, managers and package levels.
 */
import { expect, test } from 'vitest'
import type { ShopGoodsInfo } from '@/api/goods'
import { recommendedCard } from './recommendedCard'

/**
 * The manager's price works out as 1980 - (1980 - 1000.1) × 50% = 1490.05, with the 50 from
 * `Commission1`.
 */
const goods = { ProductPrice: 1980, CostPrice: 1000.1, Sales: 12 } as ShopGoodsInfo
const rates = [{ Id: 1, Commission1: 50, Commission2: 0, Commission3: 0 }]
const buyer = { IsShop: false, MemberLevel: 0, JoinLevel: 0, LevelInfo: rates }
/**
 * `JoinLevel` stays 0, so being a manager takes nothing off a package; levels 1 and 2 take off 100
 * and 300.
 */
const manager = { ...buyer, IsShop: true, MemberLevel: 1 }

test.each([
  ['a buyer pays', { IsJoin: 0 }, buyer, '优惠价', 1980],
  ['a store manager has his discount', { IsJoin: 0 }, manager, '会员价', 1490.05],
  ['a package costs all newcomers the same', { IsJoin: 1 }, manager, '加盟价', 1980],
  ['an agent pays less for it', { IsJoin: 1 }, { ...buyer, JoinLevel: 1 }, '代理价', 1880],
  ['a team leader still less', { IsJoin: 1 }, { ...buyer, JoinLevel: 2 }, '老板价', 1680],
])('%s', (_, flags, viewer, label, price) => {
  expect(recommendedCard({ ...goods, ...flags }, viewer)).toMatchObject({ label, price })
})
