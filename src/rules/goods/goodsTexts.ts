// What a goods record says beyond its prices.
import type { ShopGoods, ShopGoodsSpec, SpecItem } from '@/api/goods'
import { readList, readRecord } from '../json'

/** A spec kind with its values. */
interface SpecKind {
  title: string
  values: SpecItem[]
}

/** The values under their kinds, in order; a third kind is dropped. */
export function specKinds(goods: Pick<ShopGoods, 'HasOption' | 'ShopGoodsSpec'>): SpecKind[] {
  const kinds: SpecKind[] = []
  if (!goods.HasOption) return kinds
  for (const { Title, SpecItem } of readList<ShopGoodsSpec>(goods.ShopGoodsSpec)) {
    const value = readRecord<SpecItem>(SpecItem)
    if (!value) continue
    const kind = kinds.find(({ title }) => title === Title)
    if (kind) kind.values.push(value)
    else if (kinds.length < 2) kinds.push({ title: Title, values: [value] })
  }
  return kinds
}

/** "9999", "1万+", "10万+". */
export const soldText = (Sales: number): string =>
  Sales < 10_000 ? String(Sales) : `${Math.min(10, Math.floor(Sales / 10_000))}万+`

/** "库存5　已售12件"; a missing number counts as 0. */
export const stockText = (
  { Total, Sales, Unit }: { Total: number; Sales: number; Unit: string | null },
  count: (Sales: number) => string = soldText,
): string => `库存${Total || 0}　已售${count(Sales || 0)}${Unit ?? ''}`
