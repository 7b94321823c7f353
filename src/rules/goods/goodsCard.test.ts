/*
 * Follows one goods through the card builders for different viewers and buy modes, and compares
 * the finished texts rather than the sums behind them. Prices, gifts, savings and labels thus
 * break here when the terms of an offer change.
 */
import { expect, test } from 'vitest'
import { BuyMode, type ShopGoodsInfo } from '@/api/goods'
import { offerCard } from './goodsCard'
import { gridCard, recommendedCard } from './listCards'
import { nobody } from '../nobody'

/**
 * On the goods below, with a margin of 100 − 60 = 40, the manager's saving of 20 is 50% of it and
 * the subsidy of 8 is 20%.
 */
const rates = { Id: 1, Commission1: 50, Commission2: 20, Commission3: 10 }
const viewers = {
  visitor: nobody,
  manager: {
    ...nobody,
    Id: 123,
    IsShop: true,
    MemberLevel: 1,
    LevelInfo: [rates],
    AgentThreeLevel: { AgentId1: 123 },
  },
  leader: { ...nobody, Id: 104, IsJoin: true, JoinLevel: 2 },
}
const goods: ShopGoodsInfo = {
  Id: 1,
  Title: '',
  Thumb: '',
  Unit: '件',
  Total: 5,
  Sales: 12_345,
  ProductPrice: 100,
  CostPrice: 60,
  MarketPrice: 30,
}

// Boutique goods add the market price: 100 + 30 for the visitor, 80 + 30 for the manager.
test.each<[keyof typeof viewers, Partial<ShopGoodsInfo>, BuyMode, string]>([
  ['visitor', { GetM: 1, GiveMiaoSha: 6.9 }, 0, '100元 送6.9礼券'],
  ['manager', { GetM: 1 }, 0, '80元 送8补贴 省20元'],
  ['visitor', { IsJinPin: 1 }, 0, '130元'],
  ['manager', { IsJinPin: 1, GetM: 0 }, 0, '110元 省20元'],
  ['manager', { IsJoin: 1 }, 0, '100元 送10000积分'],
  ['leader', { IsJoin: 1 }, 0, '100元 送1000积分'],
  ['leader', { IsJoin: 1 }, 7, '100元 送1000积分'],
  ['manager', { IsAliGoods: 1 }, 2, '1000积分礼券'],
  ['visitor', {}, 1, '300积分礼券'],
  ['manager', { IsJoinFl: 1, GetM: 0 }, 0, '80元 限柚商代理采购 送300积分 省20元'],
])('%s, %j in mode %i: %s', (who, special, ism, text) => {
  const { price, unit, tags, sold } = offerCard({ ...goods, ...special }, viewers[who], ism)
  // The order of the tags counts: who may buy, then gifts, then savings.
  expect([`${price}${unit}`, ...tags].join(' ')).toBe(text)
  expect(sold).toBe('库存5　已售1万+件')
})

test('what some lists say in their own way', () => {
  expect(gridCard(goods, nobody, BuyMode.vouchers)).toMatchObject({
    tags: ['立即兑换'],
    sold: '库存5　已售12345件',
  })
  const { visitor, manager, leader } = viewers
  // A shop manager with `MemberLevel` 0 gets the visitor's labels.
  const labels = [visitor, { ...manager, MemberLevel: 0 }, manager, leader].map((viewer) =>
    [{}, { IsJoin: 1 }, { IsJoinFl: 1 }].map(
      (terms) => recommendedCard({ ...goods, ...terms }, viewer).label,
    ),
  )
  expect(labels).toEqual([
    ['优惠价', '加盟价', '优惠价'],
    ['优惠价', '加盟价', '优惠价'],
    ['会员价', '加盟价', '会员价'],
    ['优惠价', '老板价', '优惠价'],
  ])
})
