// The card of a recommended goods in the merchant centre.
import type { ShopGoodsInfo } from '@/api/goods'
import { cornerMark, supplySubsidy, type GoodsCardTexts } from '@/rules/goodsCard'
import { round2 } from '@/rules/money'
import { giftTags, hasMargin, memberPrice, standardShare, stockText, type Viewer } from '@/rules/price'

/**
 * The price and the supply subsidy depend on the viewer, the standard share on the goods alone.
 * Whichever subsidy is worked out is dropped for goods without a margin, which then carry an empty
 * tag list.
 */
export function merchantCard(goods: ShopGoodsInfo, viewer: Viewer): GoodsCardTexts {
  const subsidy = goods.IsAliGoods
    ? supplySubsidy(goods, viewer)
    : giftTags(round2(standardShare(goods)), '补贴')
  return {
    Thumb: goods.Thumb,
    Title: goods.Title,
    price: round2(memberPrice(goods, viewer)),
    tags: hasMargin(goods) ? subsidy : [],
    sold: stockText(goods),
    mark: cornerMark(goods),
  }
}
