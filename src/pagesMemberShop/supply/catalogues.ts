// The two supply catalogues, and what the card of an offer shows in each.
import { BuyMode } from '@/api/goods'
import type { SupplyOffer } from '@/api/goodsLists'
import { platformId } from '@/api/knownMerchants'
import { amountText } from '@/rules/money'
import { chargeOf, type Buyer } from '@/rules/goods/offer'

type Merchant = Pick<Buyer, 'Id'> & { IsAdmin: boolean }

/**
 * Pairs of name and id, in that order. The first pair is the category a new offer list opens with,
 * and the names are sent to the server as search conditions, so reordering or rewording changes
 * requests and not just the display.
 */
export const topCategories = [
  ['女装', '119'],
  ['女鞋', '187'],
  ['男装', '222'],
  ['男鞋', '276'],
  ['内衣', '311'],
  ['母婴', '378'],
  ['手机', '458'],
  ['数码', '482'],
  ['家电', '543'],
  ['美妆', '603'],
  ['箱包', '652'],
  ['运动', '697'],
  ['户外', '743'],
  ['家装', '791'],
  ['家纺', '879'],
  ['百货', '951'],
  ['宠物', '999'],
  ['配饰', '1039'],
  ['食品', '1087'],
  ['生鲜', '1181'],
  ['汽车', '1246'],
  ['洗护', '1502'],
  ['乐器', '1569'],
] as const

/** What the imported goods costs. */
const goodsPrice = (offer: SupplyOffer, viewer: Buyer) =>
  amountText(chargeOf(offer, viewer, BuyMode.ordinary).price)

/**
 * The set compares the formatted texts and keeps their order: 3 and 4.5 give "3-4.5元", 3 and 3
 * give "3元".
 */
const rangeText = ({ minPrice, maxPrice }: SupplyOffer) =>
  `${[...new Set([minPrice, maxPrice].map(amountText))].join('-')}元`

export interface Catalogue {
  list: 'AliCallBack/GetAliIndexShopGoodsInfo' | 'AliCallBack/GetAliJingPinShopGoodsInfo'
  /** What it imports or updates becomes premium goods. */
  makesPremium: boolean
  /** The list ends at a reply with at most this `TotalPage`; longer ones end with a refusal. */
  endsAt: number
  price: (offer: SupplyOffer, viewer: Buyer) => string
  tags: (offer: SupplyOffer) => string[]
}

export const catalogues = {
  online: {
    list: 'AliCallBack/GetAliIndexShopGoodsInfo',
    makesPremium: false,
    endsAt: 0,
    // Without a GoodsId the bare cost is shown, the same for every viewer; with one, the price
    // depends on who is looking.
    price: (offer, viewer) => (offer.GoodsId ? goodsPrice(offer, viewer) : amountText(offer.CostPrice)),
    tags: ({ offerTags }) => offerTags ?? [],
  },
  premium: {
    list: 'AliCallBack/GetAliJingPinShopGoodsInfo',
    makesPremium: true,
    endsAt: 1,
    // Number() makes a missing price count like 0, and both fall back to the range.
    price: (offer, viewer) => (Number(offer.ProductPrice) ? goodsPrice(offer, viewer) : rangeText(offer)),
    tags: ({ serviceList }) => serviceList?.map(({ name }) => name) ?? [],
  },
} satisfies Record<string, Catalogue>

/** Nobody's offer, or the platform's goods outside the level-gated zones. */
export function canImport(offer: SupplyOffer, { IsAdmin }: Merchant): boolean {
  // Comes first, so an offer marked as added is never importable, even when it has no merchant.
  if (offer.IsAdd) return false
  const isGated = offer.IsJoin || offer.IsJoinZero || offer.IsVip || offer.IsJoinFl
  return !offer.MerchId || (offer.MerchId === platformId && !IsAdmin && !isGated)
}

/**
 * The order of checks decides: import wins over update, and an administrator's own goods get the
 * merchant's label, not the administrator's. Upgrading changes the label alone; the action stays
 * "update", so what the update does must come from makesPremium.
 */
export function offerButton({ makesPremium }: Catalogue, offer: SupplyOffer, viewer: Merchant) {
  const upgrades = makesPremium && !offer.IsJinPin
  if (canImport(offer, viewer)) return { action: 'import', label: '一键添加商品到店' } as const
  if (offer.MerchId === viewer.Id)
    return { action: 'update', label: upgrades ? '更新为精品商品' : '更新此款商品信息' } as const
  if (viewer.IsAdmin)
    return { action: 'update', label: upgrades ? '管理员更新为精品' : '管理员更新该商品' } as const
  return { action: 'view', label: '查看购买此商品' } as const
}
