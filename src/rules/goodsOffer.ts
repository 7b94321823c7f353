// A goods as its page offers it, in all its options.
import { DispatchKind, type GoodsDetail } from '@/api/goods'
import type { FreightRule } from './freight'
import {
  isSubsidised,
  offerOf,
  paysAgent,
  type Offer,
  type Offered,
  type Priced,
  type BuyingTerms,
  type Buyer,
} from './offer'
import { readOptions } from './purchase'

/** A shared goods comes without its `child`; it then counts as one that pays agents. */
type Page = Pick<GoodsDetail, 'goods'> & { child?: Pick<GoodsDetail['child'], 'NocomMission'> }

/** The goods of a page in one of its options, or by itself where it has none. */
export function onPage({ goods, child }: Page, option?: Priced): Offered {
  const { NocomMission } = child ?? { NocomMission: 1 }
  const { ProductPrice, CostPrice, MarketPrice } = option ?? goods
  const GetM = isSubsidised(goods) && paysAgent({ ...goods, NocomMission })
  return { ...goods, ProductPrice, CostPrice, MarketPrice, GetM }
}

/** The cheapest option that can be bought; `isFrom` when others cost more: "75起". */
export function lowestOffer(
  page: Page,
  viewer: Buyer,
  purchase?: BuyingTerms,
): { offer: Offer; isFrom: boolean } {
  const options = readOptions(page.goods)
  const inStock = options.filter(({ Stock }) => Stock > 0)
  const offers = (inStock.length ? inStock : options).map((option) =>
    offerOf(onPage(page, option), viewer, purchase),
  )
  const offer = offers.reduce(
    (low, next) => (next.price < low.price ? next : low),
    offers[0] ?? offerOf(onPage(page), viewer, purchase),
  )
  return { offer, isFrom: offers.some(({ price }) => price > offer.price) }
}

/** For visitors, whom the checkout's own rule isn't told. It may count kilograms where this counts pieces. */
export const ruleOnPage = ({ goods, child }: Pick<GoodsDetail, 'goods' | 'child'>): FreightRule => ({
  GoodsId: goods.Id,
  Type: child.DispatchType === DispatchKind.fixed && !goods.IsSendFree,
  DispatchPrice: child.DispatchPrice,
  IsSendFree: goods.IsSendFree,
  EnoughFree: child.Edmoney > 0 || goods.EnoughFree,
  EnoughOrder: child.Edmoney || goods.EnoughOrder,
  Ednum: child.Ednum,
  CalculateType: true,
  Areas: child.Areas ?? '',
})
