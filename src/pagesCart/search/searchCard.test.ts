/*
 * Pins the label, price and tags of `searchCard` and `pointsCard` as one line of text per case. A
 * case lays its special fields over the same basic goods and picks a viewer and a buy mode.
 */
import { expect, test } from 'vitest'
import type { ShopGoodsInfo } from '@/api/goods'
import { searchCard, pointsCard } from './searchCard'

/**
 * The margin is 40, and the manager's 35 percent of it is 14: hence 86 as member price and 省14元 as
 * the saving.
 */
const goods = { ProductPrice: 100, CostPrice: 60, MarketPrice: 5 }
const rates = { Id: 1, Commission1: 35, Commission2: 20, Commission3: 10 }
const member = { IsShop: false, MemberLevel: 0, IsJoin: false, JoinLevel: 0 }
const manager = { ...member, IsShop: true, MemberLevel: 1, LevelInfo: [rates] }
/**
 * Built on `manager`, so the agent keeps the level and rates that lead to 86.
 */
const agent = { ...manager, IsJoin: true, JoinLevel: 1 }
const viewers = { member, manager, agent }

type Case = [who: keyof typeof viewers, special: Partial<ShopGoodsInfo>, ism: number, text: string]

/**
 * Tags follow the price after a blank; a card without tags ends at its price.
 */
const text = ({ label, price, tags }: ReturnType<typeof searchCard>) =>
  [`${label}${price}`, ...tags].join(' ')

test.each<Case>([
  ['member', {}, 0, '优惠价100'],
  ['member', { GiveMiaoSha: 12.5 }, 0, '优惠价100 送12.5补贴'],
  ['manager', { IsJinPin: 1, IsAliGoods: true }, 0, '会员价91 送20补贴'],
  ['member', { IsJoin: 1 }, 0, '加盟价100 送10000积分'],
  ['agent', { IsJoin: 1 }, 0, '加盟价100 送1000积分'],
  ['agent', { IsJoinFl: 1 }, 0, '会员价86 送300积分'],
  ['manager', {}, 1, '带货价258'],
  ['manager', { ism: 1 }, 1, '带货价100'],
  // Vouchers, ten a yuan; nothing is given with them.
  ['agent', { GiveMiaoSha: 5 }, 2, '积分1000'],
  ['agent', { IsJoin: 1 }, 2, '积分1000'],
  ['agent', { IsJoin: 1 }, 7, '加盟价100 送1000积分'],
  ['member', {}, 7, '优惠价100'],
])('%s, %j in mode %i', (who, special, ism, expected) => {
  expect(text(searchCard({ ...goods, ...special } as ShopGoodsInfo, viewers[who], ism))).toBe(expected)
})

test.each<Case>([
  ['member', {}, 0, '优惠价100'],
  ['manager', {}, 0, '会员价86 省14元'],
  ['agent', { IsJoin: 1 }, 0, '代理价100'],
  ['member', {}, 1, '秒杀价300'],
])('to share: %s, %j in mode %i', (who, special, ism, expected) => {
  expect(text(pointsCard({ ...goods, ...special } as ShopGoodsInfo, viewers[who], ism))).toBe(expected)
})
