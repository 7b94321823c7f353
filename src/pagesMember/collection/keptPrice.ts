import type { GoodsFollowInfo } from '@/api/favourites'
import { round2, subtract } from '@/rules/money'
import { discount, type Viewer } from '@/rules/price'

const ordinaryGoods = 2

/** The viewer's price in the lists of favourites: only ordinary goods have a member price here. */
export function keptPrice(goods: GoodsFollowInfo, viewer: Viewer): number {
  const { IsRecommend, FreePrice = 0, IsNineStatrs, IsJoin, GoodsType, ProductPrice } = goods
  if (IsRecommend) return round2(FreePrice)
  if (IsNineStatrs || IsJoin || GoodsType !== ordinaryGoods) return round2(ProductPrice)
  return round2(subtract(ProductPrice, discount(goods, viewer)))
}
