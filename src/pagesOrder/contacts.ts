// Whom the contact buttons of an order reach. A list knows only their chat: where there is none, it asks the order.
import type { MerchantOrder } from '@/api/merchantOrders'
import type { OrderHead, OrderShop } from '@/api/orders'
import { contact } from '@/components/chat/contact'
import { chatMissing } from '@/phone/chat'
import { notLoaded, submit } from '@/utils/httpClient'

type Listed = Pick<OrderHead, 'OrderSn' | 'ImUid'>
const asked = { loading: '正在查询', refused: notLoaded }

/**
 * The default lets callers pass an order without shop data; `contact` then gets no channel at all,
 * just the text for that case.
 */
export const contactSeller = ({ ImUid, open_kfurl, Cbtel }: Partial<OrderShop> = {}) =>
  contact({ ImUid, service: open_kfurl, phone: Cbtel }, '商家暂未留下联系方式')

/**
 * With chat, the list's `ImUid` is enough and no request is sent. Otherwise the details supply
 * service link and phone; an order without a shop entry falls back to `ImUid`, and a falsy answer
 * ends it here.
 */
export async function contactSellerOf({ OrderSn, ImUid }: Listed) {
  if (!chatMissing) return contactSeller({ ImUid })
  const order = await submit('ShopInfo/GetMyOrderDetailsInfo', { OrderSn }, asked)
  if (order) await contactSeller(order.TotalOrderMerchInfo?.[0] ?? { ImUid })
}

export const contactBuyer = ({ ImUid, MemberMobile }: Partial<MerchantOrder>) =>
  contact({ ImUid, phone: MemberMobile }, '买家暂未留下联系方式')

/**
 * Works like `contactSellerOf`, with the buyer's data in `ShopOrder`.
 */
export async function contactBuyerOf({ OrderSn, ImUid }: Listed) {
  if (!chatMissing) return contactBuyer({ ImUid })
  const order = await submit('ShopInfo/GetOrderDetailsByMerch', { OrderSn }, asked)
  if (order) await contactBuyer(order.ShopOrder ?? { ImUid })
}
