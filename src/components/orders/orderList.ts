// The order lists of buyer, team and merchant: paged by tab, and reloaded when an order has changed.
import type { OrderHead, OrderPage, OrderUnit } from '@/api/orders'
import { watch } from 'vue'
import { showsOrder } from '@/components/checkout/unclearOrder'
import { onShow, useEvent, useQuery } from '@/framework/page'
import { joinOrders } from '@/rules/order'
import { answerOf, postUrl, type Reply, type Settled } from '@/utils/httpClient'
import { usePagedList } from '@/components/lists/pagedList'

type OrdersReply = Reply & Partial<OrderPage>

/** `state` stands for the tab in the page's address, `Type` in the request for its orders. */
type Tab<Type> = readonly [text: string, state: number, Type: Type]

type ReadOrder = (OrderSn: string) => Promise<Partial<OrderHead> | null | undefined>

const readBought: ReadOrder = async (OrderSn) =>
  answerOf(await postUrl('ShopInfo/GetMyOrderDetailsInfo', { OrderSn }))?.TotalOrderInfo

/** What others may have changed about an order that a list shows. */
const changing = ['Status', 'RefundState', 'Price', 'DispatchPrice'] as const

/** Each viewer has tabs of its own. The address chooses one by its `state`; without a known one the first opens. */
export function useOrderList<Type extends number>(
  viewerTabs: readonly [all: Tab<Type>, ...others: Tab<Type>[]],
  load: (Type: Type, PageIndex: number) => Promise<Settled<OrdersReply>>,
  readOrder = readBought,
) {
  const query = useQuery('pagesOrder/index/index', 'pagesOrder/sindex/index', 'pagesNewShop/mine/order')
  const [, , opened] = viewerTabs.find(([, state]) => String(state) === query.state) ?? viewerTabs[0]
  const orders = usePagedList<OrderUnit, OrdersReply, Type>(
    opened,
    load,
    ({ MyOrderListInfoMain: heads, MyOrderListChildInfo: lines }) => heads && joinOrders(heads, lines ?? []),
  )
  void orders.reload()
  watch(
    () => orders.rows,
    (rows) => rows.forEach(({ InfoMain }) => showsOrder(InfoMain.OrderSn)),
  )

  /** The card stays where the refused change began, and shows what its order has become. */
  async function showState(OrderSn: string) {
    const now = await readOrder(OrderSn)
    const shown = orders.rows.find(({ InfoMain }) => InfoMain.OrderSn === OrderSn)?.InfoMain
    for (const field of changing) {
      const value = now?.[field]
      if (shown && value !== undefined) shown[field] = value
    }
  }
  useEvent('Aq', (change) => void (change === true ? orders.reread() : showState(change.unchanged)))
  // Buyer or merchant may have changed an order meanwhile.
  onShow(() => void orders.refresh())
  /** For the strip above the list. */
  const tabs = viewerTabs.map(([text, , Type]) => [text, Type] as const)
  return { orders, tabs }
}
