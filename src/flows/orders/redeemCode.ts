// A buyer shows the code of his order at the store: it is taken once, then the order counts as received.
import { OrderTab } from '@/api/orders'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { emit } from '@/framework/page'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** Offers the order's page after a valid code; otherwise resolves with the server's reason. */
export async function redeemCode(OrderCode: string): Promise<string | undefined> {
  const request = { MerchId: session.user.Id, OrderCode }
  const reply = await postUrl('ShopInfo/GetMyCodeInfo', request, { loading: '正在核销' })
  emit('Aq', true)
  if (!reply?.Result) return reply?.Info
  const agreed = await ask('该订单核销成功，点击确定查看订单详情', { title: '温馨提示' })
  if (agreed) openPage('pagesOrder/sindex/item', { osn: reply.Temp_Data, state: OrderTab.due })
  return undefined
}
