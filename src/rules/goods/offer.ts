// What a goods costs a viewer, and what comes with it. Lists, goods pages, shared pictures and the checkout all ask here.
import { BuyMode, GoodsKind, vouchersPerYuan, type Flag } from '@/api/goods'
import type { PurchaseLine } from '@/api/checkout'
import { joiningPoints, MerchantShopGoods } from '@/api/levels'
import { freightOf, type FreightRule } from '../freight'
import { add, percentOf, round2, subtract, times } from '../money'

// -- who looks

interface Rates {
  Id: number
  Commission1: number
  Commission2: number
  Commission3: number
}

/** The part of the user record that holds a manager's percentages. */
export interface Levelled {
  /** Store manager. */
  IsShop: boolean
  MemberLevel: number
  LevelInfo?: readonly Rates[] | null
}

/** `nobody` is a visitor, and also the friend whom a shared goods is meant for. */
export interface Buyer extends Levelled {
  Id: number
  /** In the 柚商 scheme. */
  IsJoin: boolean
  /** `AgentId1` is named in the viewer's orders as who earns their subsidy. */
  AgentThreeLevel: { AgentId1: number } | null
  /** The referrer by whose link the viewer came. */
  shareid?: number
}

const noRates: Rates = { Id: 0, Commission1: 0, Commission2: 0, Commission3: 0 }

/** The percentages of the viewer's own level: member discount, subsidy, wholesale commission. */
export const ratesOf = ({ LevelInfo, MemberLevel }: Levelled): Rates =>
  LevelInfo?.find(({ Id }) => Id === MemberLevel) ?? noRates

// -- what is looked at

/** What the price of one piece depends on. */
export interface Priced {
  ProductPrice: number
  CostPrice: number
  MarketPrice?: number
  /** Boutique goods: everybody pays `MarketPrice` on top. */
  IsJinPin?: Flag
  IsJoin?: Flag
  IsAliGoods?: Flag
  /** The goods' own exchange flag: it keeps its plain price in every buy mode. */
  ism?: Flag
}

/** With what its gifts depend on. The card of a list lacks some of it, and then less is promised. */
export interface Offered extends Priced {
  Id: number
  Type?: number
  IsJoinFl?: Flag
  GiveMiaoSha?: number
  GiveFrozen?: number
  /** What the card of a list says: its buyer earns a subsidy. */
  GetM?: Flag | null
  /** The same from the whole record. */
  paysBuyer?: boolean
}

type Scheme = Pick<PurchaseLine, 'Type' | 'IsJoin' | 'IsJoinZero' | 'IsNineStatrs'>

const onTheFarm: number[] = [GoodsKind.raru, GoodsKind.livestock]

/** Somebody earns a subsidy from it: the sharer, else the buyer's agent if it `paysAgent`. */
export const isSubsidised = ({ Type, IsJoin, IsJoinZero, IsNineStatrs }: Scheme): boolean =>
  !onTheFarm.includes(Type) && !IsJoin && !IsNineStatrs && !IsJoinZero

/** A card denies the subsidy only by a 0, and never that of wholesale goods. */
const hasSubsidy = ({ paysBuyer, IsJoin, IsAliGoods, GetM }: Offered): boolean =>
  paysBuyer ?? (!IsJoin && !!(IsAliGoods || (GetM ?? true)))

export const paysAgent = (
  line: Pick<PurchaseLine, 'IsNineStatrs' | 'IsRecommend' | 'NocomMission'>,
): boolean => !line.IsNineStatrs && !line.IsRecommend && !!line.NocomMission

// -- what it costs

interface ModeTerms {
  /** What pays the goods. */
  unit: '元' | '积分礼券'
  /** Store managers get their discount. */
  discounts?: boolean
  /** A subsidy is earned, and consumption funds may pay a part. */
  subsidises?: boolean
}

const ordinary: ModeTerms = { unit: '元', discounts: true, subsidises: true }

export const modeTerms: Record<BuyMode, ModeTerms> = {
  [BuyMode.ordinary]: ordinary,
  [BuyMode.sellingPoints]: { unit: '积分礼券' },
  [BuyMode.vouchers]: { unit: '积分礼券' },
  [BuyMode.topUp]: { unit: '元' },
  [BuyMode.repurchase]: { unit: '元', discounts: true },
  [BuyMode.plainPrice]: { unit: '元' },
  [BuyMode.purchasing]: ordinary,
}

/** Amounts in the mode's unit, for all pieces unless they say otherwise. */
export interface Charge {
  /** One piece before the discount. */
  each: number
  /** One piece less the discount of the buyer's level, in yuan, whether or not this mode grants it. */
  memberPrice: number
  /** The same discount for all pieces. */
  discount: number
  /** Selling points pay three times the member price, and twice the freight. */
  isTripled: boolean
  /** Before the discount: what a buyer without a level pays. */
  full: number
  saved: number
  /** Without freight. */
  price: number
}

export function chargeOf(goods: Priced, buyer: Levelled, ism: BuyMode, count = 1): Charge {
  const { ProductPrice, CostPrice, MarketPrice = 0, IsJinPin, IsJoin } = goods
  const off = percentOf(subtract(ProductPrice, CostPrice), ratesOf(buyer).Commission1)
  const memberPrice = subtract(ProductPrice, off)
  const discount = round2(times(off, count))
  const isTripled = ism === BuyMode.sellingPoints && !goods.ism
  const each = isTripled
    ? times(3, memberPrice)
    : ism === BuyMode.vouchers
      ? times(vouchersPerYuan, ProductPrice)
      : add(ProductPrice, IsJinPin ? MarketPrice : 0)
  const full = round2(times(each, count))
  const isDiscounted = modeTerms[ism].discounts && buyer.IsShop && !IsJoin
  const saved = isDiscounted ? discount : 0
  return { each, memberPrice, discount, isTripled, full, saved, price: subtract(full, saved) }
}

/** How one goods is sent. */
export interface FreightTerms {
  rule: FreightRule
  /** Of one piece. */
  grams: number
  /** The destination; without it only fixed prices are known. */
  Province: string
}

/** In yuan, or in points where these pay; `undefined` while it can't be told. */
export const freightFor = (
  { ProductPrice }: Priced,
  count: number,
  { isTripled }: Pick<Charge, 'isTripled'>,
  { rule, grams, Province }: FreightTerms,
): number | undefined => {
  const parcel = { count, grams: times(grams, count), worth: times(ProductPrice, count) }
  const freight = freightOf(rule, parcel, Province, isTripled ? 2 : 1)
  return freight && round2(freight)
}

/** The subsidy that a buyer or sharer with these rates earns; wholesale goods add a fifth of their cost. */
export function goodsSubsidy(
  { ProductPrice, CostPrice, IsAliGoods }: Priced,
  earner: Levelled,
  count = 1,
): number {
  const share = percentOf(subtract(ProductPrice, CostPrice), ratesOf(earner).Commission2)
  return round2(times(add(share, IsAliGoods ? percentOf(CostPrice, 20) : 0), count))
}

/** What a sharer may expect when a friend without a level buys one piece. */
export const sharersSubsidy = (goods: Priced & Scheme, sharer: Levelled): number =>
  isSubsidised(goods) && earnsSubsidies(sharer) ? goodsSubsidy(goods, sharer) : 0

/** Without a level nobody earns a subsidy. */
export const earnsSubsidies = (viewer: Levelled): boolean => ratesOf(viewer).Commission2 > 0

/** A referrer earns the subsidy of a purchase; without one, a store manager earns that of his own. */
export const earnsOwnSubsidy = (viewer: Buyer, shareid = 0): boolean => {
  const referrer = shareid || viewer.shareid
  return earnsSubsidies(viewer) && (referrer ? referrer === viewer.Id : viewer.IsShop)
}

// -- what comes with it

export interface Gifts {
  /** Points vouchers (礼券), consumption funds (消费金) and green points (积分), booked with the payment. */
  vouchers: number
  funds: number
  points: number
  /** Green points for watching a video after the payment: as many as were paid, so the freight must be known. */
  videoPoints?: number
  /** Consumption subsidy (补贴), booked with the receipt. */
  subsidy: number
}

/** Green points for a package of the 柚商 scheme: joining with it brings more than buying another. */
const packagePoints = ({ Id, ProductPrice }: Offered, { IsJoin }: Buyer) =>
  IsJoin && Id !== MerchantShopGoods.android ? round2(times(10, ProductPrice)) : joiningPoints

const tripling: number[] = [...onTheFarm, GoodsKind.water]

function pointsOf(goods: Offered, viewer: Buyer, price: number, count: number): number {
  if (goods.IsJoin) return times(packagePoints(goods, viewer), count)
  // Agents get them on the price before their discount.
  if (goods.IsJoinFl) return round2(times(3, goods.ProductPrice, count))
  return tripling.includes(goods.Type ?? GoodsKind.ordinary) ? round2(times(3, price)) : 0
}

/** How a goods is bought; everything else is the usual: one piece, in money, without a referrer. */
export interface BuyingTerms {
  ism?: BuyMode
  count?: number
  /** The referrer, who earns the subsidy in the buyer's place. */
  shareid?: number
  /** Left out where the freight isn't shown. */
  parcel?: FreightTerms
}

export interface Offer extends Charge {
  unit: ModeTerms['unit']
  /** `undefined` while it can't be told. */
  freight?: number
  /** Selling points pay the freight along; with vouchers it stays to be paid in money. */
  freightUnit: ModeTerms['unit']
  /** What is left to pay when the order is placed, with the freight that is known; vouchers leave only that. */
  due: number
  gifts: Gifts
}

/** What is struck through beside the price: the merchant's market price, else what others pay; 0 where neither is higher. */
export const formerPrice = ({ MarketPrice = 0, IsJinPin }: Priced, { unit, price, full }: Offer): number =>
  [unit === '元' && !IsJinPin ? MarketPrice : 0, full].find((former) => former > price) ?? 0

export function offerOf(goods: Offered, viewer: Buyer, purchase: BuyingTerms = {}): Offer {
  const { ism = BuyMode.ordinary, count = 1, shareid = 0, parcel } = purchase
  const { unit, subsidises } = modeTerms[ism]
  const charge = chargeOf(goods, viewer, ism, count)
  const { price } = charge
  const freight = parcel && freightFor(goods, count, charge, parcel)
  const due = add(ism === BuyMode.vouchers ? 0 : price, freight ?? 0)
  const paidInMoney = unit === '元'
  const vouchers = goods.IsAliGoods && !goods.IsJoin ? price : times(goods.GiveMiaoSha ?? 0, count)
  return {
    ...charge,
    unit,
    freight,
    freightUnit: ism === BuyMode.vouchers ? '元' : unit,
    due,
    gifts: {
      vouchers: paidInMoney ? round2(vouchers) : 0,
      funds: paidInMoney ? round2(times(goods.GiveFrozen ?? 0, count)) : 0,
      points: paidInMoney ? pointsOf(goods, viewer, price, count) : 0,
      videoPoints: freight === undefined ? undefined : due,
      subsidy:
        subsidises && earnsOwnSubsidy(viewer, shareid) && hasSubsidy(goods)
          ? goodsSubsidy(goods, viewer, count)
          : 0,
    },
  }
}
