/*
 * Checks the status lines and the distance on a store card.
 */
import { expect, test } from 'vitest'
import { categoryNote, distanceText, unionNote } from './stores'

/**
 * The reward is `InCome` less 1: 6 shows 5%, 3.5 shows 2.5%, and 0 falls below zero, so no
 * percentage is added.
 */
const open = { Status: 1, IsJoin: false, Tel: '0510-85811000', InCome: 6 }

test.each([
  [open, '本店商品均享受补贴奖励', '本店线上付款奖励补贴：5%'],
  [{ ...open, IsJoin: true, InCome: 3.5 }, '诚邀加盟，奖励消费补贴', '诚邀加盟，奖励消费补贴：2.5%'],
  // Nothing is promised where the platform keeps nothing.
  [{ ...open, InCome: 0 }, '本店商品均享受补贴奖励', '本店线上付款奖励补贴'],
  [{ ...open, Status: 3 }, '暂停歇业中，商家热线：0510-85811000', '暂未入驻，商家热线：0510-85811000'],
  [{ ...open, Status: 3, Tel: '' }, '', '暂未入驻'],
  [{ ...open, Status: 2 }, '', ''],
])('%o reads "%s" in the union and "%s" in its category', (store, union, category) => {
  expect([unionNote(store), categoryNote(store)]).toEqual([union, category])
})

// 0 metres is a real distance and gets a text; only null leaves it empty. 1234 becomes 1.234 km,
// shown as 1.23.
test.each([
  [0, '距你0km'],
  [1234, '距你1.23km'],
  [1500, '距你1.5km'],
  [null, ''],
])('%s metres: %s', (metres, text) => expect(distanceText(metres)).toBe(text))
