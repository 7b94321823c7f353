// The texts of a goods card: the parts that all cards share, and the cards that several packages show.
import { BuyMode, vouchersPerYuan, type ShopGoodsInfo } from '@/api/goods'
import { cut2, round2, times } from './money'
import { giftTags, hasMargin, levelShare, memberPrice, stockText, supplyShare, type Viewer } from './price'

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

/** What the price of a package of the 柚商 scheme is called on each level; `undefined` for other goods. */
export const schemeLabel = ({ IsJoin }: Pick<ShopGoodsInfo, 'IsJoin'>, JoinLevel = 0): string | undefined =>
  IsJoin ? ['加盟价', '代理价', '老板价'][JoinLevel] : undefined

export const memberLabel = ({ IsShop }: Pick<Viewer, 'IsShop'>): string => (IsShop ? '会员价' : '优惠价')

/** "省5元"; nothing saved is left out. */
export function savingTags(amount: number): string[] {
  const saved = round2(amount)
  return saved > 0 ? [`省${saved}元`] : []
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
    price: exchange ? cut2(times(vouchersPerYuan, ProductPrice)) : own,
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

const supplyGift = (goods: ShopGoodsInfo, viewer: Viewer) =>
  giftTags(cut2IfManager(goods, viewer, { addMarket: true }), '礼券')

function gifts(goods: ShopGoodsInfo, viewer: Viewer, ism: number): string[] {
  if (goods.IsAliGoods) return hasMargin(goods) ? supplyGift(goods, viewer) : []
  return ism === BuyMode.vouchers ? [] : giftTags(cut2(goods.GiveMiaoSha ?? 0), '礼券')
}

const zoneGifts = (goods: ShopGoodsInfo, viewer: Viewer): string[] =>
  goods.IsAliGoods ? supplyGift(goods, viewer) : giftTags(cut2(levelShare(goods, viewer)), '礼券')

/** A card of the home feed, which rounds prices where the grids truncate them. */
export function feedCard(goods: ShopGoodsInfo, viewer: Viewer): GoodsCardTexts {
  const { Thumb, Title, GiveMiaoSha = 0 } = goods
  const price = round2(memberPrice(goods, viewer, { addMarket: true, exceptJoin: true }))
  const ownGift = hasMargin(goods) ? memberPrice(goods, viewer, { addMarket: true }) : 0
  return {
    Thumb,
    Title,
    price,
    tags: giftTags(round2(goods.IsAliGoods ? ownGift : GiveMiaoSha), '礼券'),
    sold: stockText(goods),
    mark: cornerMark(goods),
  }
}

/** The subsidy tag of wholesale goods in the search and the lists by kind. */
export const supplySubsidy = (goods: ShopGoodsInfo, viewer: Viewer): string[] =>
  giftTags(round2(supplyShare(goods, viewer)), '补贴')
