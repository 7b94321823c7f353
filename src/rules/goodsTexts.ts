// Reads the fields of a goods record that hold JSON as text.
import type { ShopGoods, ShopGoodsSpec, SpecItem } from '@/api/goods'

/** A spec kind with its values. */
interface SpecKind {
  title: string
  values: SpecItem[]
}

/** Parses a JSON field of a goods record; `undefined` when it is missing or unreadable. */
export function parse<T>(text: string | undefined): T | undefined {
  try {
    return (JSON.parse(text || 'null') as T | null) ?? undefined
  } catch {
    return undefined
  }
}

/** A JSON list of a goods record; empty when it is missing or unreadable. */
export function readList<T>(text: string | undefined): T[] {
  const list = parse<T[]>(text)
  return Array.isArray(list) ? list : []
}

/** The values under their kinds, in order; a third kind is dropped. */
export function specKinds(goods: Pick<ShopGoods, 'HasOption' | 'ShopGoodsSpec'>): SpecKind[] {
  const kinds: SpecKind[] = []
  if (!goods.HasOption) return kinds
  for (const { Title, SpecItem } of readList<ShopGoodsSpec>(goods.ShopGoodsSpec)) {
    const value = parse<SpecItem>(SpecItem)
    if (!value) continue
    const kind = kinds.find(({ title }) => title === Title)
    if (kind) kind.values.push(value)
    else if (kinds.length < 2) kinds.push({ title: Title, values: [value] })
  }
  return kinds
}
