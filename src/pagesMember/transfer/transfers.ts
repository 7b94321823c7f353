// The three balances that can be handed to another member, as rows.
import { TradeAction, type TransferAction } from '@/api/selling'
import { amountLimits, LedgerKind } from '@/api/wallet'
import { session } from '@/utils/session'

export interface Transfer {
  name: string
  unit: string
  Type: TransferAction
  field: 'Frozen_balance' | 'Credit_balance' | 'MiaoShaCredit'
  ledger: LedgerKind
  /** The opener hands over the sender's own amount in `yue`. */
  ownInQuery: boolean
  placeholder: string
  /** What the field holds at most, for a sender who has `own`. */
  limit: (own: number) => { most: number; toast: string }
  least?: number
  /** The toast for an empty amount. */
  missing: string
  /** The toast while 0 or less is typed. */
  notPositive?: string
  loading: string
  success: string
  clip?: string
}

const moneyLimit = (name: string) => () =>
  session.user.IsJoin
    ? { most: amountLimits.scheme, toast: `商家每笔限转${amountLimits.scheme}元` }
    : { most: amountLimits.other, toast: `${name}限转${amountLimits.other}元` }

export const transfers = {
  funds: {
    name: '消费金',
    unit: '元',
    Type: TradeAction.transferFunds,
    field: 'Frozen_balance',
    ledger: LedgerKind.funds,
    ownInQuery: true,
    placeholder: '最低5元，请按5的倍数转账',
    limit: moneyLimit('消费金'),
    missing: '请输入转账消费金数量',
    loading: '消费金转账中',
    success: '转账成功',
    clip: 'cell/xfjzz',
  },
  wallet: {
    name: '余额',
    unit: '元',
    Type: TradeAction.transferBalance,
    field: 'Credit_balance',
    ledger: LedgerKind.wallet,
    ownInQuery: false,
    placeholder: '最低5元，请按5的倍数转账',
    limit: moneyLimit('余额'),
    least: 5,
    missing: '请输入转账金额',
    loading: '余额转账中',
    success: '余额转账成功',
    clip: 'cell/yuezz',
  },
  vouchers: {
    name: '积分礼券',
    unit: '个',
    Type: TradeAction.transferVouchers,
    field: 'MiaoShaCredit',
    ledger: LedgerKind.vouchers,
    ownInQuery: true,
    placeholder: '请输入您要转账的礼券数量',
    limit: (own) => ({ most: own, toast: `礼券数量不够，只能转${own}` }),
    missing: '请输入转账数量',
    notPositive: '请输入正确的礼券数量',
    loading: '礼券转账中',
    success: '积分礼券转账成功',
  },
} satisfies Record<string, Transfer>
