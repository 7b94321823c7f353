// What the pages of one order have in common, whoever reads it.
import { ref, shallowRef } from 'vue'
import { tellOrderList } from '@/flows/orderList'
import { openPage } from '@/framework/navigation'
import { latest, onShow, useEvent, useQuery } from '@/framework/page'
import { add, amountText } from '@/rules/money'
import { isKind, type OrderDetail, type OrderLine } from '@/rules/order'
import { postUrl, showNone, type Reply } from '@/utils/httpClient'

/** The order as its buyer reads it. */
export interface BuyerOrder extends Reply {
  TotalOrderInfo: OrderDetail
  OrderGoodsInfo: (OrderLine & { DeliveryDay: string })[]
  /** The seller first. */
  TotalOrderMerchInfo: Shop[]
}

export interface Shop {
  MerchId: number
  ShopName: string
  ShopLogo: string
  ImUid: string
  /** Its customer service on WeChat. */
  open_kfurl: string
  /** Its phone number. */
  Cbtel: string
}

/**
 * Reads the page's order, whose `head` makes it complete, whenever it is shown or has changed; then the list
 * that opened the page hears of it too.
 */
export function useOrderDetail<R extends Reply>(path: string, head: keyof R) {
  const { osn: OrderSn = '', state } = useQuery<'osn' | 'state'>()
  const detail = shallowRef<R>()
  /** Why there is nothing to see. */
  const problem = ref('')
  const read = latest(
    async () =>
      (await postUrl<R>(path, { OrderSn })) ?? { Result: false, Info: '网络不给力，订单没有加载出来' },
  )

  async function load() {
    problem.value = ''
    const reply = await read()
    if (reply?.Result && (reply as R)[head]) detail.value = reply as R
    else if (reply && !detail.value) problem.value = reply.Info || '没有找到该订单'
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

/** The goods' page, or the till of the store where the order was paid. */
export function openLine(
  { OrderSn, MerchId }: { OrderSn: string; MerchId?: number },
  { GoodsId }: OrderLine,
) {
  if (isKind({ OrderSn }, 'FK')) openPage('pagesMemberShop/paycode/payment', { mid: MerchId })
  else if (GoodsId) openPage('pagesOrder/goods/goods', { id: GoodsId })
}

/** Where a parcel is now. */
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
    ['运费', order.DispatchPrice ? yuan(order.DispatchPrice) : '￥包邮'],
    ...deductions
      .filter(([, amount]) => amount > 0)
      .map(([name, amount]) => [name, `-${yuan(amount)}`] as const),
    ['实付费用', yuan(add(order.Price, order.FrozenPrice))],
  ]
}
