/*
 * Checks the texts of `tileCard` and `rowCard` side by side: each case merges special fields into
 * one base goods, builds both cards for a viewer and mode, and joins label, price and tags into a
 * line.
 */
import { expect, test } from 'vitest'
import type { BuyMode, ShopGoodsInfo } from '@/api/goods'
import { nobody } from '@/rules/nobody'
import { tileCard, rowCard } from './kindCard'

const goods = { ProductPrice: 100, CostPrice: 60, MarketPrice: 5, Sales: 99_999, Total: 3, Unit: '件' }
/**
 * With a margin of 100 - 60 = 40, 35 % gives the 14 saved and the price 86, and 20 % gives the
 * subsidy 8.
 */
const rates = { Id: 1, Commission1: 35, Commission2: 20, Commission3: 10 }
const viewers = {
  visitor: nobody,
  member: { ...nobody, Id: 7 },
  manager: { ...nobody, Id: 8, IsShop: true, MemberLevel: 1, RecommendLevel: 1, LevelInfo: [rates] },
}

test.each<[keyof typeof viewers, Partial<ShopGoodsInfo>, BuyMode, grid: string, row: string]>([
  ['visitor', {}, 0, '新人价100 立即分享', '优惠价100'],
  ['visitor', { IsVip: 1, GetM: 1 }, 0, '新人价100 立即分享', '优惠价100'],
  ['member', { IsVip: 1, GetM: 1 }, 0, '新人价100 立即分享 赠送会员', '优惠价100'],
  ['manager', {}, 0, '特惠价86 送8补贴 省14元', '会员价86 省14元 送8补贴'],
  ['manager', { IsJoin: 1 }, 0, '加盟价100 送10000积分 立即加盟', '加盟价100 送10000积分'],
  ['manager', {}, 1, '特惠价258 立即兑换', '秒杀价258'],
  ['member', {}, 3, '带货价100 立即带货', '秒杀价100'],
])('%s, %j in mode %i', (who, special, ism, grid, row) => {
  const one = { ...goods, ...special } as ShopGoodsInfo
  const [inGrid, inRow] = [tileCard(one, viewers[who], ism), rowCard(one, viewers[who], ism)]
  const text = ({ label, price, tags }: typeof inGrid) => [`${label}${price}`, ...tags].join(' ')
  expect([text(inGrid), text(inRow)]).toEqual([grid, row])
  // The grid shortens 99,999 downwards to 9万+, while the row gives the full number and leaves out
  // the stock.
  expect([inGrid.sold, inRow.sold]).toEqual(['库存3　已售9万+件', '已售99999'])
})
