/*
 * Checks what a typed withdrawal amount, or a request for everything, becomes under the wallet
 * rules and the merchant rules. One loop serves both tables: the text in `all` goes straight to
 * `rules.all`, other text passes through `readPayout`, and an unexpected note fails the comparison
 * too.
 */
import { expect, test } from 'vitest'
import { PayoutChannel } from '@/api/withdrawals'
import { merchantAmounts, periodText, readPayout, walletAmounts, type PayoutEntry } from './payout'

const { wechat, alipay, bank, personal } = PayoutChannel
const terms = { Withdraw: 50, WeiXinLimit: 500, BankCardLimit: 2000 }
const overLimit = '微信支付宝每次限提500元'

type Case = [text: string, available: number, channel: PayoutChannel, entry: PayoutEntry]
const all = '全部提现'

/**
 * 350.5 is cut to whole hundreds, 300. Below one hundred the step is `Withdraw`: 99.5 holds one
 * 50, and 49.99 holds none.
 */
const wallet: Case[] = [
  ['50', 350, alipay, { amount: 50 }],
  ['49.99', 350, alipay, { note: '提现金额不少于50元' }],
  ['350', 350, alipay, { amount: 350 }],
  ['350.01', 350, alipay, { note: '余额不足' }],
  ['600', 10_000, wechat, { amount: 500, note: overLimit }],
  ['600', 10_000, bank, { amount: 600 }],
  ['', 350, alipay, { amount: 0 }],
  ['-100', 350, alipay, { note: '请输入提现金额' }],
  ['1e2', 350, alipay, { note: '请输入提现金额' }],
  ['100.555', 350, alipay, { note: '提现金额最多两位小数' }],
  [all, 350.5, alipay, { amount: 300 }],
  [all, 99.5, alipay, { amount: 50 }],
  [all, 49.99, alipay, { amount: 0, note: '余额不足' }],
  [all, 9000, bank, { amount: 2000, note: '银行卡每次限提2000元' }],
]
/**
 * Too high an amount is answered with the floored balance, 1000 for 2000 of 1000.5, where the
 * wallet refuses it. Taking all by `personal` keeps the fraction.
 */
const merchant: Case[] = [
  ['600', 1000.5, alipay, { amount: 500, note: overLimit }],
  ['2000', 1000.5, alipay, { amount: 1000, note: '可提现余额不足' }],
  ['1000', 1000, bank, { amount: 1000 }],
  ['0.5', 1000.5, alipay, { amount: 0.5, note: '提现金额不少于1元' }],
  ['600', 1000.5, personal, { amount: 600 }],
  [all, 1000.5, personal, { amount: 1000.5 }],
  [all, 400.5, alipay, { amount: 400 }],
  [all, 0, alipay, { amount: 0, note: '可提现余额不足' }],
]

for (const [name, rules, cases] of [
  ['wallet', walletAmounts, wallet],
  ['merchant balance', merchantAmounts, merchant],
] as const) {
  test.each(cases)(`${name}: "%s" of %d by channel %d`, (text, available, channel, entry) => {
    const purse = { available, channel, terms }
    expect(text === all ? rules.all(purse) : readPayout(text, rules, purse)).toEqual(entry)
  })
}

test('the period of the count follows the labour income', () => {
  // Both bounds are exclusive: exactly 36 000 still counts as daily.
  expect([36_000, 50_000, 100_000].map(periodText)).toEqual(['每日限提', '每周限提', '每月限提'])
})
