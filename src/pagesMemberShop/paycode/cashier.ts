// Paying a bill at a merchant's cashier: the amounts, the package that comes with it, and its order.
import { computed, reactive, ref, watch } from 'vue'
import { CashierEntry, type CashierPayOrder, type EntityPayInfo } from '@/api/cashier'
import { PayKind, type ClickPayInfo } from '@/api/checkout'
import { PayType } from '@/api/orders'
import { bindInviter } from '@/components/cashier/bindInviter'
import { askPayPassword, showMessage } from '@/components/dialogs'
import type { Load } from '@/components/base/load'
import { leadToOrder, orderNumber } from '@/components/checkout/newOrder'
import { usePayment, type PayMethod } from '@/components/checkout/payment'
import { signOrder } from '@/components/checkout/signOrder'
import { showsOrder, useUnclearOrder } from '@/components/checkout/unclearOrder'
import { openPage } from '@/framework/navigation'
import { noMultipleClicks, onShow, usePage } from '@/framework/page'
import { percentOf } from '@/rules/money'
import { ratesOf } from '@/rules/goods/offer'
import { isRefused, problemText, type AnswerOf, type Settled } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { billAmounts, payerFunds, subsidyOf } from './bill'
import { useBillEntry } from './billEntry'
import { greenPackage, notices, obstacle, type ChosenPackage } from './packages'

export function useCashier(MerchId: number, load: Load<Partial<EntityPayInfo>>, fromStorePage: boolean) {
  const cashier = computed(() => load.data ?? {})
  const entry = useBillEntry()
  const usesFunds = ref(false)
  const chosen = ref<ChosenPackage>()
  const inviter = ref<number>()

  const subsidy = computed(() => subsidyOf(entry.bill, cashier.value, session.user.IsJoin))
  /** What consumption funds could pay, and what they do pay. */
  const usable = computed(() => payerFunds(entry.bill, cashier.value))
  const funds = computed(() => (usesFunds.value ? usable.value : 0))

  // -- packages

  function choose(tile: ChosenPackage) {
    const { total, eligible } = entry.bill
    const isReached = total > 0 && eligible >= (tile.Price ?? 0)
    if (!isReached) showNone(total ? '支付金额少于套餐金额，请重输' : '请先输入支付金额')
    chosen.value = isReached ? tile : undefined
  }

  watch(
    () => entry.bill,
    ({ total, eligible }) => {
      const price = chosen.value?.Price ?? 0
      if (!chosen.value || eligible >= price) return
      chosen.value = undefined
      if (total >= price) showNone('支付金额不足赠送套餐')
    },
  )

  /** True when the packages do not hold up the order. */
  async function settlePackage(): Promise<boolean> {
    const found = obstacle(entry.bill, {
      cashier: cashier.value,
      offered: session.user.JoinInfo,
      chosen: chosen.value,
      hasInviter: inviter.value !== undefined,
    })
    if (!found) return true
    if (found === 'inviter') {
      inviter.value = await bindInviter(MerchId)
      return inviter.value !== undefined && settlePackage()
    }
    chosen.value = found === 'greenGiven' ? greenPackage : undefined
    await showMessage({ title: '温馨提醒', text: notices[found] })
    return false
  }

  // -- the order

  const order = computed((): Omit<CashierPayOrder, 'Pwd'> => {
    const { OrderPrice, NoPrice, Money, PayMoner } = billAmounts(entry.typed, funds.value)
    const { Commission1, Commission2, Commission3 } = ratesOf(session.user)
    return {
      PayType: PayType.balance,
      ShopName: cashier.value.Title ?? '',
      OrderPrice,
      NoPrice,
      Deduction: 0,
      DeductCredit1: 0,
      Exchange_Rate: cashier.value.Exchange_Rate ?? 0,
      Money,
      PayMoner,
      JoinLevel: chosen.value?.Id ?? 0,
      AgentId: inviter.value ?? 0,
      AgentId1: session.user.Id,
      Commission1: percentOf(subsidy.value, Commission1),
      AgentId2: 0,
      Commission2: percentOf(subsidy.value, Commission2),
      AgentId3: 0,
      Commission3: percentOf(subsidy.value, Commission3),
      MerchId,
      OrderType: fromStorePage ? CashierEntry.storePage : CashierEntry.code,
      UserId: session.user.Id,
    }
  })

  const page = usePage()
  /** The bill as typed: what funds pay of it has changed once they have paid. */
  const unclear = useUnclearOrder('bill', () => [MerchId, order.value.OrderPrice, order.value.NoPrice])

  /** Funds pay with the order itself. */
  function send(Pwd: string) {
    const claims = { json_Order: { Pwd, ...order.value } }
    const options = { loading: '正在下单', quiet: true }
    return leadToOrder(page, () => signOrder('StoreInfo/Payment', 'PayInfo', claims, {}, options))
  }

  async function createOrder(): Promise<string | undefined> {
    if (!(await unclear.mayOrder())) return undefined
    if (order.value.PayMoner === 0) return payByFunds()
    const reply = await send('')
    // The merchant's tiers or the payer's funds may have changed.
    if (isRefused(reply)) void load.reload()
    return orderNumber(reply)
  }

  /** An order that leaves nothing to pay is settled as it is made, so it needs the pay password. */
  async function payByFunds(): Promise<string | undefined> {
    let reply: Settled<AnswerOf<'StoreInfo/Payment'>>
    async function check(Pwd: string) {
      unclear.remember()
      reply = await send(Pwd)
      if (isRefused(reply)) unclear.forget()
      return isRefused(reply) ? problemText(reply, '支付失败，请重试') : undefined
    }
    const sent = await askPayPassword({ title: '消费金支付', amount: funds.value, check })
    // The refusal may mean that the funds no longer cover the bill.
    if (!sent && reply) void load.reload()
    const OrderSn = sent && orderNumber(reply)
    if (OrderSn) unclear.remember(OrderSn) // until a page shows it
    return OrderSn
  }

  /** A merchant can't pay at their own cashier from a balance. */
  function methods({ Balance, Merchbalance }: ClickPayInfo): PayMethod[] {
    const offered: PayMethod[] = []
    if (session.user.Id !== MerchId && Balance > 0) offered.push('balance')
    if (session.user.Id !== MerchId && Merchbalance > 0) offered.push('merchbalance')
    return [...offered, 'delivery']
  }

  /** Whoever comes back from the success page finds an empty cashier. */
  function finish() {
    showsOrder(payment.OrderSn)
    openPage('pagesCart/pay/paysuccess', { oid: payment.OrderSn })
    entry.clear()
  }

  const payment = usePayment({
    Type: PayKind.cashier,
    purpose: () => order.value,
    price: () => order.value.PayMoner,
    shop: () => MerchId,
    methods,
    onPaid: finish,
    onPaidByOther: entry.clear,
    settled: () => (order.value.PayMoner === 0 ? finish() : showNone('已经支付，切勿重付', 3000)),
  })

  const confirm = noMultipleClicks(async () => {
    if (load.data && entry.bill.total > 0 && entry.check() && (await settlePackage()))
      await payment.pay(createOrder)
  })

  // Meanwhile a friend may have paid the order, or the balances may have changed.
  onShow(() => {
    if (!load.data || confirm.busy || payment.confirm.busy) return
    return payment.open ? payment.pay(payment.OrderSn) : load.reload()
  })

  return reactive({ entry, usesFunds, usable, funds, subsidy, chosen, choose, payment, confirm })
}
