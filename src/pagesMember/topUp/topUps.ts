// The top-ups of the wallet and of consumption funds as rows, and what all top-ups share.
import { PayKind } from '@/api/checkout'
import { amountLimits } from '@/api/wallet'
import type { PaymentOptions } from '@/components/checkout/payment'
import { worksHere } from '@/components/checkout/payMethods'
import { useSuccessPage } from '@/components/checkout/successPage'
import { useGoBack } from '@/framework/onceInFront'
import { emit } from '@/framework/page'
import { showSuccess } from '@/framework/toast'
import type { Check } from '@/rules/checks'
import { amountChecks } from '@/rules/typedAmount'
import { session } from '@/utils/session'

export type TopUpMethod = 'balance' | 'wechat' | 'alipay'

export interface TopUp {
  path: 'UserInfo/UpdateBalanceRechargeInfo' | 'UserInfo/UpdateFRechargeInfo'
  placeholder: string
  checks: (amount: number) => Check[]
  /** With a `warning`, the tick starts empty and is asked for in a dialog. */
  agreement?: { link: [title: string, id: number]; warning?: string }
  /** The wallet may pay it. */
  fromWallet?: boolean
  /**
   * `Type` goes along as text in the two rows that share `weixinInProgram`, and as the bare enum
   * value in `walletInApp`.
   */
  payment: Pick<PaymentOptions, 'Type' | 'showsIn' | 'inProgram' | 'namesMerchant'>
  /** Returns what follows a payment. */
  useEnding: () => (OrderSn: string) => void
}

/**
 * A function and not a constant, so `IsJoin` is read at each call: a sign-in after this module has
 * loaded still gets its own limit.
 */
export const topUpLimit = () =>
  session.user.IsJoin
    ? { most: amountLimits.scheme, toast: `加盟商限充${amountLimits.scheme}元` }
    : { most: amountLimits.other, toast: `余额限充${amountLimits.other}元` }

export const anyAmount = (amount: number) => amountChecks(amount, '请输入充值金额')

export const ordering = { loading: '正在下单', refused: '充值订单没有生成，请重试' }

/** The payment services that the sign-in offers and that work here. */
export const offeredServices = (): TopUpMethod[] =>
  (['wechat', 'alipay'] as const).filter(
    (service) => worksHere(service) && session.account.payList.some(({ type }) => type === service),
  )

/**
 * For the two rows that end with `useWayBack`. Each spreads it and adds its own `showsIn`, so a
 * change here reaches both the wallet and the funds.
 */
const weixinInProgram: TopUp['payment'] = {
  Type: String(PayKind.topUp),
  inProgram: ['wechat'],
  namesMerchant: true,
}

/**
 * `useGoBack` runs while the page is being set up, the returned function only after a payment.
 * `ReSuc` goes out before the page is left. The order number that `TopUp` hands to an ending is
 * ignored here.
 */
function useWayBack() {
  const leave = useGoBack()
  return () => {
    showSuccess('支付成功')
    emit('ReSuc', true)
    leave()
  }
}

/**
 * `satisfies` checks each row against `TopUp` but keeps the exact keys and the narrower type of
 * each row.
 */
export const topUps = {
  wallet: {
    path: 'UserInfo/UpdateBalanceRechargeInfo',
    placeholder: '最低充值50元',
    // A check pairs a condition that is true for a refused amount with its text: 49 gives `true`
    // for the last pair, 50 gives `false`.
    checks: (amount) => [...anyAmount(amount), [amount < 50, '充值金额必须大于50元']],
    agreement: { link: ['《余额充值协议》', 2142] },
    payment: { ...weixinInProgram, showsIn: '余额明细' },
    useEnding: useWayBack,
  },
  funds: {
    path: 'UserInfo/UpdateFRechargeInfo',
    placeholder: '最低充值100元',
    // Here the minimum stands before the general checks, so 0 meets the text about 100 first.
    checks: (amount) => [[amount < 100, '消费金充值100元起'], ...anyAmount(amount)],
    agreement: {
      link: ['《消费金充值协议》', 2153],
      warning: '消费金充值后不支持退款，提现及转账，只能用于带货赚取利润或购买带货商品，介意请勿充值！',
    },
    fromWallet: true,
    payment: { ...weixinInProgram, showsIn: '消费金明细' },
    useEnding: useWayBack,
  },
  walletInApp: {
    path: 'UserInfo/UpdateBalanceRechargeInfo',
    placeholder: '最低充值0.1元',
    checks: anyAmount,
    payment: { Type: PayKind.topUp, showsIn: '余额明细', inProgram: [], namesMerchant: true },
    useEnding: useSuccessPage,
  },
} satisfies Record<string, TopUp>
