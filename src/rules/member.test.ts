import { expect, test } from 'vitest'
import { dateTime, dayName, secondsSince } from './dates'
import { levelName, memberKey, mobileDigits, referrerId } from './member'

test.each([
  ['346', 346],
  ['800000346', 346],
  [800000000, 800000000],
  ['undefined', 0],
  ['-3', 0],
  ['', 0],
])('a referrer %s is user %s', (value, id) => expect(referrerId(value)).toBe(id))

test.each([
  ['800000101', { ExtensionCode: '800000101' }],
  ['13812345678', { Mobile: '13812345678' }],
  ['12812345678', undefined],
  ['700000101', undefined],
  ['8000001011', undefined],
])('%s names %o', (text, key) => expect(memberKey(text)).toEqual(key))

test.each([
  ['+86 138-1234-5678', '13812345678'],
  ['138123456789', '13812345678'],
  ['861000000', '861000000'],
])('of %s a mobile field keeps %s', (text, kept) => expect(mobileDigits(text)).toBe(kept))

test('times read as they stand on the clock', () => {
  expect(dateTime('2026-01-05 08:03:09')).toBe('2026-01-05 08:03:09')
  expect(dateTime('2026-01-05T08:03:09')).toBe('2026-01-05 08:03:09')
  expect(['0001-01-01T00:00:00', null].map(dateTime)).toEqual(['', ''])
  expect(secondsSince(1000, 91_900)).toBe(90)
  expect([
    dayName('2026-03-01T01:00:00', '2026-02-28T23:00:00'),
    dayName('2026-03-09', '2026-03-01'),
  ]).toEqual(['明天', '2026-03-09'])
})

test('a level names both grades', () => {
  expect(levelName({ MemberLevel: 1, RecommendLevel: 3 })).toBe('初级店长(Vip.3)')
})
