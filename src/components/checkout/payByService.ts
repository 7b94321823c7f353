// Paying by WeChat or Alipay: here, or in the platform's mini program where the server wants that.
import { PayPageMethod } from '@/api/checkout'
import { writeQuery } from '@/framework/address'
import { pay, type WeixinOrder } from '@/phone/payment'
import { playSound } from '@/phone/sound'
import { postUrl, submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { visitMiniProgram } from '@/components/links/miniProgram'
import { isStillOpen, type PaymentSteps, type Verdict } from './paymentState'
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
  const accepted = ({ Temp_Data }: { Temp_Data?: string }) => !!Temp_Data
  return (await submit('UserInfo/GetAliPayInfo', request, { ...preparing, accepted }))?.Temp_Data
}

/** The phone's report; `undefined`, after a toast, when the server prepared no payment. */
async function payHere(service: Service, payment: ServicePayment, { happens }: PaymentSteps) {
  const order = await (service === 'wechat' ? weixinOrder(payment) : alipayOrder(payment))
  if (!order) return undefined
  happens({ sends: service })
  return pay(order)
}

/** As `payHere`, through the payment page of the platform's WeChat or Alipay mini program. */
async function payInProgram(
  service: Service,
  { OrderSn, Type, dikouprice }: ServicePayment,
  { happens }: PaymentSteps,
) {
  const page = (query: object) =>
    `pagesCommission/pay/index${writeQuery({ oid: OrderSn, ...query, type: Type, dkprice: dikouprice || undefined })}`
  happens({ sends: service })
  const answer = await (service === 'wechat'
    ? visitMiniProgram(`/${page({ paytype: PayPageMethod.wechat })}`)
    : visitMiniProgram(
        page({ paytype: PayPageMethod.alipay, ecode: session.account.ExtensionCode }),
        'alipay',
      ))
  if (answer === 'missing') {
    happens({ answers: 'no' })
    return void showNone('没有打开支付程序，请换一种支付方式')
  }
  return answer === 'wxpsuccess' || answer === 'psuccess' ? 'paid' : 'failed'
}

/** Frees the order, and a deducted balance, for another try. */
async function cancelPayment(OrderId: string) {
  if (await postUrl('UserInfo/GetCancelPayInfo', { OrderId })) void playSound('/static/sound/quxiaofk.mp3')
}

/** Here, or `away` in the mini program. */
export async function payByService(
  service: Service,
  payment: ServicePayment,
  away: boolean,
  steps: PaymentSteps,
): Promise<Verdict> {
  const { happens, look } = steps
  const outcome = await (away ? payInProgram : payHere)(service, payment, steps)
  if (outcome === 'paid' && !away) return happens({ answers: 'yes' })
  if (outcome) happens({ answers: 'nothing' })
  if (outcome === 'paid') return look('claim')
  // The phone may not know that the money arrived, or somebody else was faster: the server knows.
  let verdict = await look('after', '正在查询支付结果')
  if (outcome && !away && isStillOpen(verdict)) {
    showNone('支付失败')
    await cancelPayment(payment.OrderSn)
    // That gives a deducted balance back, so the sums have changed.
    verdict = await look('after')
  }
  if (outcome && verdict === 'goOn') happens({ answers: 'no' })
  return verdict
}
