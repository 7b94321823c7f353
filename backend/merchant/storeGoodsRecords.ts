// Goods of stores and of the selling centre, and the merchants' own categories for goods of every kind.
import { GoodsFamily, unlimitedStock } from '@/api/storeGoods'
import type { User } from '../account/userRecords'
import type { Db } from '../core/db'

/** What a category sorts. */
export type Shelf = GoodsFamily | 'online'

interface ShopCategory {
  Id: number
  MerchId: number
  shelf: Shelf
  CateName: string
  /** 1: shown to customers. */
  Status: number
  DisplayOrder: number
  ParentId: number
  CategoryImg: string
}

/** The fields that a save writes, with their defaults. They are documented on `CashierGoods`. */
export const noStoreGoods = {
  Title: '',
  image: '',
  CategoryId: 0,
  CellgoryId: 0,
  Content: '{"addImageList":[],"content":""}',
  ProductPrice: 0,
  CostPrice: 0,
  InCome: 0,
  NinePrice: 0,
  PackingCharges: 0,
  Height: 0,
  Total: Number(unlimitedStock),
  GoodsSn: '',
  ProductSn: '',
  DisplayOrder: 0,
  HasOption: 0,
  ShopGoodsSpec: '[]',
  GoodsOption: '[]',
  Status: 1,
  NocomMission: 1,
  Cash: 0,
  Invoice: 0,
  IsVip: 0,
  IsJoin: 0,
  IsNineStatrs: 0,
  IsNew: 0,
  IsSign: 0,
  IsHot: 0,
  IsRecommand: 0,
  Parcel: 1,
  ShopSales: 0,
  GroupStartTime: '',
  GroupEndTime: '',
  MealContent: '',
  ShopNotice: '',
  BuyLevels: '[]',
}

export type StoreGoods = typeof noStoreGoods & {
  Id: number
  MerchId: number
  IsCell: GoodsFamily
  Sales: number
}

export const storeGoodsTables = () => ({
  storeGoods: [] as StoreGoods[],
  shopCategories: [] as ShopCategory[],
})

/** A store manager has an online shop without being a merchant, and so has whoever has named one. */
export const hasOnlineShop = ({ IsBusiness, IsShop, ShopName }: User): boolean =>
  IsBusiness || IsShop || !!ShopName

/** The higher sort number comes first. */
const inOrder = <T extends { DisplayOrder: number }>(rows: T[]) =>
  rows.sort((a, b) => b.DisplayOrder - a.DisplayOrder)

/** In display order, the hidden ones too. */
export const categoriesOf = (db: Db, MerchId: number, shelf: Shelf): ShopCategory[] =>
  inOrder(db.shopCategories.filter((category) => category.MerchId === MerchId && category.shelf === shelf))

/** In display order, those off sale too. */
export const storeGoodsOf = (
  db: Db,
  MerchId: number,
  IsCell: GoodsFamily = GoodsFamily.store,
): StoreGoods[] =>
  inOrder(db.storeGoods.filter((goods) => goods.MerchId === MerchId && goods.IsCell === IsCell))
