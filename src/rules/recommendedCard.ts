// The texts on the card of a recommended goods, with the price that the viewer pays.
import { memberLabel, schemeLabel, type GoodsCardTexts } from './goodsCard'
import type { ShopGoodsInfo } from '@/api/goods'
import { round2, subtract } from './money'
import { memberPrice, soldText, type Viewer } from './price'

type Member = Viewer & { JoinLevel: number }

/** Yuan off a package of the 柚商 scheme, by the viewer's level in it. */
const packageDiscounts = [0, 100, 300]

function priceOf(goods: ShopGoodsInfo, viewer: Member): [label: string, price: number] {
  const label = schemeLabel(goods, viewer.JoinLevel)
  if (label) return [label, subtract(goods.ProductPrice, packageDiscounts[viewer.JoinLevel] ?? 0)]
  return [memberLabel(viewer), memberPrice(goods, viewer)]
}

export function recommendedCard(goods: ShopGoodsInfo, viewer: Member): GoodsCardTexts {
  const { Thumb, Title, Sales, IsHot, IsNew, IsVip } = goods
  const [label, price] = priceOf(goods, viewer)
  const tag = (IsHot && '推荐') || (IsNew && '新品') || (IsVip && '橙星')
  return {
    Thumb,
    Title,
    label,
    price: round2(price),
    tags: tag ? [tag] : [],
    sold: `已售${soldText(Sales || 0)}`,
  }
}
