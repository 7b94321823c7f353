// The texts of a goods card.
import { BuyMode, type ShopGoodsInfo } from '@/api/goods'
import { add, cut2, percentOf, round2, subtract, times } from './money'
import { memberPrice, ratesOf, stockText, type Viewer } from './price'

export interface GoodsCardTexts {
  Thumb: string
  Title: string
  /** Before the price: "会员价". */
  label?: string
  price: number | string
  /** "送12礼券", "立即兑换". */
  tags: string[]
  sold: string
  mark?: CornerMark
}

type CornerMark = 'hot' | 'news' | 'shipping' | 'svip'

export function cornerMark(goods: ShopGoodsInfo): CornerMark | undefined {
  if (goods.IsHot || goods.JinPin) return 'hot'
  if (goods.IsNew) return 'news'
  if (goods.IsSendFree) return 'shipping'
  if (goods.IsVip) return 'svip'
}

interface Zone {
  /** The zone's `BuyMode`. */
  ism: number
  /** The card of the points zone. */
  shucai: boolean
}

/** A card of the goods grid, with the rates of the viewer's level. */
export function gridCard(goods: ShopGoodsInfo, viewer: Viewer, { ism, shucai }: Zone): GoodsCardTexts {
  const { Thumb, Title, ProductPrice } = goods
  const exchange = shucai && ism === BuyMode.vouchers
  const own = cut2IfManager(goods, viewer, { exceptJoin: shucai })
  return {
    Thumb,
    Title,
    price: exchange ? cut2(times(10, ProductPrice)) : own,
    tags: exchange ? ['立即兑换'] : shucai ? zoneGifts(goods, viewer) : gifts(goods, viewer, ism),
    sold: stockText(goods, String),
    mark: cornerMark(goods),
  }
}

/** A price without discount stays as the server sent it. */
function cut2IfManager(goods: ShopGoodsInfo, viewer: Viewer, options: Parameters<typeof memberPrice>[2]) {
  const price = memberPrice(goods, viewer, options)
  return price === goods.ProductPrice ? price : cut2(price)
}

const hasMargin = ({ ProductPrice, CostPrice }: ShopGoodsInfo) => ProductPrice !== CostPrice

const supplyGift = (goods: ShopGoodsInfo, viewer: Viewer) =>
  `送${cut2IfManager(goods, viewer, { addMarket: true })}礼券`

function gifts(goods: ShopGoodsInfo, viewer: Viewer, ism: number): string[] {
  if (goods.IsAliGoods) return hasMargin(goods) ? [supplyGift(goods, viewer)] : []
  return ism !== BuyMode.vouchers && goods.GiveMiaoSha ? [`送${cut2(goods.GiveMiaoSha)}礼券`] : []
}

function zoneGifts(goods: ShopGoodsInfo, viewer: Viewer): string[] {
  if (goods.IsAliGoods) return [supplyGift(goods, viewer)]
  const share = percentOf(subtract(goods.ProductPrice, goods.CostPrice), ratesOf(viewer).Commission2)
  return hasMargin(goods) ? [`送${cut2(share)}礼券`] : []
}

/** A card of the home feed, which rounds prices where the grids truncate them. */
export function feedCard(goods: ShopGoodsInfo, viewer: Viewer): GoodsCardTexts {
  const { Thumb, Title, GiveMiaoSha = 0 } = goods
  const price = round2(memberPrice(goods, viewer, { addMarket: true, exceptJoin: true }))
  const gift = goods.IsAliGoods
    ? hasMargin(goods) && round2(memberPrice(goods, viewer, { addMarket: true }))
    : round2(GiveMiaoSha)
  return {
    Thumb,
    Title,
    price,
    tags: gift ? [`送${gift}礼券`] : [],
    sold: stockText(goods),
    mark: cornerMark(goods),
  }
}

/** The subsidy tag of wholesale goods in the search and the lists by kind. */
export function supplySubsidy(goods: ShopGoodsInfo, viewer: Viewer): string {
  const share = percentOf(subtract(goods.ProductPrice, goods.CostPrice), ratesOf(viewer).Commission2)
  return `送${round2(add(share, times(0.2, goods.CostPrice)))}补贴`
}
