// Opens a goods page with the opener's card data, which it shows while the goods loads.
import { openPage } from '@/framework/navigation'
import type { BuyMode, ShopGoodsInfo } from '@/api/goods'

export type GoodsPreview = Pick<ShopGoodsInfo, 'Id' | 'Title' | 'Thumb'> & Partial<ShopGoodsInfo>

/** At most one entry: the goods page removes it when it opens. */
const previews = new Map<number, GoodsPreview>()

export function openGoods(goods: GoodsPreview, query: { ism?: BuyMode; shareid?: number } = {}) {
  previews.clear()
  previews.set(goods.Id, goods)
  openPage('pagesOrder/goods/goods', { ...query, id: goods.Id })
}

export function takePreview(Id: number): GoodsPreview | undefined {
  const preview = previews.get(Id)
  previews.delete(Id)
  return preview
}
