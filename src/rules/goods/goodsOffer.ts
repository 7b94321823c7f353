// A goods as its page offers it, in all its options.
import { DispatchKind, type GoodsDetail } from '@/api/goods'
import type { FreightRule } from '../freight'
import {
  isSubsidised,
  offerOf,
  paysAgent,
  type Offer,
  type Offered,
  type Priced,
  type BuyingTerms,
  type Buyer,
  type FreightTerms,
} from './offer'
import { readOptions, type Option } from '../purchase'

/** A shared goods comes without its `child`; it then counts as one that pays agents. */
type Page = Pick<GoodsDetail, 'goods'> & { child?: Pick<GoodsDetail['child'], 'NocomMission'> }

/** The goods of a page in one of its options, or by itself where it has none. */
export function onPage({ goods, child }: Page, option?: Priced): Offered {
  const { NocomMission } = child ?? { NocomMission: 1 }
  const { ProductPrice, CostPrice, MarketPrice } = option ?? goods
  const paysBuyer = isSubsidised(goods) && paysAgent({ ...goods, NocomMission })
  return { ...goods, ProductPrice, CostPrice, MarketPrice, paysBuyer }
}

interface Choice {
  /** Missing where the goods has none of the options that it should have. */
  option?: Option
  offer: Offer
}

const cheapest = (choices: Choice[]) =>
  choices.reduce<Choice | undefined>(
    (low, next) => (low && low.offer.price <= next.offer.price ? low : next),
    undefined,
  )

export interface LowestOffer extends Choice {
  /** Other options cost more: "75起". */
  isFrom: boolean
}

/** The cheapest option, sold out or not: lists name its price, too. */
export function lowestOffer(page: Page, viewer: Buyer, purchase?: BuyingTerms): LowestOffer {
  const choices = readOptions(page.goods).map((option) => ({
    option,
    offer: offerOf(onPage(page, option), viewer, purchase),
  }))
  const lowest = cheapest(choices) ?? { offer: offerOf(onPage(page), viewer, purchase) }
  return { ...lowest, isFrom: choices.some(({ offer }) => offer.price > lowest.offer.price) }
}

/** How pieces of this weight are sent from the page. */
export const parcelOf = ({ freight: rule, region }: GoodsDetail, option?: Option): FreightTerms => ({
  rule,
  grams: option?.weight ?? 0,
  Province: region.province,
})

/** The fewest pieces that can be bought. */
export function smallestOrder(detail: GoodsDetail, viewer: Buyer): Offer {
  const { goods, ism, shareid } = detail
  const { option } = lowestOffer(detail, viewer, { ism })
  const parcel = parcelOf(detail, option)
  return offerOf(onPage(detail, option), viewer, { ism, shareid, count: goods.MinBuy || 1, parcel })
}

/** What the goods says of its freight; whether a template counts pieces or kilograms, only the checkout knows. */
export const ruleOnPage = ({ goods, child }: Pick<GoodsDetail, 'goods' | 'child'>): FreightRule => ({
  GoodsId: goods.Id,
  Type: child.DispatchType === DispatchKind.fixed && !goods.IsSendFree,
  DispatchPrice: child.DispatchPrice,
  IsSendFree: goods.IsSendFree,
  EnoughFree: child.Edmoney > 0 || goods.EnoughFree,
  EnoughOrder: child.Edmoney || goods.EnoughOrder,
  Ednum: child.Ednum,
  Areas: child.Areas ?? '',
})

/** "单品满2件包邮": what frees the goods of its freight. A fixed price is always due. */
export function freeFrom({
  goods,
  child,
  freight,
}: Pick<GoodsDetail, 'goods' | 'child' | 'freight'>): string[] {
  const { IsSendFree, EnoughFree, EnoughOrder } = goods
  const { Edmoney, Ednum } = child
  const cards: [holds: unknown, text: string][] = [
    [IsSendFree, '单品包邮'],
    [EnoughFree && EnoughOrder > 0, `全场满${EnoughOrder}元包邮`],
    [Edmoney, `本商品满${Edmoney}元包邮`],
    [Edmoney && Ednum, '或'],
    [Ednum, `单品满${Ednum}件包邮`],
  ]
  return freight.Type ? [] : cards.flatMap(([holds, text]) => (holds ? text : []))
}
