// Goods lists: the card, the sort orders, and which goods belong to which list.
import { GoodsStatus, reviewPassed } from '@/api/goods'
import { FeedType, GoodsSort, ListKind, SearchSort } from '@/api/goodsLists'
import { defaultMerchId } from '@/api/knownMerchants'
import { longShelf } from './categories'
import type { Db } from '../core/db'
import { number, text, type Fields } from '../core/fields'
import { longShelfGoods } from './longShelf'
import { fixedIds } from './startShelves'
import { isSubsidised, type Goods } from './goodsRecords'
import { page } from '../core/topic'

/** A store manager with a level earns a subsidy by buying it. */
const paysBuyer = (goods: Goods) => isSubsidised(goods) && !goods.IsRecommend && !!goods.child.NocomMission

export const card = (goods: Goods) => ({
  Id: goods.Id,
  MerchId: goods.MerchId,
  Title: goods.Title,
  ShortTitle: goods.ShortTitle,
  Thumb: goods.Thumb,
  ProductPrice: goods.ProductPrice,
  CostPrice: goods.CostPrice,
  MarketPrice: goods.MarketPrice,
  Sales: goods.Sales,
  Total: goods.Total,
  Unit: goods.Unit,
  IsHot: goods.IsHot,
  JinPin: goods.IsRecommend,
  IsNew: goods.IsNew,
  IsSendFree: goods.IsSendFree,
  IsVip: goods.IsVip,
  IsJinPin: goods.IsJinPin,
  IsAliGoods: goods.IsAliGoods,
  IsJoin: goods.IsJoin,
  IsJoinFl: goods.IsJoinFl,
  JoinLevel: goods.JoinLevel,
  GiveMiaoSha: goods.GiveMiaoSha,
  GiveFrozen: goods.GiveFrozen,
  FrozenFree: goods.FrozenFree,
  ism: goods.ism,
  GetM: paysBuyer(goods) ? 1 : 0,
})

type Order = (a: Goods, b: Goods) => number
const newest: Order = (a, b) =>
  a.CreateTime < b.CreateTime ? 1 : a.CreateTime > b.CreateTime ? -1 : b.Id - a.Id
const bestSold: Order = (a, b) => b.Sales - a.Sales
const cheapest: Order = (a, b) => a.ProductPrice - b.ProductPrice
const dearest: Order = (a, b) => b.ProductPrice - a.ProductPrice
const asArranged: Order = (a, b) => b.DisplayOrder - a.DisplayOrder

/** `SortId` of the feeds and lists; searches have their own. */
const listOrders: Record<number, Order> = {
  [GoodsSort.newest]: newest,
  [GoodsSort.priceRising]: cheapest,
  [GoodsSort.priceFalling]: dearest,
  [GoodsSort.sales]: bestSold,
}
export const searchOrders: Record<number, Order> = {
  [SearchSort.popular]: bestSold,
  [SearchSort.sales]: bestSold,
  [SearchSort.priceRising]: cheapest,
  [SearchSort.priceFalling]: dearest,
}

/** A merchant's zone begins with its packages. */
export const zoneOrders: Record<number, Order> = {
  [GoodsSort.newest]: (a, b) => b.IsJoin - a.IsJoin || newest(a, b),
}

/** One page of `goods` as cards, in the order that `SortId` asks for. */
export function cards(goods: Goods[], request: Fields, orders = listOrders) {
  const sorted = [...goods].sort(orders[number(request.SortId)] ?? asArranged)
  const { rows, TotalPage } = page(sorted, request)
  return { ShopGoodsInfo: rows.map(card), TotalPage }
}

export const isOnSale = ({ Status, IsChecked }: Goods) =>
  Status === GoodsStatus.onSale && IsChecked === reviewPassed

/** What a search and the merchant's own pages find. */
export const findable = (db: Db) =>
  db.goods.filter((goods) => isOnSale(goods) && !fixedIds.includes(goods.Id))

/** What the platform's mall shows: goods in one of its categories. */
export const listed = (db: Db) => findable(db).filter(({ Pcate }) => Pcate > 0)

/** Whose goods of this kind a merchant's zone offers: without any of its own, the default shop's. */
export const offeringMerchant = (db: Db, MerchId: number, isKind = (_goods: Goods) => true): number =>
  findable(db).some((goods) => goods.MerchId === MerchId && isKind(goods)) ? MerchId : defaultMerchId

export function matches({ Title, KeyWords, Id }: Goods, condition: string): boolean {
  const words = condition.toLowerCase().split(/[\s,，]+/)
  const content = `${Title} ${KeyWords} ${Id}`.toLowerCase()
  return words.some((word) => content.includes(word))
}

/** The lists of `GetMiniIndexShopGoodsInfo` by `Type`. */
export function feed(db: Db, request: Fields): Goods[] {
  const category = number(request.TCcates) || number(request.Pcate)
  if (category === longShelf) return longShelfGoods()
  const Type = text(request.Type)
  const asked = number(request.MerchId)
  const MerchId = Type === FeedType.zone ? offeringMerchant(db, asked) : asked
  const goods = Type === FeedType.mall ? listed(db) : findable(db).filter((one) => one.MerchId === MerchId)
  return goods.filter(
    ({ Pcate, Ccate, ThridCcates }) => category <= 0 || [Pcate, Ccate, ThridCcates].includes(category),
  )
}

const inCategories =
  (...ids: number[]) =>
  ({ Pcate }: Goods) =>
    ids.includes(Pcate)

/** The filters of `GetShopGoodsInfo` by `Type`; numbered kinds come only from links. Any other lists all. */
const goodsKinds: Record<number, (goods: Goods) => boolean> = {
  [ListKind.greenPackages]: ({ IsJoin, JoinLevel }) => !!IsJoin && JoinLevel === 1,
  6: ({ IsJoin, JoinLevel }) => !!IsJoin && JoinLevel > 1,
  7: inCategories(1087, 1181, 1502),
  [ListKind.newcomers]: ({ IsJoin, ProductPrice }) => !IsJoin && ProductPrice < 100,
  [ListKind.brands]: ({ IsJoin, IsJoinFl }) => !IsJoin && !IsJoinFl,
  [ListKind.members]: ({ IsVip }) => !!IsVip,
  12: ({ IsAliGoods }) => IsAliGoods,
  [ListKind.cartIdeas]: inCategories(119, 187, 603, 311, 1039),
  14: inCategories(311),
  19: inCategories(222, 276),
  20: ({ ism }) => !!ism,
  [ListKind.sellingTopUp]: ({ GiveFrozen }) => GiveFrozen > 0,
  24: ({ IsHot, IsRecommend }) => !!IsHot || !!IsRecommend,
  26: ({ IsSendFree }) => !!IsSendFree,
  27: ({ MarketPrice, ProductPrice }) => MarketPrice > ProductPrice,
  28: ({ IsVip }) => !!IsVip,
  29: ({ GiveMiaoSha }) => GiveMiaoSha > 0,
}

export function ofKind(db: Db, request: Fields): Goods[] {
  const isKind = goodsKinds[number(request.Type)] ?? (() => true)
  const category = number(request.CatesId)
  const condition = text(request.Condition)
  return listed(db).filter(
    (goods) =>
      isKind(goods) &&
      (!category || [goods.Pcate, goods.Ccate].includes(category)) &&
      (!condition || matches(goods, condition)),
  )
}
