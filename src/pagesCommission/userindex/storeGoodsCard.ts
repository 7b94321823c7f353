// The texts of a goods card on the store page.
import type { ShopGoodsInfo } from '@/api/goods'
import type { GoodsCardTexts } from '@/rules/goodsCard'
import { round2 } from '@/rules/money'
import { giftTags, levelShare, memberPrice, stockText, type Viewer } from '@/rules/price'

function badges(goods: ShopGoodsInfo, viewer: Viewer, joined: boolean): string[] {
  if (goods.IsJoin) return [joined ? '分享加入' : '加入会员']
  const vouchers = goods.IsAliGoods
    ? memberPrice(goods, viewer, { addMarket: true })
    : levelShare(goods, viewer)
  return giftTags(round2(vouchers), '礼券')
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
