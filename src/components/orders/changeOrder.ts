// What buyer and merchant do to an order, after a confirmation dialog.
import { OrderOperation, OrderStatus, type OrderDetail, type OrderHead } from '@/api/orders'
import type { Takes } from '@/api'
import { ask } from '@/framework/ask'
import { emit } from '@/framework/page'
import { showSuccess } from '@/framework/toast'
import { answerOf, postUrl } from '@/utils/httpClient'
import { submitChange } from './submitChange'

const path = 'ShopInfo/UpdateOrderOperateInfo'
type Fields = Omit<Takes<typeof path>, 'Type' | 'OrderSn'>

interface Operation {
  question?: string
  loading: string
  fields?: Fields
  done?: string
  /** Whether the server's record shows it; without this it may be sent again. */
  isDone?: (OrderSn: string) => Promise<boolean | undefined>
}

const shownBy = (isMeant: (order: OrderDetail) => boolean) => async (OrderSn: string) => {
  const order = answerOf(await postUrl('ShopInfo/GetMyOrderDetailsInfo', { OrderSn }))?.TotalOrderInfo
  return !!order && isMeant(order)
}
const isCancelled = shownBy(({ Status }) => Status === OrderStatus.cancelled)

const removal: Operation = {
  question: '确定要删除订单吗？',
  loading: '正在删除',
  fields: { Id: 0, CloseReason: '小程序点击删除' },
  done: '订单删除成功',
}

/** A refund checks first what it is decided on: see the merchant's order page. */
type SimpleOperation = Exclude<
  OrderOperation,
  typeof OrderOperation.refundLine | typeof OrderOperation.refundAll
>

const operations: Record<SimpleOperation, Operation> = {
  [OrderOperation.cancel]: {
    question: '确定要取消订单吗？',
    loading: '正在取消',
    fields: { Id: 0, CloseReason: '小程序点击取消' },
    done: '订单取消成功',
    isDone: isCancelled,
  },
  [OrderOperation.receive]: {
    question: '确认已收到货了吗？',
    loading: '正在收货',
    done: '成功确认收货',
    isDone: shownBy(({ Status }) => Status === OrderStatus.received || Status === OrderStatus.toReview),
  },
  [OrderOperation.deleteForBuyer]: removal,
  [OrderOperation.deleteForMerchant]: removal,
  [OrderOperation.changeAddress]: { loading: '正在提交' },
}

/**
 * Resolves with true on success; a refusal shows its reason. In any case the order pages are told (`Aq`, or `Ad` after an
 * address change), so that they show what the server has. `isDone` replaces the operation's own, for orders whose state
 * stands elsewhere.
 */
export async function changeOrder(
  Type: SimpleOperation,
  OrderSn: string,
  extra: Fields = {},
  isDone = operations[Type].isDone,
  question = operations[Type].question,
): Promise<boolean> {
  const { loading, fields, done } = operations[Type]
  if (question && !(await ask(question))) return false
  const request = { Type, OrderSn, ...fields, ...extra }
  const changed = await submitChange(path, request, loading, isDone && (() => isDone(OrderSn)))
  if (changed && Type === OrderOperation.changeAddress) emit('Ad', true)
  else emit('Aq', changed || { unchanged: OrderSn })
  if (changed && done) showSuccess(done, 2000)
  return changed
}

/** Points that a browser can't show the video for can still be taken in the app, but not of a deleted order. */
export function deleteOrder({ OrderSn, Status, Islinqu }: OrderHead): Promise<boolean> {
  const lost = Status === OrderStatus.toReview && !Islinqu
  const question = lost ? '这笔订单的积分还没有在 App 中领取，删除后就不能领了。确定要删除吗？' : undefined
  return changeOrder(OrderOperation.deleteForBuyer, OrderSn, {}, undefined, question)
}
