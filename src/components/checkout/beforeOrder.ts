// Where neither WeChat Pay nor Alipay works, whoever has too little balance learns it before there is an order.
import { loadOwnBalances } from '@/components/wallet/ownBalances'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { showLoading } from '@/framework/toast'
import { pay } from '@/phone/payment'
import { yuanText } from '@/rules/money'

/** Any amount: for a page that doesn't know it yet. */
const oneFen = 0.01

/**
 * False when the user rather gets the app, or thinks again. An order can still be made for a friend to pay.
 * `takesFunds`: consumption funds can pay it, too.
 */
export async function canPayOrder(price = oneFen, takesFunds = false): Promise<boolean> {
  if (!pay.missing || price <= 0) return true
  const close = showLoading('正在查询余额')
  const own = await loadOwnBalances()
  close()
  if (own?.Credit_balance === undefined) return true // the payment sheet shows the balances, too
  const { Credit_balance: balance, Frozen_balance: funds = 0 } = own
  // Funds are offered only beside a balance.
  if (balance >= price || (takesFunds && balance > 0 && funds >= price)) return true
  const getsApp = await ask(
    `您的余额是${yuanText(balance)}，不够支付这笔订单。用微信或支付宝付款，请下载柚栈 App。`,
    { title: '余额不足', ok: '下载 App', cancel: '仍要下单' },
  )
  if (getsApp) openPage('pagesCell/index/down')
  return getsApp === false
}
