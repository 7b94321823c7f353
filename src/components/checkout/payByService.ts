// Paying by WeChat or Alipay: here, or in the platform's mini program where the server wants that.
import { PayPageMethod } from '@/api/checkout'
import { writeQuery } from '@/framework/address'
import { pay, type WeixinOrder } from '@/phone/payment'
import { postUrl, submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { playClip } from '@/utils/voice'
import { visitMiniProgram } from '@/components/links/miniProgram'
import type { useBegunOrder } from './begunOrder'
import type { PayableState } from './payableOrder'
import type { Service } from './payMethods'

export interface ServicePayment {
  OrderSn: string
  /** A `PayKind`, or a level's number. */
  Type?: number | string
  /** The part that the balance pays. */
  dikouprice: number
  MerchId?: number
}

const preparing = { loading: '正在打开支付', refused: '暂时无法支付，请换一种支付方式', duration: 5000 }

async function weixinOrder({ OrderSn, ...payment }: ServicePayment): Promise<WeixinOrder | undefined> {
  const { AppType, Openid } = session.account
  const request = { ...payment, OrderId: OrderSn, PayType: AppType, OpenId: Openid }
  const reply = await submit('UserInfo/GetWeChatPayInfo', request, preparing)
  if (!reply) return undefined
  const {
    appid = '',
    noncestr = '',
    wx_package = '',
    partnerid = '',
    prepayid = '',
    timestamp = '',
    sign = '',
  } = reply
  return { appid, noncestr, package: wx_package, partnerid, prepayid, timestamp, sign }
}

async function alipayOrder({ OrderSn, Type, dikouprice }: ServicePayment): Promise<string | undefined> {
  const { AppType, IsAlipayWeb } = session.account
  const OpenId = session.user.AliPayOpenId
  const request = { Type, OrderId: OrderSn, PayType: AppType, OpenId, IsAlipayWeb, dikouprice }
  return (await submit('UserInfo/GetAliPayInfo', request, preparing))?.Temp_Data
}

/** The phone's report; `undefined`, after a toast, when the server prepared no payment. */
async function payHere(service: Service, payment: ServicePayment): Promise<'paid' | 'failed' | undefined> {
  const order = await (service === 'wechat' ? weixinOrder(payment) : alipayOrder(payment))
  return order ? pay(order) : undefined
}

/** Frees the order, and a deducted balance, for another try. */
async function cancelPayment(OrderId: string) {
  if (await postUrl('UserInfo/GetCancelPayInfo', { OrderId })) void playClip('sound/quxiaofk')
}

/** As `payHere`, through the payment page of the platform's WeChat or Alipay mini program. */
async function payInProgram(
  service: 'wechat' | 'alipay',
  { OrderSn, Type, dikouprice }: ServicePayment,
): Promise<'paid' | 'failed' | undefined> {
  const page = (query: object) =>
    `pagesCommission/pay/index${writeQuery({ oid: OrderSn, ...query, type: Type, dkprice: dikouprice || undefined })}`
  const answer = await (service === 'wechat'
    ? visitMiniProgram(`/${page({ paytype: PayPageMethod.wechat })}`)
    : visitMiniProgram(
        page({ paytype: PayPageMethod.alipay, ecode: session.account.ExtensionCode }),
        'alipay',
      ))
  if (answer === 'missing') return void showNone('没有打开支付程序，请换一种支付方式')
  return answer === 'wxpsuccess' || answer === 'psuccess' ? 'paid' : 'failed'
}

interface Due {
  /** It is to be paid in the platform's mini program. */
  inProgram: boolean
  load: (loading?: string) => Promise<PayableState | undefined>
  /** Waits for the service to notify the server. */
  loadFinal: () => Promise<PayableState | undefined>
  begun: ReturnType<typeof useBegunOrder>
}

/** `unconfirmed`: the mini program reports a success that the server doesn't know. `undefined` when it isn't paid. */
export async function payByService(
  service: Service,
  payment: ServicePayment,
  { inProgram, load, loadFinal, begun }: Due,
): Promise<'paid' | 'cancelled' | 'unconfirmed' | undefined> {
  const away = inProgram && service !== 'bankpay'
  begun.rememberPayment()
  const outcome = away ? await payInProgram(service, payment) : await payHere(service, payment)
  if (outcome === 'paid') return away && (await loadFinal()) !== 'paid' ? 'unconfirmed' : 'paid'
  // The phone may not know that the money arrived, or somebody else was faster: the server knows.
  const state = await load('正在查询支付结果')
  if (state === 'paid') return state
  if (state) begun.forgetPayment()
  if (state === 'cancelled') return state
  if (!outcome || away) return undefined
  showNone('支付失败')
  await cancelPayment(payment.OrderSn)
  // That gives a deducted balance back, so the sums have changed.
  return (await load()) === 'paid' ? 'paid' : undefined
}
