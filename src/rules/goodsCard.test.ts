import { expect, test } from 'vitest'
import { gridCard } from './goodsCard'
import type { ShopGoodsInfo } from './goodsRecords'

const rates = { Id: 1, Commission1: 50, Commission2: 30, Commission3: 0 }
const manager = { IsShop: true, MemberLevel: 1, LevelInfo: [rates] }
const visitor = { IsShop: false, MemberLevel: 0, LevelInfo: [] }

const card = (fields: Partial<ShopGoodsInfo>, viewer = manager, zone = { ism: 0, shucai: false }) => {
  const row = {
    ProductPrice: 100,
    CostPrice: 60,
    MarketPrice: 0,
    Sales: 1,
    Total: 2,
    Unit: '件',
    ...fields,
  }
  const { price, tags, mark } = gridCard(row as ShopGoodsInfo, viewer, zone)
  return [price, tags.join(), mark]
}
const at35 = { ...manager, LevelInfo: [{ ...rates, Commission1: 35 }] }
const points = { ism: 2, shucai: true }

test.each([
  ['a manager', card({}, at35), [86, '', undefined]],
  ['a visitor', card({ GiveMiaoSha: 12 }, visitor), [100, '送12礼券', undefined]],
  ['prices are cut, not rounded', card({ ProductPrice: 9.99, CostPrice: 9.9 }, at35), [9.95, '', undefined]],
  ['wholesale goods', card({ IsAliGoods: 1, IsJinPin: 1, MarketPrice: 20 }), [80, '送100礼券', undefined]],
  ['one mark, the hot one first', card({ IsNew: 1, IsSendFree: 1, IsHot: 1 }), [80, '', 'hot']],
  ['the points zone', card({ ProductPrice: 9.9 }, manager, points), [99, '立即兑换', undefined]],
  ['another zone', card({}, manager, { ism: 0, shucai: true }), [80, '送12礼券', undefined]],
])('%s', (_, shown, expected) => expect(shown).toEqual(expected))
