/*
 * Pins the opening hours of a sale for the zone page and the goods list, the hint for a
 * reservation, and the purchase limits. The window tests change a few facts of one usual day and
 * compare state, start and remaining time. Times are fixed, so the real clock plays no part.
 */
import { expect, test } from 'vitest'
import { readTime } from '@/rules/dates'
import { cardWindow, countdownParts, listWindow, reservationHint, WindowState } from './buyingWindow'
import { limitReached } from './grabLimits'

const at = (time: string) => readTime(`2026-05-01T${time}`).getTime()
const usual = {
  start: '09:05',
  end: '12:00',
  lead: 10,
  left: 5,
  dailyLimit: 3,
  cycleLimit: 23,
  reserved: false,
  boughtToday: 0,
  boughtInCycle: 0,
}
const { notStarted, open, leftovers, over } = WindowState

// Having reserved, or having bought 20 in the cycle, moves the start from 09:05 to 08:55, and both
// together to 08:45. At exactly 12:00 the sale has passed to leftovers, counted down to 23:59. A
// countdown of 09:05:00 is no distance: it repeats the starting hour at 08:30, 10:00 and 13:00
// alike.
test.each([
  ['07:30', { reserved: true }, notStarted, '08:00', '00:30:00'],
  ['08:00', { reserved: true }, open, '08:55', '04:00:00'],
  ['12:30', { reserved: true, boughtInCycle: 20 }, open, '08:45', '11:29:00'],
  ['09:00', {}, notStarted, '09:05', '00:05:00'],
  ['09:00', { boughtInCycle: 20 }, open, '08:55', '03:00:00'],
  ['12:00', {}, leftovers, '09:05', '11:59:00'],
  ['10:00', { left: 0 }, over, '09:05', '09:05:00'],
  ['10:00', { left: 0, reserved: true }, open, '08:55', '00:00:00'],
  ['13:00', { reserved: true, boughtToday: 3 }, over, '08:55', '09:05:00'],
  ['08:30', { boughtToday: 3 }, notStarted, '09:05', '09:05:00'],
  ['08:30', { left: 0 }, notStarted, '09:05', '00:35:00'],
  ['07:30', { left: 0, reserved: true }, notStarted, '08:00', '00:30:00'],
  ['08:30', { left: 0, reserved: true }, notStarted, '08:55', '00:25:00'],
  ['10:00', { boughtToday: 3 }, open, '09:05', '09:05:00'],
  ['23:59:30', {}, leftovers, '09:05', '00:00:00'],
])('the zone page at %s with %o', (time, changes, state, start, countdown) => {
  const facts = { ...usual, ...changes }
  const window = cardWindow(at(time), facts, facts)
  expect([window.state, window.start, countdownParts(window, at(time)).join(':')]).toEqual([
    state,
    start,
    countdown,
  ])
})

// The list is stricter than the card: at 10:00 with three bought today the card is open, but the
// list is over except for an administrator.
test.each([
  ['10:00', { left: 0, reserved: true }, false, over, '带货结束,明天再来'],
  ['08:30', { left: 0, reserved: true }, false, notStarted, undefined],
  ['08:30', { boughtToday: 3 }, false, over, '本场带货数量已满，请到我的界面支付'],
  ['10:00', { boughtToday: 3 }, false, over, '本场带货数量已满，请到我的界面支付'],
  ['10:00', { boughtToday: 3 }, true, open, undefined],
])('the goods list at %s with %o, administrator: %s', (time, changes, isAdmin, state, why) => {
  const facts = { ...usual, ...changes }
  const window = listWindow(at(time), facts, facts, isAdmin)
  expect([window.state, window.why]).toEqual([state, why])
})

// The hour to pay in runs from now, 08:00 to 09:00, but stops at the day's end: 23:20 gives 23:59.
// Without listings the start is 08:55 instead of 08:00.
test.each([
  ['07:59', 5, '请早上8点开始准时来采购商品'],
  ['08:00', 5, '现在就可以采购，请在今天09:00前下单并支付'],
  ['08:00', 0, '请08:55开始准时来采购商品'],
  ['23:20', 5, '现在就可以采购，请在今天23:59前下单并支付'],
])('a reservation at %s with %i listings names the hour that counts', (time, left, hint) => {
  expect(reservationHint(at(time), { ...usual, left }, usual)).toBe(hint)
})

// With 22 in the cycle, 1.5 pieces still pass and 1.55 do not.
test.each([
  [3, 5, 1, '本场限购满3件，请去支付'],
  [0, 22, 1.5, undefined],
  [0, 22, 1.55, '第23单为提货单'],
  [0, 23, 1, '本轮限购23件，请先提货'],
])('with %i orders today and %i in the cycle, %f pieces', (buynum, allbuynum, pieces, title) => {
  const counts = { xgnum: 3, allxgnum: 23, AllTotal: 9, yuyue: 0, QqKey: '', buynum, allbuynum }
  // No limit reached gives `undefined`, which the second case expects.
  expect(limitReached(counts, pieces)?.notice[0]).toBe(title)
})
