// An order of goods whose buyer may think that there is none, or that it is unpaid. Whoever buys the same again is asked first.
import { useAttempt } from '@/components/base/attempt'
import { session } from '@/utils/session'

interface UnclearOrder {
  /** A digest of what was ordered. */
  goods: string
  /** By the device's clock. */
  sentAt: number
  /** Once the server has told it. */
  OrderSn?: string
}

export const useUnclearOrder = () => useAttempt<UnclearOrder>(() => `unanswered-${session.user.Id}-order`)

/** Any page that shows the order clears it up. */
export function showsOrder(OrderSn: string) {
  const last = useUnclearOrder()
  if (last.unanswered()?.OrderSn === OrderSn) last.forget()
}
