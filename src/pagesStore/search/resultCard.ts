// The card texts of the goods search. Here packages of the 柚商 scheme get the member price, too.
import type { ShopGoodsInfo } from '@/api/goods'
import type { GoodsCardTexts } from '@/rules/goodsCard'
import { round2 } from '@/rules/money'
import { discount, memberPrice, paysMemberPrice, type Viewer } from '@/rules/price'

const schemePrices = ['加盟价', '代理价', '老板价']

export function resultCard(
  goods: ShopGoodsInfo,
  viewer: Viewer & { JoinLevel: number },
  grid: boolean,
): GoodsCardTexts {
  const saves = paysMemberPrice(goods, viewer, false)
  const gridLabel = (goods.IsJoin && schemePrices[viewer.JoinLevel]) || (viewer.IsShop ? '会员价' : '优惠价')
  const rowLabel = saves ? '会员价' : ''
  return {
    Thumb: goods.Thumb,
    Title: goods.Title,
    label: grid ? gridLabel : rowLabel,
    price: round2(memberPrice(goods, viewer)),
    tags: saves ? [`省${round2(discount(goods, viewer))}元`] : [],
    sold: `已售${goods.Sales || 0}`,
  }
}
