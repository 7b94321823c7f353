// A merchant's own online goods: saving, listing by state, deleting and restoring.
import { GoodsStatus, reviewPassed } from '@/api/goods'
import { CategoryDepth, GoodsOperation, GoodsTab } from '@/api/goodsEditing'
import { add, byId, timeNow, type Db } from '../core/db'
import { flag, number, parsed, record, records, text, type Fields } from '../core/fields'
import { stockOfOptions } from '../goods/goodsOptions'
import { categories } from '../goods/categories'
import { joinPackages } from '../levels/scheme'
import { cards, isOnSale, matches } from '../goods/goodsLists'
import { newGoods, type Goods } from '../goods/goodsRecords'
import { noResult, refuse, type Topic } from '../core/topic'
import type { User } from '../account/userRecords'
import { hasOnlineShop } from './storeGoodsRecords'

const inBin = ({ Status }: Goods) => Status === GoodsStatus.inBin
/**
 * Goods that have not passed count as in review whatever their `Status`, except in the bin, so
 * binned goods do not appear under two tabs.
 */
const isInReview = (goods: Goods) => goods.IsChecked !== reviewPassed && !inBin(goods)

/**
 * Keyed by the tab number in the request. A number without an entry gives undefined, which the
 * listing refuses.
 */
const states: Record<number, (goods: Goods) => boolean> = {
  [GoodsTab.onSale]: (goods) => isOnSale(goods) && goods.Total > 0,
  [GoodsTab.soldOut]: (goods) => isOnSale(goods) && goods.Total === 0,
  [GoodsTab.offSale]: ({ Status, IsChecked }) => Status === GoodsStatus.offSale && IsChecked === reviewPassed,
  [GoodsTab.inBin]: inBin,
  [GoodsTab.inReview]: isInReview,
}

/**
 * Turns a comma-separated list of ids into goods. Ids that match nothing are passed over as long
 * as one is found: '4,9' without goods 9 gives just goods 4. A single goods of another merchant
 * refuses the whole list, unless the user is an admin.
 */
function ownGoods(db: Db, user: User, IdList: unknown): Goods[] {
  const ids = text(IdList).split(',').map(Number)
  const found = db.goods.filter(({ Id }) => ids.includes(Id))
  if (!found.length) refuse('商品不存在或已删除')
  if (found.some(({ MerchId }) => MerchId !== user.Id) && !user.IsAdmin) refuse('您没有权限处理该商品')
  return found
}

/** What a save cannot change. */
const fixedFields = [
  'Id',
  'MerchId',
  'CreateTime',
  'IsAliGoods',
  'OfferId',
  'IsChecked',
  'GoodsType',
  'ism',
  'child',
]

/** Writes the sent fields in the types that the record has; the others stay. */
function write(stored: object, sent: Fields) {
  // Goes through the names of the record, not those of the request, so unknown fields never get
  // in. The type of the old value decides the new one: a number stays a number, anything else is
  // stored as text.
  for (const [name, old] of Object.entries(stored)) {
    if (!(name in sent) || fixedFields.includes(name)) continue
    const value = typeof old === 'number' ? number(sent[name]) : text(sent[name])
    if (typeof value === 'number' && value < 0) refuse('金额和数量不能为负数')
    Object.assign(stored, { [name]: value })
  }
}

/**
 * Needs at least one option, each with a price above 0 and a cost that is not negative. Text that
 * does not hold a list gives no cells and is refused the same way.
 */
function checkOptions(GoodsOption: unknown) {
  const rows = parsed(GoodsOption)
  const cells = Array.isArray(rows) ? rows.flatMap(records) : []
  const isUnsound = ({ ProductPrice, CostPrice }: Fields) =>
    number(ProductPrice) <= 0 || number(CostPrice) < 0
  if (!cells.length || cells.some(isUnsound)) refuse('请设置规格参数')
}

function saveGoods(db: Db, user: User, sent: Fields, child: Fields) {
  // An id of 0 or none means new goods.
  const Id = number(sent.Id)
  if (!Id && !hasOnlineShop(user) && !user.IsAdmin) refuse('请先开通商家')
  const blank = newGoods({ Id, MerchId: user.Id, Title: '', ProductPrice: 0, CreateTime: timeNow(db) })
  // The default runs only if the list is empty, which is the case for new goods. With an id,
  // `ownGoods` returns at least one or refuses, so `blank` is then never added.
  const [goods = add(db.goods, blank)] = Id ? ownGoods(db, user, Id) : []
  const category = number(sent.ShopCategoryId)
  // A category is checked only if it changes, and 0 means none. It is compared with the owner of
  // the goods, not with the user, because an admin may be saving another merchant's goods.
  if (
    category &&
    category !== goods.ShopCategoryId &&
    byId(db.shopCategories, category)?.MerchId !== goods.MerchId
  )
    refuse('店铺分类不属于该商品的店铺')
  // Looks at the options as sent, before `write` puts them in the record.
  if (flag(sent.HasOption)) checkOptions(sent.GoodsOption)
  write(goods, sent)
  write(goods.child, child)
  // With options the stock is worked out from them and overrides any `Total` that was sent. It has
  // to follow `write`, which stores the options it reads.
  if (goods.HasOption) goods.Total = stockOfOptions(goods)
  // Tests the record, not the request, so saving existing goods without sending a title keeps the
  // stored one and passes. The price is required for new goods only.
  if (!goods.Title) refuse('请输入商品名称')
  if (!goods.Thumb) refuse('请上传主图图片')
  if (!Id && !goods.ProductPrice) refuse('请设置商品价格')
}

const childrenOf = (Id: number) => categories.filter(({ parent }) => parent === Id)

/** The second and the third level in one list. */
const categoriesBelow = (top: number) =>
  childrenOf(top).flatMap(({ Id, TypeName }) => [
    { Id, Brand_Name: TypeName },
    ...['', '精选', '特价'].map((grade, index) => ({
      Id: Id * 10 + index,
      ParentId: Id,
      Type_Name: grade + TypeName,
    })),
  ])

export const goodsEditing: Topic = {
  endpoints: {
    'BShopInfo/GetShopCategoryInfo': (_db, _user, { Id, TypeTwo }) => {
      // A third-level id is the parent's id times ten plus the position of the grade, so category
      // 12 gets 120, 121 and 122. Its entries carry `ParentId`, by which they can be told apart
      // from the second level.
      if (number(TypeTwo) === CategoryDepth.below)
        return noResult({ Data: { ListShopCategoryInfo: categoriesBelow(number(Id)) } })
      const ListShopCategoryInfo = childrenOf(0).map(({ Id, TypeName }) => ({ Id, Brand_Name: TypeName }))
      return noResult({ Data: { ListShopCategoryInfo, JoinLevelInfo: joinPackages } })
    },

    'BShopInfo/GetGoodsInfo': (db, user, { Id }) => {
      // Several ids may be sent, but only the first goods found is shown. `child` is split off
      // because the page expects it as a separate object.
      const [{ child, ...ShopGoods } = refuse('商品不存在或已删除')] = ownGoods(db, user, Id)
      const ShopGoodsSpec = records(ShopGoods.ShopGoodsSpec).map(({ Title, SpecItem, displayorder }) => ({
        Title: text(Title),
        SpecItem: text(SpecItem),
        displayorder: number(displayorder),
      }))
      return noResult({ Data: { ShopGoods, ShopGoodsChild: { Id: ShopGoods.Id, ...child }, ShopGoodsSpec } })
    },

    'BShopInfo/GetListDispatchInfo': (db, user, request) => {
      // An admin names the merchant whose templates are wanted; for others a `MerchId` in the
      // request is ignored.
      const owner = user.IsAdmin ? number(request.MerchId) : user.Id
      const own = db.freightTemplates.filter(({ MerchId }) => MerchId === owner)
      return noResult({
        Data: { ListDispatchInfo: own.map(({ Id, DispatchName }) => ({ Id, DispatchName })) },
      })
    },

    'BShopInfo/UpdateShopGoods': (db, user, { ShopGoods, ShopGoodsChild }) =>
      saveGoods(db, user, record(ShopGoods), record(ShopGoodsChild)),

    'BShopInfo/GetGoodsListInfo': (db, user, request) => {
      const isState = states[number(request.Type)] ?? refuse('不支持的状态')
      const condition = text(request.Condition)
      // An empty condition matches everything in the chosen state.
      const found = db.goods.filter(
        (goods) => goods.MerchId === user.Id && isState(goods) && (!condition || matches(goods, condition)),
      )
      const { ShopGoodsInfo, TotalPage } = cards(found, request)
      return noResult({ Data: { GoodsListInfo: ShopGoodsInfo, TotalPage } })
    },

    'BShopInfo/OperationGoodsListInfo': (db, user, request) => {
      const chosen = ownGoods(db, user, request.IdList)
      // Both numbers must fit, since an operation is a pair of `Type` and `Action`.
      const asks = ({ Type, Action }: GoodsOperation) =>
        number(request.Type) === Type && number(request.Action) === Action
      // The bin is just a `Status`, so goods can be brought back from it, while deleting for good
      // takes the records out of `db.goods`. Restored goods that never passed review show up as in
      // review again, because `IsChecked` is untouched.
      if (asks(GoodsOperation.restore)) for (const goods of chosen) goods.Status = GoodsStatus.onSale
      else if (asks(GoodsOperation.moveToBin)) for (const goods of chosen) goods.Status = GoodsStatus.inBin
      else if (asks(GoodsOperation.deleteForGood))
        db.goods = db.goods.filter((goods) => !chosen.includes(goods))
      else refuse('不支持的操作')
    },
  },
  backstage: [
    {
      group: '平台',
      title: '商品审核通过',
      cases: (db) => db.goods.filter(isInReview).map(({ Id, Title }) => ({ id: Id, about: Title })),
      // If the goods are gone by now, the change lands on a throwaway object and nothing happens.
      run: (db, id) => void Object.assign(byId(db.goods, Number(id)) ?? {}, { IsChecked: reviewPassed }),
    },
  ],
}
