import { SearchSort, type WholesaleOffer } from '@/api/goodsLists'

type Order = (a: WholesaleOffer, b: WholesaleOffer) => number
const orders: Record<string, Order> = {
  [SearchSort.sales]: (a, b) => b.Sales - a.Sales,
  [SearchSort.priceRising]: (a, b) => a.ProductPrice - b.ProductPrice,
  [SearchSort.priceFalling]: (a, b) => b.ProductPrice - a.ProductPrice,
}

/**
 * Offers lead the list. They arrive unsorted, so in a sorted list they are merged into the
 * goods; those that sort after this page's last goods are `left` for the next pages.
 */
export function mix(offers: WholesaleOffer[], goods: WholesaleOffer[], SortId: string, isLast: boolean) {
  const order = orders[SortId]
  if (!order) return { shown: [...offers, ...goods], left: [] }
  const end = goods.at(-1)
  const isDue = (offer: WholesaleOffer) => isLast || (!!end && order(offer, end) <= 0)
  return {
    shown: [...goods, ...offers.filter(isDue)].sort(order),
    left: offers.filter((offer) => !isDue(offer)),
  }
}
