// The card texts of the lists by kind, in the buy mode that the list was opened with.
import { cornerMark, supplySubsidy, type GoodsCardTexts } from '@/rules/goodsCard'
import { BuyMode, type ShopGoodsInfo } from '@/api/goods'
import { percentOf, round2, subtract } from '@/rules/money'
import { discount, memberPrice, paysMemberPrice, stockText, type Viewer } from '@/rules/price'

/** `Id` 0 is a visitor. */
type Member = Viewer & { Id: number; RecommendLevel: number }

/** The card of the two-column grid. */
export function gridCard(goods: ShopGoodsInfo, viewer: Member, ism: number): GoodsCardTexts {
  const { Thumb, Title, ProductPrice, IsJoin } = goods
  const label =
    (ism === BuyMode.topUp && '带货价') || (IsJoin && '加盟价') || (viewer.IsShop ? '特惠价' : '新人价')
  const own = memberPrice(goods, viewer, { addMarket: true, exceptJoin: true })
  return {
    Thumb,
    Title,
    label,
    price: ism === BuyMode.ordinary ? round2(own) : ProductPrice,
    tags: [...subsidy(goods, viewer, ism), ...invitations(goods, viewer, ism)],
    sold: stockText(goods),
    mark: cornerMark(goods),
  }
}

function subsidy(goods: ShopGoodsInfo, viewer: Member, ism: number): string[] {
  const { ProductPrice, CostPrice, IsJoin, IsVip, IsAliGoods, GetM } = goods
  const isMember = viewer.MemberLevel > 0 || viewer.RecommendLevel > 0
  if (ism !== BuyMode.ordinary || IsJoin || (IsVip && !isMember)) return []
  if (IsAliGoods) return ProductPrice === CostPrice ? [] : [supplySubsidy(goods, viewer)]
  return GetM ? [`送${round2(percentOf(subtract(ProductPrice, CostPrice), 20))}补贴`] : []
}

function invitations({ IsJoin, IsVip }: ShopGoodsInfo, viewer: Member, ism: number): string[] {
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

/** The card of the one-column list; the market price of boutique goods isn't added here. */
export function rowCard(goods: ShopGoodsInfo, viewer: Member, ism: number): GoodsCardTexts {
  const { Thumb, Title, ProductPrice, IsJoin, Sales } = goods
  const saves = ism === BuyMode.ordinary && paysMemberPrice(goods, viewer)
  const label =
    (ism !== BuyMode.ordinary && '秒杀价') || (IsJoin && '加盟价') || (viewer.IsShop ? '会员价' : '优惠价')
  return {
    Thumb,
    Title,
    label,
    price: saves ? round2(memberPrice(goods, viewer)) : ProductPrice,
    tags: saves ? [`省${round2(discount(goods, viewer))}元`] : [],
    sold: `已售${Sales}`,
  }
}
