// Paying an order: it is created once, its state is loaded, then it is paid in the sheet `payOrder`.
//
//   const payment = usePayment({ Type: PayKind.goods, methods: ['balance', 'delivery'] })
//   payment.pay(OrderSn)                                        an order of a list
//   payment.pay(async () => orderNumber(await signOrder(...)))    a new one; later taps reopen the sheet
//   <PayOrder :payment="payment" />
//
// With `purpose`, a payment that was sent is remembered until the page has shown how it ended: neither a reload nor a phone
// that ends the app while WeChat is in front leads to a second one.
import type { ClickPayInfo } from '@/api/checkout'
import { OrderTab, OrderStatus } from '@/api/orders'
import { computed, reactive, ref, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'
import { openPage } from '@/framework/navigation'
import { emit, noMultipleClicks, onClose, usePage } from '@/framework/page'
import { readStore, removeStore, writeStore } from '@/framework/store'
import { confirmed, isLost, networkLost, postUrl, type Reply } from '@/utils/httpClient'
import { longToast, showLoading, showNone } from '@/framework/toast'
import { digest } from '@/rules/digest'
import { askAgain } from '@/components/base/askAgain'
import { longestWay } from '@/utils/request'
import { session } from '@/utils/session'
import { cancelPayment, payHere, payInProgram } from './payByService'
import { isWallet, wallets, type PayMethod, type Service, type Wallet } from './payMethods'
import { askFriendToPay } from '@/components/links/share'
import { usePayChoice, type PayOffer } from './payChoice'

export type { PayMethod, Wallet }

export interface PaymentOptions {
  /** A `PayKind`, or a level's number; sent unchanged. */
  Type?: MaybeRefOrGetter<number | string | undefined>
  /** What a new order is for: an amount, a level. The same again goes on with the same order. */
  purpose?: () => unknown
  /** Where its payment shows: top-ups stand in no order list. */
  showsIn?: string
  /** Offered beside the sign-in's methods. A balance named in a list is left out while it is empty. */
  methods?: PayOffer
  /** The toast, or the action, for an order that is already settled. */
  settled?: string | ((order: ClickPayInfo) => unknown)
  /** What follows a payment, in place of the success page. */
  onPaid?: (method: PayMethod) => unknown
  /** Asked before each payment; false leaves everything as it was. */
  before?: (order: ClickPayInfo) => boolean | Promise<boolean>
  /** Replaces the toast for a balance that is too small. */
  onShort?: () => void
  /** The page's own call that pays from a balance. */
  payFrom?: (wallet: Wallet, Pwd: string) => Promise<Reply | undefined>
  /**
   * What is due where the order's state has no amount. A surcharge has its state under the number of the original
   * order, whose amount is another one.
   */
  owed?: () => { Amount: number; onOrder?: string }
  /** This is the page that mini programs and friends open: it never hands over to a mini program. */
  isPayPage?: boolean
  /** The services that are paid in the platform's mini program, whatever `IsMiniPay` says. */
  inProgram?: Service[]
  /** A WeChat payment names the order's merchant, as it does on the pay page. */
  namesMerchant?: boolean
}

/** Creates the order and resolves with its number; `undefined` after it has shown why there is none. */
type CreateOrder = () => Promise<string | undefined>

/** An order with a purpose. The device store keeps it while a payment was sent and its result isn't known. */
interface Begun {
  OrderSn: string
  /** A digest of what it is for. */
  purpose: string
  /** When it was made, by the device's clock. */
  time: number
  /** When a balance was last asked to pay it without an answer. */
  askedAt?: number
}

/** Milliseconds after which even a reloaded page tells in a toast how its payment ended. */
const stillNews = 15 * 60_000

/** `askPayPassword`, which the sheet brings along. */
type AskPassword = (request: {
  title: string
  amount: number
  check: (Pwd: string) => Promise<string | undefined>
}) => Promise<string | undefined>

export type Payment = ReturnType<typeof usePayment>

export const noOrderNumber = '没有收到下单结果，请先查看订单是否已经生成，避免重复下单'

/**
 * The number of the order that a call has just made; a refusal shows its toast. After a lost answer
 * the order may exist all the same, so the order list opens before the user can try again.
 */
export function orderNumber<Field extends string = 'CommInfo'>(
  reply: (Reply & { [Key in NoInfer<Field>]?: string | number | null }) | undefined,
  field = 'CommInfo' as Field,
  openOrders = () => openPage('pagesOrder/index/index', { state: OrderTab.all }),
): string | undefined {
  if (!reply || isLost(reply)) {
    openOrders()
    showNone(noOrderNumber, longToast)
    return undefined
  }
  const number = reply.Result ? reply[field] : undefined
  if (!number) showNone(reply.Info || '下单失败，请联系客服')
  return number ? String(number) : undefined
}

/** For fields that a reply leaves out. */
const blankOrder: ClickPayInfo = {
  Status: OrderStatus.due,
  Amount: 0,
  Balance: 0,
  Merchbalance: 0,
  Frozen_balance: 0,
  PayPwdStatus: false,
  IsMiniPay: false,
  MerchId: 0,
  Temp_Data: '',
}

export function usePayment(options: PaymentOptions = {}) {
  const { showsIn = '订单' } = options
  const OrderSn = ref('')
  const order = ref<ClickPayInfo>()
  const open = ref(false)
  const tooSmall = options.isPayPage ? () => showNone('您的余额不足') : options.onShort
  const choice = usePayChoice(order, options.methods, tooSmall)
  /** No payment was tried since the order's state was loaded. */
  let fresh = false
  let left = false
  onClose(() => (left = true))

  // -- the order that is remembered

  const { route, query, isReopened } = usePage()
  /** `mid` names the merchant whose page it is. */
  const storeKey = () => ['payment', session.user.Id, route, query.mid].join('-')
  const purpose = () => options.purpose && digest(JSON.stringify(options.purpose()))
  /** Left by an earlier visit, which never learned how its payment had ended. */
  const unclear = options.purpose && readStore<Begun>(storeKey())
  /** The current order, if it has a purpose. */
  const begun = shallowRef(unclear)
  /** On a page that was opened anew, a success page could be taken for that of a new purchase. */
  const isEarlier = () =>
    !!unclear && begun.value === unclear && !(isReopened && Date.now() - unclear.time < stillNews)

  function sending(askedAt = begun.value?.askedAt) {
    fresh = false
    if (begun.value) writeStore(storeKey(), Object.assign(begun.value, { askedAt }))
  }

  /** A payment for the current order was sent, and may still arrive. Another page may have begun one since. */
  const isUnderWay = () => !!begun.value && readStore<Begun>(storeKey())?.OrderSn === begun.value.OrderSn

  /** A balance was asked to pay the current order and hasn't answered: the call may still arrive. */
  const mayArrive = () => Math.abs(Date.now() - (begun.value?.askedAt ?? 0)) < longestWay

  function settle() {
    if (isUnderWay()) removeStore(storeKey())
  }

  /** The user knows how the current order ended: the next tap may make a new one. */
  function drop() {
    settle()
    begun.value = undefined
    OrderSn.value = ''
    open.value = false
  }

  /** Makes an order, unless there is one for the same purpose. False when the user was told how an earlier one ended. */
  async function orderOnce(create: CreateOrder): Promise<boolean> {
    const wanted = purpose()!
    if (begun.value?.purpose === wanted) return true
    if (isUnderWay() || mayArrive()) {
      if (!(await isDue(askPatiently, true))) return false
      if (mayArrive()) {
        showNone('上一笔付款还没有结果，请1分钟后再试', longToast)
        return false
      }
    }
    forget()
    OrderSn.value = (await create()) ?? ''
    begun.value = OrderSn.value ? { OrderSn: OrderSn.value, purpose: wanted, time: Date.now() } : undefined
    fresh = true
    return true
  }

  // -- the order's state

  /** Loads it; `undefined`, after a toast, when that fails. */
  async function ask(loading?: string): Promise<'due' | 'paid' | 'cancelled' | undefined> {
    const owed = options.owed?.()
    const asked = { UserId: session.user.Id, OrderSn: owed?.onOrder ?? OrderSn.value }
    const answer = await postUrl('ShopInfo/GetMyOrderClickPayInfo', asked, { loading, quiet: true })
    const reply = await confirmed(answer, { refused: '没有查到订单状态，请稍后重试' })
    if (!reply) {
      if (unclear && begun.value === unclear && !isLost(answer)) {
        drop()
        showNone(`没有查到上次的付款。请先查看${showsIn}，切勿重付`, longToast)
      }
      return undefined
    }
    fresh = true
    order.value = { ...blankOrder, ...reply }
    if (owed && (owed.onOrder || !order.value.Amount)) order.value.Amount = owed.Amount
    // The pay password may have been set on another device.
    if (reply.PayPwdStatus) session.patch({ PayPwdStatus: true })
    const { Status } = order.value
    return Status === OrderStatus.due ? 'due' : Status > OrderStatus.due ? 'paid' : 'cancelled'
  }

  /** The payment service may notify the server later than the phone. */
  async function askPatiently() {
    const close = showLoading('正在确认支付结果')
    const state = await askAgain(
      () => ask(),
      (answer) => answer !== 'due' || left,
    )
    close()
    return state
  }

  /** True while the order is due; otherwise shows its state to the user, of an `earlier` one in a toast. */
  async function isDue(look: () => ReturnType<typeof ask>, earlier = false): Promise<boolean> {
    const wasDue = order.value?.Status === OrderStatus.due
    const state = await look()
    if (state === 'cancelled') endCancelled()
    else if (state === 'paid') {
      if (wasDue) await finish(choice.chosen.value, earlier)
      else await showSettled(order.value!)
      if (begun.value) drop()
    }
    return state === 'due'
  }

  function endCancelled() {
    drop()
    emit('Aq', true)
    showNone('订单已取消,请勿支付')
  }

  /** How the last payment ended comes before anything new. */
  async function resume(earlier: Begun) {
    OrderSn.value = earlier.OrderSn
    order.value = { ...blankOrder }
    if (await isDue(askPatiently, isEarlier())) {
      if (Date.now() - earlier.time > stillNews && !mayArrive()) return drop()
      fresh = false // it may still come
      if (!left) showNone(`还没有收到上次的付款。如果已经支付，请稍后查看${showsIn}，切勿重付`, longToast)
    } else if (order.value?.Status === OrderStatus.cancelled) showNone('上次的订单已经取消，可以重新下单')
  }
  if (unclear) void resume(unclear)

  async function showSettled(settledOrder: ClickPayInfo) {
    const { settled = '已经支付，切勿重付' } = options
    emit('Aq', true) // a list still offers to pay it
    if (typeof settled === 'string') showNone(settled, 3000)
    else await settled(settledOrder)
  }

  /** Offers the methods for an order. A new one is made once: later taps reload its state. */
  const pay = noMultipleClicks(async (what: string | CreateOrder) => {
    if (!navigator.onLine) return showNone(networkLost) // so that no order counts as sent
    if (typeof what === 'string' && what !== OrderSn.value) forget()
    if (typeof what !== 'string' && options.purpose) {
      if (!(await orderOnce(what))) return
    } else if (!OrderSn.value) OrderSn.value = (typeof what === 'string' ? what : await what()) ?? ''
    if (!OrderSn.value || !(await isDue(() => ask('正在打开支付'), isEarlier()))) return
    choice.chooseUsable()
    open.value = true
  })

  /** The next tap is for another order. */
  function forget() {
    drop()
    order.value = undefined
    choice.deduct(false)
  }

  /** Pays with the chosen method. */
  const confirm = noMultipleClicks(async (askPassword: AskPassword) => {
    const shown = choice.due.value
    // A balance pays whatever is due by then; the services show the amount themselves.
    const mustAsk = !fresh || isWallet(choice.chosen.value)
    if (mustAsk && !(await isDue(() => ask('正在查询订单')))) return
    if (choice.due.value !== shown) return showNone('订单金额有变动，请核对后再支付')
    const method = choice.chosen.value
    if (!choice.covers(method)) return
    if (options.before && !(await options.before(order.value!))) return
    if (method === 'delivery') {
      sending()
      if (!(await askFriendToPay(OrderSn.value))) settle()
      return
    }
    fresh = false
    const paid = isWallet(method) ? await payFromWallet(method, askPassword) : await payByService(method)
    if (paid) await finish(method)
  })

  async function payFromWallet(wallet: Wallet, askPassword: AskPassword): Promise<boolean> {
    const { title, paying, post } = wallets[wallet]
    const send = (Pwd: string) =>
      options.payFrom?.(wallet, Pwd) ??
      post(OrderSn.value, { UserId: session.user.Id, Pwd }, { loading: paying, quiet: true })

    /** Resolves with the error text, if any; the keypad then stays open for another try. */
    async function check(Pwd: string): Promise<string | undefined> {
      const earlier = begun.value?.askedAt
      sending(Date.now())
      const reply = await send(Pwd)
      if (reply?.Result) return undefined
      // A wrong password says nothing about an earlier call.
      if (!isLost(reply) && begun.value) begun.value.askedAt = earlier
      // It may be paid all the same: the answer got lost, or somebody else was faster.
      const state = await ask('正在查询支付结果')
      if (state === 'paid') return undefined
      if (state && !isLost(reply)) settle()
      return !reply || isLost(reply) ? '没有收到支付结果，重试不会重复扣款' : reply.Info || '支付失败，请重试'
    }
    if (!session.user.PayPwdStatus) showNone('先设置支付密码')
    return !!(await askPassword({ title, amount: choice.due.value, check }))
  }

  async function payByService(service: Service): Promise<boolean> {
    const { IsMiniPay, MerchId } = order.value!
    const payment = {
      OrderSn: OrderSn.value,
      Type: toValue(options.Type),
      dikouprice: choice.deduction.value,
      MerchId: (options.isPayPage || options.namesMerchant) && service === 'wechat' ? MerchId : undefined,
    }
    const inProgram = options.inProgram?.includes(service) ?? (IsMiniPay && !options.isPayPage)
    const away = inProgram && service !== 'bankpay'
    sending()
    const outcome = away ? await payInProgram(service, payment) : await payHere(service, payment)
    if (outcome === 'paid') return away ? confirmHandBack() : true
    // The phone may not know that the money arrived, or somebody else was faster: the server knows.
    const state = await ask('正在查询支付结果')
    if (state === 'paid') return true
    if (state) settle()
    if (state === 'cancelled') endCancelled()
    if (!outcome || away || state === 'cancelled') return false
    showNone('支付失败')
    await cancelPayment(payment.OrderSn)
    // Cancelling gives a deducted balance back, so the sums have changed.
    fresh = false
    return (await ask()) === 'paid'
  }

  /** A mini program's report of success counts only once the server confirms it. */
  async function confirmHandBack(): Promise<boolean> {
    if ((await askPatiently()) === 'paid') return true
    fresh = false // the next tap asks again before it pays
    showNone(`支付结果还没有确认，请稍后查看${showsIn}，切勿重付`, longToast)
    return false
  }

  async function finish(method: PayMethod, earlier = false) {
    order.value!.Status = OrderStatus.paid
    open.value = false
    emit('Aq', true) // order lists reload
    void session.refresh() // a level or a right may have been bought, and prices depend on these
    if (left) showNone('订单支付成功')
    else if (earlier) showNone('上次的订单已经支付成功', longToast)
    else if (options.onPaid) await options.onPaid(method)
    else openPage('pagesCart/pay/paysuccess', { oid: OrderSn.value })
    if (begun.value) drop()
  }

  return reactive({
    /** Empty before there is an order. */
    OrderSn,
    order,
    /** The order that the page describes is made, and awaits its payment. */
    pending: computed(() => !!begun.value && begun.value.purpose === purpose()),
    /** The methods are offered. */
    open,
    close: () => void (open.value = false),
    ...choice,
    pay,
    confirm,
  })
}
