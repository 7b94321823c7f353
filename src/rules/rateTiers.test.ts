/*
 * Checks which step of a tier list an amount reaches, for rates and for gifts, and that unreadable
 * lists come out empty.
 */
import { expect, test } from 'vitest'
import { giftFor, rateOf, readTiers, tierFor } from './rateTiers'

const tiers = readTiers(
  '[{"money":"100","persent":"5"},{"money":"500","persent":8},{"money":"1000","persent":""}]',
)

// At 80, below the first threshold, `tierFor` falls back to the first step while `giftFor` gives
// nothing.
test.each([
  [80, 5, 0],
  [100, 5, 5],
  [499.99, 5, 5],
  [500, 8, 8],
  [1000, 0, 0],
])('%d takes the rate %d and the gift %d', (amount, rate, gift) => {
  expect([rateOf(tierFor(amount, tiers)), giftFor(amount, tiers)]).toEqual([rate, gift])
})

test.each([null, '', 'null', '{}', '[null]', '[{'])('%j holds no steps', (text) => {
  expect(readTiers(text)).toEqual([])
})
