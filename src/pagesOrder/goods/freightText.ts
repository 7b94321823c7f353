// What sending the goods costs, as its page estimates it; the checkout works out the order's own freight.
import { areaOf } from '@/rules/freight'
import { BuyMode, DispatchKind, type GoodsDetail } from '@/api/goods'
import { times } from '@/rules/money'

/** For the minimum count that can be bought; empty while the region is unknown. */
export function freightText(
  { goods, child, ism }: Pick<GoodsDetail, 'goods' | 'child' | 'ism'>,
  province: string,
) {
  const count = goods.MinBuy || 1
  const worth = times(goods.ProductPrice, count)
  const { DispatchType, DispatchPrice, Edmoney, Ednum } = child
  // The fee is doubled for selling points, except for goods with their own exchange flag.
  const costs = (fee: number) =>
    `快递费：${times(fee, ism === BuyMode.sellingPoints && !goods.ism ? 2 : 1)}元`

  if (goods.IsSendFree) return '包邮'
  if (DispatchType === DispatchKind.fixed) return DispatchPrice ? costs(DispatchPrice) : '包邮'
  if (Edmoney && worth >= Edmoney) return '包邮'
  if (goods.EnoughFree && worth >= goods.EnoughOrder) return '包邮'
  if (Ednum && count >= Ednum) return '包邮'
  const area = areaOf(child.Areas, province)
  if (!area) return ''
  return Number(area.firstMoney) ? costs(Number(area.firstMoney)) : '快递费：包邮'
}
