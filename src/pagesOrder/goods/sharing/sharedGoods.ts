// The figures and texts of a share: the sharer's price, the text around the link, the expected subsidy.
import type { GoodsOption, ShopGoods } from '@/api/goods'
import { readList } from '@/rules/json'
import { add, percentOf, round2, subtract, times } from '@/rules/money'
import { discount, ratesOf, type Viewer } from '@/rules/price'

export type SharedGoods = Pick<
  ShopGoods,
  | 'Id'
  | 'Title'
  | 'Thumb'
  | 'Thumburls'
  | 'ShopLogo'
  | 'ShopName'
  | 'HasOption'
  | 'ProductPrice'
  | 'CostPrice'
  | 'GoodsOption'
  | 'Video'
>

/** The pictures, each once; the first goes on the poster. */
export function picturesOf({ Thumb, Thumburls }: Pick<SharedGoods, 'Thumb' | 'Thumburls'>): string[] {
  const all = [...new Set(readList<string>(Thumburls))]
  return all.length ? all : [Thumb]
}

/** By the sharer's level, store manager or not. */
export const specialPrice = (goods: SharedGoods, viewer: Viewer): number =>
  round2(subtract(goods.ProductPrice, discount(goods, viewer)))

const rule = '—'.repeat(8)

export function shareText(goods: SharedGoods, viewer: Viewer, link: string): string {
  const price = specialPrice(goods, viewer)
  return [goods.Title, rule, `特价￥${price}元`, `赠送礼券：${price}`, rule, `点击查看：${link}`].join('\n')
}

/** What the sharer may expect of a sale; 0 where there is nothing to earn. */
export function subsidyEstimate(goods: SharedGoods, viewer: Viewer): number {
  const first = goods.HasOption ? readList<GoodsOption[]>(goods.GoodsOption)[0]?.[0] : undefined
  const { ProductPrice, CostPrice } = first ?? goods
  const [price, cost] = [Number(ProductPrice), Number(CostPrice)]
  if (price === cost) return 0
  const { Commission1, Commission2 } = ratesOf(viewer)
  const whole = add(percentOf(subtract(price, cost), Commission2), times(0.2, cost), times(-0.1, price))
  return Math.max(0, round2(percentOf(whole, Commission1)))
}
