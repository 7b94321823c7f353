// A merchant's own online goods: lists by state, bin, return and deletion.
import type { Db } from './db'
import { number, text } from './fields'
import { cards, isOnSale, matches } from './goodsLists'
import type { Goods } from './goodsRecords'
import { refuse, type Topic } from './topic'
import type { User } from './userRecords'

/**
 * Status codes here: 0 is off sale, 1 on sale and 4 in the bin.
 */
const inBin = ({ Status }: Goods) => Status === 4

/** Tabs of the management by `Type`: on sale, sold out, off, in the bin, in review. */
const states: Record<number, (goods: Goods) => boolean> = {
  1: (goods) => isOnSale(goods) && goods.Total > 0,
  2: (goods) => isOnSale(goods) && goods.Total === 0,
  // Goods still in review are left to tab 5, even when their status is 0.
  3: ({ Status, IsChecked }) => Status === 0 && IsChecked === 1,
  4: inBin,
  // Unreviewed goods in the bin show up only in the bin.
  5: (goods) => goods.IsChecked !== 1 && !inBin(goods),
}

/**
 * Ids that are not found are skipped as long as one is. A single goods of another merchant refuses
 * the whole batch, unless the user is an administrator.
 */
function ownGoods(db: Db, user: User, IdList: unknown): Goods[] {
  const ids = text(IdList).split(',').map(Number)
  const found = db.goods.filter(({ Id }) => ids.includes(Id))
  if (!found.length) refuse('商品不存在或已删除')
  if (found.some(({ MerchId }) => MerchId !== user.Id) && !user.IsAdmin) refuse('您没有权限处理该商品')
  return found
}

export const goodsEditing: Topic = {
  endpoints: {
    'BShopInfo/GetGoodsListInfo': (db, user, request) => {
      // An unknown type is refused before any goods are read.
      const isState = states[number(request.Type)] ?? refuse('不支持的状态')
      const condition = text(request.Condition)
      const found = db.goods.filter(
        (goods) => goods.MerchId === user.Id && isState(goods) && (!condition || matches(goods, condition)),
      )
      const { ShopGoodsInfo, TotalPage } = cards(found, request)
      return { Data: { GoodsListInfo: ShopGoodsInfo, TotalPage } }
    },

    /** `Type` 0 bins (`Action` 0) or deletes (1), 1 brings back. */
    'BShopInfo/OperationGoodsListInfo': (db, user, request) => {
      // Ownership is checked for all chosen goods before the first one changes, so a refusal
      // leaves nothing half done.
      const chosen = ownGoods(db, user, request.IdList)
      // `Type` 1 is tested first and ignores `Action`. Otherwise any `Action` but 0 deletes,
      // comparing the records themselves.
      if (number(request.Type) === 1) for (const goods of chosen) goods.Status = 1
      else if (number(request.Action) === 0) for (const goods of chosen) goods.Status = 4
      else db.goods = db.goods.filter((goods) => !chosen.includes(goods))
    },
  },
}
