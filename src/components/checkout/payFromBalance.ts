// Paying an order from a balance, with the pay password.
import { answerOf, isLost, networkLost, problemText } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import type { AskPassword, PaymentOptions } from './paymentOptions'
import { isStillOpen, type PaymentSteps, type Verdict } from './paymentState'
import { wallets, type Wallet } from './payMethods'

interface Due extends Pick<PaymentOptions, 'payFrom'> {
  OrderSn: string
  /** As the user has read it. */
  amount: number
}

const noAnswer = '没有收到支付结果，重试不会重复扣款'

export async function payFromBalance(
  wallet: Wallet,
  { OrderSn, amount, payFrom }: Due,
  askPassword: AskPassword,
  { happens, look, why }: PaymentSteps,
): Promise<Verdict> {
  const { title, paying, post } = wallets[wallet]
  let verdict: Verdict = 'goOn'
  /** An earlier try may have paid. */
  let unanswered = false

  async function send(Pwd: string): Promise<string | undefined> {
    happens({ sends: wallet })
    const payer = { UserId: session.user.Id, Pwd }
    const reply = await (payFrom?.[wallet]?.(Pwd) ?? post(OrderSn, payer, { loading: paying, quiet: true }))
    const lost = isLost(reply)
    verdict = happens({ answers: answerOf(reply) ? 'yes' : lost ? 'nothing' : 'no' })
    // It may be paid all the same: the answer got lost, or somebody else was faster.
    if (verdict === 'goOn') verdict = await look('after', '正在查询支付结果')
    if (!isStillOpen(verdict)) return undefined
    unanswered ||= lost
    return lost ? noAnswer : problemText(reply, '支付失败，请重试')
  }

  /** Resolves with the error text, if any; the keypad then stays open for another try. */
  async function check(Pwd: string): Promise<string | undefined> {
    // The merchant may have changed the price while it was typed, and a balance pays whatever is due.
    verdict = await look('before', paying)
    if (verdict === 'goOn') return send(Pwd)
    if (isStillOpen(verdict)) return unanswered ? noAnswer : why() || networkLost
  }
  let checking: ReturnType<typeof check> | undefined

  if (!session.user.PayPwdStatus) showNone('先设置支付密码')
  await askPassword({ title, amount, check: (Pwd) => (checking = check(Pwd)) })
  // The keypad may be closed before there is an answer.
  await checking
  return isStillOpen(verdict) ? 'goOn' : verdict
}
