/*
 * Checks offers down to the texts a buyer reads: the cheapest option, the subsidy and who gets it,
 * the struck-through price and the promise of free freight. The goods are partial records, so each
 * case holds just the fields that its rule turns on.
 */
import { expect, test } from 'vitest'
import type { GoodsDetail } from '@/api/goods'
import { freeFrom, lowestOffer } from './goodsOffer'
import { nobody } from '../nobody'
import { formerPrice, offerOf, type Buyer } from './offer'
import { giftLabels, priceText, savingLabels } from './offerTexts'

const rates = { Id: 1, Commission1: 50, Commission2: 20, Commission3: 10 }
const manager: Buyer = {
  ...nobody,
  Id: 123,
  IsShop: true,
  MemberLevel: 1,
  LevelInfo: [rates],
  // Some platforms name the inviter here also for a manager.
  AgentThreeLevel: { AgentId1: 9 },
}

const cell = (paramsId: string, ProductPrice: number, CostPrice: number, Stock = 9) => {
  return { paramsId, params1Content: '{}', ProductPrice, CostPrice, Stock }
}
/** The goods' own price and cost are the lowest of all its options; two pieces are the smallest order. */
const withOptions = (...cells: ReturnType<typeof cell>[]) =>
  ({
    goods: {
      Id: 7,
      Type: 0,
      MinBuy: 2,
      HasOption: 1,
      ProductPrice: 100,
      CostPrice: 50,
      GoodsOption: JSON.stringify([cells]),
    },
    child: { NocomMission: 1 },
  }) as unknown as GoodsDetail

// The manager saves half of each option's own margin: 120 − 20 = 100 for the large one, 100 − 15 =
// 85 for the small one. Taking the goods' cost of 50 with the price of 100 would give 75.
test.each([
  ['a manager pays for one option, not the price of one with the cost of another', manager, 85],
  ['others', nobody, 100],
])('"from" is the price of the cheapest option, sold out or not: %s', (_, viewer, price) => {
  const goods = withOptions(cell('大', 120, 80), cell('小', 100, 70, 0))
  expect(lowestOffer(goods, viewer)).toMatchObject({ offer: { price }, isFrom: true })
})

const goods = { Id: 7, ProductPrice: 168, CostPrice: 99, GetM: 1, IsAliGoods: 1 }
// A `shareid` costs the manager the subsidy but not the discount, whether it comes with the
// purchase or with the viewer.
test.each<[string, Buyer, number, string, string[]]>([
  ['a manager', manager, 0, '￥133.5', ['省34.5元', '送133.5礼券', '送33.6补贴']],
  ['who came by a friend’s link', manager, 9, '￥133.5', ['省34.5元', '送133.5礼券']],
  ['the same in a list', { ...manager, shareid: 9 }, 0, '￥133.5', ['省34.5元', '送133.5礼券']],
  ['a visitor', nobody, 0, '￥168', ['送168礼券']],
])('how an offer reads to %s', (_, viewer, shareid, price, tags) => {
  const offer = offerOf(goods, viewer, { shareid })
  expect([priceText(offer), [...savingLabels(offer), ...giftLabels(offer)]]).toEqual([price, tags])
})

// Wholesale goods reckon the subsidy from the whole price, 20% of 168 = 33.6; others from the
// margin, 20% of 69 = 13.8. `paysBuyer: false` overrules even the wholesale case.
test.each([
  ['its whole record says so', { paysBuyer: false, IsAliGoods: 1 }, 0],
  ['a card denies it', { GetM: 0 }, 0],
  ['a card says nothing', {}, 13.8],
  ['a card denies it to wholesale goods', { GetM: 0, IsAliGoods: 1 }, 33.6],
  ['it is a package', { IsJoin: 1 }, 0],
])('the subsidy of a goods where %s', (_, terms, subsidy) => {
  expect(offerOf({ Id: 7, ProductPrice: 168, CostPrice: 99, ...terms }, manager).gifts.subsidy).toBe(subsidy)
})

// For boutique goods the market price is a surcharge, so others pay 168 + 200 = 368, and that is
// struck through.
test.each([
  ['the market price', { MarketPrice: 199 }, 199],
  ['what others pay, above a lower market price', { MarketPrice: 120 }, 168],
  ['never what boutique goods add to their price', { MarketPrice: 200, IsJinPin: 1 }, 368],
])('struck through: %s', (_, terms, former) => {
  const priced = { Id: 7, ProductPrice: 168, CostPrice: 99, ...terms }
  expect(formerPrice(priced, offerOf(priced, manager))).toBe(former)
})

test('free freight is promised only where it can come', () => {
  // `goods` is empty, so the cards that rest on it drop out; "或" appears because both the sum and
  // the number of pieces are set. With a fixed price the same terms promise nothing.
  const told = (Type: boolean) =>
    freeFrom({ goods: {}, child: { Edmoney: 150, Ednum: 2 }, freight: { Type } } as GoodsDetail)
  expect([told(false), told(true)]).toEqual([['本商品满150元包邮', '或', '单品满2件包邮'], []])
})
