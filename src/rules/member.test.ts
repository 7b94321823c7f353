/*
 * Tables of inputs and results for pure functions: who a typed text names, what a mobile field
 * keeps or shows, and how levels become names and badges.
 */
import { expect, test } from 'vitest'
import { levelBadge, levelName, maskedMobile, memberKey, mobileDigits } from './member'
import { referrerId } from './inviteCode'

test.each([
  ['346', 346],
  ['800000346', 346],
  [800000000, 800000000],
  ['104，寄快递5折', 104],
  ['undefined', 0],
  ['-3', 0],
  ['', 0],
])('a referrer %s is user %s', (value, id) => expect(referrerId(value)).toBe(id))

// The invite code is tried before the mobile. A mobile needs 3 to 9 as its second digit, so 128…
// names nobody, and a tenth digit spoils a code.
test.each([
  ['800000101', { ExtensionCode: '800000101' }],
  ['13812345678', { Mobile: '13812345678' }],
  ['12812345678', undefined],
  ['700000101', undefined],
  ['8000001011', undefined],
])('%s names %o', (text, key) => expect(memberKey(text)).toEqual(key))

// A leading 86 goes only before exactly eleven digits that begin with 1, so 861000000 keeps it.
test.each([
  ['+86 138-1234-5678', '13812345678'],
  ['138123456789', '13812345678'],
  ['861000000', '861000000'],
])('of %s a mobile field keeps %s', (text, kept) => expect(mobileDigits(text)).toBe(kept))

test.each([
  ['13812345678', '138****5678'],
  [13812345678, '138****5678'],
  [null, ''],
])('the mobile %s reads "%s"', (mobile, text) => expect(maskedMobile(mobile)).toBe(text))

test('a level names both grades', () => {
  expect(levelName({ MemberLevel: 1, RecommendLevel: 3 })).toBe('初级店长(Vip.3)')
})

// JoinLevel counts only for a shop within the scheme.
test.each([
  [false, true, 1, undefined],
  [true, false, 0, '初级店长'],
  [true, true, 1, '柚商代理'],
  [true, true, 3, '柚商团长'],
])('manager %s, in the scheme %s on level %i: the badge is %s', (IsShop, IsJoin, JoinLevel, badge) =>
  expect(levelBadge({ IsShop, IsJoin, JoinLevel, LevelName: '初级店长' })).toBe(badge),
)
