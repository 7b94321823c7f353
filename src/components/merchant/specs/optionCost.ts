// How the cost of one option behaves while its price and cost are typed.
import type { Typed } from '@/api/goodsSpecs'
import {
  cappedCostTyped,
  cappedPriceTyped,
  storePriceTyped,
  type PriceChange,
  type StoreGoodsPrices,
  type Seller,
} from '@/rules/goods/storeGoodsPrices'

interface OptionCost {
  editable: boolean
  priceTyped?: (prices: StoreGoodsPrices) => PriceChange
  /** A returned cost replaces the typed one. */
  costTyped?: (prices: StoreGoodsPrices) => PriceChange
  /** The toast for a cost that the option doesn't take. */
  refuses?: (cost: Typed) => string | undefined
}

/** Store goods, or with a `cap` in percent the selling centre's goods. */
export const followingCost = (seller: Seller, cap: number): OptionCost =>
  cap
    ? {
        editable: true,
        priceTyped: (prices) => cappedPriceTyped(prices, cap),
        costTyped: (prices) => cappedCostTyped(prices, cap),
      }
    : { editable: !!seller.IsJoin, priceTyped: (prices) => storePriceTyped(prices, seller) }

/**
 * Online goods: never below the stored cost, or the lower one that the option had when its page was `opened`, as a package of
 * the scheme sets it. Without a cost it takes any.
 */
export const risingCost = (stored: Typed = 0, opened: Typed = 0): OptionCost => ({
  editable: true,
  refuses: (cost) =>
    Number(cost) < Math.min(Number(stored), Number(opened)) ? '设置成本价不能低于初始成本,请重输' : undefined,
})
