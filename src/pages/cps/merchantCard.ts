// The card of a recommended goods in the merchant centre.
import type { ShopGoodsInfo } from '@/api/goods'
import { cornerMark, supplySubsidy, type GoodsCardTexts } from '@/rules/goodsCard'
import { percentOf, round2, subtract } from '@/rules/money'
import { memberPrice, stockText, type Viewer } from '@/rules/price'

/** Percent of the margin, whatever the viewer's level. */
const subsidyRate = 20

export function merchantCard(goods: ShopGoodsInfo, viewer: Viewer): GoodsCardTexts {
  const margin = subtract(goods.ProductPrice, goods.CostPrice)
  const subsidy = goods.IsAliGoods
    ? supplySubsidy(goods, viewer)
    : `送${round2(percentOf(margin, subsidyRate))}补贴`
  return {
    Thumb: goods.Thumb,
    Title: goods.Title,
    price: round2(memberPrice(goods, viewer)),
    tags: margin ? [subsidy] : [],
    sold: stockText(goods),
    mark: cornerMark(goods),
  }
}
