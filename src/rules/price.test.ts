/*
 * Pins the prices, gift labels and small texts that a goods shows to different viewers in
 * different buy modes. `goods(fields)` overlays a basic article of price 100 and cost 60, and
 * `buyer` and `agent` derive from `manager`, so a table row states just what differs. The margin
 * of 40 at the first rate of 50 percent gives the discount of 20 behind many expected numbers.
 */
import { describe, expect, test } from 'vitest'
import type { ShopGoods } from '@/api/goods'
import {
  buyNotes,
  giftTexts,
  joinDiscount,
  levelBadge,
  pickerGift,
  pickerPrice,
  pickerStruck,
  priceIn,
  priceNote,
  savingText,
  soldText,
} from './price'

/**
 * The three rates of level 1 differ, so reading the wrong one changes a result: of a margin of 40,
 * the first gives 20 and the second 12.
 */
const LevelInfo = [
  { Id: 0, Commission1: 0, Commission2: 0, Commission3: 0 },
  { Id: 1, Commission1: 50, Commission2: 30, Commission3: 10 },
]
const manager = { IsShop: true, IsJoin: false, MemberLevel: 1, LevelInfo }
/**
 * Has the manager's rate but not `IsShop`. `paysMemberPrice` refuses such a viewer, while
 * `discount` looks at the rate alone, which is why selling points cost this buyer 3 × (100 − 20) =
 * 240.
 */
const buyer = { ...manager, IsShop: false }
const visitor = { IsShop: false, IsJoin: false, MemberLevel: 0, LevelInfo: [] }
const agent = { ...buyer, IsJoin: true }

/**
 * The cast lets a few fields pass for a whole `ShopGoods`. A field that the rules start to read
 * arrives as `undefined` until it is added here.
 */
const goods = (fields: Partial<ShopGoods> = {}) =>
  ({ Id: 1, Type: 0, ProductPrice: 100, CostPrice: 60, MarketPrice: 0, ...fields }) as ShopGoods
const boutique = { IsJinPin: 1, MarketPrice: 20 }

describe('the price on the goods page', () => {
  // Boutique goods come to 100 + 20 − 20 = 100, as the market price is added but doesn't raise the
  // discount. The last row guards the order of rounding: half the margin of 4.49 is 2.245, and
  // 9.99 − 2.245 = 7.745 becomes 7.75, whereas rounding the discount first would give 7.74.
  test.each([
    ['a manager pays less', 0, {}, manager, 80],
    ['a buyer with the same rate does not', 0, {}, buyer, 100],
    ['a visitor does not', 0, {}, visitor, 100],
    ['nobody saves on goods without margin', 0, { CostPrice: 100 }, manager, 100],
    ['boutique goods cost their market price more', 0, boutique, manager, 100],
    ['a package costs the same for all', 0, { IsJoin: 1 }, manager, 100],
    ['selling points: three times the member price, for all', 1, {}, buyer, 240],
    ['selling points for goods of their zone', 1, { ism: 1 }, manager, 100],
    ['vouchers', 2, { ProductPrice: 1.1 }, manager, 11],
    ['a selling top-up for goods of its zone', 3, { ism: 1 }, manager, 100],
    ['a selling top-up for others', 3, {}, manager, 80],
    ['the plain price', 5, {}, manager, 100],
    ['to the fen', 0, { ProductPrice: 9.99, CostPrice: 5.5 }, manager, 7.75],
  ])('%s', (_, ism, fields, viewer, price) => expect(priceIn(ism, goods(fields), viewer)).toBe(price))

  test('what stands beside it', () => {
    // The notes have an order of precedence: vouchers before `GiveFrozen`, and that before
    // `HasOption`. The saving applies the rate to market price and margin together, (20 + 40) ×
    // 50% = 30 for boutique goods.
    expect([
      priceNote(2, goods({ GiveFrozen: 5 })),
      priceNote(0, goods({ GiveFrozen: 5, HasOption: 1 })),
      priceNote(0, goods({ HasOption: 1 })),
      savingText(0, goods(), manager),
      savingText(0, goods(boutique), manager),
      savingText(0, goods(), buyer),
      savingText(0, goods(), { ...manager, MemberLevel: 0 }),
    ]).toEqual(['积分礼券', '送消费金：5个', '起', '已优惠¥20元', '已优惠¥30元', '', ''])
  })
})

// An agent gets ten times the package price, 1000, but the fixed 10000 for goods 1633. Wholesale
// goods give vouchers for the price paid and ignore `GiveMiaoSha`. Livestock takes the discount
// off before tripling, even for a buyer: 3 × 80 = 240.
test.each([
  ['points follow the price that is paid', 0, {}, manager, ['送80积分']],
  ['and leave the market price out', 0, boutique, manager, ['送80积分']],
  ['a buyer', 0, { GiveMiaoSha: 5 }, buyer, ['送5礼券', '送100积分']],
  ['wholesale goods', 0, { IsAliGoods: 1, GiveMiaoSha: 5 }, manager, ['送80礼券', '送80积分']],
  ['a package for a newcomer', 0, { IsJoin: 1 }, buyer, ['送10000积分']],
  ['a package for an agent, in whatever zone', 7, { IsJoin: 1 }, agent, ['送1000积分']],
  ['the upgrade package', 0, { IsJoin: 1, Id: 1633 }, agent, ['送10000积分']],
  ['goods for agents', 0, { IsJoinFl: 1 }, buyer, ['送300积分']],
  ['livestock', 0, { Type: 5 }, buyer, ['送240积分']],
  ['nothing comes with vouchers', 2, { GiveMiaoSha: 5 }, manager, []],
])('gifts: %s', (_, ism, fields, viewer, texts) =>
  expect(giftTexts(ism, goods(fields), viewer)).toEqual(texts),
)

// A package shows no saving because `paysMemberPrice` leaves packages out. The livestock note
// triples the plain price, so it says 300.
test.each([
  [{}, manager, ['立减20元']],
  [{}, buyer, []],
  [{ IsJoin: 1 }, manager, ['赠送 10000 绿色积分']],
  [{ IsJoin: 1 }, agent, ['赠送 1000 绿色积分']],
  [{ Type: 5 }, manager, ['赠送 300 绿色积分']],
])('under the buy button: %o', (fields, viewer, notes) =>
  expect(buyNotes(goods(fields), viewer)).toEqual(notes),
)

describe('the option picker', () => {
  // Its margin of 100 saves a manager 50, so the option costs 150, or 180 with its own market
  // price of 30 added for boutique goods.
  const option = { ProductPrice: 200, CostPrice: 100, MarketPrice: 30 }

  // In selling points the market price counts only while no option is chosen: 3 × (100 + 20 − 20)
  // = 300, but 3 × (200 − 50) = 450 with the option.
  test.each([
    ['the member price of the goods', { ism: 0, orderMode: 0 }, {}, undefined, 80],
    ['that of the chosen option', { ism: 0, orderMode: 0 }, {}, option, 150],
    ['boutique options cost their market price more', { ism: 0, orderMode: 0 }, boutique, option, 180],
    ['selling points', { ism: 1, orderMode: 1 }, boutique, undefined, 300],
    ['selling points for an option', { ism: 1, orderMode: 1 }, boutique, option, 450],
    ['goods of the zone keep their price', { ism: 3, orderMode: 3 }, { ism: 1 }, option, 200],
    ['vouchers', { ism: 2, orderMode: 2 }, {}, option, 2000],
    ['the plain price', { ism: 5, orderMode: 5 }, {}, undefined, 100],
    ['a package', { ism: 0, orderMode: 0 }, { IsJoin: 1 }, option, 200],
  ])('%s', (_, mode, fields, chosen, price) =>
    expect(pickerPrice(mode, goods(fields), manager, chosen)).toBe(price),
  )

  // Repeats the prices of the goods, so that choosing an option is the sole difference: the
  // subsidy falls from 30% of 40 = 12 to 20% of 40 = 8. Wholesale goods get 12 plus a fifth of the
  // cost of 60, 24, with or without an option.
  const same = { ProductPrice: 100, CostPrice: 60 }
  const plain = { ism: 0, orderMode: 0 }
  test.each([
    ['the second rate of the margin', plain, {}, manager, 0, undefined, '送12补贴'],
    ['a fifth of an option’s margin', plain, {}, manager, 0, same, '送8补贴'],
    ['wholesale goods', plain, { IsAliGoods: 1 }, manager, 0, same, '送24补贴'],
    ['none with a referrer', plain, {}, manager, 102, undefined, ''],
    ['none for a buyer', plain, {}, buyer, 0, undefined, ''],
    ['an agent who buys again', { ism: 4, orderMode: 0 }, { IsJoin: 1 }, agent, 102, undefined, '送1000积分'],
  ])('subsidy: %s', (_, mode, fields, viewer, shareid, chosen, text) =>
    expect(pickerGift(mode, goods(fields), viewer, shareid, chosen)).toBe(text),
  )

  test('struck price and badge', () => {
    // A market price of 0 falls back to the product price, hence 100 for the goods but 30 for the
    // option.
    expect([
      pickerStruck(plain, goods(), manager),
      pickerStruck(plain, goods(), manager, option),
      pickerStruck(plain, goods(boutique), manager),
      pickerStruck(plain, goods(), buyer),
    ]).toEqual([100, 30, undefined, undefined])
    const badge = (IsShop: boolean, IsJoin: boolean, JoinLevel: number) =>
      levelBadge({ IsShop, IsJoin, JoinLevel, LevelName: '初级店长' })
    // `IsShop` is tested first, so a joined viewer who is no manager has no badge. A `JoinLevel`
    // above 1 runs past the list of names and gets the last title.
    expect([
      badge(false, true, 1),
      badge(true, false, 0),
      badge(true, true, 1),
      badge(true, true, 3),
    ]).toEqual([undefined, '初级店长', '柚商代理', '柚商团长'])
  })
})

test('a package costs members of the scheme less by its level', () => {
  const levels = [1, 2, 3, 4].map((Level) => ({ Level, Commission1: 10, Commission2: Level }))
  // `Commission2` equals the level here, so the sums show which rates were used: levels 2 and 3
  // add the 10, levels 1 and 4 don't, and an unknown level gives 0.
  expect([1, 2, 3, 4, 9].map((level) => joinDiscount(levels, level))).toEqual([1, 12, 13, 4, 0])
})

test('sold counts are shown in steps of ten thousand', () => {
  // Counts are floored, so 99 999 still shows 9, and anything from 100 000 up is held at 10.
  expect([0, 9999, 10_000, 99_999, 100_000, 5_000_000].map(soldText)).toEqual([
    '0',
    '9999',
    '1万+',
    '9万+',
    '10万+',
    '10万+',
  ])
})
