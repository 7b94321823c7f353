// An order of goods whose buyer may think that there is none, or that it is unpaid. Whoever buys the same again is asked first.
import { isTooLate } from '@/components/base/askAgain'
import { useAttempt } from '@/components/base/attempt'
import { showLoading } from '@/framework/toast'
import { digest } from '@/rules/digest'
import { longestWay } from '@/utils/request'
import { session } from '@/utils/session'

interface UnclearOrder {
  /** A digest of what was ordered. */
  goods: string
  /** By the device's clock. */
  sentAt: number
  /** Once the server has told it. */
  OrderSn?: string
}

/** Milliseconds after which nobody orders the same for want of an answer. */
const stillNews = 3_600_000

const lastOrder = () => useAttempt<UnclearOrder>(() => `unanswered-${session.user.Id}-order`)
const age = ({ sentAt }: UnclearOrder) => Math.abs(Date.now() - sentAt)

/** Any page that shows the order clears it up. */
export function showsOrder(OrderSn: string) {
  const last = lastOrder()
  if (last.unanswered()?.OrderSn === OrderSn) last.forget()
}

/** For a checkout of `what`. */
export function useUnclearOrder(what: unknown) {
  const goods = digest(JSON.stringify(what))
  const attempt = lastOrder()

  /** The same was sent, and nobody knows what became of it. */
  function unsure(): UnclearOrder | undefined {
    const last = attempt.unanswered()
    return last?.goods === goods && age(last) <= stillNews ? last : undefined
  }

  return {
    remember: (OrderSn?: string) => void attempt.remember({ goods, sentAt: Date.now(), OrderSn }),
    forget: () => attempt.forget(),

    /** `undefined` where nothing is unclear. */
    async look(): Promise<{ mayArrive: boolean } | undefined> {
      const close = unsure() && showLoading('正在查询订单')
      const isOver = await isTooLate(unsure()?.sentAt ?? 0)
      close?.()
      return unsure() && { mayArrive: !isOver }
    },

    /** The buyer looks into his orders: these show for good whether there is one, once the call can no longer arrive. */
    looksHimself() {
      const last = unsure()
      if (last && age(last) > longestWay) attempt.forget()
    },
  }
}
