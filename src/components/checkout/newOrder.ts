// What a page does around the call that makes an order. After a lost answer the order may exist all the same, so the user
// is led to the orders before anything is ordered again.
import { OrderTab } from '@/api/orders'
import { openPage } from '@/framework/navigation'
import { onceInFront } from '@/framework/onceInFront'
import type { usePage } from '@/framework/page'
import { reloadAs, reopenAs } from '@/framework/reopen'
import { longToast, showNone } from '@/framework/toast'
import { answerOf, isLost, type Reply, type Settled } from '@/utils/httpClient'

export const noOrderNumber = '没有收到下单结果，请先查看订单是否已经生成，避免重复下单'

/** The number of the order that a call has just made. Without one the user is told why; a lost answer opens the orders. */
export function orderNumber<Field extends string = 'CommInfo'>(
  reply: Settled<Reply & { [Key in NoInfer<Field>]?: string | number | null }>,
  field = 'CommInfo' as Field,
  openOrders = () => openPage('pagesOrder/index/index', { state: OrderTab.all }),
): string | undefined {
  if (isLost(reply)) {
    openOrders()
    showNone(noOrderNumber, longToast)
    return undefined
  }
  const number = answerOf(reply)?.[field]
  if (!number) showNone(reply?.Info || '下单失败，请联系客服')
  return number ? String(number) : undefined
}

/**
 * From the moment that an order is sent, a reload of its page must not offer to make it again: it leads to the orders,
 * and once the number is known to that order. After a refusal the page itself reopens.
 */
export async function leadToOrder<R extends Reply>(
  page: ReturnType<typeof usePage>,
  post: () => Promise<Settled<R>>,
  numberOf: (reply: R) => string | null | undefined = () => undefined,
): Promise<Settled<R>> {
  const orders = 'pagesOrder/index/index'
  const unsure = { state: OrderTab.all, unsure: 1 } as const
  reloadAs(orders, unsure)
  const reply = await post()
  const answer = answerOf(reply)
  const osn = answer && numberOf(answer)
  // After the session has ended nothing was ordered, and the sign-in leads back to the page itself.
  onceInFront(() => {
    if (osn) reopenAs('pagesOrder/index/item', { osn })
    else if (isLost(reply)) reopenAs(orders, unsure)
    else reopenAs(page.route, page.query)
  }, page)()
  return reply
}
