// A merchant's own online goods: listing by state, deleting and restoring.
import { GoodsStatus, reviewPassed } from '@/api/goods'
import { GoodsOperation, GoodsTab } from '@/api/merchant'
import type { Db } from '../core/db'
import { number, text } from '../core/fields'
import { cards, isOnSale, matches } from '../goods/goodsLists'
import type { Goods } from '../goods/goodsRecords'
import { noResult, refuse, type Topic } from '../core/topic'
import type { User } from '../account/userRecords'

const inBin = ({ Status }: Goods) => Status === GoodsStatus.inBin

const states: Record<number, (goods: Goods) => boolean> = {
  [GoodsTab.onSale]: (goods) => isOnSale(goods) && goods.Total > 0,
  [GoodsTab.soldOut]: (goods) => isOnSale(goods) && goods.Total === 0,
  [GoodsTab.offSale]: ({ Status, IsChecked }) => Status === GoodsStatus.offSale && IsChecked === reviewPassed,
  [GoodsTab.inBin]: inBin,
  [GoodsTab.inReview]: (goods) => goods.IsChecked !== reviewPassed && !inBin(goods),
}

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
      const isState = states[number(request.Type)] ?? refuse('不支持的状态')
      const condition = text(request.Condition)
      const found = db.goods.filter(
        (goods) => goods.MerchId === user.Id && isState(goods) && (!condition || matches(goods, condition)),
      )
      const { ShopGoodsInfo, TotalPage } = cards(found, request)
      return noResult({ Data: { GoodsListInfo: ShopGoodsInfo, TotalPage } })
    },

    'BShopInfo/OperationGoodsListInfo': (db, user, request) => {
      const chosen = ownGoods(db, user, request.IdList)
      const asks = ({ Type, Action }: GoodsOperation) =>
        number(request.Type) === Type && number(request.Action) === Action
      if (asks(GoodsOperation.restore)) for (const goods of chosen) goods.Status = GoodsStatus.onSale
      else if (asks(GoodsOperation.moveToBin)) for (const goods of chosen) goods.Status = GoodsStatus.inBin
      else if (asks(GoodsOperation.deleteForGood))
        db.goods = db.goods.filter((goods) => !chosen.includes(goods))
      else refuse('不支持的操作')
    },
  },
}
