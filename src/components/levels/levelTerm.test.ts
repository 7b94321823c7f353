/*
 * Checks isFeeDue at one fixed moment, with rows around the mark of ten times the fee: 38 gives
 * 380, so 379.99 stays below it.
 */
import { expect, test } from 'vitest'
import { isFeeDue } from './levelTerm'

const now = Date.parse('2026-12-20T12:00:00+08:00')

test.each([
  ['paid, earned little', { LevelPrice: 38, LevelAddPrice: 379.99 }, false],
  ['paid, earned ten times the fee', { LevelPrice: 38, LevelAddPrice: 380 }, true],
  ['had for nothing', { LevelPrice: 0, LevelAddPrice: 0 }, true],
  ['in its first year', { LevelPrice: 38, LevelAddPrice: 380, Leveltime: '2026-01-05T00:00:00' }, false],
])('the next year of a level is due: %s', (_, figures, due) => {
  // This start puts the anniversary at 2026-11-01, already past at `now`; a row's own Leveltime
  // wins because it is spread last.
  const level = { Leveltime: '2025-11-01T00:00:00', ...figures }
  expect(isFeeDue(level, now)).toBe(due)
})
