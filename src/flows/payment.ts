// Paying an order: made once, asked how it stands, then paid in the sheet `payOrder`.
//
//   const payment = usePayment({ Type: 5, methods: ['balance', 'delivery'] })
//   payment.pay(OrderSn)                                        an order of a list
//   payment.pay(async () => orderNumber(await postUrl(...)))    a new one; later taps reopen the sheet
//   <PayOrder :payment="payment" />
import { reactive, ref, toValue, type MaybeRefOrGetter } from 'vue'
import { openPage } from '@/framework/navigation'
import { emit, noMultipleClicks, onClose } from '@/framework/page'
import { isLost, postUrl, showNone, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { cancelPayment, payHere, payInProgram } from './payByService'
import { isWallet, wallets, type ClickPayInfo, type PayMethod, type Service, type Wallet } from './payMethods'
import { askFriendToPay } from './share'
import { usePayChoice, type Offer } from './payChoice'

export type { ClickPayInfo, PayMethod, Wallet }

export interface PaymentOptions {
  /** The platform's code for this kind of order; it travels as it is. */
  Type?: MaybeRefOrGetter<number | string | undefined>
  /** Offered beside the methods of the sign-in; balances of a list only where the user holds some. */
  methods?: Offer
  /** What the user reads, or what happens, when the order was settled before. */
  settled?: string | ((order: ClickPayInfo) => unknown)
  /** What follows a payment, in place of the success page. */
  onPaid?: (method: PayMethod) => unknown
  /** Asked before each payment; false leaves everything as it was. */
  before?: (order: ClickPayInfo) => boolean | Promise<boolean>
  /** The page's own call that pays from a balance. */
  payFrom?: (wallet: Wallet, Pwd: string) => Promise<Reply | undefined>
  /** This is the page that mini programs and friends open: it hands over to nobody. */
  isPayPage?: boolean
}

/** Makes the order and answers its number; nothing when there is none and the user knows why. */
type CreateOrder = () => Promise<string | undefined>

/** `askPayPassword`, which the sheet brings along. */
type AskPassword = (request: {
  title: string
  amount: number
  check: (Pwd: string) => Promise<string | undefined>
}) => Promise<string | undefined>

export type Payment = ReturnType<typeof usePayment>

/**
 * The number of the order that a call has just made; a refusal is told. Without an answer the order
 * may exist all the same: the user looks into his orders before he tries again.
 */
export function orderNumber<R extends Reply>(
  reply: R | undefined,
  field: keyof R = 'CommInfo',
): string | undefined {
  if (isLost(reply)) {
    openPage('pagesOrder/index/index', { state: 0 })
    showNone('没有收到下单结果，请先查看订单是否已经生成，避免重复下单', 4000)
    return undefined
  }
  const number = reply.Result ? reply[field] : undefined
  if (!number) showNone(reply.Info || '下单失败，请联系客服')
  return number ? String(number) : undefined
}

export function usePayment(options: PaymentOptions = {}) {
  const OrderSn = ref('')
  const order = ref<ClickPayInfo>()
  const open = ref(false)
  const choice = usePayChoice(order, options.methods)
  /** Nothing was tried since the server told how the order stands. */
  let fresh = false
  let left = false
  onClose(() => (left = true))

  /** Asks how the order stands; nothing without an answer. */
  async function ask(loading: string): Promise<'due' | 'paid' | 'cancelled' | undefined> {
    const asked = { UserId: session.user.Id, OrderSn: OrderSn.value }
    const reply = await postUrl<ClickPayInfo>('ShopInfo/GetMyOrderClickPayInfo', asked, { loading })
    if (!reply?.Result) return void showNone(reply && (reply.Info || '没有查到订单状态，请稍后重试'))
    fresh = true
    order.value = reply
    // Perhaps it was set on another device.
    if (reply.PayPwdStatus) session.patch({ PayPwdStatus: true })
    return reply.Status === 0 ? 'due' : reply.Status > 0 ? 'paid' : 'cancelled'
  }

  /** True while the order is due; else the user has learned how it stands. */
  async function isDue(loading: string): Promise<boolean> {
    const wasDue = order.value?.Status === 0
    const state = await ask(loading)
    if (state === 'cancelled') {
      OrderSn.value = '' // the next tap may make a new one
      open.value = false
      emit('Aq', true)
      showNone('订单已取消,请勿支付')
    } else if (state === 'paid') {
      if (wasDue) await finish(choice.chosen.value)
      else await tellSettled(order.value!)
    }
    return state === 'due'
  }

  async function tellSettled(settledOrder: ClickPayInfo) {
    const { settled = '已经支付，切勿重付' } = options
    emit('Aq', true) // a list still offers to pay it
    if (typeof settled === 'string') showNone(settled, 3000)
    else await settled(settledOrder)
  }

  /** Offers the methods for an order. A new one is made once: later taps ask how it stands. */
  const pay = noMultipleClicks(async (what: string | CreateOrder) => {
    if (!navigator.onLine) return showNone('网络连接失败，请稍后重试') // so that no order counts as sent
    if (typeof what === 'string' && what !== OrderSn.value) forget()
    if (!OrderSn.value) OrderSn.value = (typeof what === 'string' ? what : await what()) ?? ''
    if (!OrderSn.value || !(await isDue('正在打开支付'))) return
    choice.chooseUsable()
    open.value = true
  })

  /** The next tap makes a new order: what the last one was made of has changed. */
  function forget() {
    OrderSn.value = ''
    order.value = undefined
    open.value = false
    choice.deduct(false)
  }

  /** Pays with the chosen method. */
  const confirm = noMultipleClicks(async (askPassword: AskPassword) => {
    const shown = choice.due.value
    // A balance pays whatever is due by then; the services show the amount themselves.
    const mustAsk = !fresh || isWallet(choice.chosen.value)
    if (mustAsk && !(await isDue('正在查询订单'))) return
    if (choice.due.value !== shown) return showNone('订单金额有变动，请核对后再支付')
    const method = choice.chosen.value
    if (!choice.covers(method)) return
    if (options.before && !(await options.before(order.value!))) return
    fresh = false
    if (method === 'delivery') return void (await askFriendToPay(OrderSn.value))
    const paid = isWallet(method) ? await payFromWallet(method, askPassword) : await payByService(method)
    if (paid) await finish(method)
  })

  async function payFromWallet(wallet: Wallet, askPassword: AskPassword): Promise<boolean> {
    const { title, paying, path, orderField } = wallets[wallet]
    const send = (Pwd: string) =>
      options.payFrom?.(wallet, Pwd) ??
      postUrl(
        path,
        { UserId: session.user.Id, [orderField]: OrderSn.value, Pwd },
        { loading: paying, quiet: true },
      )

    /** Answers what went wrong; the keypad stays for another try. */
    async function check(Pwd: string): Promise<string | undefined> {
      const reply = await send(Pwd)
      if (reply?.Result) return undefined
      // It may be paid all the same: the answer got lost, or somebody else was faster.
      if ((await ask('正在查询支付结果')) === 'paid') return undefined
      return isLost(reply) ? '没有收到支付结果，再试一次不会重复扣款' : reply.Info || '支付失败，请重试'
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
      MerchId: options.isPayPage && service === 'wechat' ? MerchId : undefined,
    }
    const away = IsMiniPay && !options.isPayPage && service !== 'bankpay'
    const outcome = away ? await payInProgram(service, payment) : await payHere(service, payment)
    // The phone may not know that the money arrived, or somebody else was faster: the server knows.
    if (outcome === 'paid' || (await ask('正在查询支付结果')) === 'paid') return true
    if (outcome && !away) {
      showNone('支付失败')
      await cancelPayment(payment.OrderSn)
    }
    return false
  }

  async function finish(method: PayMethod) {
    order.value!.Status = 1
    open.value = false
    emit('Aq', true) // order lists read themselves again
    void session.refresh() // a level or a right may have been bought, and prices go by these
    if (left) showNone('订单支付成功')
    else if (options.onPaid) await options.onPaid(method)
    else openPage('pagesCart/pay/paysuccess', { oid: OrderSn.value })
  }

  return reactive({
    /** Empty before there is an order. */
    OrderSn,
    order,
    /** The methods are offered. */
    open,
    close: () => void (open.value = false),
    ...choice,
    pay,
    confirm,
    forget,
  })
}
