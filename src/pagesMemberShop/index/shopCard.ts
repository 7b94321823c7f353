// The card of a goods in a storefront.
import type { ShopGoodsInfo } from '@/api/goods'
import { cornerMark, offerCard, type GoodsCardTexts } from '@/rules/goods/goodsCard'
import type { Buyer } from '@/rules/goods/offer'

/** `inScheme`: the shop takes part in the 柚商 scheme. */
export const shopCard = (goods: ShopGoodsInfo, viewer: Buyer, inScheme: boolean): GoodsCardTexts => ({
  ...offerCard(goods, viewer),
  ...(goods.IsJoin && { Title: `【加盟】${goods.Title}`, tags: [inScheme ? '分享加入' : '加入代理'] }),
  sold: '',
  // A recommendation earns no mark here.
  mark: cornerMark({ ...goods, JinPin: 0 }),
})
