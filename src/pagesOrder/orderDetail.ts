// What the pages of one order have in common, whoever reads it.
import { ref, shallowRef } from 'vue'
import { tellOrderList } from '@/flows/orders/orderList'
import { openPage } from '@/framework/navigation'
import { latest, onShow, useEvent, useQuery } from '@/framework/page'
import { add, amountText } from '@/rules/money'
import { isKind, type OrderDetail, type OrderLine } from '@/rules/order'
import { postUrl, problemText, showNone, type ReplyOf } from '@/utils/httpClient'

type DetailPath = 'ShopInfo/GetMyOrderDetailsInfo' | 'ShopInfo/GetOrderDetailsByMerch'

/**
 * Loads the page's order on every show and after every change, and notes a change for the opening list.
 * A reply without the field `head` counts as a failure.
 */
export function useOrderDetail<P extends DetailPath>(path: P, head: keyof ReplyOf<P>) {
  const { osn: OrderSn = '', state } = useQuery(
    'pagesOrder/index/item',
    'pagesOrder/sindex/item',
    'pagesOrder/index/applycode',
  )
  const detail = shallowRef<ReplyOf<P>>()
  /** Why the first load failed. */
  const problem = ref('')
  // Wrapped, because `latest` resolves with `undefined` for an outdated load.
  const read = latest(async () => ({ reply: await postUrl(path, { OrderSn }) }))

  async function load() {
    problem.value = ''
    const newest = await read()
    if (!newest) return
    const { reply } = newest
    if (reply?.Result && reply[head]) detail.value = reply
    else if (!detail.value) problem.value = problemText(reply, '没有找到该订单')
  }

  onShow(load)
  useEvent('Aq', () => {
    tellOrderList(state)
    void load()
  })
  useEvent('Ad', () => {
    showNone('等待审核修改地址', 2000)
    void load()
  })
  return { OrderSn, detail, problem, load }
}

/** The goods' page, or the pay page of the store where the order was paid. */
export function openLine(
  { OrderSn, MerchId }: { OrderSn: string; MerchId?: number },
  { GoodsId }: OrderLine,
) {
  if (isKind({ OrderSn }, 'FK')) openPage('pagesMemberShop/paycode/payment', { mid: MerchId })
  else if (GoodsId) openPage('pagesOrder/goods/goods', { id: GoodsId })
}

/** Opens parcel tracking. */
export const openParcel = (sn: string) => openPage('pagesMember/wuliuchaxun/wuliuchaxun', { sn })

export function editAddress({ Address, Area, City, Mobile, Province, RealName, OrderSn }: OrderDetail) {
  const a = JSON.stringify({ Address, Area, City, Mobile, Province, RealName, OrderSn })
  openPage('pagesOrder/index/editAddress', { a })
}

export const yuan = (amount: number) => `￥${amountText(amount)}`

export type Row = readonly [name: string, value: string]

/** How the amount came about, down to what was paid. */
export function amountRows(order: OrderDetail): Row[] {
  const deductions: [string, number][] = [
    ['会员优惠', order.DiscountPrice],
    ['金币抵扣', order.DeductCredit1],
    ['消费抵扣', order.DeductCredit4],
    ['基金抵扣', order.JoinPrice],
    ['余额抵扣', order.DeductCredit2],
  ]
  return [
    ['商品小计', yuan(order.GoodsPrice)],
    ['运费', order.DispatchPrice ? yuan(order.DispatchPrice) : '包邮'],
    ...deductions
      .filter(([, amount]) => amount > 0)
      .map(([name, amount]) => [name, `-${yuan(amount)}`] as const),
    ['实付费用', yuan(add(order.Price, order.FrozenPrice))],
  ]
}
