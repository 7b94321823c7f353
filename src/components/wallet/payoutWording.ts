// How each list of withdrawals names channels and states.
import { PayoutChannel, PayoutStatus, type Payout } from '@/api/withdrawals'

export interface PayoutWording {
  channel: (Type: number) => string | undefined
  state: (payout: Payout) => string | undefined
  /** What the withdrawal is called in its details; a list without it shows none. */
  verb?: (Type: number) => string
}

type Names = Partial<Record<number, string>>

const { own, personal, wechat, alipay, bank } = PayoutChannel
const { failed, applied, approved, paid } = PayoutStatus

const outside: Names = { [wechat]: '打款到微信', [alipay]: '打款到支付宝', [bank]: '打款到银行卡' }
const states: Names = { [applied]: '申请中', [approved]: '等待打款', [paid]: '已打款' }
/**
 * The spread comes first so that the wallet's own word for an approved payout replaces the shared
 * one: approved reads 待打款 here and 等待打款 in the other lists.
 */
const walletStates: Names = { ...states, [approved]: '待打款', [failed]: '打款失败' }

export const walletWording: PayoutWording = {
  channel: (Type) => outside[Type] ?? (Type === own ? '打款到余额' : '打款到用户钱包'),
  // A status without an entry in the table reads as refused, so a new status needs its own entry.
  state: ({ Status }) => walletStates[Status] ?? '拒绝打款',
}

export const incomeWording: PayoutWording = {
  channel: (Type) => (Type === own ? '打款到我的余额' : outside[Type]),
  // Below `applied` everything is invalid, `failed` having no word of its own here; a status above
  // `paid` gives `undefined`.
  state: ({ Status }) => (Status < applied ? '无效' : states[Status]),
  verb: () => '提现',
}

export const merchantWording: PayoutWording = {
  channel: (Type) => outside[Type] ?? (Type === personal ? '结算到用户钱包' : '结算到商家余额'),
  // A payout to the merchant's own balance is settled once paid, so paid with `own` reads 已结算,
  // while paid to a bank card falls through to 已打款.
  state: (payout) =>
    payout.Status > paid || (payout.Status === paid && payout.Type === own)
      ? '已结算'
      : incomeWording.state(payout),
  verb: (Type) => (Type === own ? '结算' : '提现'),
}
