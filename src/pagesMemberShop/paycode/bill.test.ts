/*
 * Checks the rules behind the pay page on plain values, without opening the app: typing an amount,
 * the subsidy, what funds pay, the amounts an order signs, and what stops a bill over its package.
 * The `bill` helper sends numbers through `readBill` as typed strings, so cases built with it
 * start from a rounded total and its eligible part.
 */
import { expect, test } from 'vitest'
import { pressKey } from './amountKeys'
import { billAmounts, payerFunds, readBill, subsidyOf } from './bill'
import { greenPackage, obstacle } from './packages'

const bill = (total: number, exempt = 0) => readBill({ total: String(total), exempt: String(exempt) })
const DistriBution = '[{"money":"100","persent":"5"},{"money":"500","persent":"8"}]'

test.each([
  ['', '. 5', '0.5'],
  ['', '0 0', '0'],
  ['', '0 . 0 .', '0.0'],
  ['0', '5', '05'],
  ['12.3', '4 9', '12.34'],
  ['0.', 'delete', ''],
  ['0.5', 'delete', '0.'],
  ['10', 'delete delete delete', ''],
])('"%s" and the keys %s give "%s"', (text, keys, typed) => {
  // Keys are split at spaces so that "delete" stays one key; `reduce` starts from the text already
  // typed.
  expect(keys.split(' ').reduce(pressKey, text)).toBe(typed)
})

// 600 less 130 leaves 470, still in the 5% tier: 23.5. With a fee of 6, the eligible 70 earns 6 -
// 1 = 5%, so 3.5, and 70% of that is 2.45.
test.each([
  ['the tier of the eligible part', bill(600, 130), { DistriBution }, false, 23.5],
  ['the higher tier', bill(600), { DistriBution }, false, 48],
  ['70% of the fee less one', bill(100, 30), { DistriBution, InCome: 6 }, false, 2.45],
  ['all of it in the scheme', bill(100, 30), { InCome: 6 }, true, 3.5],
  ['nothing below the exempt part', bill(20, 30), { InCome: 6 }, true, 0],
])('the subsidy is %s', (_name, typed, rates, isInScheme, subsidy) => {
  expect(subsidyOf(typed, rates, isInScheme)).toBe(subsidy)
})

// In turn the funds held, rounding to the fen (10.005 gives 10.01) and the bill itself decide:
// 150% of 50 would be 75.
test.each([
  [300, 10, 20, 20],
  [100.05, 10, 800, 10.01],
  [50, 150, 800, 50],
])('of %d at %d percent, funds of %d pay %d', (total, persent, Frozen_balance, paid) => {
  const FrozenFree = JSON.stringify([{ money: 100, persent }])
  expect(payerFunds(bill(total), { FrozenFree, Frozen_balance })).toBe(paid)
})

test('the signed amounts are exact to the fen', () => {
  const signed = { OrderPrice: 120.3, NoPrice: '20.1', Money: 100.2, PayMoner: 110.28 }
  expect(billAmounts({ total: '120.3', exempt: '20.1' }, 10.02)).toEqual(signed)
})

const member = { IsJoin: true, UIsJoin: true }
test.each([
  [bill(150), { IsJoin: true }, undefined, undefined],
  [bill(200), { IsJoin: true }, undefined, 'inviter'],
  [bill(600), member, undefined, 'choose'],
  [bill(500, 400), member, undefined, undefined],
  [bill(300), member, undefined, 'greenGiven'],
  [bill(250, 100), member, undefined, undefined],
  [bill(300), member, greenPackage, undefined],
  [bill(300), { ...member, IsLvse: true, LvseNum: 2 }, greenPackage, 'greenRefused'],
  [bill(300), { ...member, IsLvse: true, LvseNum: 3 }, greenPackage, undefined],
])('%o at %o with the package %o is stopped by %s', (typed, cashier, chosen, stopped) => {
  expect(obstacle(typed, { cashier, chosen, offered: [greenPackage], hasInviter: false })).toBe(stopped)
})
