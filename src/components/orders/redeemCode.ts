// Redeems the verification code that a buyer shows at the store; the order then counts as received.
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { emit } from '@/framework/page'
import { longToast, showNone } from '@/framework/toast'
import { confirmed, isLost, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

export async function redeemCode(OrderCode: string) {
  const request = { MerchId: session.user.Id, OrderCode }
  const reply = await postUrl('ShopInfo/GetMyCodeInfo', request, { loading: '正在核销', quiet: true })
  emit('Aq', true)
  // A second try would be told that the code is used, as if somebody else had been faster.
  if (isLost(reply)) return showNone('没有收到核销结果，请先查看该订单是否已经完成', longToast)
  const redeemed = await confirmed(reply, { refused: '' })
  if (!redeemed) return
  const agreed = await ask('该订单核销成功，点击确定查看订单详情', { title: '温馨提示' })
  if (agreed) openPage('pagesOrder/sindex/item', { osn: redeemed.Temp_Data })
}
