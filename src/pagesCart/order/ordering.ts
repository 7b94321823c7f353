// Placing an order once: its bill as the user changes address and deduction, the checks, the signed order, its payment.
import { OrderTab } from '@/api/orders'
import { defaultExchangeRate, PayKind } from '@/api/checkout'
import { BuyMode } from '@/api/goods'
import { ListKind } from '@/api/goodsLists'
import type { MemberAddressInfo } from '@/api/addressBook'
import { computed, reactive, ref, watch } from 'vue'
import { askPayPassword } from '@/components/dialogs'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { emit, keepValue, latest, onBackKey, onShow, usePage } from '@/framework/page'
import { useChosenAddress } from '@/components/account/addressBook'
import { leadToOrder, orderNumber } from '@/components/checkout/newOrder'
import { usePayment } from '@/components/checkout/payment'
import { signOrder } from '@/components/checkout/signOrder'
import { useOrderPage, useSuccessPage } from '@/components/checkout/successPage'
import { useUnclearOrder } from '@/components/checkout/unclearOrder'
import { firstProblem } from '@/rules/checks'
import type { Purchase } from '@/rules/purchase'
import { answerOf, isLost, postUrl, type AnswerOf } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { notify } from '@/utils/push'
import { session } from '@/utils/session'
import { playClip } from '@/utils/voice'
import { modeTerms } from '@/rules/goods/offer'
import { buyModes } from './buyModes'
import { amountDue, billOf, fundsFor } from '@/rules/bill'
import { atCurrentPrices } from './currentPrices'
import { orderRecord } from './orderRecord'

export function useOrdering(purchase: Purchase, ism: BuyMode, ismorder: string) {
  const { button, exchanged, tooFew } = buyModes[ism]
  const { IdList, BuyNumList, OptionIdList } = purchase
  /** The purchase's own, until the server refuses an order: prices may have changed. */
  const shopList = ref(purchase.shopList)
  keepValue('shopList', shopList)
  const firmOrder = ref<AnswerOf<'ShopInfo/GetFirmOrderInfo'>>()
  /** Of loading the freight rules and balances; no order is sent before they are ready. */
  const state = ref<'loading' | 'ready' | 'failed'>('loading')
  const refusal = ref('')
  const recipient = useChosenAddress({ usual: () => firmOrder.value?.AddressListInfo })
  const address = computed(() => recipient.current)
  /** The buyer's message to each shop, by merchant. */
  const remarks = ref<Record<number, string>>({})
  /** Consumption funds pay a part. */
  const usesFunds = ref(false)
  keepValue('remarks', remarks)
  keepValue('usesFunds', usesFunds)

  /** The cart hands over all of its shops, also those of which nothing is bought. */
  const shops = purchase.shopList.filter(({ cartList }) => cartList.length)
  const severalShops = shops.length > 1
  const openSuccessPage = useSuccessPage()
  const payment = usePayment({
    Type: PayKind.goods,
    price: () => (takesVouchers ? 0 : due.value),
    // A member card pays only its own shop's goods.
    shop: () => (severalShops ? undefined : shops[0]?.MerchId),
    methods: ['balance', 'fbalance', ...(severalShops ? [] : ['merchbalance' as const]), 'delivery'],
    settled: showSettled,
    onPaid: openSuccess,
    onPaidByOther: useOrderPage(),
  })
  function openSuccess() {
    openSuccessPage(payment.OrderSn)
  }

  // -- what it costs

  const loadFirmOrder = latest(async () => {
    const asked = { UserId: session.user.Id, IdList, BuyNumList, OptionIdList }
    return { reply: await postUrl('ShopInfo/GetFirmOrderInfo', { ...asked, ordergoodsid: 0, invite: 0 }) }
  })

  async function load() {
    if (payment.OrderSn || !purchase.shopList.length) return
    state.value = 'loading'
    const answer = await loadFirmOrder()
    if (!answer) return // asked again meanwhile
    const { reply } = answer
    const told = answerOf(reply)
    // Without a rule the freight would be 0: a "no" must not come to that.
    const firm = told?.Result === false && !told.FirmOrderInfo?.length ? undefined : told
    state.value = firm ? 'ready' : 'failed'
    refusal.value = reply?.Info ?? ''
    if (!firm) return
    firmOrder.value = firm
    if (firm.PayPwdStatus) session.patch({ PayPwdStatus: true })
  }
  onShow(load)

  const bill = computed(() => {
    const rules = firmOrder.value?.FirmOrderInfo ?? []
    const bought = { ...purchase, shopList: shopList.value }
    return billOf(bought, { ism, buyer: session.user, rules, Province: address.value?.Province ?? '' })
  })
  const fundsHeld = computed(() => firmOrder.value?.Frozen_balance ?? 0)
  /** What consumption funds can pay. */
  const funds = computed(() => fundsFor(bill.value, session.user, fundsHeld.value))
  const dikouPrice = computed(() => (usesFunds.value ? funds.value : 0))
  /** Once there is an order, the server says what is due. */
  const due = computed(() =>
    payment.OrderSn && payment.order ? payment.due : amountDue(bill.value, ism, dikouPrice.value),
  )

  // -- the order

  const page = usePage()
  /** After a lost answer the order may exist, and its vouchers be gone: whoever buys the same again is asked. */
  const unclear = useUnclearOrder('order', () => [ism, IdList, BuyNumList, OptionIdList])

  async function createOrder(): Promise<string | undefined> {
    const to = address.value
    const points = firmOrder.value?.MiaoShaCredit ?? Infinity // the server knows it
    const [, problem] =
      firstProblem([
        [due.value < 0, '账单金额有误'],
        [takesVouchers && vouchers.value > points, `${tooFew}，当前：${points}个`],
        [to && !(to.Province && to.City && to.Area), '地址不完整，请重新选择'],
      ]) ?? []
    if (problem) return void showNone(problem, 3000)
    if (!to) return void askForAddress()
    if (!(await recipient.isStillTrue())) return
    if (!(await unclear.mayOrder(hasLeftCart))) return
    const Pwd = takesVouchers ? await askPassword() : ''
    return Pwd === undefined ? undefined : placeOrder(to, Pwd)
  }

  async function askForAddress() {
    const choices = { title: '', ok: '选择地址', cancel: '考虑考虑' }
    if (await ask('请先确定选择收货地址', choices)) recipient.choose()
  }

  /** The lines of the cart that are bought; none once they have been ordered here. */
  let cartLines = shops.flatMap(({ cartList }) => cartList.flatMap(({ Id }) => Id ?? []))

  /** Ordered in another tab of the browser, or on another phone: an order takes its lines out of the cart. */
  async function hasLeftCart(): Promise<boolean> {
    if (!cartLines.length) return false
    const cart = answerOf(await postUrl('ShopInfo/GetCartInfo', { UserId: session.user.Id }))
    if (!cart) return false
    const left = cart.CartInfo?.CartInfoChild ?? []
    return cartLines.some((Id) => !left.some((line) => line.Id === Id))
  }

  /** They leave the balance as soon as the order is placed. */
  const takesVouchers = modeTerms[ism].unit !== '元'
  const vouchers = computed(() => (ism === BuyMode.vouchers ? bill.value.AllPrice : due.value))
  const askPassword = () => askPayPassword({ title: `使用${vouchers.value}积分礼券${button}`, goOn: true })

  async function placeOrder(to: MemberAddressInfo, Pwd: string) {
    const Exchange_Rate = firmOrder.value?.Exchange_Rate ?? defaultExchangeRate
    const record = orderRecord({
      ism,
      buyer: session.user,
      purchase,
      bill: bill.value,
      address: to,
      dikouPrice: dikouPrice.value,
      remarks: remarks.value,
      Exchange_Rate,
      Pwd,
    })
    const extras = { ism, ismorder }
    const loading = '正在下单中'
    unclear.remember()
    const reply = await leadToOrder(
      page,
      () => signOrder('ShopInfo/GetBuyOrderInfo', 'OrderInfo', record, extras, { loading }),
      ({ CommInfo }) => CommInfo,
    )
    if (!isLost(reply)) unclear.forget()
    const OrderSn = orderNumber(reply)
    if (OrderSn) cartLines = []
    if (!OrderSn && !isLost(reply)) {
      // The prices, or the buyer's level, freight or balances may have changed.
      emit('Aq', true)
      state.value = 'loading'
      void Promise.all([session.refresh(), refreshPrices()]).then(load)
    }
    return OrderSn
  }

  async function refreshPrices() {
    shopList.value = await atCurrentPrices(shopList.value)
  }

  let announced = false

  /** Nothing was left to pay: points or consumption funds have paid it all. */
  function showSettled() {
    if (!exchanged) return openSuccess()
    if (announced) return showNone('已经支付，切勿重付', 3000)
    announced = true
    const { clip, toast, title, content } = exchanged
    void playClip(clip)
    notify({ title, content, route: 'pagesOrder/index/index', query: { state: OrderTab.toShip } })
    openPage('pagesOrder/shopgoods/index', { type: ListKind.brands, ism: BuyMode.vouchers })
    showNone(toast, 3000)
  }

  const pay = () => payment.pay(createOrder)
  /** The order is made, but nothing has shown it yet, or its payment has no answer: the user may think that there is none. */
  const isUnclear = computed(() => !!payment.OrderSn && (!payment.order || payment.isUnanswered))
  watch(isUnclear, (is) => (is ? unclear.remember(payment.OrderSn) : unclear.forget()), { flush: 'sync' })
  const known = computed(() => !!firmOrder.value)
  // A user who left now would never learn that there is an order.
  onBackKey(() => payment.pay.busy)

  return reactive({
    state,
    known,
    refusal,
    load,
    address,
    chooseAddress: recipient.choose,
    remarks,
    bill,
    fundsHeld,
    funds,
    usesFunds,
    dikouPrice,
    due,
    payment,
    pay,
  })
}
