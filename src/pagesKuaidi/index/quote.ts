// From a carrier's quote to what the user pays.
import type { CarrierQuote } from '@/api/parcels'
import { add, round2, subtract, times } from '@/rules/money'

const markup = 0.2
/** Yuan of member benefit that make one egg. */
const eggPrice = 0.7
export const premiumRate = 0.007

type Quote = Pick<CarrierQuote, 'totalFreight' | 'priceMore' | 'originalPrice'>

export interface Parcel {
  weight: number
  packageCount: number
}

const markedUp = (amount: number, packageCount = 1) => round2(times(amount, add(1, markup), packageCount))

/** For one package: a share of the markup on the freight, and one on each kilogram after the first. */
function memberBenefit({ totalFreight, priceMore }: Quote, weight: number, isFirstOrder: boolean): number {
  const furtherMarkup = times(subtract(weight, 1), priceMore, markup)
  if (isFirstOrder) return add(0.1, times(furtherMarkup, 0.2))
  const share = times(totalFreight, markup, 0.7)
  return add(round2(share) >= eggPrice ? eggPrice : share, times(furtherMarkup, 0.3))
}

/** The amounts of all packages, in yuan. */
export function priceQuote(quote: Quote, { weight, packageCount }: Parcel, isFirstOrder: boolean) {
  const cost = times(quote.totalFreight, packageCount)
  const freight = markedUp(cost)
  const VipPrice = round2(times(memberBenefit(quote, weight, isFirstOrder), packageCount))
  return {
    freight,
    /** What the discounts are taken off; never less than they leave. */
    listPrice: Math.max(freight, round2(times(quote.originalPrice, packageCount))),
    firstOrderDiscount: isFirstOrder ? round2(times(cost, markup, 0.8)) : 0,
    eggs: Math.floor(times(VipPrice, 100) / times(eggPrice, 100)),
    Costprice: round2(cost),
    Markuprice: round2(times(cost, markup)),
    priceMore: markedUp(quote.priceMore, packageCount),
    VipPrice,
  }
}

export type Amounts = ReturnType<typeof priceQuote>

export const noAmounts: Amounts = {
  freight: 0,
  listPrice: 0,
  firstOrderDiscount: 0,
  eggs: 0,
  Costprice: 0,
  Markuprice: 0,
  priceMore: 0,
  VipPrice: 0,
}

/** The member benefit comes back as a subsidy and in eggs, so it is not taken off. */
export const totalOf = ({ freight, firstOrderDiscount }: Amounts, premium: number) =>
  add(subtract(freight, firstOrderDiscount), premium)

/** What a parcel costs once its subsidy has come back. */
export const memberPrice = (amounts: Amounts) => subtract(totalOf(amounts, 0), amounts.VipPrice)

/** Whole yuan. */
export const premiumFor = (declaredValue: number) => Math.round(times(declaredValue, premiumRate))
