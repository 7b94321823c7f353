// Paying for something that the user can choose anew on the page: an amount, a level.
import { OrderStatus } from '@/api/orders'
import { noMultipleClicks } from '@/framework/page'
import { usePayment, type PaymentOptions } from './payment'

/** An unpaid order is taken up again only for the same choice; any other choice makes a new order. */
export function usePayForChoice(options: PaymentOptions) {
  const payment = usePayment({ settled: '请勿重新支付', ...options })
  let orderedFor: string | number | undefined

  const payFor = noMultipleClicks(
    async (choice: string | number, create: () => Promise<string | undefined>) => {
      if (choice !== orderedFor && !(await payment.mayReplace())) return
      const isSettled = payment.order && payment.order.Status !== OrderStatus.due
      if (choice !== orderedFor || isSettled) payment.forget()
      orderedFor = choice
      await payment.pay(create)
    },
  )

  return { payment, payFor }
}
