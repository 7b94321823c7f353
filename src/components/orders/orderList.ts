// The order lists of buyer, team and merchant: paged by tab, and reloaded when an order has changed.
import { OrderFilter, OrderTab, type OrderPage, type OrderUnit } from '@/api/orders'
import { knownCode } from '@/framework/codes'
import { onShow, useEvent, useQuery } from '@/framework/page'
import { joinOrders } from '@/rules/order'
import type { Reply } from '@/utils/httpClient'
import { usePagedList } from '@/components/lists/pagedList'

type OrdersReply = Reply & Partial<OrderPage>

type Tabs<Code> = Record<OrderTab, readonly [text: string, Type: Code]>

/** For buyer and team, with the platform's codes. */
export const orderTabs: Tabs<OrderFilter> = {
  [OrderTab.all]: ['全部', OrderFilter.all],
  [OrderTab.due]: ['待付款', OrderFilter.due],
  [OrderTab.toShip]: ['待发货', OrderFilter.toShip],
  [OrderTab.toReceive]: ['待收货', OrderFilter.toReceive],
  [OrderTab.toReview]: ['待评价', OrderFilter.toReview],
  [OrderTab.afterSales]: ['售后', OrderFilter.afterSales],
}

/** Opens at the tab that the query's `state` names; `tabs` is for the strip above the list. */
export function useOrderList<Code>(
  tabs: Tabs<Code>,
  load: (Type: Code, PageIndex: number) => Promise<OrdersReply | undefined>,
) {
  const { state } = useQuery('pagesOrder/index/index', 'pagesOrder/sindex/index', 'pagesNewShop/mine/order')
  const orders = usePagedList<OrderUnit, OrdersReply, OrderTab>(
    knownCode(OrderTab, state, OrderTab.all),
    (tab, PageIndex) => load(tabs[tab][1], PageIndex),
    ({ MyOrderListInfoMain: heads, MyOrderListChildInfo: lines }) => heads && joinOrders(heads, lines ?? []),
  )
  void orders.reload()
  useEvent('Aq', orders.reread)
  // Buyer or merchant may have changed an order meanwhile.
  onShow(() => void orders.refresh())
  return { orders, tabs: Object.values(OrderTab).map((tab) => [tabs[tab][0], tab] as const) }
}
