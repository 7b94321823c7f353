// Paying with WeChat or Alipay.
import { report } from './start'
import { notHere, askSheet, service } from './standIn'

export type WeixinOrder = Record<
  'appid' | 'noncestr' | 'package' | 'partnerid' | 'prepayid' | 'timestamp' | 'sign',
  string
>

/** A text is Alipay's order text. Giving up is "failed". */
export const pay = service(
  'pay',
  __LOCAL__
    ? async (order: WeixinOrder | string): Promise<'paid' | 'failed'> => {
        // TypeScript narrows `order` through this constant, so the branches of `lines` need no
        // cast; that holds only while `order` is never reassigned.
        const weixin = typeof order !== 'string'
        const outcome = await askSheet<'paid' | 'failed'>({
          title: weixin ? '微信支付' : '支付宝',
          lines: weixin
            ? [
                ['商户号', order.partnerid],
                ['预支付单', order.prepayid],
              ]
            : [['订单', order]],
          outcomes: [
            ['支付成功', 'paid'],
            ['放弃支付', 'failed'],
          ],
        })
        // Giving up returns before the report, so the backend hears nothing of it.
        if (outcome === 'failed') return 'failed'
        // The button alone doesn't make a payment: without a true `Result`, or without an answer,
        // it is "failed".
        const answer = await report('Backstage/Paid', { order })
        return answer?.Result ? 'paid' : 'failed'
      }
    : notHere('微信和支付宝支付', 'failed'),
  'failed',
  { leaves: true },
)
