/*
 * Runs each case through `ideaCard` twice, as a search idea and as a card to share, then through
 * `foundCard`. The basic goods, the viewer and the mode stay the same, so differences come from
 * the kind of card.
 */
import { expect, test } from 'vitest'
import type { BuyMode, ShopGoodsInfo } from '@/api/goods'
import { nobody } from '@/rules/nobody'
import { foundCard, ideaCard } from './searchCards'

const goods = { ProductPrice: 100, CostPrice: 60, MarketPrice: 5, Sales: 3, Total: 3, Unit: '件' }
const rates = { Id: 1, Commission1: 35, Commission2: 20, Commission3: 10 }
const manager = { ...nobody, Id: 8, IsShop: true, MemberLevel: 1, LevelInfo: [rates] }
const viewers = { member: { ...nobody, Id: 7 }, manager, agent: { ...manager, IsJoin: true, JoinLevel: 1 } }

test.each<[keyof typeof viewers, Partial<ShopGoodsInfo>, BuyMode, ideas: string, toShare: string]>([
  ['member', { GiveMiaoSha: 5 }, 0, '优惠价100 送5礼券', '优惠价100'],
  ['manager', { IsAliGoods: 1 }, 0, '会员价86 送20补贴', '会员价86 省14元'],
  ['manager', { GetM: 1 }, 0, '会员价86', '会员价86 省14元'],
  ['member', { IsJoin: 1 }, 0, '加盟价100 送10000积分', '加盟价100'],
  ['agent', { IsJoin: 1 }, 7, '加盟价100 送1000积分', '代理价100'],
  ['member', { IsJoinFl: 1 }, 0, '优惠价100 送300积分', '优惠价100'],
  ['manager', {}, 1, '带货价258', '秒杀价258'],
  ['agent', { IsJoin: 1, GiveMiaoSha: 5 }, 2, '积分1000', '积分1000'],
])('%s, %j in mode %i', (who, special, ism, ideas, toShare) => {
  const one = { ...goods, ...special } as ShopGoodsInfo
  // `label` is optional and `foundCard` may leave it out; without the default the text would begin
  // with "undefined".
  const text = ({ label = '', price, tags }: ReturnType<typeof ideaCard>) =>
    [label + price, ...tags].join(' ')
  // `false` gives the card with gifts, `true` the one with savings, in the order of the two
  // expected columns.
  const cards = [false, true].map((shucai) => ideaCard(one, viewers[who], ism, shucai))
  expect(cards.map(text)).toEqual([ideas, toShare])
  // In the results the price has no name.
  expect(text(foundCard(one, viewers[who], ism, false))).toBe(ideas.replace(/^\D+/, ''))
})
