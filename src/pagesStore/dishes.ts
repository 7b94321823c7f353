// Sums and texts of dishes, for the menu and the order page.
import { ServiceMode, type CartDish } from '@/api/catering'
import type { Typed } from '@/api/goodsSpecs'
import { readRecord } from '@/rules/json'
import { add, percentOf, round2, subtract, times } from '@/rules/money'
import { ratesOf, type Levelled, type Priced } from '@/rules/goods/offer'

/** A cart line with the name of its option; empty for a dish without options. `Total` is its stock, on the menu. */
export type ChosenDish = CartDish & { OptionName?: string; Total?: Typed }

export const descriptionOf = ({ Content }: Pick<CartDish, 'Content'>): string =>
  readRecord<{ content?: string }>(Content)?.content ?? ''

export const countOf = (lines: readonly CartDish[]): number => add(...lines.map(({ shopCount }) => shopCount))

/** Price and cost of all pieces. */
export function sumsOf(lines: readonly CartDish[]): Priced {
  const sum = (field: 'ProductPrice' | 'CostPrice') =>
    round2(add(...lines.map((line) => times(line[field], line.shopCount))))
  return { ProductPrice: sum('ProductPrice'), CostPrice: sum('CostPrice') }
}

/** A store manager's rebate at `rate` percent: of 15% of the price when delivered, else of the margin less 1%. */
export function rebate({ ProductPrice, CostPrice }: Priced, rate: number, mode: ServiceMode): number {
  const base =
    mode === ServiceMode.delivery
      ? percentOf(ProductPrice, 15)
      : subtract(ProductPrice, CostPrice, percentOf(ProductPrice, 1))
  return round2(percentOf(base, rate))
}

/** What a store manager with a level gets back; `undefined` where that is nothing. */
export function shownRebate(prices: Priced, viewer: Levelled, mode: ServiceMode): number | undefined {
  const amount = viewer.IsShop ? rebate(prices, ratesOf(viewer).Commission1, mode) : 0
  return amount > 0 ? amount : undefined
}
