/*
 * Checks the text shown outside a sale's hours.
 */
import { expect, test } from 'vitest'
import { outsideSale } from './saleTerms'

/**
 * Both bounds are whole minutes, and the end minute still sells: 22:00:59 passes, 22:01:00 is
 * over. An empty end leaves the sale open.
 */
const sale = { IsstatusTime: 1, StatustimeStart: '2026-05-01 10:00', StatustimeEnd: '2026-05-02 22:00' }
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
