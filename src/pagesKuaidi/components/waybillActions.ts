// What the buttons of a waybill do.
import { HelpTopic, type Waybill } from '@/api/parcels'
import { RewardCode } from '@/api/tasks'
import { shareAt } from '@/components/links/share'
import type { Owed } from '@/components/checkout/paymentOptions'
import { claimReward } from '@/components/tasks/reward'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { noMultipleClicks } from '@/framework/page'
import { showNone } from '@/framework/toast'
import { hourOf } from '@/rules/calendar'
import { publicName } from '@/rules/member'
import { amountText } from '@/rules/money'
import { config } from '@/utils/config'
import { answerOf, isLost, networkLost, postUrl, serverNow } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { useWaybillPayment } from '../waybillPayment'
import { isServiceHour, owesDifference, type WaybillAction } from './waybillRules'

/**
 * The link carries the user's id as `sid`, so the page it opens can tell who invited.
 */
const invite = () =>
  shareAt('chat', {
    route: 'pagesKuaidi/index/index',
    query: { sid: session.user.Id },
    title: `我是${publicName(session.user)}邀请您使用柚栈寄快递服务，轻资产寄快递创业！`,
    image: config.ParcelShareImage,
  })

const serviceHours = '工作时间：9:00-12:00 13:30-20:30'

/**
 * Goes by the server's clock, so a wrong phone clock does not matter. Outside the service hours
 * the notice comes first and the help page after it.
 */
async function help() {
  if (!isServiceHour(hourOf(serverNow()))) await ask(serviceHours, { title: '柚栈提醒您！', ok: '继续帮助' })
  openPage('pagesKuaidi/help/help', { type: HelpTopic.parcels })
}

/**
 * `reload` loads the list again. It is handed to the payment as well, and is called here when a
 * difference has changed or points were asked for.
 */
export function useWaybillActions(reload: () => unknown) {
  // The waybill of the last tap on pay. `owed` takes no argument and reads it from here.
  let paid: Waybill | undefined

  /** The carrier may weigh the parcel again. Only the list names the order of the new difference. */
  async function owedFor(listed: Waybill): Promise<Owed | undefined> {
    // Without a difference the listed price is owed, and the server need not be asked.
    if (!owesDifference(listed)) return { Amount: listed.Price }
    const { Id, waybill, shopbill, OrderSn: onOrder, diffPrice: Amount } = listed
    const reply = await postUrl('zadadoz/chakanorder', { Id: String(Id), waybill, shopbill })
    // A lost answer returns undefined, so no sum is named that could not be checked.
    if (isLost(reply)) return void showNone(networkLost)
    const now = answerOf(reply)?.Kuaidiorder?.[0]
    // An unchanged difference goes ahead under the order number from the list. Listed as 3.2 and
    // now 4, it closes the payment, tells the user and loads the list again.
    if (!now || !owesDifference(now) || now.diffPrice === Amount) return { onOrder, Amount }
    // `payment` is declared further down, which works because this runs only once a payment asks
    // what is owed.
    payment.close()
    showNone('差价有变动，请核对后再支付')
    reload()
  }

  const payment = useWaybillPayment(reload, {
    methods: ['balance', 'fbalance', 'delivery'],
    owed: () => (paid ? owedFor(paid) : { Amount: 0 }),
  })

  // `paid` has to be set before `payment.pay`, or `owed` would answer for the waybill tapped
  // before. A difference is paid under its own order number.
  const pay = noMultipleClicks(async (waybill: Waybill) => {
    paid = waybill
    await payment.pay(owesDifference(waybill) ? waybill.diffOrderSn : waybill.OrderSn)
  })

  const points = noMultipleClicks(async (waybill: Waybill) => {
    const offer = `看完广告，可以获得${amountText(waybill.Price)}个绿色积分`
    if (!(await ask(offer, { title: '领取绿色积分' }))) return
    // Marks the row at once, so it need not wait for the reload below.
    if (await claimReward(RewardCode.waybill, { RewardId: waybill.OrderSn })) waybill.Islinqu = true
    reload() // the answer may have been lost, or the row replaced in the meantime
  })

  const actions: Record<WaybillAction, (waybill: Waybill) => unknown> = {
    share: invite,
    again: () => openPage('pagesKuaidi/index/index'),
    // The whole waybill travels as JSON in `k`, so the next page has its data without a request.
    cancel: (waybill) => openPage('pagesKuaidi/find/tuidan', { k: JSON.stringify(waybill) }),
    pay,
    points,
    help,
  }
  return { payment, actions }
}
