// The card of a goods in a storefront.
import type { ShopGoodsInfo } from '@/api/goods'
import { cornerMark, type GoodsCardTexts } from '@/rules/goodsCard'
import { percentOf, round2, subtract } from '@/rules/money'
import { memberPrice, ratesOf, type Viewer } from '@/rules/price'

/** `inScheme`: the shop takes part in the 柚商 scheme. */
export function shopCard(goods: ShopGoodsInfo, viewer: Viewer, inScheme: boolean): GoodsCardTexts {
  const { Thumb, Title, ProductPrice, CostPrice, IsJoin, IsAliGoods } = goods
  const price = round2(memberPrice(goods, viewer, { exceptJoin: true }))

  function badges(): string[] {
    if (IsJoin) return [inScheme ? '分享加入' : '加入代理']
    if (IsAliGoods) return [`送${price}礼券`]
    const vouchers = round2(percentOf(subtract(ProductPrice, CostPrice), ratesOf(viewer).Commission2))
    return ProductPrice === CostPrice ? [] : [`送${vouchers}礼券`]
  }

  return {
    Thumb,
    Title: IsJoin ? `【加盟】${Title}` : Title,
    price,
    tags: badges(),
    sold: '',
    // A recommendation earns no mark here.
    mark: cornerMark({ ...goods, JinPin: 0 }),
  }
}
