// The texts of a goods card on the store page.
import type { ShopGoodsInfo } from '@/api/goods'
import { offerCard, type GoodsCardTexts } from '@/rules/goods/goodsCard'
import type { Buyer } from '@/rules/goods/offer'

/** `joined`: the viewer is a member of this merchant's scheme. */
export const storeGoodsCard = (goods: ShopGoodsInfo, viewer: Buyer, joined: boolean): GoodsCardTexts => ({
  ...offerCard(goods, viewer),
  ...(goods.IsJoin && { tags: [joined ? '分享加入' : '加入会员'] }),
})
