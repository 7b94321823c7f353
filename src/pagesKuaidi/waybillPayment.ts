// Paying a waybill, from the sending form or from the list.
import { PayKind } from '@/api/checkout'
import { usePayment, type PaymentOptions, type PayMethod } from '@/components/checkout/payment'
import { isService } from '@/components/checkout/payMethods'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'

/** A payment in the mini program ends in a dialog and `showWaybills`; any other on the success page. */
export function useWaybillPayment(showWaybills: () => unknown, options: PaymentOptions = {}) {
  const payment = usePayment({ ...options, Type: String(PayKind.waybill), onPaid })

  async function onPaid(method: PayMethod) {
    options.onPaid?.(method)
    const cameBackFromProgram = payment.order?.IsMiniPay && isService(method)
    if (!cameBackFromProgram) return openPage('pagesCart/pay/paysuccess', { oid: payment.OrderSn })
    await ask('点击查看订单,联系快递员，可主动联系确定来拿货时间！', { title: '支付成功', ok: '查看订单' })
    showWaybills()
  }

  return payment
}
