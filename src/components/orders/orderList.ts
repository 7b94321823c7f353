// The order lists of buyer, team and merchant: paged by tab, and reloaded when an order has changed.
import { OrderFilter, OrderTab, type OrderPage, type OrderUnit } from '@/api/orders'
import { onShow, useEvent, useQuery } from '@/framework/page'
import { joinOrders } from '@/rules/order'
import type { Reply } from '@/utils/httpClient'
import { usePagedList } from '@/components/lists/pagedList'

type OrdersReply = Reply & Partial<OrderPage>

type Tabs<Code> = readonly (readonly [text: string, Type: Code])[]

/** For buyer and team, with the platform's codes. */
export const orderTabs: Tabs<OrderFilter> = [
  ['全部', OrderFilter.all],
  ['待付款', OrderFilter.due],
  ['待发货', OrderFilter.toShip],
  ['待收货', OrderFilter.toReceive],
  ['待评价', OrderFilter.toReview],
  ['售后', OrderFilter.afterSales],
]

/** Opens at the tab whose index is the query's `state`; `tabs` is for the strip above the list. */
export function useOrderList<Code>(
  tabs: Tabs<Code>,
  load: (Type: Code, PageIndex: number) => Promise<OrdersReply | undefined>,
) {
  const { state } = useQuery('pagesOrder/index/index', 'pagesOrder/sindex/index', 'pagesNewShop/mine/order')
  const orders = usePagedList<OrderUnit, OrdersReply, number>(
    tabs[Number(state)] ? Number(state) : OrderTab.all,
    (tab, PageIndex) => load(tabs[tab]![1], PageIndex),
    ({ MyOrderListInfoMain: heads, MyOrderListChildInfo: lines }) => heads && joinOrders(heads, lines ?? []),
  )
  void orders.reload()
  useEvent('Aq', orders.reread)
  // Buyer or merchant may have changed an order meanwhile.
  onShow(() => void orders.refresh())
  return { orders, tabs: tabs.map(([text], index) => [text, index] as const) }
}
