// What the detail pages of buyer and merchant have in common.
import { computed, ref, shallowRef } from 'vue'
import type { OrderDetail, OrderLine } from '@/api/orders'
import { showsOrder } from '@/components/checkout/unclearOrder'
import { openPage } from '@/framework/navigation'
import { latest, onShow, useEvent, useQuery } from '@/framework/page'
import { add } from '@/rules/money'
import { priceText } from '@/rules/goods/offerTexts'
import { goodsUnitOf, isKind, unitOf } from '@/rules/order'
import { answerOf, postUrl, problemText, type Reply, type Settled } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'

/**
 * Loads the page's order on every show and after every change.
 * A reply in which `orderIn` finds no order counts as a failure.
 */
export function useOrderDetail<R extends Reply, Order>(
  request: (OrderSn: string) => Promise<Settled<R>>,
  orderIn: (reply: R) => Order | undefined,
) {
  const { osn: OrderSn = '' } = useQuery(
    'pagesOrder/index/item',
    'pagesOrder/sindex/item',
    'pagesOrder/index/applycode',
  )
  const detail = shallowRef<R>()
  const order = computed(() => detail.value && orderIn(detail.value))
  /** Why the first load failed. */
  const problem = ref('')
  // Wrapped, because `latest` resolves with `undefined` for an outdated load.
  const read = latest(async () => ({ reply: await request(OrderSn) }))

  async function load() {
    problem.value = ''
    const newest = await read()
    if (!newest) return
    const { reply } = newest
    const answer = answerOf(reply)
    if (answer && orderIn(answer)) {
      detail.value = answer
      showsOrder(OrderSn)
    } else if (!detail.value) problem.value = problemText(reply, '没有找到该订单')
  }

  onShow(load)
  useEvent('Aq', () => void load())
  useEvent('Ad', () => {
    showNone('等待审核修改地址', 2000)
    void load()
  })
  return { OrderSn, order, detail, problem, load }
}

export const useBuyerOrder = () =>
  useOrderDetail(
    (OrderSn) => postUrl('ShopInfo/GetMyOrderDetailsInfo', { OrderSn }),
    (reply) => reply.TotalOrderInfo,
  )

/** The goods' page, or the pay page of the store where the order was paid. Dishes and the farm's eggs have no page. */
export function openLine(
  { OrderSn, MerchId }: { OrderSn: string; MerchId?: number },
  { GoodsId }: Pick<OrderLine, 'GoodsId'>,
) {
  if (isKind({ OrderSn }, 'FK')) openPage('pagesMemberShop/paycode/payment', { mid: MerchId })
  else if (GoodsId && !isKind({ OrderSn }, 'ME', 'NC')) openPage('pagesOrder/goods/goods', { id: GoodsId })
}

/** Opens parcel tracking. */
export const openParcel = (sn: string) => openPage('pagesMember/wuliuchaxun/wuliuchaxun', { sn })

export function editAddress({ Address, Area, City, Mobile, Province, RealName, OrderSn }: OrderDetail) {
  const a = JSON.stringify({ Address, Area, City, Mobile, Province, RealName, OrderSn })
  openPage('pagesOrder/index/editAddress', { a })
}

export type DetailRow = readonly [name: string, value: string]

/** Subtotal, freight, deductions and the amount paid. */
export function amountRows(order: OrderDetail): DetailRow[] {
  const unit = unitOf(order)
  const sum = (price: number) => priceText({ price, unit })
  const minus = (rows: [name: string, amount: number][]): DetailRow[] =>
    rows.filter(([, amount]) => amount > 0).map(([name, amount]) => [name, `-${sum(amount)}`])
  return [
    ['商品小计', priceText({ price: order.GoodsPrice, unit: goodsUnitOf(order) })],
    ['运费', order.DispatchPrice ? sum(order.DispatchPrice) : '包邮'],
    ...minus([
      ['会员优惠', order.DiscountPrice],
      ['金币抵扣', order.DeductCredit1],
      ['消费抵扣', order.DeductCredit4],
      ['基金抵扣', order.JoinPrice],
      ['余额抵扣', order.DeductCredit2],
    ]),
    ['实付费用', sum(add(order.Price, order.FrozenPrice))],
  ]
}
