// The card texts of the search page and its results, in the search's buy mode.
import { cornerMark, supplySubsidy, type GoodsCardTexts } from '@/rules/goodsCard'
import { BuyMode, type ShopGoodsInfo } from '@/api/goods'
import { round2, times } from '@/rules/money'
import { discount, memberPrice, paysMemberPrice, priceIn, stockText, type Viewer } from '@/rules/price'

type Member = Viewer & { IsJoin: boolean; JoinLevel: number }

/** The price is the one that the goods page asks in this mode. */
export function searchCard(goods: ShopGoodsInfo, viewer: Member, ism: number): GoodsCardTexts {
  const { Thumb, Title, Sales, IsJoin } = goods
  const modes: Record<number, string> = { [BuyMode.sellingPoints]: '带货价', [BuyMode.vouchers]: '积分' }
  return {
    Thumb,
    Title,
    label: modes[ism] ?? ((IsJoin && '加盟价') || (viewer.IsShop ? '会员价' : '优惠价')),
    price: priceIn(ism, goods, viewer),
    tags: gifts(goods, viewer, ism),
    sold: `已售${Sales}`,
    mark: cornerMark(goods),
  }
}

export const foundCard = (goods: ShopGoodsInfo, viewer: Member, ism: number): GoodsCardTexts => ({
  ...searchCard(goods, viewer, ism),
  sold: stockText(goods),
})

function gifts(goods: ShopGoodsInfo, viewer: Member, ism: number): string[] {
  if (ism === BuyMode.vouchers) return []
  const { ProductPrice, CostPrice, IsAliGoods, IsJoin, IsJoinFl, GiveMiaoSha = 0 } = goods
  const hasMargin = ProductPrice !== CostPrice
  const points = (rate: number) => `送${viewer.IsJoin ? round2(times(rate, ProductPrice)) : 10000}积分`
  const texts: string[] = []
  if (IsAliGoods && !IsJoin && !IsJoinFl && hasMargin) texts.push(supplySubsidy(goods, viewer))
  if (!IsAliGoods && GiveMiaoSha > 0) texts.push(`送${round2(GiveMiaoSha)}补贴`)
  if (ism === BuyMode.purchasing || (!IsJoin && IsJoinFl && hasMargin)) texts.push(points(3))
  else if (IsJoin && !IsJoinFl && hasMargin) texts.push(points(10))
  return texts
}

const schemePrices = ['加盟价', '代理价', '老板价']

/** In the points zone, where goods are picked to be shared. */
export function shareCard(goods: ShopGoodsInfo, viewer: Member, ism: number): GoodsCardTexts {
  const { Thumb, Title, ProductPrice, Sales, IsJoin } = goods
  const scheme = IsJoin ? schemePrices[viewer.JoinLevel] : undefined
  const saves = ism === BuyMode.ordinary && paysMemberPrice(goods, viewer)
  return {
    Thumb,
    Title,
    label: (ism === BuyMode.sellingPoints && '秒杀价') || (scheme ?? (viewer.IsShop ? '会员价' : '优惠价')),
    price:
      ism === BuyMode.sellingPoints
        ? times(goods.ism ? 1 : 3, ProductPrice)
        : round2(memberPrice(goods, viewer, { exceptJoin: true })),
    tags: saves ? [`省${round2(discount(goods, viewer))}元`] : [],
    sold: `已售${Sales}`,
    mark: cornerMark(goods),
  }
}
