// How the search page and its results show a goods, in the buy mode of the search.
import { BuyMode, type ShopGoodsInfo } from '@/api/goods'
import { offerCard, type GoodsCardTexts } from '@/rules/goods/goodsCard'
import { soldText, stockText } from '@/rules/goods/goodsTexts'
import { memberLabel, schemeLabel } from '@/rules/goods/listCards'
import { offerOf, type Buyer } from '@/rules/goods/offer'
import { giftLabels, savingLabels } from '@/rules/goods/offerTexts'

type Viewer = Buyer & { JoinLevel: number }

/** `shucai`: the card leads to the share builder, and names what is saved in place of the gifts. */
type CardOf = (goods: ShopGoodsInfo, viewer: Viewer, ism: BuyMode, shucai: boolean) => GoodsCardTexts

function tagsOf(...[goods, viewer, ism, shucai]: Parameters<CardOf>): string[] {
  const offer = offerOf(goods, viewer, { ism })
  if (shucai) return ism === BuyMode.ordinary ? savingLabels(offer) : []
  const { IsAliGoods, IsJoinFl, ProductPrice, CostPrice } = goods
  const { vouchers, subsidy, points } = offer.gifts
  return giftLabels({
    gifts: {
      vouchers: IsAliGoods ? 0 : vouchers,
      subsidy: IsAliGoods && !IsJoinFl ? subsidy : 0,
      points: ProductPrice === CostPrice ? 0 : points,
      funds: 0,
    },
  })
}

/** In the results the price has no name. */
export const foundCard: CardOf = (goods, viewer, ism, shucai) => ({
  ...offerCard(goods, viewer, ism),
  tags: tagsOf(goods, viewer, ism, shucai),
  sold: stockText(goods),
})

const modeLabels: Partial<Record<BuyMode, string>> = {
  [BuyMode.sellingPoints]: '带货价',
  [BuyMode.vouchers]: '积分',
}

/** Below the search field. */
export function ideaCard(...asked: Parameters<CardOf>): GoodsCardTexts {
  const [goods, viewer, ism, shucai] = asked
  const card = foundCard(...asked)
  const modeLabel = shucai && ism === BuyMode.sellingPoints ? '秒杀价' : modeLabels[ism]
  const schemePrice = schemeLabel(goods, shucai ? viewer.JoinLevel : 0)
  return {
    ...card,
    label: modeLabel ?? schemePrice ?? memberLabel(goods, viewer, ism),
    unit: ism === BuyMode.vouchers ? '' : card.unit,
    sold: `已售${soldText(goods.Sales || 0)}`,
  }
}
