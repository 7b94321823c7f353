// Withdrawal channels with their limits and fees, and what a typed amount becomes.
import { PayoutChannel, type ChannelTerms } from '@/api/withdrawals'
import { percentOf, round2 } from './money'
import { readAmount } from './typedAmount'

type Terms = Partial<ChannelTerms>

const { own, wechat, alipay, bank, personal } = PayoutChannel

/** The channels that lead off the platform, in the order in which they are listed. */
export const outsideChannels: PayoutChannel[] = [wechat, alipay, bank]

/** The platform takes its fee only for money that leaves it: into its own balances all of it arrives. */
export const isFree = (channel: PayoutChannel) => !outsideChannels.includes(channel)

export const payoutFee = (amount: number, rate: number, channel: PayoutChannel) =>
  isFree(channel) ? 0 : percentOf(amount, rate)

const switches = {
  [own]: 'CashCredit',
  [personal]: 'CashCredit',
  [wechat]: 'CashWeixin',
  [alipay]: 'CashAlipay',
  [bank]: 'BankCash',
} as const

/** The open ones among a page's `balances` and the outside channels. */
export const offeredChannels = (terms: Terms | undefined, balances: PayoutChannel[] = []): PayoutChannel[] =>
  [...balances, ...outsideChannels].filter((channel) => terms?.[switches[channel]])

export const channelNames: Record<PayoutChannel, string> = {
  [own]: '余额',
  [personal]: '余额',
  [wechat]: '微信',
  [alipay]: '支付宝',
  [bank]: '银行卡',
}

/** The most that one withdrawal may take; Alipay shares WeChat's limit. */
export function limitOf(channel: PayoutChannel, terms: Terms): number {
  if (!outsideChannels.includes(channel)) return Infinity
  return (channel === bank ? terms.BankCardLimit : terms.WeiXinLimit) ?? 0
}

export const limitText = (channel: PayoutChannel, terms: Terms) =>
  `${channel === bank ? '银行卡' : '微信支付宝'}每次限提${limitOf(channel, terms)}元`

/** The amount that a field accepts, with a `note` for the user; without `amount` the text is refused. */
export interface PayoutEntry {
  amount?: number
  note?: string
}

/** The balance and limits that an amount is checked against. */
export interface Purse {
  available: number
  channel: PayoutChannel
  terms: Terms & { Withdraw?: number }
}

export interface AmountRules {
  typed: (value: number, purse: Purse) => PayoutEntry
  /** For "全部提现". */
  all: (purse: Purse) => PayoutEntry
}

function capped(amount: number, { channel, terms }: Purse): PayoutEntry {
  const limit = limitOf(channel, terms)
  return amount > limit ? { amount: limit, note: limitText(channel, terms) } : { amount }
}

export const walletAmounts: AmountRules = {
  typed(value, purse) {
    const { Withdraw = 0 } = purse.terms
    if (value < Withdraw) return { note: `提现金额不少于${Withdraw}元` }
    return value <= purse.available ? capped(value, purse) : { note: '余额不足' }
  },
  all(purse) {
    const { available, terms } = purse
    // Whole hundreds; from less than one, as many least amounts as it holds.
    const step = available < 100 ? terms.Withdraw || 1 : 100
    const amount = round2(Math.floor(available / step) * step)
    return amount > 0 ? capped(amount, purse) : { amount: 0, note: '余额不足' }
  },
}

export const merchantAmounts: AmountRules = {
  typed(value, purse) {
    if (value > purse.available) return { amount: Math.floor(purse.available), note: '可提现余额不足' }
    // Whether less than a yuan is paid out is left to the server.
    return value < 1 ? { amount: value, note: '提现金额不少于1元' } : capped(value, purse)
  },
  all(purse) {
    if (purse.available <= 0) return { amount: 0, note: '可提现余额不足' }
    return capped(purse.channel === personal ? purse.available : Math.floor(purse.available), purse)
  },
}

export function readPayout(text: string, rules: AmountRules, purse: Purse): PayoutEntry {
  if (!text.trim()) return { amount: 0 }
  const value = readAmount(text)
  if (value === undefined) return { note: '请输入提现金额' }
  return value === round2(value) ? rules.typed(value, purse) : { note: '提现金额最多两位小数' }
}

/** Those who earn more may withdraw less often. */
export function periodText(labourIncome: number): string {
  if (labourIncome > 96_000) return '每月限提'
  return labourIncome > 36_000 ? '每周限提' : '每日限提'
}
