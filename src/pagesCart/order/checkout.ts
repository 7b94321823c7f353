// The bill of a purchase. What the page shows and what the order carries both come from here.
import { BuyMode, vouchersPerYuan } from '@/api/goods'
import { freightOf, type FreightRule } from '@/rules/freight'
import { add, percentOf, round2, subtract, times } from '@/rules/money'
import { ratesOf, type Viewer } from '@/rules/price'
import type { Purchase, PurchaseLine, PurchaseShop } from '@/rules/purchase'
import { buyModes } from './buyModes'

/** What the sums depend on beside the goods. */
interface Terms {
  ism: BuyMode
  buyer: Viewer
  rules: FreightRule[]
  /** The destination; empty while no address is chosen. */
  Province: string
}

/** Amounts in yuan; `AllPrice` in vouchers where these pay. */
interface Sums {
  /** The goods before any discount. */
  AllPrice: number
  /** Member discount. */
  AllCostPrice: number
  /** Freight. */
  allTemple: number
  /** Subsidy that the purchase earns. */
  ButiePrice: number
  /** The most that consumption funds may pay. */
  frozenMoney: number
  /** What boutique goods add to their price; the shops' own parts of the order leave it out. */
  added: number
}

interface LineBill extends Sums {
  line: PurchaseLine
  /** Prices of one piece: as charged, and for members. */
  price: number
  memberPrice: number
  /** Selling points pay it at three times the member price. */
  isTripled: boolean
}

export interface ShopBill extends Sums {
  shop: PurchaseShop
  lines: LineBill[]
  /** Pieces. */
  AllTotal: number
  /** The goods after the discount. */
  AllProductPrice: number
}

export interface Bill extends Sums {
  shops: ShopBill[]
  /** To pay before consumption funds take their part. */
  AllPayPrice: number
}

/** The server writes some numbers as texts. */
const readLine = (line: PurchaseLine): PurchaseLine => ({
  ...line,
  Total: Number(line.Total),
  NewProductPrice: Number(line.NewProductPrice),
  NewCostPrice: Number(line.NewCostPrice),
  NewMarketPrice: Number(line.NewMarketPrice),
  NewWeight: Number(line.NewWeight),
  FrozenFree: Number(line.FrozenFree),
})

export function billLine(sent: PurchaseLine, terms: Terms, IsAliGoods: boolean): LineBill {
  const line = readLine(sent)
  const { NewProductPrice: P, NewCostPrice: C, NewMarketPrice: M, Total: count } = line
  const { ism, buyer, rules, Province } = terms
  const { discounts, subsidises } = buyModes[ism]
  const { Commission1, Commission2 } = ratesOf(buyer)

  const margin = subtract(P, C)
  const memberPrice = subtract(P, percentOf(margin, Commission1))
  const isTripled = ism === BuyMode.sellingPoints && !line.ism
  const isAdded = line.IsJinPin && !isTripled && ism !== BuyMode.vouchers
  const added = isAdded ? M : 0
  const price = isTripled
    ? times(3, memberPrice)
    : ism === BuyMode.vouchers
      ? times(vouchersPerYuan, P)
      : add(P, added)

  const isDiscounted = discounts && buyer.IsShop && !line.IsJoin
  const isSubsidised =
    subsidises && ![4, 5].includes(line.Type) && !line.IsJoin && !line.IsNineStatrs && !line.IsJoinZero
  const subsidy = add(percentOf(margin, Commission2), IsAliGoods ? times(0.2, C) : 0)
  const ButiePrice = isSubsidised ? round2(times(subsidy, count)) : 0
  const mayUseFunds = subsidises && !line.IsJoin
  const rule = rules.find(({ GoodsId }) => GoodsId === line.GoodsId)
  const parcel = { count, grams: times(line.NewWeight, count), worth: times(P, count) }

  return {
    line,
    price,
    memberPrice,
    isTripled,
    ButiePrice,
    AllPrice: round2(times(price, count)),
    AllCostPrice: isDiscounted ? round2(times(percentOf(margin, Commission1), count)) : 0,
    allTemple: rule ? round2(freightOf(rule, parcel, Province, isTripled ? 2 : 1)) : 0,
    frozenMoney: mayUseFunds
      ? round2(percentOf(subtract(times(memberPrice, count), ButiePrice), line.FrozenFree))
      : 0,
    added: round2(times(added, count)),
  }
}

function sumsOf(parts: Sums[]): Sums {
  const sum = (kind: keyof Sums) => add(...parts.map((part) => part[kind]))
  return {
    AllPrice: sum('AllPrice'),
    AllCostPrice: sum('AllCostPrice'),
    allTemple: sum('allTemple'),
    ButiePrice: sum('ButiePrice'),
    frozenMoney: sum('frozenMoney'),
    added: sum('added'),
  }
}

function billShop(shop: PurchaseShop, terms: Terms, IsAliGoods: boolean): ShopBill {
  const lines = shop.cartList.map((line) => billLine(line, terms, IsAliGoods))
  const sums = sumsOf(lines)
  return {
    shop,
    lines,
    ...sums,
    AllTotal: add(...lines.map(({ line }) => line.Total)),
    AllProductPrice: subtract(sums.AllPrice, sums.AllCostPrice),
  }
}

/** Shops without a chosen line are left out. */
export function billOf({ shopList, IsAliGoods }: Purchase, terms: Terms): Bill {
  const shops = shopList
    .filter(({ cartList }) => cartList.length)
    .map((shop) => billShop(shop, terms, !!IsAliGoods))
  const sums = sumsOf(shops)
  const { AllPrice, AllCostPrice, allTemple } = sums
  return { shops, ...sums, AllPayPrice: subtract(add(AllPrice, allTemple), AllCostPrice) }
}

/** What consumption funds can pay of an order; 0 where they aren't offered. */
export const fundsFor = ({ frozenMoney }: Bill, buyer: Viewer, Frozen_balance: number): number =>
  buyer.IsShop ? Math.max(0, Math.min(Frozen_balance, frozenMoney)) : 0

/** What is left to pay in money. */
export const amountDue = ({ allTemple, AllPayPrice }: Bill, ism: BuyMode, dikouPrice: number): number =>
  ism === BuyMode.vouchers ? allTemple : subtract(AllPayPrice, dikouPrice)
