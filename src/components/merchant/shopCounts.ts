// The merchant's figures and order counts.
import { reactive, ref } from 'vue'
import type { ShopCounts, ShopOrderCounts } from '@/api/merchantCentre'
import { latest } from '@/framework/page'
import { answerOf, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

export type ShopFigures = ReturnType<typeof useShopCounts>

/** The platform may have raised the merchant's ratio since the user record was stored. */
export async function readShopCounts() {
  const counts = answerOf(await postUrl('ShopInfo/GetShopCountInfo', { MerchId: session.user.Id, EType: 2 }))
  if (counts?.max_ratio !== undefined) session.patch({ max_ratio: counts.max_ratio })
  return counts
}

/** A failed load keeps what was loaded before. */
export function useShopCounts() {
  const shop = ref<Partial<ShopCounts>>()
  const orders = ref<Partial<ShopOrderCounts>>()
  const failed = ref(false)

  const load = latest(() =>
    Promise.all([
      readShopCounts(),
      postUrl('ShopInfo/GetOrderNumInfo', { Type: 3, UserId: session.user.Id }),
    ]),
  )

  async function refresh() {
    failed.value = false
    const replies = await load()
    if (!replies) return
    const [shopCounts, ordersReply] = replies
    shop.value = shopCounts ?? shop.value
    orders.value = answerOf(ordersReply) ?? orders.value
    failed.value = !shop.value || !orders.value
  }

  return reactive({ shop, orders, failed, refresh })
}
