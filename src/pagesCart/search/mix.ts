import type { FoundGoods } from './offers'

type Order = (a: FoundGoods, b: FoundGoods) => number
const orders: Record<string, Order> = {
  2: (a, b) => b.Sales - a.Sales,
  3: (a, b) => a.ProductPrice - b.ProductPrice,
  4: (a, b) => b.ProductPrice - a.ProductPrice,
}

/**
 * Offers lead the list. They come in no order, so in a sorted list each takes its place among the
 * goods; those behind the last one are `left` for the next pages.
 */
export function mix(offers: FoundGoods[], goods: FoundGoods[], SortId: string, isLast: boolean) {
  const order = orders[SortId]
  if (!order) return { shown: [...offers, ...goods], left: [] }
  const end = goods.at(-1)
  const isDue = (offer: FoundGoods) => isLast || (!!end && order(offer, end) <= 0)
  return {
    shown: [...goods, ...offers.filter(isDue)].sort(order),
    left: offers.filter((offer) => !isDue(offer)),
  }
}
