/*
 * Pins down when a lowered cost is refused. The opened cost sets the bar, not the stored one: with
 * 10 stored and 8 opened, 9 passes and 7 doesn't.
 */
import { expect, test } from 'vitest'
import { risingCost } from './optionCost'

test.each([
  ['one that was rebuilt and has no cost yet', 10, undefined, '9', false],
  ['one whose new cost was emptied again', 10, '', '9', false],
  ['one with its stored cost', 10, 10, '9', true],
  ['one that a package has made cheaper', 10, 8, '9', false],
  ['one cheaper than that', 10, 8, '7', true],
  ['one that was never stored', undefined, undefined, '1', false],
])('%s: a lower cost than before', (_whose, stored, opened, typed, isRefused) => {
  expect(!!risingCost(stored, opened).refuses!(typed)).toBe(isRefused)
})
