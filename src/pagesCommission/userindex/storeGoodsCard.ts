// The texts of a goods card on the store page.
import type { ShopGoodsInfo } from '@/api/goods'
import type { GoodsCardTexts } from '@/rules/goodsCard'
import { percentOf, round2, subtract } from '@/rules/money'
import { memberPrice, ratesOf, stockText, type Viewer } from '@/rules/price'

function badges(goods: ShopGoodsInfo, viewer: Viewer, joined: boolean): string[] {
  if (goods.IsJoin) return [joined ? '分享加入' : '加入会员']
  if (goods.IsAliGoods) return [`送${round2(memberPrice(goods, viewer, { addMarket: true }))}礼券`]
  const margin = subtract(goods.ProductPrice, goods.CostPrice)
  return margin ? [`送${round2(percentOf(margin, ratesOf(viewer).Commission2))}礼券`] : []
}

/** `joined`: the viewer is a member of this merchant's scheme. */
export function storeGoodsCard(goods: ShopGoodsInfo, viewer: Viewer, joined: boolean): GoodsCardTexts {
  return {
    Thumb: goods.Thumb,
    Title: goods.Title,
    price: round2(memberPrice(goods, viewer, { exceptJoin: true })),
    tags: badges(goods, viewer, joined),
    sold: stockText(goods),
  }
}
