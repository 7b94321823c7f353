// What a goods costs a viewer in each buy mode, and what comes with it.
import { BuyMode, GoodsKind, vouchersPerYuan, type Flag, type ShopGoods } from '@/api/goods'
import { joiningPoints, MerchantShopGoods, SchemeLevel } from '@/api/levels'
import { add, percentOf, round2, subtract, times } from './money'
import { ratesOf } from './offer'

/** The part of the user record that prices depend on. A visitor pays plain prices. */
export interface Viewer {
  /** Store manager. */
  IsShop: boolean
  MemberLevel: number
  LevelInfo?: readonly Rates[] | null
}

interface Rates {
  Id: number
  Commission1: number
  Commission2: number
  Commission3: number
}

export interface Prices {
  ProductPrice: number
  CostPrice: number
  MarketPrice?: number
  IsJoin?: Flag
  IsJinPin?: Flag
}

export { ratesOf }

const margin = ({ ProductPrice, CostPrice }: Prices) => subtract(ProductPrice, CostPrice)

export const hasMargin = ({ ProductPrice, CostPrice }: Prices): boolean => ProductPrice !== CostPrice

/** The member discount, not rounded yet. */
export const discount = (goods: Prices, viewer: Viewer): number =>
  percentOf(margin(goods), ratesOf(viewer).Commission1)

/** What the viewer's level earns of the margin, not rounded yet. */
export const levelShare = (goods: Prices, viewer: Viewer): number =>
  percentOf(margin(goods), ratesOf(viewer).Commission2)

/** The same for wholesale goods, which add a fifth of their cost. */
export const supplyShare = (goods: Prices, viewer: Viewer): number =>
  add(levelShare(goods, viewer), percentOf(goods.CostPrice, 20))

/** A fifth of the margin, whatever the viewer's level. */
export const standardShare = (goods: Prices): number => percentOf(margin(goods), 20)

/** "送12礼券"; a gift of nothing is left out. */
export const giftTags = (amount: number, what: '礼券' | '补贴' | '积分'): string[] =>
  amount > 0 ? [`送${amount}${what}`] : []

/** The viewer pays the member price: a store manager, for goods with a margin. */
export const paysMemberPrice = (goods: Prices, viewer: Viewer, exceptJoin = true): boolean =>
  viewer.IsShop && hasMargin(goods) && !(exceptJoin && goods.IsJoin)

/**
 * What a goods list shows, not rounded yet. `addMarket` adds the market price of boutique goods,
 * `exceptJoin` keeps packages of the 柚商 scheme at their price.
 */
export function memberPrice(
  goods: Prices,
  viewer: Viewer,
  { addMarket = false, exceptJoin = false } = {},
): number {
  if (!paysMemberPrice(goods, viewer, exceptJoin)) return goods.ProductPrice
  const market = addMarket && goods.IsJinPin ? (goods.MarketPrice ?? 0) : 0
  return subtract(add(goods.ProductPrice, market), discount(goods, viewer))
}

// -- the goods page

type PricedGoods = Prices & { ism?: Flag }

/** Price under the title in buy mode `ism`. */
export function priceIn(ism: number, goods: PricedGoods, viewer: Viewer): number {
  return modePrice(ism, goods, viewer, true)
}

function modePrice(ism: number, goods: PricedGoods, viewer: Viewer, addMarket: boolean): number {
  const { ProductPrice, IsJoin } = goods
  if ((ism === BuyMode.sellingPoints || ism === BuyMode.topUp) && goods.ism) return ProductPrice
  if (ism === BuyMode.sellingPoints) return round2(times(3, subtract(ProductPrice, discount(goods, viewer))))
  if (ism === BuyMode.vouchers) return round2(times(vouchersPerYuan, ProductPrice))
  if (ism === BuyMode.plainPrice) return ProductPrice
  if (IsJoin) return round2(ProductPrice)
  if (!paysMemberPrice(goods, viewer)) return ProductPrice
  return round2(memberPrice(goods, viewer, { addMarket }))
}

/** The text after that price. */
export function priceNote(ism: number, goods: ShopGoods): string {
  if (ism === BuyMode.vouchers) return '积分礼券'
  if (goods.GiveFrozen > 0) return `送消费金：${goods.GiveFrozen}个`
  return goods.HasOption ? '起' : ''
}

/** "已优惠¥20元", for store managers. */
export function savingText(ism: number, goods: ShopGoods, viewer: Viewer): string {
  if (ism !== BuyMode.ordinary || !paysMemberPrice(goods, viewer)) return ''
  const saved = round2(percentOf(add(goods.MarketPrice, margin(goods)), ratesOf(viewer).Commission1))
  return saved ? `已优惠¥${saved}元` : ''
}

/** Whether the viewer has joined the 柚商 scheme. */
interface Member {
  IsJoin: boolean
}

/** The green points of a package. The merchant upgrade gives members as much as newcomers. */
export const packagePoints = (
  { Id, ProductPrice }: { Id: number; ProductPrice: number },
  { IsJoin }: Member,
) => (IsJoin && Id !== MerchantShopGoods.android ? round2(times(10, ProductPrice)) : joiningPoints)

/** Livestock, water and raru goods have points of their own. */
const isSpecial = ({ Type }: ShopGoods) =>
  Type === GoodsKind.raru || Type === GoodsKind.livestock || Type === GoodsKind.water

/** "送100礼券", "送80积分": the labels under the price. */
export function giftTexts(ism: number, goods: ShopGoods, viewer: Viewer & Member): string[] {
  if (ism === BuyMode.vouchers) return []
  const { ProductPrice, IsJoin, IsJoinFl, IsAliGoods, GiveMiaoSha } = goods
  const special = isSpecial(goods)
  const priced = hasMargin(goods)
  const texts: string[] = []
  const give = (...gift: Parameters<typeof giftTags>) => texts.push(...giftTags(...gift))

  if (!special && IsAliGoods && !IsJoin) give(priceIn(ism, goods, viewer), '礼券')
  if (!IsAliGoods && GiveMiaoSha > 0) give(GiveMiaoSha, '礼券')
  if (!special && priced) {
    if (IsJoin) give(packagePoints(goods, viewer), '积分')
    else if (!IsJoinFl && ism !== BuyMode.purchasing) give(modePrice(ism, goods, viewer, false), '积分')
  }
  if (IsJoinFl && priced) give(round2(times(3, ProductPrice)), '积分')
  if (special) give(round2(times(3, subtract(ProductPrice, discount(goods, viewer)))), '积分')
  return texts
}

/** The small texts under the buy button. */
export function buyNotes(goods: ShopGoods, viewer: Viewer & Member): string[] {
  const { ProductPrice, IsJoin, Type } = goods
  const notes: string[] = []
  const saved = round2(discount(goods, viewer))
  if (saved && Type !== GoodsKind.livestock && paysMemberPrice(goods, viewer)) {
    notes.push(`${viewer.MemberLevel > 0 ? '立减' : '立省'}${saved}元`)
  }
  if (IsJoin && Type !== GoodsKind.livestock) notes.push(`赠送 ${packagePoints(goods, viewer)} 绿色积分`)
  if (!IsJoin && Type === GoodsKind.livestock) notes.push(`赠送 ${round2(times(3, ProductPrice))} 绿色积分`)
  return notes
}

// -- the option picker. `orderMode` is the order mode of the button that opened it.

/** The chosen option's own prices; absent for goods without options. */
type OptionPrices = Pick<Prices, 'ProductPrice' | 'CostPrice' | 'MarketPrice'>

interface Mode {
  ism: number
  orderMode: number
}

export function pickerPrice(
  { ism, orderMode }: Mode,
  goods: ShopGoods,
  viewer: Viewer,
  option?: OptionPrices,
) {
  const priced = { ...goods, ...option }
  const { ProductPrice, IsJoin } = priced
  if (orderMode === ism && (ism === BuyMode.sellingPoints || ism === BuyMode.topUp) && goods.ism)
    return ProductPrice
  if (orderMode === BuyMode.sellingPoints && ism === BuyMode.sellingPoints) {
    const market = !option && goods.IsJinPin ? goods.MarketPrice : 0
    return round2(times(3, subtract(add(ProductPrice, market), discount(priced, viewer))))
  }
  if (ism === BuyMode.vouchers) return round2(times(vouchersPerYuan, ProductPrice))
  if (ism === BuyMode.plainPrice && !option) return ProductPrice
  if (IsJoin && ism !== BuyMode.repurchase) return round2(ProductPrice)
  if (paysMemberPrice(priced, viewer)) return round2(memberPrice(priced, viewer, { addMarket: true }))
  return option ? round2(ProductPrice) : ProductPrice
}

/** "送12补贴" beside the picker's price. `shareid`: the page's referrer. */
export function pickerGift(
  { ism, orderMode }: Mode,
  goods: ShopGoods,
  viewer: Viewer & Member,
  shareid: number,
  option?: OptionPrices,
): string {
  const priced = { ...goods, ...option }
  const forManager = !isSpecial(goods) && !shareid && paysMemberPrice(priced, viewer)
  const forAgent = viewer.IsJoin && goods.IsJoin && ism === BuyMode.repurchase
  if (orderMode !== BuyMode.ordinary || ism === BuyMode.plainPrice || !(forManager || forAgent)) return ''
  if (goods.IsJoin) return giftTags(packagePoints(priced, viewer), '积分').join()
  const ownShare = option ? standardShare(priced) : levelShare(priced, viewer)
  return giftTags(round2(goods.IsAliGoods ? supplyShare(priced, viewer) : ownShare), '补贴').join()
}

/** The struck-through price of the picker; `undefined` where none is shown. */
export function pickerStruck(
  { ism, orderMode }: Mode,
  goods: ShopGoods,
  viewer: Viewer,
  option?: OptionPrices,
): number | undefined {
  const priced = { ...goods, ...option }
  const shown =
    orderMode === BuyMode.ordinary &&
    ism !== BuyMode.plainPrice &&
    !goods.IsJinPin &&
    paysMemberPrice(priced, viewer, false)
  return shown ? priced.MarketPrice || priced.ProductPrice : undefined
}

/** The name beside the picker's crown; `undefined` for viewers without one. */
export function levelBadge(user: {
  IsShop: boolean
  IsJoin: boolean
  JoinLevel: number
  LevelName: string
}): string | undefined {
  if (!user.IsShop) return undefined
  if (!user.IsJoin) return user.LevelName
  return ['', '柚商代理'][user.JoinLevel] ?? '柚商团长'
}

// -- scheme discount, sales and stock

/** Percent off for a member of the merchant's scheme who buys the package of a level. */
export function joinDiscount(
  levels: readonly { Level: number; Commission1: number; Commission2: number }[],
  JoinLevel: number,
): number {
  const level = levels.findLast(({ Level }) => Level === JoinLevel)
  if (!level) return 0
  return level.Level === SchemeLevel.leader || level.Level === SchemeLevel.repurchase
    ? add(level.Commission1, level.Commission2)
    : level.Commission2
}

/** "9999", "1万+", "10万+". */
export const soldText = (Sales: number): string =>
  Sales < 10_000 ? String(Sales) : `${Math.min(10, Math.floor(Sales / 10_000))}万+`

/** "库存5　已售12件"; a missing number counts as 0. */
export const stockText = (
  { Total, Sales, Unit }: { Total: number; Sales: number; Unit: string | null },
  count: (Sales: number) => string = soldText,
): string => `库存${Total || 0}　已售${count(Sales || 0)}${Unit ?? ''}`
