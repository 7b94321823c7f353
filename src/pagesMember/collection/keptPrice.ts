import { round2, subtract } from '@/rules/money'
import { discount, type Prices, type Viewer } from '@/rules/price'

export interface KeptGoods extends Prices {
  GoodsId: number
  Thumb: string
  Title: string
  CreateTime: string
  GoodsType: number
  IsRecommend?: boolean
  FreePrice?: number
  IsNineStatrs?: boolean
}

/** What a kept goods costs the viewer in these lists: only goods of type 2 have a member price here. */
export function keptPrice(goods: KeptGoods, viewer: Viewer): number {
  const { IsRecommend, FreePrice = 0, IsNineStatrs, IsJoin, GoodsType, ProductPrice } = goods
  if (IsRecommend) return round2(FreePrice)
  if (IsNineStatrs || IsJoin || GoodsType !== 2) return round2(ProductPrice)
  return round2(subtract(ProductPrice, discount(goods, viewer)))
}
