// How the cost and the service fee of store goods and selling goods follow their price, and what a save demands.
import type { Flag } from '@/api/goods'
import type { Typed } from '@/api/goodsSpecs'
import type { Check } from '../checks'
import { percentOf, round2, subtract } from '../money'

/** `IsJoin`: a franchise member, who sets costs freely. `max_ratio`: the most percent that may be shared out. */
export interface Seller {
  IsJoin: Flag
  max_ratio: number
}

export interface StoreGoodsPrices {
  ProductPrice: Typed
  CostPrice: Typed
}

/** The fields that change, and a toast where the rule objects. */
export interface PriceChange {
  CostPrice?: Typed
  InCome?: number
  toast?: string
}

/** Percent of the price: the fee of an ordinary merchant, the least fee of a franchise member. */
const standardFee = 16
const franchiseFee = 2
/** Percent of the price that a selling goods may cost. */
export const sellingCostCap = 20
/** The least fee in yuan of a franchise goods, and of a 七曜创业 goods. */
const franchiseGoodsFee = 330
const startUpGoodsFee = 100

/** To the fen; an empty field is 0. */
const amount = (typed: Typed) => round2(Number(typed) || 0)
const share = (price: Typed, percent: number) => round2(percentOf(amount(price), percent))

export const serviceFee = ({ ProductPrice, CostPrice }: StoreGoodsPrices) =>
  subtract(amount(ProductPrice), amount(CostPrice))
export const costsMoreThanPrice = (prices: StoreGoodsPrices) => serviceFee(prices) < 0

/** The 84 % rule. No price in whole fen lands on half a fen, so the rest is always the rounded 16 %. */
export const standardCost = (price: Typed) => share(price, 100 - standardFee)
export const paysStandardFee = (prices: StoreGoodsPrices) =>
  serviceFee(prices) >= share(prices.ProductPrice, standardFee)

const withCost = (ProductPrice: Typed, CostPrice: Typed) => ({
  CostPrice,
  InCome: serviceFee({ ProductPrice, CostPrice }),
})

export function storePriceTyped({ ProductPrice }: StoreGoodsPrices, seller: Seller): PriceChange {
  if (!seller.IsJoin && seller.max_ratio < standardFee)
    return { CostPrice: 0, toast: `分账权限小于${standardFee}%，请先调整分账比例` }
  return withCost(ProductPrice, standardCost(ProductPrice))
}

const exceedsRatio = (prices: StoreGoodsPrices, { max_ratio }: Seller) =>
  amount(prices.CostPrice) < share(prices.ProductPrice, 100 - max_ratio)

export function storeCostTyped(prices: StoreGoodsPrices, seller: Seller): PriceChange {
  if (costsMoreThanPrice(prices)) return { toast: '成本高于零售价' }
  return { InCome: exceedsRatio(prices, seller) ? 0 : serviceFee(prices) }
}

/** What changes when the cost field loses focus. */
export const blurCostPrice = (prices: StoreGoodsPrices, seller: Seller): PriceChange =>
  exceedsRatio(prices, seller)
    ? { InCome: 0, toast: `分销总额不能超过${seller.max_ratio}%` }
    : { InCome: serviceFee(prices) }

export const cappedPriceTyped = ({ ProductPrice }: StoreGoodsPrices, cap: number): PriceChange =>
  withCost(ProductPrice, share(ProductPrice, cap))

const exceedsCap = (prices: StoreGoodsPrices, cap: number) =>
  amount(prices.CostPrice) > share(prices.ProductPrice, cap)

export const cappedCostTyped = (prices: StoreGoodsPrices, cap: number): PriceChange =>
  exceedsCap(prices, cap)
    ? { ...cappedPriceTyped(prices, cap), toast: `成本高于零售价${cap}%` }
    : { InCome: serviceFee(prices) }

const priceChecks = (prices: StoreGoodsPrices): Check[] => [
  [costsMoreThanPrice(prices), '成本价高于零售价格'],
  [amount(prices.ProductPrice) <= 0, '请输入商品价格'],
]

export function storePriceChecks(
  goods: StoreGoodsPrices & { IsJoin: Flag; IsNineStatrs: Flag },
  { IsJoin, max_ratio }: Seller,
): Check[] {
  const fee = serviceFee(goods)
  return [
    ...priceChecks(goods),
    [!IsJoin && !paysStandardFee(goods), `非加盟商佣金不得少于${standardFee}%`],
    [IsJoin && fee < share(goods.ProductPrice, franchiseFee), `成本不得低于${franchiseFee}%`],
    [IsJoin && !max_ratio, '联系客服开通分账权限'],
    [IsJoin && max_ratio < franchiseFee, `分账比例${franchiseFee}%以上`],
    [!IsJoin && max_ratio < standardFee, `分账比例${standardFee}%以上`],
    [goods.IsJoin && fee < franchiseGoodsFee, `加盟选购商品拨比少于${franchiseGoodsFee}元`],
    [goods.IsNineStatrs && fee < startUpGoodsFee, `七曜新零售商品价格请设置成${startUpGoodsFee}元以上`],
  ]
}

export const sellingPriceChecks = (prices: StoreGoodsPrices): Check[] => [
  ...priceChecks(prices),
  [exceedsCap(prices, sellingCostCap), `成本价超过${sellingCostCap}%零售价`],
]
