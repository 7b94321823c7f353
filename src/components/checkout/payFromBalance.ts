// Paying an order from a balance, with the pay password.
import type { Reply } from '@/utils/httpClient'
import { isLost, networkLost } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import type { useBegunOrder } from './begunOrder'
import type { PayableState } from './payableOrder'
import type { AskPassword } from './paymentOptions'
import { wallets, type Wallet } from './payMethods'

interface Due {
  OrderSn: string
  /** As it was loaded last. */
  amount: () => number
  load: (loading: string) => Promise<PayableState | undefined>
  begun: ReturnType<typeof useBegunOrder>
  /** The page's own call. */
  payFrom?: (wallet: Wallet, Pwd: string) => Promise<Reply | undefined>
}

const noAnswer = '没有收到支付结果，重试不会重复扣款'

/** Nothing was sent after `cancelled`, after `changed` (the amount), and when a payment was sent `elsewhere`. */
type Outcome = 'paid' | 'cancelled' | 'changed' | 'elsewhere'

/** `undefined` when the user gives up. */
export async function payFromBalance(
  wallet: Wallet,
  askPassword: AskPassword,
  { OrderSn, amount, load, begun, payFrom }: Due,
): Promise<Outcome | undefined> {
  const { title, paying, post } = wallets[wallet]
  const shown = amount()
  let stopped: Outcome | undefined
  /** An earlier try may have paid. */
  let unanswered = false
  const send = (Pwd: string) =>
    payFrom?.(wallet, Pwd) ??
    post(OrderSn, { UserId: session.user.Id, Pwd }, { loading: paying, quiet: true })

  /** Resolves with the error text, if any; the keypad then stays open for another try. */
  async function check(Pwd: string): Promise<string | undefined> {
    // The merchant may have changed the price while it was typed, and a balance pays whatever is due.
    const now = await load(paying)
    if (!now) return unanswered ? noAnswer : networkLost
    if (now !== 'due') stopped = now
    else if (begun.elsewhere()) stopped = 'elsewhere'
    else if (amount() !== shown) stopped = 'changed'
    if (stopped) return undefined
    const reply = await begun.sendFromBalance(() => send(Pwd))
    if (reply?.Result) return undefined
    // It may be paid all the same: the answer got lost, or somebody else was faster.
    const state = await load('正在查询支付结果')
    if (state === 'paid') return undefined
    if (state && !isLost(reply)) begun.forgetPayment()
    if (reply && !isLost(reply)) return reply.Info || '支付失败，请重试'
    unanswered = true
    return noAnswer
  }

  if (!session.user.PayPwdStatus) showNone('先设置支付密码')
  const isSent = !!(await askPassword({ title, amount: shown, check }))
  return stopped ?? (isSent ? 'paid' : undefined)
}
