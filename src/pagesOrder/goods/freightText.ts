// What sending the goods costs, as its page estimates it; the checkout works out the order's own freight.
import { readList, type FreightArea, type GoodsDetail } from '@/rules/goodsRecords'
import { times } from '@/rules/money'

/** In an exchange for selling points every fee counts twice. */
const fee = (amount: number, ism: number) => times(amount, ism === 1 ? 2 : 1)

/** For the least count that can be bought; empty while the region is unknown. */
export function freightText({ goods, child, ism }: GoodsDetail, province: string): string {
  const { ProductPrice } = goods
  const { DispatchType, DispatchPrice, Edmoney, Ednum } = child
  if (goods.IsSendFree) return '包邮'
  if (DispatchType === 1) return DispatchPrice ? `快递费：${fee(DispatchPrice, ism)}元` : '包邮'
  if (Edmoney && ProductPrice > Edmoney) return '包邮'
  if (goods.EnoughFree && ProductPrice > goods.EnoughOrder) return '包邮'
  if (Ednum && (goods.MinBuy || 1) > Ednum) return '包邮'

  const areas = readList<FreightArea>(child.Areas)
  const area =
    areas.find(({ cityName }) => province && cityName.includes(province)) ??
    areas.findLast(({ cityName }) => cityName.includes('全国'))
  if (!area || !province) return ''
  return area.firstMoney ? `快递费：${fee(area.firstMoney, ism)}元` : '快递费：包邮'
}
