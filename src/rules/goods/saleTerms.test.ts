/*
 * Checks the texts telling a viewer when a goods is on sale and which levels may buy it. Both
 * functions return an empty text when nothing stands in the way.
 */
import { expect, test } from 'vitest'
import { nobody } from '../nobody'
import { outsideSale, reservedFor } from './saleTerms'

const sale = { IsstatusTime: 1, StatustimeStart: '2026-05-01 10:00', StatustimeEnd: '2026-05-02 22:00' }
// Times are compared by the minute, so 22:00:59 still belongs to the sale and 22:01:00 doesn't.
test.each([
  ['2026-05-01T09:59:59+08:00', sale, '2026-05-01 10:00开售'],
  ['2026-05-01T10:00:00+08:00', sale, ''],
  ['2026-05-02T22:00:59+08:00', sale, ''],
  ['2026-05-02T22:01:00+08:00', sale, '2026-05-02 22:00已停售'],
  ['2026-05-03T08:00:00+08:00', { ...sale, StatustimeEnd: '' }, ''],
  ['2026-05-03T08:00:00+08:00', { ...sale, IsstatusTime: 0 }, ''],
])('a sale by the clock of China, at %s', (now, goods, text) => {
  expect(outsideSale(goods, Date.parse(now))).toBe(text)
})

const [first, second] = [1, 2].map((Id) => ({ Id, Commission1: 0, Commission2: 0, Commission3: 0 }))
// Levels 1 and 2 together cover the viewer's whole `LevelInfo`, which counts as no restriction.
test.each([
  ['a visitor', nobody, [1], ''],
  ['a user without a level', { ...nobody, LevelInfo: [first!, second!] }, [1], '限店长1购买'],
  ['a user without a level', { ...nobody, LevelInfo: [first!, second!] }, [1, 2], ''],
  ['a manager of the level', { ...nobody, MemberLevel: 1, LevelInfo: [first!, second!] }, [1], ''],
])('who may buy it, as %s reads it', (_, viewer, levels, text) => {
  // Without `ischeck` an entry counts as chosen; only an explicit false drops it.
  const BuyLevels = JSON.stringify(levels.map((id) => ({ id, levelName: `店长${id}` })))
  expect(reservedFor({ BuyLevels }, viewer)).toBe(text)
})
