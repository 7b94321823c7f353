// Buying eggs, and taking eggs out of the basket so that a lost answer never takes them twice.
import { reactive, toRefs } from 'vue'
import { PayKind } from '@/api/checkout'
import { EggTab, eggTrade, purchaseDue, type EggOffer } from '@/api/farm'
import { useSendOnce } from '@/components/base/sendOnce'
import { readBack } from '@/components/base/serverRecords'
import type { Farm } from '@/components/farm/farmState'
import { orderNumber } from '@/components/checkout/newOrder'
import { usePayment } from '@/components/checkout/payment'
import { openPage } from '@/framework/navigation'
import { onceInFront } from '@/framework/onceInFront'
import { round4, times } from '@/rules/money'
import { postUrl, type AnswerOf, type Judged, type PostOptions, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'

export const loadEggOrders = (Type: EggTab, PageIndex: number, options?: PostOptions) =>
  postUrl('UserInfo/GetJidanOrderlistInfo', { UserId: session.user.Id, Type, PageIndex }, options)

/** As the records of `useEggsOut`. */
const eggOrders = (tab: EggTab) => ({
  load: (PageIndex: number) => loadEggOrders(tab, PageIndex),
  entriesOf: (reply: AnswerOf<'UserInfo/GetJidanOrderlistInfo'>) => reply.marketList,
  idOf: ({ LogNo }: { LogNo: string }) => LogNo,
})

export const openEggOrders = (type: EggTab) => openPage('pagesChi/orderlist/orderlist', { type })

/** `onAnswer` runs after each attempt to order, however it ended. */
export function useEggPurchase(onAnswer?: () => unknown) {
  const showBought = onceInFront(() => openEggOrders(EggTab.bought))
  let bought: [Num: string, Price: number, LogNo?: string] | undefined
  const payment = usePayment({
    Type: PayKind.eggs,
    purpose: () => bought,
    price: () => (bought ? times(Number(bought[0]), bought[1]) : 0),
    round: round4, // an egg's price has parts of a fen
    methods: ['balance', 'delivery'],
    settled: '请勿重新支付',
  })

  async function order(Num: string, Price: number, offer?: EggOffer) {
    const reply = await postUrl(
      'UserInfo/GetBuyJidanInfo',
      { UserId: session.user.Id, Type: offer?.Type ?? eggTrade, Num, Price, OrderSn: offer?.LogNo ?? '' },
      { loading: '正在下单中', quiet: true },
    )
    if (offer && String(reply?.Code) === purchaseDue) setTimeout(showBought, 2000)
    void onAnswer?.()
    return orderNumber(reply, 'Temp_Data_One', () => openEggOrders(EggTab.bought))
  }

  function buy(Num: string, Price: number, offer?: EggOffer) {
    bought = [Num, Price, offer?.LogNo]
    return payment.pay(() => order(Num, Price, offer))
  }

  return { payment, buy }
}

/** For sales and parcels, which the egg orders list under `tab`. */
export function useEggsOut(farm: Farm, tab: EggTab, verb: string, done = '已经提交') {
  const once = useSendOnce({
    key: `eggs-${tab}`,
    verb,
    loading: '正在下单中',
    outcomes: [done, '鸡蛋还在篮子里'],
    name: (eggs: number) => `${eggs}个鸡蛋`,
    showsIn: '鸡蛋订单',
    records: (eggs, before?: string[]) =>
      readBack({ ...eggOrders(tab), isIt: ({ Money }) => Money === eggs }, before),
    lookAgain: farm.reload,
  })

  /** The eggs have left the basket when it resolves with a success. */
  async function send<R extends Reply>(eggs: number, post: () => Promise<Judged<R>>) {
    const done = await once.send(eggs, post)
    if (done) void farm.reload()
    return done
  }

  return reactive({ ...toRefs(once), send })
}
