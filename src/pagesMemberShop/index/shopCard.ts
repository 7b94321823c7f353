// The card of a goods in a storefront.
import type { ShopGoodsInfo } from '@/api/goods'
import { cornerMark, type GoodsCardTexts } from '@/rules/goodsCard'
import { round2 } from '@/rules/money'
import { giftTags, levelShare, memberPrice, type Viewer } from '@/rules/price'

/** `inScheme`: the shop takes part in the 柚商 scheme. */
export function shopCard(goods: ShopGoodsInfo, viewer: Viewer, inScheme: boolean): GoodsCardTexts {
  const { Thumb, Title, IsJoin, IsAliGoods } = goods
  const price = round2(memberPrice(goods, viewer, { exceptJoin: true }))
  const vouchers = IsAliGoods ? price : round2(levelShare(goods, viewer))
  return {
    Thumb,
    Title: IsJoin ? `【加盟】${Title}` : Title,
    price,
    tags: IsJoin ? [inScheme ? '分享加入' : '加入代理'] : giftTags(vouchers, '礼券'),
    sold: '',
    // A recommendation earns no mark here.
    mark: cornerMark({ ...goods, JinPin: 0 }),
  }
}
