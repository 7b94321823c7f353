// A trade order on its own page. There is no call that loads one: the page keeps its copy up to date.
import { computed, reactive, watch } from 'vue'
import { OrderOperation, OrderStatus } from '@/api/orders'
import { TradeAction, type PickUpAddress } from '@/api/selling'
import { BoughtTab, TradeSide, TradeStatus, type TradeOrder } from '@/api/trades'
import { useChosenAddress } from '@/components/account/addressBook'
import { askAgain } from '@/components/base/askAgain'
import { changeOrder } from '@/components/orders/changeOrder'
import { keepInAddress, reopenAs } from '@/framework/reopen'
import { useGoBack } from '@/framework/onceInFront'
import { emit, noMultipleClicks, useQuery } from '@/framework/page'
import { promiseOf } from '@/rules/urge'
import { answerOf, postUrl, serverNow, submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { loadTrades } from '../loadTrades'
import { useServerClock } from '../serverClock'
import { usePayOrders } from './payOrders'
import { bought, isFinished } from './tradeActions'
import { payDeadline } from './tradeTexts'

/** Milliseconds before a cancellation that failed is tried again. */
const cancelPause = 10_000

/** The page's copy doesn't know that a friend or another phone has paid since. */
async function isStillDue(OrderSn: string): Promise<boolean> {
  // The count starts at 1 so that the first page is read, and from then on the answer's TotalPage
  // decides. With TotalPage 3 the loop goes on to pages 2 and 3; an answer without it ends the
  // search after the page just read.
  for (let PageIndex = 1, pages = 1; PageIndex <= pages; PageIndex++) {
    const list = answerOf(await loadTrades(TradeSide.bought, BoughtTab.due, PageIndex))
    // A fast phone clock would cancel a fresh order, and after a reload only the list brings the server's.
    if (!list?.ServerTime) return false
    if (list.OrderList?.some((order) => order.OrderSn === OrderSn)) return true
    pages = list.TotalPage ?? 0
  }
  return false
}

/**
 * Status changes go through moveTo, so the copy on screen and the copy in the page's address stay
 * equal.
 */
export function useTradeDetail(handed: TradeOrder) {
  const query = useQuery('pagesCell/orderlist/item')
  const leave = useGoBack()
  // reactive wraps the handed object instead of copying it, so a write to order also changes the
  // object the caller passed in.
  const order = reactive(handed)
  const { OrderSn } = order
  const UserId = session.user.Id
  const now = useServerClock()
  const { payment, agreed, open } = usePayOrders(order, () => moveTo(TradeStatus.paid))

  // The setter merges into the same object. Replacing it would cut off payment, the watchers and
  // the template, which all hold this one.
  const known = computed({ get: () => order, set: (kept) => Object.assign(order, kept) })
  /** So that a reload doesn't offer the same step again. */
  const followOrder = keepInAddress(known, () =>
    reopenAs('pagesCell/orderlist/item', { ...query, o: JSON.stringify(order) }),
  )
  // Status has to be set first, because followOrder writes the whole order into the address as
  // JSON.
  function moveTo(Status: number) {
    order.Status = Status
    followOrder()
  }
  // The payment part can learn by itself that the order was cancelled; this carries its finding
  // over to the page's copy.
  watch(
    () => payment.order?.Status,
    (Status) => Status === OrderStatus.cancelled && moveTo(TradeStatus.cancelled),
  )

  // Phone time in milliseconds before which cancelOverdue does nothing. At 0 the first attempt
  // starts at once.
  let nextCancel = 0
  const wasCancelled = bought(BoughtTab.finished, { OrderSn, Status: TradeStatus.cancelled })
  const cancelOverdue = noMultipleClicks(async () => {
    if (Date.now() < nextCancel) return
    // Set before the first await, so that clock ticks during a slow or failing attempt start no
    // second one. After the answer it is set again, and the ten seconds then count from the end of
    // the call.
    nextCancel = Date.now() + cancelPause
    const isDue = await isStillDue(OrderSn)
    // Both are read after the list has been awaited: the user may have begun to pay in the
    // meantime, and the server's time may have been corrected by the list's answer.
    const isPaying = payment.pay.busy || payment.confirm.busy
    if (isPaying || serverNow() < payDeadline(order)) return
    // An order that isn't found among the due ones gets no cancel call. It may have been paid, so
    // the page changes only if the order turns up as cancelled.
    const isCancelled = isDue
      ? answerOf(await postUrl('StoreInfo/GetOrderChuliInfo', { UserId, Type: TradeAction.cancel, OrderSn }))
      : await wasCancelled() // by an earlier call, whose answer was lost
    nextCancel = Date.now() + cancelPause
    if (!isCancelled) return
    payment.close()
    moveTo(TradeStatus.cancelled)
    emit('Aq', true)
  })
  // Runs at each tick of the clock, and the checks in cancelOverdue keep that from becoming a call
  // per tick. Once Status has left due, nothing more is started.
  watch(now, (time) => order.Status === TradeStatus.due && time > payDeadline(order) && cancelOverdue())

  // Null and missing fields both become empty strings, so the request has all seven fields and the
  // check for an address is a plain test for emptiness.
  const recipientIn = (from: Partial<Record<keyof PickUpAddress, string | null>>) => ({
    RealName: from.RealName ?? '',
    Mobile: from.Mobile ?? '',
    Province: from.Province ?? '',
    City: from.City ?? '',
    Area: from.Area ?? '',
    Street: from.Street ?? '',
    Address: from.Address ?? '',
  })
  const chosen = useChosenAddress()
  // The address comes whole from one source: a chosen one replaces the order's own, and fields of
  // the two are not mixed.
  const recipient = computed(() => recipientIn(chosen.current ?? order))

  const pickUp = noMultipleClicks(async () => {
    if (!recipient.value.Address) return showNone('请先选择收货地址')
    if (!(await chosen.isStillTrue())) return
    const request = { UserId, Type: TradeAction.pickUp, OrderSn, ...recipient.value }
    // The question to ask when the answer to the pick-up is lost: does the order now stand as
    // toShip? Recover puts it again until it gets a truthy reply or askAgain gives up.
    const isToShip = bought(BoughtTab.toConsign, { OrderSn, Status: TradeStatus.toShip })
    const recover = () => askAgain(isToShip, Boolean)
    if (!(await submit('StoreInfo/GetOrderChuliInfo', request, { loading: '正在提交', recover })))
      return emit('Aq', true)
    // The recipient goes into the order before moveTo, so that the address written for a reload
    // already contains it.
    Object.assign(order, recipient.value)
    moveTo(TradeStatus.toShip)
    showNone('提货成功，请等商家发货')
    emit('IsTihuo', 'ok')
    leave()
  })

  const urge = noMultipleClicks(async () => {
    const { hours, over } = promiseOf(undefined, order.PayTime, serverNow())
    if (!over) showNone(`${hours}小时后再进行催促`)
    else if (await submit('ShopInfo/UrgentDeliveryInfo', { OrderSn }, { loading: '正在提醒卖家' }))
      showNone('已经向卖家发起发货请求')
  })

  const receive = noMultipleClicks(async () => {
    if (await changeOrder(OrderOperation.receive, OrderSn, {}, isFinished(OrderSn)))
      moveTo(TradeStatus.finished)
  })

  // Worked out once at setup, so the page keeps its kind even if IsTihuo changes in the order
  // later.
  const isPickUp = query.t === '1' || order.IsTihuo
  return {
    order,
    now,
    isPickUp,
    recipient,
    payment,
    agreed,
    pay: open,
    chooseAddress: chosen.choose,
    pickUp,
    urge,
    receive,
  }
}
