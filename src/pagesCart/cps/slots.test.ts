/*
 * Checks the rules behind the earn centre as plain functions, without a page or server: which
 * steps the slots show, what takes the place of a video, and how amounts and remaining days are
 * worked out. Hours and dates are passed in, so the results don't depend on the clock. Several
 * cases stand on both sides of a limit, which shows where it lies.
 */
import { expect, test } from 'vitest'
import { nobody } from '@/rules/nobody'
import { canPayGrade } from '@/rules/tasks'
import { goodsOfferText, offeredAmount, remainingDays, wageText } from './figures'
import { detour, slotsOf } from './slots'

const allVideos = '0,1,2,3,4,5'

test.each([
  [{}, '领取积分 领取积分 领取积分 领取积分 领取积分'],
  [{ LingquLog: '0,1,4', XDevote_integral: 13 }, 'APP签到 领取补贴 领取补贴 抖音补贴 领取补贴'],
  [
    { LingquLog: allVideos, QiandaoLog: '013', MiniLingquLog: '0512' },
    '柚商积分 QQ签到 柚商签到 抖音积分 打车领券补贴',
  ],
])('the slots of %j', (record, labels) => {
  // The expected labels are split at spaces, so a label with a space in it couldn't be tested this
  // way.
  expect(slotsOf(record).map(({ step }) => step.label)).toEqual(labels.split(' '))
})

/**
 * The object that `playVideo` uses to play the cue and show the text.
 */
const refusal = (clip: string, text: string) => ({ cue: `/static/cell/${clip}.mp3`, text })

// An undefined result means that the video may play. The pairs differ in one respect: with all
// videos taken, hour 12 sends the user to tomorrow, and `MiJihuo` 5 instead of 4 turns "later"
// into "this afternoon".
test.each([
  [2, {}, 9, undefined],
  [3, { IsRenwu: true }, 9, 'program'],
  [2, { IsRenwu: true, XDevote_integral: 13 }, 11, refusal('xiawulingqu', '请下午再来参与打卡')],
  [
    2,
    { IsRenwu: true, XDevote_integral: 13, LingquLog: allVideos },
    12,
    refusal('mintianlinqubutie', '请明天上午再来打卡'),
  ],
  [5, { LingquLog: allVideos }, 9, 'feed'],
  [
    3,
    { LingquLog: allVideos, IsRenwu: true, IsMiJihuo: true, MiJihuo: 4 },
    9,
    refusal('wanyidianlinqu', '请稍后再来领取小程序积分'),
  ],
  [
    3,
    { LingquLog: allVideos, IsRenwu: true, IsMiJihuo: true, MiJihuo: 5 },
    9,
    refusal('xiawulingqu', '请下午再来参与打卡'),
  ],
  [undefined, {}, 9, refusal('qitajifeng', '请先领取其他积分')],
])('in place of the video of slot %s with %j at %i', (slot, record, hour, expected) => {
  expect(detour(slot, record, hour)).toEqual(expected)
})

test('the amounts', () => {
  // The switch to yuan comes at exactly 13: below it the 2000 points stay, from there on they are
  // 2000 / 10000 = 0.2.
  expect([12.9, 13].map((XDevote_integral) => offeredAmount({ jifennum: 2000, XDevote_integral }))).toEqual([
    2000, 0.2,
  ])
  // 50 + 7.5 - 12 = 45.50; the next case would be -0.20 and is held at zero.
  expect(wageText({ SDevote_integral: 50, XDevote_integral: 12, ShareReward: 7.5 })).toBe('45.50')
  expect(wageText({ SDevote_integral: 0, XDevote_integral: 0.2 })).toBe('0.00')
  expect(
    [19.99, 20].map((SDevote_integral) =>
      canPayGrade({ RecommendLevel: 3, ShareReward: 20, SDevote_integral }),
    ),
  ).toEqual([false, true])

  const viewer = {
    ...nobody,
    Id: 123,
    AgentThreeLevel: { AgentId1: 123 },
    IsShop: true,
    MemberLevel: 1,
    LevelInfo: [{ Id: 1, Commission1: 50, Commission2: 10, Commission3: 0 }],
  }
  const goods = { Id: 1, ProductPrice: 100, CostPrice: 60 }
  expect(goodsOfferText(goods, viewer, {})).toBe('特价供应：80元，赠送积分+160000')
  // The same gift in the other unit: 16 yuan here, 16 x 10000 points above.
  expect(goodsOfferText(goods, viewer, { XDevote_integral: 13 })).toBe('特价供应：80元，赠送补贴+16')
  expect(goodsOfferText(goods, nobody, {})).toBe('特价供应：100元，赠送积分+120000')
})

// Dates count, not hours: from 20 December, 23:00, to 10 January, 08:00, less than 21 times 24
// hours pass, yet it is 21 days. A past end gives 0, and an empty one is taken as now.
test.each([
  ['2027-01-10T08:00:00', 21],
  ['2026-11-25T08:00:00', 0],
  ['', 0],
])('a shop that ends on "%s" has %i days left', (AgentVipTime, days) => {
  expect(remainingDays({ AgentVipTime }, '2026-12-20T23:00:00')).toBe(days)
})
