// Ordering a waybill so that a lost answer cannot lead to a second one.
import { WaybillTab, type Waybill, type WaybillClaims } from '@/api/parcels'
import { useSendOnce } from '@/components/base/sendOnce'
import { signOrder } from '@/components/checkout/signOrder'
import { isRefused, postUrl, rowsOf } from '@/utils/httpClient'
import { session } from '@/utils/session'

const matchedFields = ['sender', 'senderCity', 'receiver', 'receiveCity', 'tagType', 'Price'] as const

/** The returned function resolves with the order number; `undefined` after a toast has said why there is none. */
export function useWaybillOrder(onRefused: () => void) {
  const once = useSendOnce({
    verb: '下单',
    loading: '正在下单',
    refused: '下单失败，请联系客服',
    name: ({ receiver }: WaybillClaims) => `寄给${receiver}`,
    outcomes: ['已经生成，可在查订单处支付或撤销', '运单没有生成'],
    async records(claims) {
      const request = { Type: WaybillTab.all, UserId: session.user.Id, PageIndex: 1 }
      const reply = await postUrl('zadadoz/searchorder', { ...request, Condition: claims.receiverMobile })
      const isAlike = (waybill: Waybill) =>
        matchedFields.every((field) => String(waybill[field]) === String(claims[field]).trim())
      const waybills = rowsOf(reply, ({ KuaidiInfo }) => KuaidiInfo)
      return waybills && waybills.filter(isAlike).map(({ OrderSn }) => OrderSn)
    },
  })

  async function post(claims: WaybillClaims) {
    const reply = await signOrder('zadadoz/insertorder', 'OrderInfo', claims, {})
    if (isRefused(reply)) onRefused()
    return reply
  }

  return async (claims: WaybillClaims): Promise<string | undefined> => {
    const done = await once.send(claims, () => post(claims))
    return done?.reply?.Json ?? done?.Id
  }
}
