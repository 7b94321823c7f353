// The card texts of the lists by kind, in the buy mode that the list was opened with.
import {
  cornerMark,
  memberLabel,
  savingTags,
  schemeLabel,
  supplySubsidy,
  type GoodsCardTexts,
} from '@/rules/goodsCard'
import { BuyMode, type ShopGoodsInfo } from '@/api/goods'
import { round2 } from '@/rules/money'
import {
  discount,
  giftTags,
  hasMargin,
  memberPrice,
  paysMemberPrice,
  standardShare,
  stockText,
  type Viewer,
} from '@/rules/price'

/** `Id` 0 is a visitor. */
type Member = Viewer & { Id: number; RecommendLevel: number }

/** The card of the two-column grid. */
export function tileCard(goods: ShopGoodsInfo, viewer: Member, ism: number): GoodsCardTexts {
  const { Thumb, Title, ProductPrice } = goods
  const ownLabel = schemeLabel(goods) ?? (viewer.IsShop ? '特惠价' : '新人价')
  const own = memberPrice(goods, viewer, { addMarket: true, exceptJoin: true })
  return {
    Thumb,
    Title,
    label: ism === BuyMode.topUp ? '带货价' : ownLabel,
    price: ism === BuyMode.ordinary ? round2(own) : ProductPrice,
    tags: [...subsidy(goods, viewer, ism), ...invitations(goods, viewer, ism)],
    sold: stockText(goods),
    mark: cornerMark(goods),
  }
}

function subsidy(goods: ShopGoodsInfo, viewer: Member, ism: number): string[] {
  const { IsJoin, IsVip, IsAliGoods, GetM } = goods
  const isMember = viewer.MemberLevel > 0 || viewer.RecommendLevel > 0
  if (ism !== BuyMode.ordinary || IsJoin || (IsVip && !isMember)) return []
  if (IsAliGoods) return hasMargin(goods) ? supplySubsidy(goods, viewer) : []
  return GetM ? giftTags(round2(standardShare(goods)), '补贴') : []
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
  const { Thumb, Title, ProductPrice, Sales } = goods
  const saves = ism === BuyMode.ordinary && paysMemberPrice(goods, viewer)
  return {
    Thumb,
    Title,
    label: ism === BuyMode.ordinary ? (schemeLabel(goods) ?? memberLabel(viewer)) : '秒杀价',
    price: saves ? round2(memberPrice(goods, viewer)) : ProductPrice,
    tags: saves ? savingTags(discount(goods, viewer)) : [],
    sold: `已售${Sales}`,
  }
}
