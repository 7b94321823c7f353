// Opening a goods page that can be read at once: it begins with what its opener already knows.
import { openPage } from '@/framework/navigation'
import type { ShopGoodsInfo } from '@/rules/goodsRecords'

export type GoodsPreview = Pick<ShopGoodsInfo, 'Id' | 'Title' | 'Thumb'> & Partial<ShopGoodsInfo>

/** Holds the last one only: its page takes it as it opens. */
const previews = new Map<number, GoodsPreview>()

export function openGoods(goods: GoodsPreview, query: { ism?: number; shareid?: number } = {}) {
  previews.clear()
  previews.set(goods.Id, goods)
  openPage('pagesOrder/goods/goods', { ...query, id: goods.Id })
}

export function takePreview(Id: number): GoodsPreview | undefined {
  const preview = previews.get(Id)
  previews.delete(Id)
  return preview
}
