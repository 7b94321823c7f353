import { expect, test } from 'vitest'
import type { ShopGoodsInfo } from '@/api/goods'
import { storeGoodsCard } from './storeGoodsCard'
import { readStoreLink } from './storeLink'

const link = 'https://shop.example/#/pagesCommission/userindex/index'

test.each([
  [
    { mid: '5', mtype: '4' },
    { mid: '5', mtype: '4' },
  ],
  [{ scene: '12_5' }, { mid: '5', wid: '12' }],
  [{ scene: '12' }, {}],
  [{ sn: 'w1' }, { sn: 'w1' }],
  [{ q: `${link}?sn=w1&mid=5` }, { sn: 'w1' }],
  [{ q: encodeURIComponent(`${link}?mid=5&mtype=4`) }, { mid: '5' }],
  [{ q: '%E0' }, {}],
])('the query %o names %o', (query, store) => {
  expect(readStoreLink(query)).toEqual(store)
})

const LevelInfo = [{ Id: 1, Commission1: 40, Commission2: 10, Commission3: 0 }]

test.each([
  [{}, true, { price: 92, tags: ['送2礼券'], sold: '库存50　已售20件' }],
  [{}, false, { price: 100, tags: ['送2礼券'] }],
  [{ IsJoin: 1 }, true, { price: 100, tags: ['加入会员'] }],
  [{ IsAliGoods: 1, IsJinPin: 1 }, true, { price: 92, tags: ['送97礼券'] }],
  [{ CostPrice: 100 }, true, { price: 100, tags: [] }],
])('the card of %o for a manager: %s', (changes, IsShop, card) => {
  const goods = {
    ProductPrice: 100,
    CostPrice: 80,
    MarketPrice: 5,
    Total: 50,
    Sales: 20,
    Unit: '件',
    ...changes,
  }
  expect(storeGoodsCard(goods as ShopGoodsInfo, { IsShop, MemberLevel: 1, LevelInfo }, false)).toMatchObject(
    card,
  )
})
