/*
 * Checks the arithmetic and the wording of the parcel service: quotes, premiums, pickup slots, and
 * the labels, buttons and fee lines of a waybill. The rules are called directly with plain objects
 * and a given time, without a page or a server. Price rows are matched in part, so each names just
 * the amounts it is about, while labels and buttons are compared as whole texts, order included.
 */
import { expect, test } from 'vitest'
import { readTime } from '@/rules/dates'
import { fullFace, plainFace } from '../components/waybillRules'
import { feeLines } from '../find/feeLines'
import { pickupDays, slotText } from './pickupSlots'
import { premiumFor, priceQuote, totalOf } from './quote'

test.each([
  [
    10,
    1,
    1,
    true,
    {
      freight: 12,
      Costprice: 10,
      Markuprice: 2,
      priceMore: 2.4,
      listPrice: 15,
      total: 10.4,
      VipPrice: 0.1,
      eggs: 0,
    },
  ],
  [10, 1, 1, false, { total: 12, VipPrice: 0.7, eggs: 1 }],
  [10, 3, 2, false, { total: 24, VipPrice: 1.88, eggs: 2 }],
  [10, 3, 2, true, { firstOrderDiscount: 3.2, total: 20.8, VipPrice: 0.52 }],
  [10, 1, 3, false, { VipPrice: 2.1, eggs: 3 }],
  [4.99, 1, 1, false, { VipPrice: 0.7, eggs: 1 }],
  [4.9, 1, 1, false, { VipPrice: 0.69, eggs: 0 }],
])(
  'freight %d, %d kg, %d packages, first order %s',
  (totalFreight, weight, packageCount, isFirst, expected) => {
    const amounts = priceQuote(
      { totalFreight, priceMore: 2, originalPrice: 15 },
      { weight, packageCount },
      isFirst,
    )
    expect({ ...amounts, total: totalOf(amounts, 0) }).toMatchObject(expected)
  },
)

test('premiums are whole yuan', () => {
  // 71 × 0.007 = 0.497 goes down to 0 and 72 × 0.007 = 0.504 up to 1; halves such as 3.5 go up.
  expect([71, 72, 500, 1500, 20_000].map(premiumFor)).toEqual([0, 1, 4, 11, 140])
})

// The first slot falls away between 08:59 and 09:00, and at 17:00 the whole day does. The last
// rows cross a year's end and reach 29 February.
test.each([
  ['2025-03-14T08:59', 3, '今天 9:00-11:00', '2025-03-14 09:00:00'],
  ['2025-03-14T09:00', 3, '今天 11:00-13:00', '2025-03-14 11:00:00'],
  ['2025-03-14T16:59', 3, '今天 17:00-19:00', '2025-03-14 17:00:00'],
  ['2025-12-31T17:00', 2, '明天 9:00-11:00', '2026-01-01 09:00:00'],
  ['2028-02-28T23:59', 2, '明天 9:00-11:00', '2028-02-29 09:00:00'],
])('at %s there are %d days, starting with %s', (time, count, text, start) => {
  const now = readTime(time).getTime()
  const days = pickupDays(now)
  const first = days[0]!.slots[0]!
  expect([days.length, slotText(first, now), first.sendStartTime]).toEqual([count, text, start])
})

test.each([
  [{ Status: 0, typeCode: '1' }, '订单待支付 等待快递员揽收', '通知收件人 再来一单 立即支付 撤销运单 帮助'],
  [{ Status: 1, typeCode: '0' }, '订单异常联系客服', '再来一单 撤销运单 帮助'],
  [{ Status: 1, typeCode: '' }, '', '再来一单 撤销运单 帮助'],
  [{ Status: -1, typeCode: 99 }, '已取消完成退款', '通知收件人 再来一单 帮助'],
  [{ Status: 2, typeCode: '4', Islinqu: true }, '快递已拒收待退款', '通知收件人 再来一单 帮助'],
  [
    { Status: 2, typeCode: '2', diffStatus: 1, diffPrice: 4.5 },
    '续重费用待支付 快递运输中',
    '通知收件人 支付差价 帮助',
  ],
  [{ Status: 2, typeCode: '2', diffPrice: 4.5 }, '快递运输中', '通知收件人 再来一单 领取积分 帮助'],
])('labels and buttons of the waybill %o', (fields, labels, buttons) => {
  const waybill = { diffStatus: 0, diffPrice: 0, Islinqu: false, ...fields }
  expect(fullFace.labels(waybill).join(' ')).toBe(labels)
  expect(
    fullFace
      .buttons(waybill, false)
      .map(({ text }) => text)
      .join(' '),
  ).toBe(buttons)
})

// At '' and '0' the buttons of fullFace do include the cancellation, as the rows above show;
// plainFace leaves it out.
test.each([
  ['', false],
  ['0', false],
  ['1', true],
  ['2', true],
  [99, true],
])('the list of its own offers to cancel a waybill at %j: %j', (typeCode, isOffered) => {
  const waybill = { Status: 1, typeCode, diffStatus: 0, diffPrice: 0, Islinqu: false }
  expect(plainFace.buttons(waybill, false).some(({ action }) => action === 'cancel')).toBe(isOffered)
})

test('the sums of the detail show once the waybill is paid', () => {
  const fees = { Price: 12, DeductCredit: 3, freightInsured: 2, changeBillFreight: 4 }
  const textAt = (Status: number) =>
    feeLines({ ...fees, Status })
      .flat()
      .map(({ label, value }) => label + value)
      .join()
  // 15 is the price 12 plus the deducted credit 3; 21 adds the insurance 2 and the changed freight
  // 4.
  expect(textAt(1)).toMatch(/已付运费:￥15.*最终运费:￥21/)
  expect(textAt(0)).not.toMatch(/已付运费|最终运费/)
})
