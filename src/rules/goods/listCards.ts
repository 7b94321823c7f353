// The goods cards of grids, searches and recommendations. The home page shows none of them, so they keep out of its code.
import { BuyMode, type ShopGoodsInfo } from '@/api/goods'
import { offerCard, type GoodsCardTexts } from './goodsCard'
import { soldText, stockText } from './goodsTexts'
import { modeTerms, offerOf, type Buyer } from './offer'

/** What the price of a package of the 柚商 scheme is called on each level; `undefined` for other goods. */
export const schemeLabel = ({ IsJoin }: Pick<ShopGoodsInfo, 'IsJoin'>, JoinLevel = 0): string | undefined =>
  IsJoin ? ['加盟价', '代理价', '老板价'][JoinLevel] : undefined

/** Only who pays less than others has a member price. */
export const memberLabel = (goods: ShopGoodsInfo, viewer: Buyer, ism?: BuyMode): string =>
  offerOf(goods, viewer, { ism }).saved > 0 ? '会员价' : '优惠价'

/** In the grids of the categories. */
export const gridCard = (goods: ShopGoodsInfo, viewer: Buyer, ism: BuyMode): GoodsCardTexts => ({
  ...offerCard(goods, viewer, ism),
  ...(ism === BuyMode.vouchers && { tags: ['立即兑换'] }),
  sold: stockText(goods, String),
})

/** With a name for the price, unless vouchers pay it. */
export const labelledCard = (
  goods: ShopGoodsInfo,
  viewer: Buyer & { JoinLevel: number },
  ism: BuyMode = BuyMode.ordinary,
): GoodsCardTexts => ({
  ...offerCard(goods, viewer, ism),
  label:
    modeTerms[ism].unit === '元'
      ? (schemeLabel(goods, viewer.JoinLevel) ?? memberLabel(goods, viewer, ism))
      : undefined,
  sold: `已售${soldText(goods.Sales || 0)}`,
})

/** Below an empty cart: with the stock. */
export const stockedCard = (...asked: Parameters<typeof labelledCard>): GoodsCardTexts => ({
  ...labelledCard(...asked),
  sold: stockText(asked[0]),
})

/** In the lists of recommended goods. */
export function recommendedCard(goods: ShopGoodsInfo, viewer: Buyer & { JoinLevel: number }): GoodsCardTexts {
  const { IsHot, IsNew, IsVip } = goods
  const tag = (IsHot && '推荐') || (IsNew && '新品') || (IsVip && '橙星')
  return { ...labelledCard(goods, viewer), tags: tag ? [tag] : [], mark: undefined }
}
