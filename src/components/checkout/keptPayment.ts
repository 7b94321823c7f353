// What the device store holds of a page's payment. The same order again goes on with the unpaid one, and once a payment was
// sent, neither a reload nor a phone that ends the app while WeChat is in front leads to a second one.
import { useAttempt } from '@/components/base/attempt'
import { usePage } from '@/framework/page'
import { digest } from '@/rules/digest'
import { session } from '@/utils/session'
import type { PaymentState } from './paymentState'
import { rememberUnpaid, unpaidFor } from './unpaidOrders'

/** Without `purposeOf` nothing is kept. */
export function useKeptPayment(purposeOf?: () => unknown) {
  const { route, query, isReopened } = usePage()
  /** `mid` names the merchant whose page it is. */
  const place = () => `payment-${session.user.Id}-${route}-${query.mid ?? ''}` as const
  const attempt = useAttempt<PaymentState>(place)

  return {
    isReopened,
    /** Of what the server would get for an order now. */
    purpose: () => digest(JSON.stringify(purposeOf?.() ?? '')),
    /** A payment without an answer that is not for this order: from before, or from another tab. */
    otherThan(OrderSn: string): PaymentState | undefined {
      const left = purposeOf && attempt.unanswered()
      return left?.OrderSn === OrderSn ? undefined : left
    },
    /** With what another tab has sent for the same order. */
    latest(state: PaymentState): PaymentState {
      const left = purposeOf && attempt.unanswered()
      return left && left.OrderSn === state.OrderSn ? { ...state, used: left.used } : state
    },
    /** An unpaid order for it, so that nobody who comes back to it leaves a second one. */
    unpaidFor: (purpose: string) => unpaidFor(place() + purpose),
    save(state: PaymentState, before: PaymentState) {
      if (state.purpose && state.is === 'made') rememberUnpaid(place() + state.purpose, state.OrderSn)
      if (state.purpose && state.used.length) attempt.remember(state)
      // Another page may have sent one since.
      else if (before.purpose && attempt.unanswered()?.OrderSn === before.OrderSn)
        attempt.forget(before.is === 'paid')
    },
  }
}
