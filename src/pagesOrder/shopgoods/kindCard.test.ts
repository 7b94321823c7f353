import { expect, test } from 'vitest'
import type { ShopGoodsInfo } from '@/api/goods'
import { tileCard, rowCard } from './kindCard'

const goods = { ProductPrice: 100, CostPrice: 60, MarketPrice: 5, Sales: 99_999, Total: 3, Unit: '件' }
const rates = { Id: 1, Commission1: 35, Commission2: 20, Commission3: 10 }
const viewers = {
  visitor: { Id: 0, IsShop: false, MemberLevel: 0, RecommendLevel: 0 },
  member: { Id: 7, IsShop: false, MemberLevel: 0, RecommendLevel: 0 },
  manager: { Id: 8, IsShop: true, MemberLevel: 1, RecommendLevel: 1, LevelInfo: [rates] },
}

test.each<[keyof typeof viewers, Partial<ShopGoodsInfo>, ism: number, grid: string, row: string]>([
  ['visitor', {}, 0, '新人价100 立即分享', '优惠价100'],
  ['visitor', { IsVip: 1, GetM: 1 }, 0, '新人价100 立即分享', '优惠价100'],
  ['member', { IsVip: 1, GetM: 1 }, 0, '新人价100 立即分享 赠送会员', '优惠价100'],
  ['member', { GetM: 1 }, 0, '新人价100 送8补贴 立即分享', '优惠价100'],
  ['member', { IsJoin: 1 }, 0, '加盟价100 立即分享 立即加盟', '加盟价100'],
  ['manager', {}, 0, '特惠价86', '会员价86 省14元'],
  // Only the grid adds the market price of boutique goods.
  ['manager', { IsJinPin: 1 }, 0, '特惠价91', '会员价86 省14元'],
  ['manager', { IsAliGoods: true }, 0, '特惠价86 送20补贴', '会员价86 省14元'],
  ['manager', { IsJoin: 1 }, 0, '加盟价100 立即加盟', '加盟价100'],
  ['manager', {}, 1, '特惠价100 立即兑换', '秒杀价100'],
  ['manager', {}, 2, '特惠价100', '秒杀价100'],
  ['member', {}, 3, '带货价100 立即带货', '秒杀价100'],
])('%s, %j in mode %i', (who, special, ism, grid, row) => {
  const one = { ...goods, ...special } as ShopGoodsInfo
  const [inGrid, inRow] = [tileCard, rowCard].map((card) => card(one, viewers[who], ism))
  const text = ({ label, price, tags }: typeof inGrid & object) => [`${label}${price}`, ...tags].join(' ')
  expect([text(inGrid!), text(inRow!)]).toEqual([grid, row])
  expect([inGrid!.sold, inRow!.sold]).toEqual(['库存3　已售9万+件', '已售99999'])
})
