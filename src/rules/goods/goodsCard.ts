// The texts that every goods card begins with.
import { BuyMode, type ShopGoodsInfo } from '@/api/goods'
import { stockText } from './goodsTexts'
import { amountText } from '../money'
import { offerOf, type Buyer, type Offer } from './offer'
import { giftLabels, savingLabels } from './offerTexts'
import { reservedFor } from './saleTerms'

export interface GoodsCardTexts {
  Thumb: string
  Title: string
  /** Before the price: "会员价". */
  label?: string
  price: number | string
  /** What pays it; money unless it says otherwise. Empty where the label does. */
  unit?: Offer['unit'] | ''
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
    tags: [...(reserved ? [reserved] : []), ...giftLabels(offer), ...savingLabels(offer)],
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
