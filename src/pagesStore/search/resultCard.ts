// The card texts of the goods search. Here packages of the 柚商 scheme get the member price, too.
import type { ShopGoodsInfo } from '@/api/goods'
import { memberLabel, savingTags, schemeLabel, type GoodsCardTexts } from '@/rules/goodsCard'
import { round2 } from '@/rules/money'
import { discount, memberPrice, paysMemberPrice, type Viewer } from '@/rules/price'

export function resultCard(
  goods: ShopGoodsInfo,
  viewer: Viewer & { JoinLevel: number },
  grid: boolean,
): GoodsCardTexts {
  const saves = paysMemberPrice(goods, viewer, false)
  const gridLabel = schemeLabel(goods, viewer.JoinLevel) ?? memberLabel(viewer)
  const rowLabel = saves ? '会员价' : ''
  return {
    Thumb: goods.Thumb,
    Title: goods.Title,
    label: grid ? gridLabel : rowLabel,
    price: round2(memberPrice(goods, viewer)),
    tags: saves ? savingTags(discount(goods, viewer)) : [],
    sold: `已售${goods.Sales || 0}`,
  }
}
