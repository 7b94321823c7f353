// A merchant keeps store goods, selling goods, and the categories for goods of every kind.
import { GoodsStatus } from '@/api/goods'
import { CashierDeletion, CashierList, fixedIds, GoodsFamily } from '@/api/storeGoods'
import type { User } from '../account/userRecords'
import { add, byId, type Db } from '../core/db'
import { flag, number, outgoing, text, type Fields } from '../core/fields'
import { noResult, refuse, type Topic } from '../core/topic'
import { startStoreGoods } from './startStoreGoods'
import { categoriesOf, hasOnlineShop, noStoreGoods, storeGoodsOf, type Shelf } from './storeGoodsRecords'

/**
 * Gives one of the two store families and never 'online', so callers that mean the online shelf
 * name it themselves.
 */
const familyOf = (IsCell: unknown) => (flag(IsCell) ? GoodsFamily.selling : GoodsFamily.store)

/** A fixed category, which also lists the goods that have none. */
const allGoods = { Id: -1, CateName: '全部商品', Status: 1, DisplayOrder: 0, ParentId: 0, CategoryImg: '' }

/**
 * Decides whether a user may work with a shelf at all; whose rows he may touch is checked in
 * `owned`. An admin passes every shelf, and the selling shelf is open to admins alone. The store
 * shelf needs a store that is already registered to the user.
 */
function checkShelf(db: Db, user: User, shelf: Shelf) {
  if (user.IsAdmin) return
  if (shelf === GoodsFamily.selling) refuse('此商铺不对外开放')
  if (shelf === 'online' && !hasOnlineShop(user)) refuse('请先开通商家')
  if (shelf === GoodsFamily.store && !db.stores.some(({ MerchId }) => MerchId === user.Id))
    refuse('请先完善门店信息')
}

/**
 * Returns the row once it exists and belongs to the user or the user is an admin. The row comes
 * back without `undefined` in its type, so callers can use it directly.
 */
function owned<Row extends { MerchId: number }>(user: User, row: Row | undefined, name: string): Row {
  if (!row) refuse(`${name}不存在或已删除`)
  if (row.MerchId !== user.Id && !user.IsAdmin) refuse(`您没有权限处理该${name}`)
  return row
}

/**
 * A category of another shelf counts as missing. An id from the online shelf thus can't be edited
 * or chosen through the store endpoints, even by its owner.
 */
function ownCategory(db: Db, user: User, shelf: Shelf, Id: unknown) {
  const category = byId(db.shopCategories, number(Id))
  return owned(user, category?.shelf === shelf ? category : undefined, '分类')
}

/**
 * The same rule as for categories: goods of the other family are reported as not found.
 */
function ownGoods(db: Db, user: User, IsCell: GoodsFamily, Id: unknown) {
  const goods = byId(db.storeGoods, number(Id))
  return owned(user, goods?.IsCell === IsCell ? goods : undefined, '商品')
}

function saveCategory(db: Db, user: User, shelf: Shelf, request: Fields) {
  checkShelf(db, user, shelf)
  // Owner and shelf are left out on purpose of these fields: an edit assigns them over the old
  // row, which keeps its `MerchId` and `shelf`.
  const fields = {
    CateName: text(request.CateName) || refuse('请输入分类名称'),
    Status: Number(flag(request.Status)),
    DisplayOrder: number(request.DisplayOrder),
    ParentId: number(request.ParentId),
    CategoryImg: text(request.CategoryImg),
  }
  // A non-zero id means an edit, and an unknown one is refused, not added. `void` keeps the
  // assigned row out of the answer.
  if (number(request.Id)) return void Object.assign(ownCategory(db, user, shelf, request.Id), fields)
  const added = add(db.shopCategories, { ...fields, MerchId: user.Id, shelf })
  // A new id may coincide with one of the fixed categories, which would make the two
  // indistinguishable in a request. The loop steps on until the id is free of them, also when
  // several fixed ids are adjacent.
  while (fixedIds.includes(added.Id)) added.Id++
}

/** Its goods stay, without a category. */
function deleteCategory(db: Db, user: User, shelf: Shelf, Id: unknown) {
  // The ownership check comes before the first change, so a refusal leaves categories and goods as
  // they were.
  const category = ownCategory(db, user, shelf, Id)
  db.shopCategories = db.shopCategories.filter((other) => other !== category)
  // Both goods tables are cleared because categories of every shelf share one table and one series
  // of ids. Goods left pointing at the deleted id would show under no category of their own.
  for (const goods of db.storeGoods) if (goods.CategoryId === category.Id) goods.CategoryId = 0
  for (const goods of db.goods) if (goods.ShopCategoryId === category.Id) goods.ShopCategoryId = 0
}

/** Like the platform, a save writes every field: one that is not sent falls back to its default. */
function saveGoods(db: Db, user: User, IsCell: GoodsFamily, request: Fields) {
  checkShelf(db, user, IsCell)
  // Only names found in `noStoreGoods` are taken from the request, so `MerchId`, `IsCell` and
  // `Sales` can't be set by the sender. The default's type picks the conversion: `ProductPrice` is
  // read as a number, `Title` as text.
  const sent = Object.entries(noStoreGoods)
    .filter(([name]) => request[name] !== undefined)
    .map(([name, fallback]) => [name, (typeof fallback === 'number' ? number : text)(request[name])])
  const fields: typeof noStoreGoods = { ...noStoreGoods, ...Object.fromEntries(sent) }
  if (!fields.Title) refuse('请输入商品名称')
  if (fields.ProductPrice <= 0) refuse('请输入商品价格')
  // The cost may equal the price but not exceed it. With a price of 10, costs from 0 to 10 pass.
  if (fields.CostPrice < 0 || fields.CostPrice > fields.ProductPrice) refuse('成本价格不正确')
  // Zero stands for no category and needs no check. Any other id has to be a category on the shelf
  // of the same family.
  if (fields.CategoryId) ownCategory(db, user, IsCell, fields.CategoryId)
  // An edit leaves `Sales` alone because `fields` doesn't hold it; new goods start at 0.
  if (number(request.Id)) Object.assign(ownGoods(db, user, IsCell, request.Id), fields)
  else add(db.storeGoods, { ...fields, MerchId: user.Id, IsCell, Sales: 0 })
}

const categoryNames = (db: Db, user: User, shelf: Shelf) =>
  noResult({
    ShopGoodsCategoryListInfo: categoriesOf(db, user.Id, shelf).map(({ Id, CateName }) => ({ Id, CateName })),
  })

export const storeGoods: Topic = {
  endpoints: {
    'StoreInfo/GetCashierGoodsCategoryInfo': (db, user, request) => {
      const IsCell = familyOf(request.IsCell)
      checkShelf(db, user, IsCell)
      // A missing or zero id falls back to the fixed category, so the first request of a page
      // lists everything. Goods whose `CategoryId` is 0 appear only in that full list.
      const chosen = number(request.Id) || allGoods.Id
      const CashierGoodsListInfo = storeGoodsOf(db, user.Id, IsCell).filter(
        ({ CategoryId }) => chosen === allGoods.Id || CategoryId === chosen,
      )
      // When just the goods of one category are wanted, the answer leaves out the categories.
      if (number(request.Type) === CashierList.goodsOfCategory) return { CashierGoodsListInfo }
      const own = categoriesOf(db, user.Id, IsCell).map(outgoing)
      // The fixed category heads the list only when the merchant has categories of his own;
      // otherwise the list is empty.
      const CashierGoodsCategoryInfo = own.length ? [allGoods, ...own] : []
      return { CashierGoodsCategoryInfo, CashierGoodsListInfo, ShopSales: IsCell === GoodsFamily.store }
    },

    'ShopInfo/GetShopGoodsCategoryInfo': (db, user) => ({
      ShopGoodsCategoryListInfo: categoriesOf(db, user.Id, 'online').map(outgoing),
      ShopGoodsListInfo: db.goods
        .filter(({ MerchId, Status }) => MerchId === user.Id && Status !== GoodsStatus.inBin)
        .map(({ Id, Thumb, Title, Sales, ProductPrice, CostPrice, ShopCategoryId, Status }) => {
          return { Id, Thumb, Title, Sales, ProductPrice, CostPrice, ShopCategoryId, Status }
        }),
    }),

    'ShopInfo/GetStoreCategoryInfo': (db, user, { IsCell }) => categoryNames(db, user, familyOf(IsCell)),
    'ShopInfo/GetShopCategoryInfo': (db, user) => categoryNames(db, user, 'online'),

    'ShopInfo/UpdateCashierGoodsCategoryInfo': (db, user, request) =>
      saveCategory(db, user, familyOf(request.IsCell), request),
    'ShopInfo/UpdateShopGoodsCategoryInfo': (db, user, request) => saveCategory(db, user, 'online', request),

    'StoreInfo/DeleteCashierGoodsInfo': (db, user, { Id, Type, IsCell }) => {
      // A missing `IsCell` means the online shelf here. It has to be tested before `familyOf`,
      // which would turn it into a store family.
      if (number(Type) === CashierDeletion.category)
        return deleteCategory(db, user, IsCell === undefined ? 'online' : familyOf(IsCell), Id)
      if (number(Type) !== CashierDeletion.goods) refuse('不支持的操作')
      const goods = ownGoods(db, user, familyOf(IsCell), Id)
      // Reassigns the table without the row that `ownGoods` found; comparing the object itself
      // removes exactly that one.
      db.storeGoods = db.storeGoods.filter((other) => other !== goods)
    },

    'StoreInfo/GetCashierGoodsDetailsInfo': (db, user, { Id, IsCell }) =>
      noResult({ CashierGoodsDetailsInfo: ownGoods(db, user, familyOf(IsCell), Id) }),
    'StoreInfo/CashierGoods': (db, user, request) => saveGoods(db, user, GoodsFamily.store, request),
    'StoreInfo/CellGoods': (db, user, request) => saveGoods(db, user, GoodsFamily.selling, request),
  },

  start: startStoreGoods,
}
