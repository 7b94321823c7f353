// Paying a trade order on the app's payment sheet: after its agreement, and from consumption funds only.
import { ref } from 'vue'
import { PayKind } from '@/api/checkout'
import { TradeAction } from '@/api/selling'
import { BoughtTab, type TradeOrder } from '@/api/trades'
import { usePayment, type PayMethod } from '@/components/checkout/payment'
import type { Service } from '@/components/checkout/payMethods'
import { useGoBack } from '@/framework/onceInFront'
import { noMultipleClicks } from '@/framework/page'
import { answerOf, isLost, networkLost, postUrl } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { playClip } from '@/utils/voice'
import { sellingAgreements, hasAgreed } from '../agreements'
import { notifyOfOrders, openFundsGoods } from '../hints'

const paidWith: Partial<Record<PayMethod, string>> = { fbalance: '余额', wechat: '微信' }

/** What is to be picked up can't be sold again. */
function announce(method: PayMethod, isPickUp: boolean) {
  const paid = `${paidWith[method] ?? '支付宝'}支付成功`
  showNone(isPickUp ? paid : `${paid}，点击待销售加量代售上架商品！`)
  void playClip('cell/zaixianzhifusuccess')
  if (isPickUp) return notifyOfOrders(paid, '订单支付成功', BoughtTab.toConsign)
  const next = '订单支付成功，请点击待上架，然后点击加量上架商品进行二次销售！'
  notifyOfOrders(`${paid}，点击加量上架`, next, BoughtTab.toConsign)
}

/** `markPaid` runs as soon as the order is known to be paid, by whomever. */
export function usePayOrders({ OrderSn, IsTihuo }: TradeOrder, markPaid: () => void) {
  const UserId = session.user.Id
  const agreed = ref(false)
  const inProgram: Service[] = []
  const leave = useGoBack()

  /** Learns where WeChat is paid; false when no answer came. */
  async function loadSettings(): Promise<boolean> {
    const reply = await postUrl('StoreInfo/GetCellyuedidan', { UserId })
    if (answerOf(reply)?.IsMini) inProgram[0] = 'wechat'
    return !isLost(reply)
  }
  let loaded = loadSettings()
  /** Waits for that answer, and asks again if it was lost. */
  const isPrepared = async () => (await loaded) || (loaded = loadSettings())

  const payment = usePayment({
    Type: String(PayKind.goods),
    methods: { only: ['fbalance', 'wechat', 'alipay', 'delivery'] },
    inProgram,
    before: () => hasAgreed(agreed, sellingAgreements.payment),
    payFrom: {
      fbalance: (Pwd) =>
        postUrl(
          'StoreInfo/GetOrderChuliInfo',
          { UserId, Type: TradeAction.payFromFunds, OrderSn, PayType: 0, Pwd },
          { loading: '消费金支付中', quiet: true },
        ),
    },
    onShort() {
      showNone('消费金不足，选择您要购买的商品！')
      payment.close()
      openFundsGoods('消费金用于带货，带货产生的收益归您所有，还可以在平台商城消费可抵15%现金。')
    },
    settled() {
      markPaid()
      showNone('已经支付，切勿重付')
    },
    onPaidByOther: markPaid,
    onPaid(method) {
      markPaid()
      if (method === 'wechat' && inProgram.length) return showNone('成功支付完成')
      announce(method, IsTihuo)
      leave()
    },
  })

  const open = noMultipleClicks(async () => {
    if (!(await isPrepared())) return showNone(networkLost)
    agreed.value = false
    payment.choose('fbalance')
    await payment.pay(OrderSn)
  })

  return { payment, agreed, open }
}
