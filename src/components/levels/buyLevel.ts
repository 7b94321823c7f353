// Buying a store-manager level: the server makes the order, the sheet `payOrder` takes the payment.
import { usePayment } from '@/components/checkout/payment'
import { orderOnce } from '@/components/checkout/unpaidOrders'
import { submit } from '@/utils/httpClient'
import { session } from '@/utils/session'

interface Ordering {
  /** False where the number alone tells that there is an order. */
  tested?: boolean
  refused?: string
}

/** The number of the order for a level or a notice package, whichever page it was made on. */
export const orderLevel = (LevelId: number, { tested = true, refused }: Ordering = {}) =>
  orderOnce(`level-${LevelId}`, async () => {
    const options = { loading: '正在下单', duration: 3000, tested, refused }
    const reply = await submit(
      'UserInfo/UpgradeCommission',
      { UserId: session.user.Id, LevelId },
      { ...options, accepted: ({ Temp_Data_One }) => !!Temp_Data_One },
    )
    return reply?.Temp_Data_One
  })

export function useLevelPurchase(ordering?: Ordering) {
  let ordered = 0
  let costs = 0
  const payment = usePayment({
    Type: () => ordered,
    purpose: () => ordered,
    price: () => costs,
    settled: '请勿重新支付',
  })

  function buyLevel(LevelId: number, price: number) {
    ordered = LevelId
    costs = price
    return payment.pay(() => orderLevel(LevelId, ordering))
  }

  return { payment, buyLevel }
}
