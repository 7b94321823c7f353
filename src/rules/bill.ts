// The bill of a purchase. What cart and checkout show and what the order carries both come from here.
import { BuyMode } from '@/api/goods'
import type { FreightRule } from './freight'
import { add, percentOf, round2, subtract, times } from './money'
import {
  chargeOf,
  earnsOwnSubsidy,
  freightFor,
  isSubsidised,
  modeTerms,
  paysAgent,
  goodsSubsidy,
  type Charge,
  type Levelled,
  type Buyer,
} from './goods/offer'
import type { CheckoutLine, Purchase, PurchaseLine, PurchaseShop } from './purchase'

/** What the sums depend on beside the goods. */
interface Terms {
  ism: BuyMode
  buyer: Buyer
  rules: FreightRule[]
  /** The destination; empty while no address is chosen. */
  Province: string
}

/** Amounts in the mode's unit. */
interface Sums {
  /** The goods before any discount. */
  AllPrice: number
  /** Member discount. */
  AllCostPrice: number
  /** Freight. */
  allTemple: number
  /** Subsidy of the purchase, whoever earns it. */
  ButiePrice: number
  /** What of it the buyer earns. */
  ownSubsidy: number
  /** The most that consumption funds may pay. */
  frozenMoney: number
  /** What boutique goods add to their price; the shops' own parts of the order leave it out. */
  added: number
}

export interface LineBill extends Sums, Pick<Charge, 'each' | 'memberPrice' | 'discount' | 'isTripled'> {
  line: PurchaseLine
  /** Who earns its subsidy; 0 is nobody. */
  agent: number
  /** Its freight can't be told without the destination. */
  needsAddress: boolean
}

export interface ShopBill extends Sums {
  shop: PurchaseShop
  lines: LineBill[]
  /** Pieces. */
  AllTotal: number
  /** The goods after the discount. */
  AllProductPrice: number
  needsAddress: boolean
}

export interface Bill extends Sums {
  shops: ShopBill[]
  /** To pay before consumption funds take their part. */
  AllPayPrice: number
  /** The freight of some goods depends on the destination, and isn't counted yet. */
  needsAddress: boolean
}

/** The server writes some numbers as texts. */
const readLine = (line: CheckoutLine): CheckoutLine => ({
  ...line,
  Total: Number(line.Total),
  NewProductPrice: Number(line.NewProductPrice),
  NewCostPrice: Number(line.NewCostPrice),
  NewMarketPrice: Number(line.NewMarketPrice),
  NewWeight: Number(line.NewWeight),
  FrozenFree: Number(line.FrozenFree),
})

function billLine(line: CheckoutLine, agent: number, isOwn: boolean, terms: Terms): LineBill {
  const { NewProductPrice: ProductPrice, NewCostPrice: CostPrice, NewMarketPrice, Total: count } = line
  const { ism, buyer, rules, Province } = terms
  const { subsidises } = modeTerms[ism]
  const goods = { ...line, ProductPrice, CostPrice, MarketPrice: NewMarketPrice }
  const charge = chargeOf(goods, buyer, ism, count)
  const { each, memberPrice, discount, isTripled, full, saved } = charge
  const isAdded = line.IsJinPin && !isTripled && ism !== BuyMode.vouchers
  const ButiePrice = subsidises && isSubsidised(line) ? goodsSubsidy(goods, buyer, count) : 0
  const mayUseFunds = subsidises && !line.IsJoin
  const rule = rules.find(({ GoodsId }) => GoodsId === line.GoodsId)
  const freight = rule ? freightFor(goods, count, charge, { rule, grams: line.NewWeight, Province }) : 0

  return {
    line,
    agent,
    each,
    memberPrice,
    discount,
    isTripled,
    AllPrice: full,
    AllCostPrice: saved,
    allTemple: freight ?? 0,
    needsAddress: freight === undefined,
    ButiePrice,
    ownSubsidy: isOwn ? ButiePrice : 0,
    frozenMoney: mayUseFunds
      ? round2(percentOf(subtract(times(memberPrice, count), ButiePrice), line.FrozenFree))
      : 0,
    added: isAdded ? round2(times(NewMarketPrice, count)) : 0,
  }
}

function sumsOf(parts: Sums[]): Sums {
  const sum = (kind: keyof Sums) => add(...parts.map((part) => part[kind]))
  return {
    AllPrice: sum('AllPrice'),
    AllCostPrice: sum('AllCostPrice'),
    allTemple: sum('allTemple'),
    ButiePrice: sum('ButiePrice'),
    ownSubsidy: sum('ownSubsidy'),
    frozenMoney: sum('frozenMoney'),
    added: sum('added'),
  }
}

/** Shops without a chosen line are left out. */
export function billOf(
  { shopList, shareid, IsAliGoods }: Pick<Purchase, 'shopList' | 'shareid' | 'IsAliGoods'>,
  terms: Terms,
): Bill {
  let agent = shareid || (terms.buyer.AgentThreeLevel?.AgentId1 ?? 0)
  let isOwn = earnsOwnSubsidy(terms.buyer, shareid)
  function bill(sent: CheckoutLine): LineBill {
    const line = { IsAliGoods, ...readLine(sent) }
    // From the first line on that pays no agent, the rest of the order pays none either, only a referrer.
    if (!shareid && !paysAgent(line)) [agent, isOwn] = [0, false]
    return billLine(line, agent, isOwn, terms)
  }

  const shops = shopList
    .filter(({ cartList }) => cartList.length)
    .map((shop): ShopBill => {
      const lines = shop.cartList.map(bill)
      const sums = sumsOf(lines)
      const AllTotal = add(...lines.map(({ line }) => line.Total))
      const AllProductPrice = subtract(sums.AllPrice, sums.AllCostPrice)
      return {
        shop,
        lines,
        ...sums,
        AllTotal,
        AllProductPrice,
        needsAddress: lines.some((line) => line.needsAddress),
      }
    })
  const sums = sumsOf(shops)
  const { AllPrice, AllCostPrice, allTemple } = sums
  const AllPayPrice = subtract(add(AllPrice, allTemple), AllCostPrice)
  const needsAddress = shops.some((shop) => shop.needsAddress)
  return { shops, ...sums, AllPayPrice, needsAddress }
}

/** One line by itself, as the cart shows it. */
export const lineBill = (line: PurchaseLine, shareid: number, terms: Terms): LineBill =>
  billOf(
    { shareid, shopList: [{ MerchId: line.MerchId, ShopLogo: '', ShopName: '', cartList: [line] }] },
    terms,
  ).shops[0]!.lines[0]!

/** What consumption funds can pay of an order; 0 where they aren't offered. */
export const fundsFor = ({ frozenMoney }: Bill, buyer: Levelled, Frozen_balance: number): number =>
  buyer.IsShop ? Math.max(0, Math.min(Frozen_balance, frozenMoney)) : 0

/** What is left to pay: vouchers leave the freight. */
export const amountDue = ({ allTemple, AllPayPrice }: Bill, ism: BuyMode, dikouPrice: number): number =>
  ism === BuyMode.vouchers ? allTemple : subtract(AllPayPrice, dikouPrice)
