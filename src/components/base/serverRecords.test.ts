import { expect, test, vi } from 'vitest'
import { findSent, verdictOn } from './serverRecords'

vi.hoisted(() => vi.stubGlobal('location', new URL('https://localhost/')))

type Known = string[] | null | undefined

/** The records after the sending, and the verdicts while the call may still arrive and once it can't. */
const cases: [string, now: Known, early: unknown, late: unknown][] = [
  ['a new record', ['b', 'a'], { Id: 'b' }, { Id: 'b' }],
  ['one that looks like an earlier one', ['a', 'a'], { Id: 'a' }, { Id: 'a' }],
  ['no new record', ['a'], 'open', 'missing'],
  ['an earlier one gone', [], 'open', 'missing'],
  ['records that the server keeps to itself', null, 'open', 'untold'],
  ['no answer', undefined, 'unread', 'unread'],
]

test.each(cases)('after a lost answer: %s', (_, now, early, late) => {
  const finding = findSent(['a'], now)
  expect([verdictOn(finding, false), verdictOn(finding, true)]).toEqual([early, late])
})
