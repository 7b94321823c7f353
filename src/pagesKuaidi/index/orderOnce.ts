// Ordering a waybill so that a lost answer cannot lead to a second one.
import { WaybillStatus, WaybillTab, type Waybill, type WaybillClaims } from '@/api/parcels'
import { confirmationPauses } from '@/components/payment/payment'
import { signOrder } from '@/components/payment/signOrder'
import { readTime } from '@/rules/dates'
import { isLost, postUrl, serverNow } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

interface Attempt {
  claims: WaybillClaims
  /** By the device's clock. */
  sentAt: number
}

/** Milliseconds by which the server's clock may be misjudged. */
const clockSlack = 5000
const longToast = 4000
const matchedFields = ['sender', 'senderCity', 'receiver', 'receiveCity', 'tagType', 'Price'] as const

// Ages are compared, not times: the device's clock and time zone may differ from the server's.
const resultsFrom = ({ claims, sentAt }: Attempt, waybill: Waybill) =>
  waybill.Status === WaybillStatus.due &&
  serverNow() - readTime(waybill.createTime).getTime() <= Date.now() - sentAt + clockSlack &&
  matchedFields.every((field) => String(waybill[field]) === String(claims[field]).trim())

/** The returned function resolves with the order number; `undefined` after a toast has said why there is none. */
export function useOrderOnce(onRefused: () => void) {
  let unanswered: Attempt | undefined
  /** Earlier orders of this page, which may look just like the lost one. */
  const known = new Set<string>()

  /** Empty when there is no such waybill; `undefined` when the list can't be read. */
  async function lookFor(
    attempt: Attempt,
    [pause, ...later] = confirmationPauses,
  ): Promise<string | undefined> {
    const reply = await postUrl(
      'zadadoz/searchorder',
      { Type: WaybillTab.all, UserId: session.user.Id, PageIndex: 1, Condition: '' },
      { loading: '正在查询下单结果', quiet: true },
    )
    if (!reply?.Result) return undefined
    const found = reply.KuaidiInfo?.find((one) => !known.has(one.OrderSn) && resultsFrom(attempt, one))
    if (found || !pause) return found?.OrderSn ?? ''
    // The server may still be at work.
    await new Promise((resolve) => setTimeout(resolve, pause))
    return lookFor(attempt, later)
  }

  async function findOut(attempt: Attempt): Promise<string | undefined> {
    const OrderSn = await lookFor(attempt)
    unanswered = OrderSn === undefined ? attempt : undefined
    if (unanswered) showNone('没有收到下单结果，请恢复网络后再试，不会重复下单', longToast)
    if (OrderSn) known.add(OrderSn)
    return OrderSn
  }

  async function send(claims: WaybillClaims): Promise<string | undefined> {
    const sentAt = Date.now()
    const reply = await signOrder(
      'zadadoz/insertorder',
      'OrderInfo',
      claims,
      {},
      { loading: '正在下单', quiet: true },
    )
    if (isLost(reply)) {
      const OrderSn = await findOut({ claims, sentAt })
      if (OrderSn === '') showNone('下单没有成功，请重试')
      return OrderSn || undefined
    }
    if (reply?.Result && reply.Json) {
      known.add(reply.Json)
      return reply.Json
    }
    showNone(reply?.Info || '下单失败，请联系客服')
    onRefused()
  }

  return async (claims: WaybillClaims): Promise<string | undefined> => {
    const earlier = unanswered
    if (!earlier) return send(claims)
    const OrderSn = await findOut(earlier)
    if (OrderSn === '') return send(claims)
    if (!OrderSn || JSON.stringify(earlier.claims) === JSON.stringify(claims)) return OrderSn
    showNone('修改前的运单已经生成，请到查订单处支付或撤销', longToast)
  }
}
