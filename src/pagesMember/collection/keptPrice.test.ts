/*
 * Pins one outcome per branch of keptPrice by laying flags over the same ordinary goods. Without a
 * flag the price falls by 20, which is 50 % of the 40 between ProductPrice and CostPrice: 100 - 20
 * = 80.
 */
import { expect, test } from 'vitest'
import type { GoodsFollowInfo } from '@/api/favourites'
import { keptPrice } from './keptPrice'

const viewer = {
  IsShop: false,
  MemberLevel: 1,
  LevelInfo: [{ Id: 1, Commission1: 50, Commission2: 0, Commission3: 0 }],
}
const goods = { GoodsType: 2, ProductPrice: 100, CostPrice: 60, FreePrice: 9.9 } as GoodsFollowInfo

test.each([
  [{}, 80],
  [{ IsRecommend: true }, 9.9],
  [{ IsJoin: true }, 100],
  [{ GoodsType: 1 }, 100],
])('with %o it costs %s', (flags, price) => expect(keptPrice({ ...goods, ...flags }, viewer)).toBe(price))
