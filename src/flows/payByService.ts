// Paying by WeChat or Alipay: here, or in the platform's mini program where the server wants that.
import { writeQuery } from '@/framework/address'
import { pay, type WeixinOrder } from '@/phone/payment'
import { postUrl, showNone, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { playClip } from '@/utils/voice'
import { visitMiniProgram } from './miniProgram'
import type { Service } from './payMethods'

interface ServicePayment {
  OrderSn: string
  /** The platform's code for the kind of order. */
  Type?: number | string
  /** The part that the balance pays. */
  dikouprice: number
  MerchId?: number
}

/** What the server has prepared for the phone. */
interface PreparedOrder extends Reply, Omit<WeixinOrder, 'package'> {
  wx_package: string
}

interface ServiceRow {
  path: string
  payer: () => object
  order: (reply: PreparedOrder) => WeixinOrder | string
}

const weixin: ServiceRow = {
  path: 'UserInfo/GetWeChatPayInfo',
  payer: () => ({ OpenId: session.account.Openid }),
  order: ({ appid, noncestr, wx_package, partnerid, prepayid, timestamp, sign }) => {
    return { appid, noncestr, package: wx_package, partnerid, prepayid, timestamp, sign }
  },
}
const alipay: ServiceRow = {
  path: 'UserInfo/GetAliPayInfo',
  payer: () => ({ OpenId: session.user.AliPayOpenId, IsAlipayWeb: session.account.IsAlipayWeb }),
  order: ({ Temp_Data = '' }) => Temp_Data,
}
const rows: Record<Service, ServiceRow> = { wechat: weixin, alipay, bankpay: alipay }

/** What the phone says about it; nothing when it never came to a payment, which is told. */
export async function payHere(
  service: Service,
  { OrderSn, ...payment }: ServicePayment,
): Promise<'paid' | 'failed' | undefined> {
  const { path, payer, order } = rows[service]
  const request = { ...payment, OrderId: OrderSn, PayType: session.account.AppType, ...payer() }
  const reply = await postUrl<PreparedOrder>(path, request, { loading: '正在打开支付' })
  if (reply?.Result) return pay(order(reply))
  if (reply) showNone(reply.Info || '暂时无法支付，请换一种支付方式', 5000)
}

/** Frees the order for another try. */
export async function cancelPayment(OrderId: string) {
  if (await postUrl('UserInfo/GetCancelPayInfo', { OrderId })) void playClip('sound/quxiaofk')
}

/** The same answers, from the payment page of the platform's WeChat or Alipay program. */
export async function payInProgram(
  service: 'wechat' | 'alipay',
  { OrderSn, Type, dikouprice }: ServicePayment,
): Promise<'paid' | 'failed' | undefined> {
  const page = (query: object) =>
    `pagesCommission/pay/index${writeQuery({ oid: OrderSn, ...query, type: Type, dkprice: dikouprice || undefined })}`
  const answer = await (service === 'wechat'
    ? visitMiniProgram(`/${page({ paytype: 1 })}`)
    : visitMiniProgram(page({ paytype: 2, ecode: session.account.ExtensionCode }), 'alipay'))
  if (answer === 'missing') return void showNone('没有打开支付程序，请换一种支付方式')
  return answer === 'wxpsuccess' || answer === 'psuccess' ? 'paid' : 'failed'
}
