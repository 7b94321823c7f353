// Paying an order: it is created once, its state is loaded, then it is paid in the sheet `payOrder`.
//
// An order of a list:
//
//   const payment = usePayment({ Type: PayKind.goods, methods: ['balance', 'delivery'] })
//   payment.pay(OrderSn)
//   <PayOrder :payment="payment" />
//
// A new one, which later taps go on with. By its `purpose` it is known after a reload, in another tab, and while nobody
// knows whether it was paid: without one, the same could be ordered and paid twice.
//
//   const payment = usePayment({ Type: PayKind.waybill, purpose: () => claims.value, methods: ['balance', 'delivery'] })
//   payment.pay(async () => orderNumber(await signOrder(...)))
//
// What follows from an answer, a refusal, a lost answer, a reload or another tab stands in `paymentState.ts`.
import type { ClickPayInfo } from '@/api/checkout'
import { OrderStatus } from '@/api/orders'
import { computed, reactive, ref, shallowRef, toValue } from 'vue'
import { openPage } from '@/framework/navigation'
import { emit, noMultipleClicks, onClose } from '@/framework/page'
import { networkLost } from '@/utils/httpClient'
import { longToast, showLoading, showNone } from '@/framework/toast'
import { askAgain, isTooLate } from '@/components/base/askAgain'
import { session } from '@/utils/session'
import { canPayOrder, oneFen } from './beforeOrder'
import { useKeptPayment } from './keptPayment'
import { askAboutHidden, loadPayable } from './payableOrder'
import { payFromBalance } from './payFromBalance'
import { payByService } from './payByService'
import { isWallet, type PayMethod, type Service } from './payMethods'
import {
  next,
  noPayment,
  type Happening,
  type Moment,
  type PaymentSteps,
  type Says,
  type Told,
  type Verdict,
} from './paymentState'
import { askFriendToPay } from '@/components/links/share'
import { usePayChoice } from './payChoice'
import type { AskPassword, CreateOrder, PaymentOptions } from './paymentOptions'
import { forgetUnpaid } from './unpaidOrders'

export type { PaymentOptions, PayMethod }

const opening = '正在打开支付'
const alreadyPaid = '已经支付，切勿重付'

export type Payment = ReturnType<typeof usePayment>

export function usePayment(options: PaymentOptions = {}) {
  const { showsIn = '订单', settled = alreadyPaid } = options
  const state = shallowRef(noPayment)
  const kept = useKeptPayment(options.purpose)
  /** As the server has shown it last. */
  const order = ref<ClickPayInfo>()
  const open = ref(false)
  const tooSmall = options.isPayPage ? () => showNone('您的余额不足') : options.onShort
  const choice = usePayChoice(order, options.methods, tooSmall, options.round)
  /** No payment was tried since the order was loaded. */
  let fresh = false
  /** A new order may cost as much: a balance covers it, or the user makes it all the same. */
  let mayCost = 0
  /** The sum that the user has read. */
  let shown = 0
  /** Why the order couldn't be loaded. */
  let why = ''
  let left = false
  onClose(() => (left = true))

  function happens(what: Happening): Verdict {
    const [after, verdict] = next(kept.latest(state.value), what)
    kept.save(after, state.value)
    state.value = after
    return verdict
  }

  /** The next tap is for another order. */
  function startOver() {
    happens('over')
    open.value = false
    order.value = undefined
    choice.deduct(false)
  }

  /** The user wants another one in its place. */
  function forgetOrder() {
    forgetUnpaid(state.value.OrderSn)
    startOver()
  }

  // -- what the server says of the order

  async function ask(loading?: string): Promise<Says> {
    const owed = await options.owed?.()
    why = ''
    if (options.owed && !owed) return 'lost'
    const { OrderSn } = state.value
    const loaded = await loadPayable(OrderSn, owed, loading)
    why = loaded.why
    if (!loaded.order) return loaded.says
    fresh = true
    order.value = loaded.order
    return loaded.says
  }

  async function look(when: Moment, loading?: string): Promise<Verdict> {
    let says = await ask(loading)
    if (says === 'due' && when === 'before') {
      if (kept.otherThan(state.value.OrderSn)) says = 'elsewhere'
      else if (choice.due.value !== shown) says = 'changed'
    }
    return happens({ says, when })
  }

  /** A balance may still take the money that was sent from it. */
  async function mayStillPay(): Promise<boolean> {
    const sent = kept.latest(state.value).used.filter(({ by }) => isWallet(by))
    const ends = await Promise.all(sent.map(({ at }) => isTooLate(at)))
    return ends.includes(false)
  }

  /** The payment service may notify the server later than the phone. */
  async function lookPatiently(when: Moment): Promise<Verdict> {
    const close = showLoading('正在确认支付结果')
    if (when === 'change') await mayStillPay()
    const says = await askAgain(ask, (says) => says !== 'due' || left)
    close()
    return happens({ says, when })
  }

  // -- what the user is told

  /** Where the user has just ordered something, `again` does what his tap did. */
  const tell: Record<Told, (again: () => unknown) => unknown> = {
    offer() {
      choice.chooseUsable()
      open.value = true
    },
    changed: () => showNone('订单金额有变动，请核对后再支付'),
    elsewhere: () => findOut(),
    paid() {
      if (left) return showNone('订单支付成功')
      if (options.onPaid) return options.onPaid(state.value.used[0]!.by)
      openPage('pagesCart/pay/paysuccess', { oid: state.value.OrderSn })
    },
    paidEarlier: () => showNone(left ? '订单支付成功' : '上次的订单已经支付成功', longToast),
    paidByOther() {
      showNone(alreadyPaid, 3000)
      return options.onPaidByOther?.(state.value.OrderSn)
    },
    needsNone: () => (typeof settled === 'string' ? showNone(settled, 3000) : settled(order.value!)),
    cancelled: () => showNone('订单已取消,请勿支付'),
    cancelledEarlier: () => showNone('上次的订单已经取消，可以重新下单'),
    notYet: () =>
      left || showNone(`还没有收到上次的付款。如果已经支付，请稍后查看${showsIn}，切勿重付`, longToast),
    wait: () => showNone('上一笔付款还没有结果，请1分钟后再试', longToast),
    unconfirmed: () => showNone(`支付结果还没有确认，请稍后查看${showsIn}，切勿重付`, longToast),
    hidden: () => showNone(why),
    async unclear(again) {
      const choice = await askAboutHidden(why)
      if (choice === 'order') {
        const close = showLoading('正在确认支付结果')
        const isOpen = await mayStillPay()
        close()
        if (isOpen) return tell.wait(again)
        forgetOrder()
      }
      if (choice !== 'stop') await again()
    },
    notFound: () => showNone(`没有查到上次的付款。请先查看${showsIn}，切勿重付`, longToast),
    lost: () => showNone(why),
  }

  async function follow(verdict: Verdict, again = () => {}) {
    if (verdict === 'goOn') return
    const { is, OrderSn } = state.value
    const isPaid = is === 'paid'
    if (isPaid || is === 'gone') {
      open.value = false
      forgetUnpaid(OrderSn)
      emit('Aq', true) // order lists reload
    }
    if (isPaid) {
      if (order.value?.Status === OrderStatus.due) order.value.Status = OrderStatus.paid
      void session.refresh() // a level or a right may have been bought, and prices depend on these
    }
    const done = tell[verdict](again)
    // At once: nothing that follows, such as a tap in a dialog, may find an order that still awaits its payment.
    if (is === 'gone' || (isPaid && options.purpose)) happens('over')
    await done
  }

  // -- from the order to its payment

  /** How a payment from before ended, or one of another tab, comes before anything new. */
  async function findOut(byReload = false) {
    const earlier = kept.otherThan(state.value.OrderSn)
    if (!earlier) return
    open.value = false
    happens({ left: earlier, byReload })
    await follow(await lookPatiently('return'))
  }
  void findOut(kept.isReopened)

  /** How the payment of something else stands, if that isn't known. */
  async function lookAtOther(purpose: string): Promise<Verdict> {
    const elsewhere = kept.otherThan(state.value.OrderSn)
    if (elsewhere) happens({ left: elsewhere })
    if (state.value.purpose === purpose || !kept.latest(state.value).used.length) return 'goOn'
    return lookPatiently('change')
  }

  /** Makes an order, unless there is one for the same purpose. False without one. */
  async function begin(purpose: string, create: CreateOrder): Promise<boolean> {
    if (state.value.purpose === purpose) return true
    startOver()
    const unpaid = kept.unpaidFor(purpose)
    const OrderSn = unpaid ?? (await create())
    if (OrderSn) happens({ order: OrderSn, purpose, isResumed: !!unpaid })
    return !!OrderSn
  }

  /** Offers the methods for an order. A new one is made once: later taps reload its state. */
  const pay = noMultipleClicks(async (what: string | CreateOrder) => {
    if (!navigator.onLine) return showNone(networkLost) // so that no order counts as sent
    if (typeof what !== 'string') return payNew(what)
    if (what !== state.value.OrderSn) {
      startOver()
      happens({ order: what })
    }
    await follow(await look('tap', opening))
  })

  async function payNew(create: CreateOrder, purpose = kept.purpose()): Promise<unknown> {
    const again = () => payNew(create, purpose)
    let isNew = false
    const createNow = async () => {
      const price = options.price?.() ?? (await options.owed?.())?.Amount ?? oneFen
      if (price > mayCost && !(await canPayOrder(price, options))) return undefined
      mayCost = Math.max(mayCost, price)
      isNew = true
      return create()
    }
    if (options.purpose) {
      const verdict = await lookAtOther(purpose)
      if (verdict !== 'goOn') return follow(verdict, again)
      if (!(await begin(purpose, createNow))) return
    } else if (!state.value.OrderSn) {
      const OrderSn = await createNow()
      if (!OrderSn) return
      happens({ order: OrderSn })
    }
    const verdict = await look(options.purpose ? 'order' : 'tap', opening)
    if (isNew || state.value.is !== 'gone') return follow(verdict, again)
    // The user wants it all the same, so what was cancelled is made anew.
    forgetOrder()
    return again()
  }

  /** Pays with the chosen method. */
  const confirm = noMultipleClicks(async (askPassword: AskPassword) => {
    if (kept.otherThan(state.value.OrderSn)) return findOut()
    shown = choice.due.value
    // A balance pays whatever is due by then; the services show the amount themselves.
    const mustAsk = !fresh || isWallet(choice.chosen.value)
    const verdict = mustAsk ? await look('before', '正在查询订单') : 'goOn'
    if (verdict !== 'goOn') return follow(verdict)
    const method = choice.chosen.value
    if (!choice.covers(method)) return
    if (options.before && !(await options.before(order.value!))) return
    fresh = false
    await follow(await payBy(method, askPassword))
    fresh = false // the next tap asks again before it pays
  })

  const steps: PaymentSteps = {
    happens,
    look: (when, loading) => (when === 'claim' ? lookPatiently(when) : look(when, loading)),
    why: () => why,
  }

  async function payBy(method: PayMethod, askPassword: AskPassword): Promise<Verdict> {
    if (method === 'delivery') return askFriend()
    if (!isWallet(method)) return payByService(method, servicePayment(method), isAway(method), steps)
    const due = { OrderSn: state.value.OrderSn, amount: shown, payFrom: options.payFrom }
    return payFromBalance(method, due, askPassword, steps)
  }

  async function askFriend() {
    happens({ sends: 'delivery' })
    return happens({ answers: (await askFriendToPay(state.value.OrderSn)) ? 'nothing' : 'no' })
  }

  /** It is paid in the platform's mini program, which knows no instalments. */
  const isAway = (service: Service) =>
    service !== 'bankpay' &&
    (options.inProgram?.includes(service) ?? (!!order.value?.IsMiniPay && !options.isPayPage))

  function servicePayment(service: Service) {
    const namesMerchant = (options.isPayPage || options.namesMerchant) && service === 'wechat'
    return {
      OrderSn: state.value.OrderSn,
      Type: toValue(options.Type),
      dikouprice: choice.deduction.value,
      MerchId: namesMerchant ? order.value?.MerchId : undefined,
    }
  }

  return reactive({
    /** Empty before there is an order. */
    OrderSn: computed(() => state.value.OrderSn),
    order,
    /**
     * The order that the page describes is made, and awaits its payment. One of an earlier visit only counts once the server
     * shows it: else nothing on the page could be changed any more.
     */
    isBegun: computed(() => {
      const { purpose, resumes } = state.value
      return !!purpose && purpose === kept.purpose() && (!resumes || !!order.value)
    }),
    /** Money may have been sent for it: nothing has told how that ended. */
    isUnanswered: computed(() => {
      const { is, used } = state.value
      return is === 'open' && used.some(({ by }) => by !== 'delivery')
    }),
    /** The methods are offered. */
    open,
    close: () => void (open.value = false),
    ...choice,
    pay,
    confirm,
  })
}
