// The card texts of the search page and its results, in the search's buy mode.
import {
  cornerMark,
  memberLabel,
  savingTags,
  schemeLabel,
  supplySubsidy,
  type GoodsCardTexts,
} from '@/rules/goodsCard'
import { BuyMode, type ShopGoodsInfo } from '@/api/goods'
import { round2, times } from '@/rules/money'
import {
  discount,
  giftTags,
  hasMargin,
  memberPrice,
  packagePoints,
  paysMemberPrice,
  priceIn,
  stockText,
  type Viewer,
} from '@/rules/price'

/**
 * `JoinLevel` reaches `schemeLabel` in `pointsCard` but not in `searchCard`, so the same agent
 * reads 代理价 there and 加盟价 here.
 */
type Member = Viewer & { IsJoin: boolean; JoinLevel: number }

/** The price is the one that the goods page asks in this mode. */
export function searchCard(goods: ShopGoodsInfo, viewer: Member, ism: number): GoodsCardTexts {
  const { Thumb, Title, Sales } = goods
  // Modes without an entry, such as 0 and 7, give `undefined`, and the label falls back to the
  // goods' scheme and then to the viewer's membership.
  const modes: Record<number, string> = { [BuyMode.sellingPoints]: '带货价', [BuyMode.vouchers]: '积分' }
  return {
    Thumb,
    Title,
    label: modes[ism] ?? schemeLabel(goods) ?? memberLabel(viewer),
    price: priceIn(ism, goods, viewer),
    tags: gifts(goods, viewer, ism),
    sold: `已售${Sales}`,
    mark: cornerMark(goods),
  }
}

/**
 * `sold` has to follow the spread, or the sales text would win over the stock text.
 */
export const foundCard = (goods: ShopGoodsInfo, viewer: Member, ism: number): GoodsCardTexts => ({
  ...searchCard(goods, viewer, ism),
  sold: stockText(goods),
})

function gifts(goods: ShopGoodsInfo, viewer: Member, ism: number): string[] {
  // Goods paid with vouchers earn nothing, whatever gifts their fields promise.
  if (ism === BuyMode.vouchers) return []
  const { ProductPrice, IsAliGoods, IsJoin, IsJoinFl, GiveMiaoSha = 0 } = goods
  const priced = hasMargin(goods)
  const texts: string[] = []
  // Goods in either joining scheme give points below instead of this subsidy.
  if (IsAliGoods && !IsJoin && !IsJoinFl && priced) texts.push(...supplySubsidy(goods, viewer))
  if (!IsAliGoods) texts.push(...giftTags(round2(GiveMiaoSha), '补贴'))
  // `IsJoin` takes precedence when both schemes are set. The other one gives three points a yuan:
  // 300 for a price of 100.
  if (priced && IsJoin) texts.push(...giftTags(packagePoints(goods, viewer), '积分'))
  else if (priced && IsJoinFl) texts.push(...giftTags(round2(times(3, ProductPrice)), '积分'))
  return texts
}

/** In the points zone, where goods are picked to be shared. */
export function pointsCard(goods: ShopGoodsInfo, viewer: Member, ism: number): GoodsCardTexts {
  // For selling points the price ignores the viewer's rates: 100 becomes 300, or stays 100 when
  // the goods has an `ism` of its own.
  const { Thumb, Title, ProductPrice, Sales } = goods
  // A saving is named in ordinary mode alone, and for viewers who pay the member price.
  const saves = ism === BuyMode.ordinary && paysMemberPrice(goods, viewer)
  return {
    Thumb,
    Title,
    label:
      ism === BuyMode.sellingPoints
        ? '秒杀价'
        : (schemeLabel(goods, viewer.JoinLevel) ?? memberLabel(viewer)),
    price:
      ism === BuyMode.sellingPoints
        ? times(goods.ism ? 1 : 3, ProductPrice)
        : round2(memberPrice(goods, viewer, { exceptJoin: true })),
    tags: saves ? savingTags(discount(goods, viewer)) : [],
    sold: `已售${Sales}`,
    mark: cornerMark(goods),
  }
}
