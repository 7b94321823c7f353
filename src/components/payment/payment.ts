// Paying an order: it is created once, its state is loaded, then it is paid in the sheet `payOrder`.
//
//   const payment = usePayment({ Type: PayKind.goods, methods: ['balance', 'delivery'] })
//   payment.pay(OrderSn)                                        an order of a list
//   payment.pay(async () => orderNumber(await signOrder(...)))    a new one; later taps reopen the sheet
//   <PayOrder :payment="payment" />
import type { ClickPayInfo } from '@/api/checkout'
import { OrderTab, OrderStatus } from '@/api/orders'
import { reactive, ref, toValue, type MaybeRefOrGetter } from 'vue'
import { openPage } from '@/framework/navigation'
import { emit, noMultipleClicks, onClose } from '@/framework/page'
import { confirmed, isLost, networkLost, postUrl, type Reply } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { cancelPayment, payHere, payInProgram } from './payByService'
import { isWallet, wallets, type PayMethod, type Service, type Wallet } from './payMethods'
import { askFriendToPay } from '@/components/links/share'
import { usePayChoice, type Offer } from './payChoice'

export type { PayMethod, Wallet }

export interface PaymentOptions {
  /** A `PayKind`, or a level's number; sent unchanged. */
  Type?: MaybeRefOrGetter<number | string | undefined>
  /** Offered beside the sign-in's methods. A balance named in a list is left out while it is empty. */
  methods?: Offer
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
  /** For a surcharge: the server reports its state under the original order's number, and the page knows its amount. */
  surcharge?: () => { onOrder: string; Amount: number } | undefined
  /** This is the page that mini programs and friends open: it never hands over to a mini program. */
  isPayPage?: boolean
  /** The services that are paid in the platform's mini program, whatever `IsMiniPay` says. */
  inProgram?: Service[]
  /** A WeChat payment names the order's merchant, as it does on the pay page. */
  namesMerchant?: boolean
}

/** Creates the order and resolves with its number; `undefined` after it has shown why there is none. */
type CreateOrder = () => Promise<string | undefined>

/** `askPayPassword`, which the sheet brings along. */
type AskPassword = (request: {
  title: string
  amount: number
  check: (Pwd: string) => Promise<string | undefined>
}) => Promise<string | undefined>

export type Payment = ReturnType<typeof usePayment>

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
    showNone('没有收到下单结果，请先查看订单是否已经生成，避免重复下单', 4000)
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

/** The payment service may notify the server later than the phone: milliseconds to wait before asking again. */
export const confirmationPauses = [1000, 2000]

export function usePayment(options: PaymentOptions = {}) {
  const OrderSn = ref('')
  const order = ref<ClickPayInfo>()
  const open = ref(false)
  const tooSmall = options.isPayPage ? () => showNone('您的余额不足') : options.onShort
  const choice = usePayChoice(order, options.methods, tooSmall)
  /** No payment was tried since the order's state was loaded. */
  let fresh = false
  let left = false
  onClose(() => (left = true))

  /** Loads the order's state; `undefined`, after a toast, when that fails. */
  async function ask(loading?: string): Promise<'due' | 'paid' | 'cancelled' | undefined> {
    const surcharge = options.surcharge?.()
    const asked = { UserId: session.user.Id, OrderSn: surcharge?.onOrder ?? OrderSn.value }
    const answer = await postUrl('ShopInfo/GetMyOrderClickPayInfo', asked, { loading, quiet: true })
    const reply = await confirmed(answer, { refused: '没有查到订单状态，请稍后重试' })
    if (!reply) return undefined
    fresh = true
    order.value = { ...blankOrder, ...reply }
    if (surcharge) order.value.Amount = surcharge.Amount
    // The pay password may have been set on another device.
    if (reply.PayPwdStatus) session.patch({ PayPwdStatus: true })
    const { Status } = order.value
    return Status === OrderStatus.due ? 'due' : Status > OrderStatus.due ? 'paid' : 'cancelled'
  }

  /** True while the order is due; otherwise shows its state to the user. */
  async function isDue(loading: string): Promise<boolean> {
    const wasDue = order.value?.Status === OrderStatus.due
    const state = await ask(loading)
    if (state === 'cancelled') {
      OrderSn.value = '' // the next tap may make a new one
      open.value = false
      emit('Aq', true)
      showNone('订单已取消,请勿支付')
    } else if (state === 'paid') {
      if (wasDue) await finish(choice.chosen.value)
      else await showSettled(order.value!)
    }
    return state === 'due'
  }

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
    if (!OrderSn.value) OrderSn.value = (typeof what === 'string' ? what : await what()) ?? ''
    if (!OrderSn.value || !(await isDue('正在打开支付'))) return
    choice.chooseUsable()
    open.value = true
  })

  /** A payment with an unknown result may have gone through: asks first, and shows any state but "due". */
  const mayReplace = async () => fresh || order.value?.Status !== OrderStatus.due || isDue('正在查询支付结果')

  /** Drops the current order, so that the next tap starts with another one. */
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
    const { title, paying, post } = wallets[wallet]
    const send = (Pwd: string) =>
      options.payFrom?.(wallet, Pwd) ??
      post(OrderSn.value, { UserId: session.user.Id, Pwd }, { loading: paying, quiet: true })

    /** Resolves with the error text, if any; the keypad then stays open for another try. */
    async function check(Pwd: string): Promise<string | undefined> {
      const reply = await send(Pwd)
      if (reply?.Result) return undefined
      // It may be paid all the same: the answer got lost, or somebody else was faster.
      if ((await ask('正在查询支付结果')) === 'paid') return undefined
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
    const outcome = away ? await payInProgram(service, payment) : await payHere(service, payment)
    if (outcome === 'paid') return away ? confirmHandBack() : true
    // The phone may not know that the money arrived, or somebody else was faster: the server knows.
    if ((await ask('正在查询支付结果')) === 'paid') return true
    if (!outcome || away) return false
    showNone('支付失败')
    await cancelPayment(payment.OrderSn)
    // Cancelling gives a deducted balance back, so the sums have changed.
    fresh = false
    return (await ask()) === 'paid'
  }

  /** A mini program's report of success counts only once the server confirms it. */
  async function confirmHandBack([pause, ...later] = confirmationPauses): Promise<boolean> {
    const state = await ask('正在确认支付结果')
    if (state === 'paid') return true
    if (state === 'due' && pause && !left) {
      await new Promise((resolve) => setTimeout(resolve, pause))
      return confirmHandBack(later)
    }
    fresh = false // the next tap asks again before it pays
    showNone('支付结果还没有确认，请稍后查看订单，切勿重付', 4000)
    return false
  }

  async function finish(method: PayMethod) {
    order.value!.Status = OrderStatus.paid
    open.value = false
    emit('Aq', true) // order lists reload
    void session.refresh() // a level or a right may have been bought, and prices depend on these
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
    mayReplace,
    forget,
  })
}
