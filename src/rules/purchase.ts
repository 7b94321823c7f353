// What is bought, on its way from the goods page or the cart to the checkout.
import type { PurchaseLine, Shop } from '@/api/checkout'
import type { Flag, GoodsDetail, GoodsOption, ShopGoods, SpecItem } from '@/api/goods'
import { SchemeLevel } from '@/api/levels'
import { specKinds } from './goods/specKinds'
import { readList, readRecord } from './json'
import { add } from './money'

export type { PurchaseLine }

export interface CheckoutLine extends PurchaseLine {
  /** Of its line in the cart. */
  Id?: number
  /** Set where the app has looked it up for the cart; else the purchase tells it. */
  IsAliGoods?: Flag
}

export interface PurchaseShop extends Shop {
  cartList: CheckoutLine[]
}

/** Travels as JSON in the key `a` of the checkout. */
export interface Purchase {
  /** Comma lists of the same length: a goods, its count and its option. From the cart: all of its lines. */
  IdList: string
  BuyNumList: string
  OptionIdList: string
  Message: string
  UserId: number
  /** Who is credited with the order's subsidy; 0 for nobody. */
  shareid: number
  /** From the wholesale marketplace. */
  IsAliGoods?: Flag
  /** Shops without a chosen line have an empty `cartList`. */
  shopList: PurchaseShop[]
}

// -- options and the count

/** What can be bought of a goods: an option, or the goods itself where it has none. */
export interface Option {
  /** The chosen value of each spec kind; empty without options. */
  values: string[]
  /** The values as one text, by which the server knows the option. */
  paramsId: string
  /** The picture of a value; empty when none has one. */
  url: string
  ProductPrice: number
  CostPrice: number
  MarketPrice: number
  Stock: number
  /** Grams. */
  weight: number
}

export function readOptions(goods: ShopGoods): Option[] {
  if (goods.HasOption) return readList<GoodsOption[]>(goods.GoodsOption).flat().map(readOption)
  const { ProductPrice, CostPrice, MarketPrice, Total: Stock, ProductWeight: weight } = goods
  return [{ values: [], paramsId: '', url: '', ProductPrice, CostPrice, MarketPrice, Stock, weight }]
}

function readOption(cell: GoodsOption): Option {
  const items = [cell.params1Content, cell.params2Content].flatMap((text) => readRecord<SpecItem>(text) ?? [])
  return {
    values: items.map(({ content }) => content),
    paramsId: cell.paramsId,
    url: items.findLast(({ url }) => url)?.url ?? '',
    ProductPrice: Number(cell.ProductPrice) || 0,
    CostPrice: Number(cell.CostPrice) || 0,
    MarketPrice: Number(cell.MarketPrice) || 0,
    Stock: Number(cell.Stock) || 0,
    weight: Number(cell.weight) || 0,
  }
}

/** `undefined` when the shop doesn't sell this combination. */
export const findOption = (options: Option[], values: string[]): Option | undefined =>
  options.find((option) => option.values.join('\n') === values.join('\n'))

/** There are enough pieces for the smallest order. */
export const isAvailable = ({ MinBuy }: Pick<ShopGoods, 'MinBuy'>, option: Option | undefined): boolean =>
  (option?.Stock ?? 0) >= (MinBuy || 1)

interface CountLimits {
  least: number
  /** When it is below `least` the goods can't be bought now; `tooMany` is the reason. */
  most: number
  tooMany: string
}

export function countLimits(
  { goods, CartNum, CanBuy }: Pick<GoodsDetail, 'goods' | 'CartNum' | 'CanBuy'>,
  option: Option | undefined,
): CountLimits {
  const { MaxBuy, UserMaxBuy, Unit, HasOption } = goods
  const least = Math.max(1, goods.MinBuy)
  const stock = option?.Stock ?? 0
  const left = Math.max(0, MaxBuy - CartNum)
  const caps: [most: number, text: string][] = [[stock, stockText(stock, !!HasOption, Unit)]]
  if (MaxBuy > 0) {
    const inCart = left < least ? `，购物车已有${CartNum}${Unit}` : ''
    caps.push([left, `每人限购${inCart ? MaxBuy : left}${Unit}${inCart}`])
  }
  if (UserMaxBuy > 0) caps.push([Math.max(0, UserMaxBuy - CanBuy), `会员总限购${UserMaxBuy}${Unit}`])
  const most = Math.min(...caps.map(([cap]) => cap))
  return { least, most, tooMany: caps.find(([cap]) => cap === most)![1] }
}

function stockText(stock: number, hasOptions: boolean, Unit: string): string {
  if (stock > 0) return hasOptions ? `规格库存不足${stock}${Unit}` : `库存仅剩${stock}${Unit}`
  return hasOptions ? '该规格商品无库存，请选择其他规格' : '该商品已经暂无库存'
}

/** Clamps the wanted count to the limits. */
export const holdCount = (wanted: number, { least, most }: Pick<CountLimits, 'least' | 'most'>): number =>
  Math.max(least, Math.min(most, wanted))

// -- the record

/** The chosen options as the cart and the order keep them. */
export function optionJson({ goods, specs }: Pick<GoodsDetail, 'goods' | 'specs'>, { values }: Option) {
  if (!goods.HasOption) return '{}'
  const [title1 = '', title2 = ''] = specKinds(goods).map(({ title }) => title)
  const [content1 = '', content2 = ''] = values
  return JSON.stringify(specs.length ? { content1, content2, title1, title2 } : { content1, title1 })
}

export function purchaseLine(
  detail: Pick<GoodsDetail, 'goods' | 'child' | 'specs'>,
  option: Option,
  Total: number,
): PurchaseLine {
  const { goods, child } = detail
  const { Id, GoodsType, MerchId, Title, Thumb, Type, FrozenFree, ism } = goods
  const { IsJinPin, IsJoin, IsJoinZero, IsNineStatrs, IsRecommend } = goods
  return {
    GoodsId: Id,
    GoodsType,
    MerchId,
    Title,
    Thumb,
    Type,
    FrozenFree,
    ism,
    Total,
    IsJinPin,
    IsJoin,
    IsJoinZero,
    IsNineStatrs,
    IsRecommend,
    NocomMission: child.NocomMission,
    OptionId: option.paramsId,
    OptionJson: optionJson(detail, option),
    NewProductPrice: option.ProductPrice,
    NewCostPrice: option.CostPrice,
    NewMarketPrice: option.MarketPrice,
    NewWeight: option.weight,
  }
}

/** One goods, bought from its page. */
export function goodsPurchase(detail: GoodsDetail, option: Option, Total: number, UserId: number): Purchase {
  const { goods } = detail
  const line = {
    ...purchaseLine(detail, option, Total),
    AllTotal: option.Stock,
    Maxbuy: goods.MaxBuy,
    Minbuy: goods.MinBuy,
    JoinPrice: detail.JoinPrice,
    PingUserId: 0,
    PingOrderSn: '',
  }
  const { MerchId, ShopLogo, ShopName, MerchType } = goods
  return {
    ...lists([line]),
    UserId,
    shareid: detail.shareid,
    IsAliGoods: goods.IsAliGoods,
    shopList: [{ MerchId, ShopLogo, ShopName, MerchType, cartList: [line] }],
  }
}

/** The selected lines of a cart, under their shops. */
export function cartPurchase(
  lines: (CheckoutLine & { Selected: Flag })[],
  shops: Shop[],
  UserId: number,
  shareid: number,
): Purchase {
  const selected = lines.filter(({ Selected }) => Selected)
  return {
    ...lists(lines),
    UserId,
    shareid,
    shopList: shops.map((shop) => ({
      ...shop,
      cartList: selected.filter(({ MerchId }) => MerchId === shop.MerchId),
    })),
  }
}

const lists = (lines: PurchaseLine[]) => ({
  IdList: lines.map(({ GoodsId }) => GoodsId).join(),
  BuyNumList: lines.map(({ Total }) => Total).join(),
  OptionIdList: lines.map(({ OptionId }) => OptionId).join(),
  Message: '',
})

/** Percent off for a member of the merchant's scheme who buys the package of a level. */
export function joinDiscount(
  levels: readonly { Level: number; Commission1: number; Commission2: number }[],
  JoinLevel: number,
): number {
  const level = levels.findLast(({ Level }) => Level === JoinLevel)
  if (!level) return 0
  return level.Level === SchemeLevel.leader || level.Level === SchemeLevel.repurchase
    ? add(level.Commission1, level.Commission2)
    : level.Commission2
}
