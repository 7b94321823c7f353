// What the farm sells beside eggs, and the list of farms.
import { eggParcel, FarmGoodsType, farmMerchant, FarmSort, type FarmSettings } from '@/api/farm'
import { GoodsKind } from '@/api/goods'
import { byId } from '../core/db'
import { number, text } from '../core/fields'
import { noResult, open, page, type Topic } from '../core/topic'
import { card, isOnSale, matches } from '../goods/goodsLists'
import type { Goods } from '../goods/goodsRecords'

/**
 * Any kind other than livestock and water counts as goods to buy, so a new kind lands there unless
 * it gets its own case.
 */
function typeOf({ Type }: Goods): number {
  if (Type === GoodsKind.livestock) return FarmGoodsType.toAdopt
  return Type === GoodsKind.water ? FarmGoodsType.water : FarmGoodsType.toBuy
}

/**
 * Sales and date run from high to low, price from low to high. A Sort without an entry here falls
 * back to the order of Id.
 */
const sorts: Record<number, (a: Goods, b: Goods) => number> = {
  [FarmSort.sales]: (a, b) => b.Sales - a.Sales,
  [FarmSort.price]: (a, b) => a.ProductPrice - b.ProductPrice,
  [FarmSort.newest]: (a, b) => b.CreateTime.localeCompare(a.CreateTime),
}

/**
 * Only the offers and settings are fixed here; name and logo are looked up in the users at each
 * request.
 */
const farms: [UserId: number, offers: string[], settings: FarmSettings][] = [
  [farmMerchant, ['散养土鸡', '太湖山羊', '山泉水'], { IsJianKong: true, IsZhiBo: true }],
  [900, ['湖畔麻鸭', '时令蔬果'], { IsZhiBo: true }],
]

export const farmGoods: Topic = {
  endpoints: {
    'Public/ShopInfo/GetJidangoodsListInfo': open((db, _user, request) => {
      const Type = number(request.Type)
      // The goods that stand for eggs in order lines are left out. The filters build a new array,
      // so the sort does not reorder db.goods itself.
      const found = db.goods
        .filter(
          (goods) => goods.MerchId === farmMerchant && goods.Id !== eggParcel.GoodsId && isOnSale(goods),
        )
        .filter((goods) => Type === FarmGoodsType.all || typeOf(goods) === Type)
        .filter((goods) => matches(goods, text(request.Condition)))
        .sort(sorts[number(request.Sort)] ?? ((a, b) => a.Id - b.Id))
      // Paging comes last, so that TotalPage counts only the goods that passed the filters.
      const { rows, TotalPage } = page(found, request)
      return noResult({
        GoodsList: rows.map((goods) => ({ ...card(goods), Type: typeOf(goods) })),
        TotalPage,
      })
    }),

    'UserInfo/GetJidanNongList': (db, _user, request) => {
      const { rows, TotalPage } = page(farms, request)
      // Offers and settings travel as JSON text within the row, and a farm without a user record
      // still appears, with empty name and logo.
      const NongList = rows.map(([UserId, offers, settings]) => {
        const { ShopName = '', ShopLogo = '' } = byId(db.users, UserId) ?? {}
        return {
          UserId,
          ShopName,
          ShopLogo,
          NsellList: JSON.stringify(offers),
          NSetList: JSON.stringify(settings),
        }
      })
      return noResult({ NongList, TotalPage })
    },
  },
}
