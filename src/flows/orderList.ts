// The order lists of buyer, team and merchant: paged by tab, and read again when an order has changed.
import { onShow, useEvent, useQuery } from '@/framework/page'
import { readStore, writeStore } from '@/framework/store'
import { joinOrders, type OrderHead, type OrderLine, type OrderUnit } from '@/rules/order'
import type { Reply } from '@/utils/httpClient'
import { usePagedList } from './pagedList'

interface OrdersReply extends Reply {
  MyOrderListInfoMain?: OrderHead[] | null
  MyOrderListChildInfo?: OrderLine[] | null
}

type Tabs = readonly (readonly [text: string, Type: number])[]

/** For buyer and team, with the platform's codes. */
export const orderTabs: Tabs = [
  ['全部', 1],
  ['待付款', 2],
  ['待发货', 3],
  ['待收货', 4],
  ['待评价', 6],
  ['售后', 9],
]

/** Where a detail page tells the list that opened it which of its tabs has changed. */
const changedTab = 'orderback'

/** For a detail page after a change; `state` is the tab that its opener handed over. */
export const tellOrderList = (state: string | undefined) => writeStore(changedTab, { state })

/** Opens at the tab that the page's `state` counts; `tabs` is for the strip above the list. */
export function useOrderList(
  tabs: Tabs,
  load: (Type: number, PageIndex: number) => Promise<OrdersReply | undefined>,
) {
  const { state } = useQuery<'state'>()
  const orders = usePagedList<OrderUnit, OrdersReply, number>(
    tabs[Number(state)] ? Number(state) : 0,
    (tab, PageIndex) => load(tabs[tab]![1], PageIndex),
    ({ MyOrderListInfoMain: heads, MyOrderListChildInfo: lines }) => heads && joinOrders(heads, lines ?? []),
  )
  void orders.reload()
  useEvent('Aq', orders.reread)
  onShow(() => {
    if (readStore(changedTab)) writeStore(changedTab, '')
    // The other side may have changed an order, too.
    void orders.refresh()
  })
  return { orders, tabs: tabs.map(([text], index) => [text, index] as const) }
}
