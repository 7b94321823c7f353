// The card texts of the lists by kind, in the buy mode that the list was opened with.
import { offerCard, type GoodsCardTexts } from '@/rules/goods/goodsCard'
import { memberLabel, schemeLabel } from '@/rules/goods/listCards'
import { BuyMode, type ShopGoodsInfo } from '@/api/goods'
import type { Buyer } from '@/rules/goods/offer'

/** `Id` 0 is a visitor. */
type Member = Buyer & { RecommendLevel: number }

/** The card of the two-column grid. */
export function tileCard(goods: ShopGoodsInfo, viewer: Member, ism: BuyMode): GoodsCardTexts {
  const card = offerCard(goods, viewer, ism)
  const ownLabel = schemeLabel(goods) ?? (viewer.IsShop ? '特惠价' : '新人价')
  return {
    ...card,
    label: ism === BuyMode.topUp ? '带货价' : ownLabel,
    tags: [...card.tags, ...invitations(goods, viewer, ism)],
  }
}

function invitations({ IsJoin, IsVip }: ShopGoodsInfo, viewer: Member, ism: BuyMode): string[] {
  if (ism === BuyMode.sellingPoints) return ['立即兑换']
  if (ism === BuyMode.topUp) return ['立即带货']
  if (ism !== BuyMode.ordinary) return []
  const mayRise = viewer.Id > 0 && (viewer.MemberLevel === 0 || viewer.RecommendLevel === 0)
  return [
    ...(viewer.IsShop ? [] : ['立即分享']),
    ...(IsJoin ? ['立即加盟'] : []),
    ...(IsVip && !IsJoin && mayRise ? ['赠送会员'] : []),
  ]
}

/** The card of the one-column list: what is saved comes first. */
export function rowCard(goods: ShopGoodsInfo, viewer: Member, ism: BuyMode): GoodsCardTexts {
  const card = offerCard(goods, viewer, ism)
  return {
    ...card,
    label: ism === BuyMode.ordinary ? (schemeLabel(goods) ?? memberLabel(goods, viewer)) : '秒杀价',
    tags: card.tags.reverse(),
    sold: `已售${goods.Sales}`,
    mark: undefined,
  }
}
