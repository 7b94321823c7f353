// The texts on the card of a recommended goods, with the price that the viewer pays.
import type { GoodsCardTexts } from './goodsCard'
import type { ShopGoodsInfo } from '@/api/goods'
import { round2, subtract } from './money'
import { memberPrice, soldText, type Viewer } from './price'

type Member = Viewer & { JoinLevel: number }

/** Packages of the 柚商 scheme, by the viewer's level in it. */
const schemePrices = [
  ['加盟价', 0],
  ['代理价', 100],
  ['老板价', 300],
] as const

function priceOf(goods: ShopGoodsInfo, viewer: Member): [label: string, price: number] {
  const scheme = goods.IsJoin ? schemePrices[viewer.JoinLevel] : undefined
  if (scheme) return [scheme[0], subtract(goods.ProductPrice, scheme[1])]
  return [viewer.IsShop ? '会员价' : '优惠价', memberPrice(goods, viewer)]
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
