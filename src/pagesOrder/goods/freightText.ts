// What sending the goods costs, as its page estimates it; the checkout works out the order's own freight.
import { areaOf } from '@/rules/freight'
import type { GoodsDetail } from '@/rules/goodsRecords'
import { times } from '@/rules/money'

/** For the least count that can be bought; empty while the region is unknown. */
export function freightText(
  { goods, child, ism }: Pick<GoodsDetail, 'goods' | 'child' | 'ism'>,
  province: string,
) {
  const count = goods.MinBuy || 1
  const worth = times(goods.ProductPrice, count)
  const { DispatchType, DispatchPrice, Edmoney, Ednum } = child
  // Selling points pay the fee twice, but for the goods of their own zone.
  const costs = (fee: number) => `快递费：${times(fee, ism === 1 && !goods.ism ? 2 : 1)}元`

  if (goods.IsSendFree) return '包邮'
  if (DispatchType === 1) return DispatchPrice ? costs(DispatchPrice) : '包邮'
  if (Edmoney && worth >= Edmoney) return '包邮'
  if (goods.EnoughFree && worth >= goods.EnoughOrder) return '包邮'
  if (Ednum && count >= Ednum) return '包邮'
  const area = areaOf(child.Areas, province)
  if (!area) return ''
  return Number(area.firstMoney) ? costs(Number(area.firstMoney)) : '快递费：包邮'
}
