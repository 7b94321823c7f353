// Redeems the verification code that a buyer shows at the store; the order then counts as received.
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { emit } from '@/framework/page'
import { submit } from '@/utils/httpClient'
import { session } from '@/utils/session'

export async function redeemCode(OrderCode: string) {
  const request = { MerchId: session.user.Id, OrderCode }
  const reply = await submit('ShopInfo/GetMyCodeInfo', request, { loading: '正在核销', refused: '' })
  emit('Aq', true)
  if (!reply) return
  const agreed = await ask('该订单核销成功，点击确定查看订单详情', { title: '温馨提示' })
  if (agreed) openPage('pagesOrder/sindex/item', { osn: reply.Temp_Data })
}
