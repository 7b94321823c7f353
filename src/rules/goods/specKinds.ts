// The options of a goods, as the buyer chooses among them.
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
