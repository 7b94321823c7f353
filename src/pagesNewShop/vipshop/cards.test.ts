/*
 * Tests the upgrade cards without a page: which appear for a given standing and view, what their
 * buttons and figures say, and where their popups lead. Small builders make levels named L1 to L6
 * and packages named P1 to P4, so that a row of cards can be compared as one string. The time is
 * passed in, which lets the expiry rows stand one millisecond apart.
 */
import { expect, test } from 'vitest'
import { UpgradeFace, type JoinLevelInfo, type UpgradeLevel, type UpgradeStanding } from '@/api/levels'
import { readTime } from '@/rules/dates'
import { upgradeCards, type Viewing } from './cards'
import { noticeText } from './noticeText'
import { standingOf } from './standing'

const level = (Id: number, LevelAddPrice = 0): UpgradeLevel => ({
  Id,
  LevelName: `L${Id}`,
  LevelImage: '',
  OriginalPrice: 29.9,
  PayNum: 0,
  PayCommission: 0,
  LevelPrice: 29.9,
  LevelAddPrice,
  Leveltime: '2025-03-10 18:00:00',
})

const offered = (Id: number, ShopAddPrice = 0): JoinLevelInfo => ({
  Id,
  Level: Id,
  LevelName: `P${Id}`,
  LevelImage: '',
  Price: 999,
  OriginalPrice: 999,
  Commission0: 40,
  Commission1: 10,
  Commission2: 20,
  Commission3: 30,
  LvsePrice: 0,
  LvseAddPrice: 0,
  ShopPrice: 100,
  ShopAddPrice,
  PayCommission: 7,
})

/**
 * Midnight at the start of the day one year after Leveltime, although the level began at 18:00. At
 * this very moment a level is still held.
 */
const anniversary = readTime('2026-03-10').getTime()

/**
 * Starts from a newcomer with everything on offer, then lets a row override parts of the standing
 * or the view.
 */
function cards(standing: Partial<UpgradeStanding>, viewing: Partial<Viewing> = {}) {
  const newcomer = standingOf({
    LevelInfo: [1, 2, 3, 4, 5, 6].map((Id) => level(Id)),
    JoinLevelInfo: [1, 2, 3, 4].map((Id) => offered(Id)),
  })
  return upgradeCards(
    { ...newcomer, ...standing },
    { face: UpgradeFace.all, isIOS: false, now: anniversary, ...viewing },
  )
}

// Shop levels below the held one disappear, while the boutique view keeps them and shows them as
// held. P1 is the green package and stays whatever package is held.
test.each([
  [{}, { face: UpgradeFace.shop }, 'L1去开通 L2去开通 L3去开通 L4去开通 L5去缴纳'],
  [{}, { face: UpgradeFace.shop, isIOS: true }, 'L5去购买'],
  [{ BJoinLevel: 3 }, { face: UpgradeFace.scheme }, 'P1去购买 P3已购买 P4去购买'],
  [{ AJoinLevel: 4, BJoinLevel: 4 }, {}, 'L4已开通 L5去缴纳 P1去购买 P4已购买'],
  [{ AJoinLevel: 5 }, { face: UpgradeFace.shop }, 'L5已开通'],
  [
    { AJoinLevel: 2 },
    { face: UpgradeFace.boutique },
    'L1已开通 L2已开通 L3去开通 L4去开通 L5去缴纳 L6去购买',
  ],
])('the cards of %j on %j', (standing, viewing, shown) => {
  expect(
    cards(standing, viewing)
      .map(({ name, button }) => name + button)
      .join(' '),
  ).toBe(shown)
})

// Both limits must be passed. The net figure starts from ten times the price, 29.9 × 10 = 299: an
// income of 298.99 leaves 0.01, and 350 leaves 0, not a negative number.
test.each([
  [298.99, anniversary + 1, '已开通', '0.01'],
  [350, anniversary, '已开通', '0'],
  [299, anniversary + 1, '去开通', '+299'],
])('a level runs out by income and date together: %d at %d', (income, now, button, net) => {
  const [card] = cards({ AJoinLevel: 2, LevelInfo: [level(2, income)] }, { now })
  expect([card?.button, card?.figures[3]?.[1]]).toEqual([button, net])
})

// The card checked is P2, but the income stands on the first entry: 999 × 10 − 1000 = 8990. One
// cent more ends the package, and the full +9990 is offered again.
test.each([
  [1000, '已购买', '8990'],
  [1000.01, '去购买', '+9990'],
])('packages run out by the totals of the first entry: %d', (income, button, net) => {
  const [, card] = cards({ BJoinLevel: 2, LevelInfo: null, JoinLevelInfo: [offered(1, income), offered(2)] })
  expect([card?.button, card?.figures[3]?.[1]]).toEqual([button, net])
})

test.each([
  [
    'L2',
    {},
    { levelId: 2, price: 29.9 },
    '消费补贴最高30元\n2、电商团长奖励：消费补贴最高20元\n3、店主获赠150件精品',
  ],
  ['L5', {}, { page: ['pagesOrder/goods/goods', { id: 1633, shareid: 0 }] }, '年收益未达到299元'],
  ['L5', { isIOS: true }, { page: ['pagesOrder/goods/goods', { id: 507968, shareid: 0 }] }, '500件'],
  ['L6', { face: UpgradeFace.boutique }, { page: ['pagesNewShop/upgrade/jinpin'] }, '40%'],
  ['P1', {}, { page: ['pagesOrder/shopgoods/index', { type: 5 }] }, '奖励10元'],
  ['P2', {}, { packageId: 2 }, '第1人：奖励30元\n4、柚商团长销售第2人起：每人奖励40元'],
])('the offer of %s on %j', (wanted, viewing, road, text) => {
  const card = cards({}, viewing).find(({ name }) => name === wanted)!
  expect(card.road).toEqual(road)
  expect(noticeText(card.offer)).toContain(text)
})
