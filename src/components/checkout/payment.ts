// Paying an order: it is created once, its state is loaded, then it is paid in the sheet `payOrder`.
//
//   const payment = usePayment({ Type: PayKind.goods, methods: ['balance', 'delivery'] })
//   payment.pay(OrderSn)                                        an order of a list
//   payment.pay(async () => orderNumber(await signOrder(...)))    a new one; later taps reopen the sheet
//   <PayOrder :payment="payment" />
//
// With `purpose`, a payment that was sent is remembered until the page has shown how it ended; see `begunOrder.ts`.
import type { ClickPayInfo } from '@/api/checkout'
import { OrderStatus } from '@/api/orders'
import { computed, reactive, ref, toValue } from 'vue'
import { openPage } from '@/framework/navigation'
import { emit, noMultipleClicks, onClose } from '@/framework/page'
import { networkLost } from '@/utils/httpClient'
import { longToast, showLoading, showNone } from '@/framework/toast'
import { askAgain } from '@/components/base/askAgain'
import { session } from '@/utils/session'
import { canPayOrder, oneFen } from './beforeOrder'
import { useBegunOrder } from './begunOrder'
import { blankOrder, loadPayable, payableState, type PayableState } from './payableOrder'
import { payFromBalance } from './payFromBalance'
import { payByService, type ServicePayment } from './payByService'
import { isWallet, type PayMethod, type Service } from './payMethods'
import { askFriendToPay } from '@/components/links/share'
import { usePayChoice } from './payChoice'
import type { AskPassword, CreateOrder, PaymentOptions } from './paymentOptions'
import { forgetUnpaid } from './unpaidOrders'

export type { PaymentOptions, PayMethod }

const amountChanged = '订单金额有变动，请核对后再支付'

export type Payment = ReturnType<typeof usePayment>

export function usePayment(options: PaymentOptions = {}) {
  const { showsIn = '订单' } = options
  const OrderSn = ref('')
  const order = ref<ClickPayInfo>()
  const open = ref(false)
  const tooSmall = options.isPayPage ? () => showNone('您的余额不足') : options.onShort
  const choice = usePayChoice(order, options.methods, tooSmall)
  /** No payment was tried since the order's state was loaded. */
  let fresh = false
  /** A new order may cost as much: a balance covers it, or the user makes it all the same. */
  let mayCost = 0
  let left = false
  onClose(() => (left = true))

  const begun = useBegunOrder(options.purpose)

  /** The next tap is for another order. */
  function startOver() {
    begun.setAside()
    OrderSn.value = ''
    open.value = false
    order.value = undefined
    choice.deduct(false)
  }

  /** The user knows how the current order ended. */
  function forgetOrder() {
    begun.forget()
    OrderSn.value = ''
    open.value = false
  }

  // -- the order's state

  /** Loads it; `undefined`, after a toast, when that fails. */
  async function loadState(loading?: string): Promise<PayableState | undefined> {
    const owed = await options.owed?.()
    if (options.owed && !owed) return undefined
    const loaded = await loadPayable(OrderSn.value, owed, loading)
    if (loaded === 'refused' && begun.isLeftOver()) {
      forgetOrder()
      showNone(`没有查到上次的付款。请先查看${showsIn}，切勿重付`, longToast)
    } else if (loaded === 'refused' && begun.isRecalled()) forgetOrder() // the next tap makes another
    if (loaded === 'refused' || loaded === 'lost') return undefined
    fresh = true
    order.value = loaded
    return payableState(loaded)
  }

  /** The payment service may notify the server later than the phone. */
  async function loadFinalState() {
    const close = showLoading('正在确认支付结果')
    const state = await askAgain(
      () => loadState(),
      (state) => state !== 'due' || left,
    )
    close()
    return state
  }

  /** True while the order is due. Otherwise the user is shown how it ended, for an `earlier` one in a toast. */
  async function finishUnlessDue(
    look: () => Promise<PayableState | undefined>,
    earlier = false,
    onCancelled: () => unknown = endCancelled,
  ): Promise<boolean> {
    const wasDue = order.value?.Status === OrderStatus.due
    const state = await look()
    if (state && state !== 'due') forgetUnpaid(OrderSn.value)
    if (state === 'cancelled') await onCancelled()
    else if (state === 'paid') {
      if (wasDue) await finish(choice.chosen.value, earlier)
      // Begun on an earlier visit and paid elsewhere since: what the user wants now isn't paid.
      else if (begun.isRecalled()) await finish(choice.chosen.value, true)
      else await showSettled(order.value!)
      if (begun.order.value) forgetOrder()
    }
    return state === 'due'
  }

  function endCancelled() {
    forgetOrder()
    emit('Aq', true)
    showNone('订单已取消,请勿支付')
  }

  async function showSettled(settledOrder: ClickPayInfo) {
    const { settled = '已经支付，切勿重付' } = options
    emit('Aq', true) // a list still offers to pay it
    if (typeof settled === 'string') showNone(settled, 3000)
    else await settled(settledOrder)
  }

  // -- from the order to its payment

  function takeOver(lastOrder: string) {
    OrderSn.value = lastOrder
    order.value = { ...blankOrder }
  }

  /** How the last visit's payment ended comes before anything new. */
  async function findOut(lastOrder: string, earlier = begun.isEarlier()) {
    takeOver(lastOrder)
    if (await finishUnlessDue(loadFinalState, earlier)) {
      if (!begun.isNews() && !begun.mayArrive()) return forgetOrder()
      fresh = false // it may still come
      if (!left) showNone(`还没有收到上次的付款。如果已经支付，请稍后查看${showsIn}，切勿重付`, longToast)
    } else if (order.value?.Status === OrderStatus.cancelled) showNone('上次的订单已经取消，可以重新下单')
  }
  if (begun.order.value) void findOut(begun.order.value.OrderSn)

  /** Another tab has sent a payment since this one's sheet opened: how that ended comes before this one. */
  async function tellElsewhere(): Promise<boolean> {
    const other = begun.takeOver()
    if (!other) return false
    open.value = false
    await findOut(other, true)
    return true
  }

  /** Makes an order, unless there is one for the same purpose. False when the user was told how an earlier one ended. */
  async function begin(create: CreateOrder): Promise<boolean> {
    const purpose = begun.purpose()
    const elsewhere = begun.takeOver()
    if (elsewhere) takeOver(elsewhere)
    if (begun.isFor(purpose)) return true
    if (begun.isUnanswered() || begun.mayArrive()) {
      // Nothing can be taken any more for a cancelled one.
      let isCancelled = false
      const isDue = await finishUnlessDue(loadFinalState, true, () => (isCancelled = true))
      if (!isDue && !isCancelled) return false
      if (isDue && begun.mayArrive()) {
        showNone('上一笔付款还没有结果，请1分钟后再试', longToast)
        return false
      }
    }
    startOver()
    OrderSn.value = begun.recall(purpose) ?? (await create()) ?? ''
    if (OrderSn.value) begun.remember(OrderSn.value, purpose)
    return true
  }

  /** Offers the methods for an order. A new one is made once: later taps reload its state. */
  const pay = noMultipleClicks(async (what: string | CreateOrder) => {
    if (!navigator.onLine) return showNone(networkLost) // so that no order counts as sent
    if (typeof what !== 'string') return payNew(what)
    if (what !== OrderSn.value) startOver()
    OrderSn.value = what
    await offer()
  })

  async function payNew(create: CreateOrder) {
    let isNew = false
    const createNow = async () => {
      const price = options.price?.() ?? (await options.owed?.())?.Amount ?? oneFen
      if (price > mayCost && !(await canPayOrder(price, options))) return undefined
      mayCost = Math.max(mayCost, price)
      isNew = true
      return create()
    }
    if (options.purpose) {
      if (!(await begin(createNow))) return
    } else if (!OrderSn.value) OrderSn.value = (await createNow()) ?? ''

    /** The user wants it all the same, so what was cancelled is made anew. */
    const makeAnew = () => {
      forgetOrder()
      startOver()
      return payNew(create)
    }
    if (OrderSn.value) await offer(isNew ? undefined : makeAnew)
  }

  async function offer(onCancelled?: () => unknown) {
    const look = () => loadState('正在打开支付')
    if (!(await finishUnlessDue(look, begun.isEarlier(), onCancelled))) return
    choice.chooseUsable()
    open.value = true
  }

  /** Pays with the chosen method. */
  const confirm = noMultipleClicks(async (askPassword: AskPassword) => {
    if (await tellElsewhere()) return
    const shown = choice.due.value
    // A balance pays whatever is due by then; the services show the amount themselves.
    const mustAsk = !fresh || isWallet(choice.chosen.value)
    if (mustAsk && !(await finishUnlessDue(() => loadState('正在查询订单')))) return
    if (choice.due.value !== shown) return showNone(amountChanged)
    const method = choice.chosen.value
    if (!choice.covers(method)) return
    if (options.before && !(await options.before(order.value!))) return
    fresh = false
    if (method === 'delivery') {
      begun.rememberPayment()
      if (!(await askFriendToPay(OrderSn.value))) begun.forgetPayment()
      return
    }
    const due = { amount: () => choice.due.value, load: loadState, loadFinal: loadFinalState, begun }
    const outcome = isWallet(method)
      ? await payFromBalance(method, askPassword, {
          ...due,
          OrderSn: OrderSn.value,
          payFrom: options.payFrom,
        })
      : await payByService(method, servicePayment(method), { ...due, inProgram: isInProgram(method) })
    fresh = false // the next tap asks again before it pays
    if (outcome === 'paid') await finish(method)
    else if (outcome) await endings[outcome]()
  })

  const endings = {
    cancelled: endCancelled,
    changed: () => showNone(amountChanged),
    elsewhere: tellElsewhere,
    unconfirmed: () => showNone(`支付结果还没有确认，请稍后查看${showsIn}，切勿重付`, longToast),
  }

  const isInProgram = (service: Service) =>
    options.inProgram?.includes(service) ?? (!!order.value?.IsMiniPay && !options.isPayPage)

  function servicePayment(service: Service): ServicePayment {
    const namesMerchant = (options.isPayPage || options.namesMerchant) && service === 'wechat'
    return {
      OrderSn: OrderSn.value,
      Type: toValue(options.Type),
      dikouprice: choice.deduction.value,
      MerchId: namesMerchant ? order.value?.MerchId : undefined,
    }
  }

  async function finish(method: PayMethod, earlier = false) {
    order.value!.Status = OrderStatus.paid
    forgetUnpaid(OrderSn.value)
    open.value = false
    emit('Aq', true) // order lists reload
    void session.refresh() // a level or a right may have been bought, and prices depend on these
    let shown: unknown
    if (left) showNone('订单支付成功')
    else if (earlier) showNone('上次的订单已经支付成功', longToast)
    else if (options.onPaid) shown = options.onPaid(method)
    else openPage('pagesCart/pay/paysuccess', { oid: OrderSn.value })
    // At once: nothing that follows, such as a tap in a dialog, may find an order that still awaits its payment.
    if (begun.order.value) forgetOrder()
    await shown
  }

  return reactive({
    /** Empty before there is an order. */
    OrderSn,
    order,
    /** The order that the page describes is made, and awaits its payment. */
    isBegun: computed(() => !!begun.order.value && begun.isFor(begun.purpose())),
    /** The methods are offered. */
    open,
    close: () => void (open.value = false),
    ...choice,
    pay,
    confirm,
  })
}
