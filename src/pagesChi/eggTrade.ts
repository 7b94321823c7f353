// Buying eggs, and taking eggs out of the basket so that a lost answer never takes them twice.
import { reactive, toRefs } from 'vue'
import { PayKind } from '@/api/checkout'
import { EggTab, eggTrade, purchaseDue, type EggOffer } from '@/api/farm'
import type { Farm } from '@/components/farm/farmState'
import { usePayForChoice } from '@/components/payment/payForChoice'
import { orderNumber } from '@/components/payment/payment'
import { useSendOnce } from '@/components/wallet/sendOnce'
import { openPage } from '@/framework/navigation'
import { after } from '@/framework/page'
import { globalData } from '@/utils/globalData'
import { postUrl, problemText, type PostOptions, type Reply } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

export const loadEggOrders = (Type: EggTab, PageIndex: number, options?: PostOptions) =>
  postUrl('UserInfo/GetJidanOrderlistInfo', { UserId: session.user.Id, Type, PageIndex }, options)

export const openEggOrders = (type: EggTab) => openPage('pagesChi/orderlist/orderlist', { type })

/** `onAnswer` runs after each attempt to order, however it ended. */
export function useEggPurchase(onAnswer?: () => unknown) {
  const { payment, payFor } = usePayForChoice({ Type: PayKind.eggs, methods: ['balance', 'delivery'] })

  async function order(Num: string, Price: number, offer?: EggOffer) {
    const reply = await postUrl(
      'UserInfo/GetBuyJidanInfo',
      { UserId: session.user.Id, Type: offer?.Type ?? eggTrade, Num, Price, OrderSn: offer?.LogNo ?? '' },
      { loading: '正在下单中', quiet: true },
    )
    if (offer && String(reply?.Code) === purchaseDue) after(2000, () => openEggOrders(EggTab.bought))
    void onAnswer?.()
    return orderNumber(reply, 'Temp_Data_One', () => openEggOrders(EggTab.bought))
  }

  const buy = (Num: string, Price: number, offer?: EggOffer) =>
    payFor([Num, Price, offer?.LogNo].join(), () => order(Num, Price, offer))

  return { payment, buy }
}

interface Outgoing {
  eggs: number
  /** The tab's orders before it was sent: a further one of as many eggs is this one. */
  known: string[]
}

/** For sales and parcels, which the egg orders list under `tab`. */
export function useEggsOut(farm: Farm, tab: EggTab, verb: string) {
  const once = useSendOnce<Outgoing>({
    key: `eggsOut-${tab}-${session.user.Id}`,
    verb,
    outcomes: ['已经提交', '鸡蛋还在篮子里'],
    amountOf: ({ eggs }) => `${eggs}个鸡蛋`,
    async isBooked({ eggs, known }) {
      const reply = await loadEggOrders(tab, 1)
      if (!reply || reply.Result === false) return undefined
      const orders = reply.marketList ?? []
      // Newest first: another device may have added one above it.
      const firstKnown = orders.findIndex(({ LogNo }) => known.includes(LogNo))
      return orders.slice(0, firstKnown < 0 ? undefined : firstKnown).some(({ Money }) => Money === eggs)
    },
    onFoundOut: farm.reload,
  })

  /** The reply when the eggs have left the basket (a bare one after a lost answer); otherwise a toast says why not. */
  async function send(eggs: number, post: (options: PostOptions) => Promise<Reply | undefined>) {
    const options = { loading: '正在下单中', quiet: true }
    const before = await loadEggOrders(tab, 1, options)
    if (!before || before.Result === false) return void showNone(problemText(before))
    const known = (before.marketList ?? []).map(({ LogNo }) => LogNo)
    const left = globalData.eggnum - eggs
    const reply = await once.send({ eggs, known }, () => post(options))
    if (!reply) return undefined
    globalData.eggnum = left
    void farm.reload()
    return reply
  }

  return reactive({ ...toRefs(once), send })
}
