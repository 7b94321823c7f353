// The texts of a goods card: the parts that all cards share, and the cards that several packages show.
import { BuyMode, type ShopGoodsInfo } from '@/api/goods'
import { soldText, stockText } from './goodsTexts'
import { amountText } from './money'
import { modeTerms, offerOf, type Buyer, type Offer } from './offer'
import { giftLabels, savingLabels } from './offerTexts'
import { reservedFor } from './saleTerms'

export interface GoodsCardTexts {
  Thumb: string
  Title: string
  /** Before the price: "会员价". */
  label?: string
  price: number | string
  /** What pays it; money unless it says otherwise. */
  unit?: Offer['unit']
  /** "省20元", "送12礼券", "立即兑换"; a grid shows those that fit. */
  tags: string[]
  sold: string
  mark?: CornerMark
}

/** What a goods costs the viewer in buy mode `ism`, and what it brings him. Every list begins with it. */
export function offerCard(
  goods: ShopGoodsInfo,
  viewer: Buyer,
  ism: BuyMode = BuyMode.ordinary,
): GoodsCardTexts {
  const offer = offerOf(goods, viewer, { ism })
  const reserved = reservedFor(goods, viewer)
  return {
    Thumb: goods.Thumb,
    Title: goods.Title,
    price: amountText(offer.price),
    unit: offer.unit,
    tags: reserved ? [reserved] : [...giftLabels(offer), ...savingLabels(offer)],
    sold: stockText(goods),
    mark: cornerMark(goods),
  }
}

type CornerMark = 'hot' | 'news' | 'shipping' | 'svip'

export function cornerMark(goods: ShopGoodsInfo): CornerMark | undefined {
  if (goods.IsHot || goods.JinPin) return 'hot'
  if (goods.IsNew) return 'news'
  if (goods.IsSendFree) return 'shipping'
  if (goods.IsVip) return 'svip'
}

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

/** In searches: the price has a name, unless vouchers pay it. */
export const searchCard = (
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

/** In the lists of recommended goods. */
export function recommendedCard(goods: ShopGoodsInfo, viewer: Buyer & { JoinLevel: number }): GoodsCardTexts {
  const { IsHot, IsNew, IsVip } = goods
  const tag = (IsHot && '推荐') || (IsNew && '新品') || (IsVip && '橙星')
  return { ...searchCard(goods, viewer), tags: tag ? [tag] : [], mark: undefined }
}
