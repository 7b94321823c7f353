/*
 * Pins the edges of the pause between interstitials and the unit in which a video's reward shows.
 */
import { expect, test } from 'vitest'
import { interstitialIsDue, videoReward } from './articles'

const now = 1_800_000_000_000

// Whole seconds decide: 999 ms truncates to 0 and counts as never, 120,999 ms gives 120, which
// isn't above the gap, and 121,000 ms gives 121.
test.each([
  [undefined, true],
  [now - 999, true],
  [now - 1000, false],
  [now - 120_999, false],
  [now - 121_000, true],
  [now + 5000, false],
])('after an interstitial at %s the next is due: %s', (last, due) => {
  expect(interstitialIsDue(last, now)).toBe(due)
})

test.each([
  [13, 12_345, 1.23],
  [13, 10_000, 1],
  [12, 12_345, 12_345],
])('with %s points of the month, %s a video shows as %s', (XDevote_integral, jifennum, shown) => {
  expect(videoReward({ XDevote_integral, jifennum })).toBe(shown)
})
