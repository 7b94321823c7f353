// An order whose buyer may think that there is none, or that it is unpaid, though the order itself takes vouchers, funds or the
// lines of the cart. Whoever buys the same again is asked first.
import { OrderTab } from '@/api/orders'
import { isTooLate } from '@/components/base/askAgain'
import { useAttempt } from '@/components/base/attempt'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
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

/** Each checkout has its own last order: one empties only what it has sent. */
const checkouts = ['order', 'bill'] as const
type Checkout = (typeof checkouts)[number]

/** Milliseconds after which nobody orders the same for want of an answer. */
const stillNews = 3_600_000

const lastOrder = (checkout: Checkout) =>
  useAttempt<UnclearOrder>(() => `unanswered-${session.user.Id}-${checkout}`)
const age = ({ sentAt }: UnclearOrder) => Math.abs(Date.now() - sentAt)

/** Any page that shows the order clears it up. */
export function showsOrder(OrderSn: string) {
  for (const checkout of checkouts) {
    const last = lastOrder(checkout)
    if (last.unanswered()?.OrderSn === OrderSn) last.forget()
  }
}

/** For a checkout of `what`. */
export function useUnclearOrder(checkout: Checkout, what: () => unknown) {
  const goods = () => digest(JSON.stringify(what()))
  const attempt = lastOrder(checkout)

  /** The same was sent, and nobody knows what became of it. */
  function unsure(): UnclearOrder | undefined {
    const last = attempt.unanswered()
    return last?.goods === goods() && age(last) <= stillNews ? last : undefined
  }

  /** `undefined` where nothing is unclear. */
  async function look(): Promise<{ mayArrive: boolean } | undefined> {
    const close = unsure() && showLoading('正在查询订单')
    const isOver = await isTooLate(unsure()?.sentAt ?? 0)
    close?.()
    return unsure() && { mayArrive: !isOver }
  }

  /** The buyer looks into his orders: these show for good whether there is one, once the call can no longer arrive. */
  function looksHimself() {
    const last = unsure()
    if (last && age(last) > longestWay) attempt.forget()
  }

  return {
    remember: (OrderSn?: string) => void attempt.remember({ goods: goods(), sentAt: Date.now(), OrderSn }),
    forget: () => attempt.forget(),

    /** False where the buyer rather looks into his orders, or thinks again. `hasLeftCart` tells another sign of an order. */
    async mayOrder(hasLeftCart = () => Promise.resolve(false)): Promise<boolean> {
      const last = await look()
      if (!last && !(await hasLeftCart())) return true
      if (!session.signedIn) return false // the sign-in has opened meanwhile
      const [title, text] = last
        ? ['上次下单没有收到结果', '订单可能已经生成。请先在我的订单中确认，避免重复下单。']
        : ['商品已不在购物车中', '可能已经下过单。请先在我的订单中确认，避免重复下单。']
      const hint = last?.mayArrive ? '如果还没有，请1分钟后再看。' : ''
      const choice = await ask(text + hint, { title, ok: '查看订单', cancel: '重新下单' })
      if (choice) {
        openPage('pagesOrder/index/index', { state: OrderTab.all })
        looksHimself()
      }
      return choice === false
    },
  }
}
