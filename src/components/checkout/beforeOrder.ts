// Where neither WeChat Pay nor Alipay works, whoever has too little balance learns it before there is an order.
import { ref } from 'vue'
import { loadOwnBalances } from '@/components/wallet/ownBalances'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { showLoading } from '@/framework/toast'
import { pay } from '@/phone/payment'
import { yuanText } from '@/rules/money'
import { answerOf, isLost, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { blankOrder } from './payableOrder'
import { usePayChoice } from './payChoice'
import type { PaymentOptions } from './paymentOptions'

/** Any amount: for a page that doesn't know it yet. */
export const oneFen = 0.01

/** What the user has, as the server will show it beside the order; `undefined` when that can't be read. */
async function loadBalances(price: number, MerchId?: number) {
  const own = answerOf(await loadOwnBalances('', { tested: true }))
  if (own?.Credit_balance === undefined) return undefined
  const { Credit_balance: Balance, Frozen_balance = 0 } = own
  if (!MerchId || Balance >= price) return { Balance, Frozen_balance }
  const asked = { MerchId, UserId: session.user.Id }
  const card = await postUrl('ShopInfo/GetMemberShipInfo', asked, { quiet: true })
  // Who has no card there is refused.
  const Merchbalance = answerOf(card)?.Credit_balance ?? 0
  return isLost(card) ? undefined : { Balance, Frozen_balance, Merchbalance }
}

/**
 * False when the user rather gets the app, or thinks again. An order can still be made for a friend to pay.
 * The options are those of the payment.
 */
export async function canPayOrder(
  price = oneFen,
  { methods, shop }: Pick<PaymentOptions, 'methods' | 'shop'> = {},
): Promise<boolean> {
  if (!pay.missing || price <= 0) return true
  const close = showLoading('正在查询余额')
  const balances = await loadBalances(price, shop?.())
  close()
  if (!balances) return true // the payment sheet shows them, too
  const choice = usePayChoice(ref({ ...blankOrder, ...balances, Amount: price }), methods)
  if (choice.hasEnough()) return true
  const friend = choice.methods.value.includes('delivery') ? '下单后可以请好友付款；' : ''
  const getsApp = await ask(
    `您的余额是${yuanText(balances.Balance)}，不够支付这笔订单。${friend}用微信或支付宝付款，请下载柚栈 App。`,
    { title: '余额不足', ok: '下载 App', cancel: '仍要下单' },
  )
  if (getsApp) openPage('pagesCell/index/down')
  return getsApp === false
}
