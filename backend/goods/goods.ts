// The goods page, its share builder and the offer of the day.
import { DispatchKind, type ShopGoodsSpec } from '@/api/goods'
import { ListKind } from '@/api/goodsLists'
import { OrderStatus } from '@/api/orders'
import { noteLook } from '../merchant/customers'
import { byId, today, type Db } from '../core/db'
import { number } from '../core/fields'
import { card, isOnSale, listed, ofKind } from './goodsLists'
import { isMenuLine } from './goodsRecords'
import { findGoods } from './findGoods'
import { noResult, open, refuse, type Topic } from '../core/topic'
import { promiseOffer } from '../tasks/dayOffer'
import type { User } from '../account/userRecords'

/** Everything that the goods page reads; the counts are the viewer's. */
function goodsPage(db: Db, Id: number, viewer?: User) {
  // Refuses an unknown id before anything else is read. `child` is taken out because the answer
  // sends it on its own, with the goods' `Id` and the `Areas` added.
  const { child, ...goods } = findGoods(db, Id) ?? refuse('商品不存在或已删除')
  const merchant = byId(db.users, goods.MerchId)
  const template = byId(db.freightTemplates, child.DispatchId)
  // Areas matter only when freight follows a template. In any other case, and when the template is
  // not found, the text is `[]`, so a reader can parse it without a check.
  const Areas = JSON.stringify(child.DispatchType === DispatchKind.template ? (template?.Areas ?? []) : [])
  return {
    ShopGoods: {
      ...goods,
      ShopName: merchant?.ShopName ?? '',
      ShopLogo: merchant?.ShopLogo ?? '',
      MerchType: merchant?.MerchType ?? 0,
      MyFansCount: db.cards.filter(({ MerchId, followed }) => followed && MerchId === goods.MerchId).length,
      TreasReleaseCount: db.goods.filter((one) => one.MerchId === goods.MerchId && isOnSale(one)).length,
      EnoughFree: false,
      EnoughOrder: 0,
      ImId: merchant?.ImUid ?? '',
      open_kfurl: '',
      open_userid: '',
    },
    ShopGoodsChild: { Id, ...child, Areas },
    ShopGoodsSpec: JSON.parse(goods.ShopGoodsSpec) as ShopGoodsSpec[],
    ShopRecommend: listed(db)
      .filter((one) => one.Pcate === goods.Pcate && one.Id !== Id)
      .slice(0, 6)
      .map(card),
    IsJoin: !!viewer?.IsJoin,
    JoinLevel: viewer?.JoinLevel ?? 0,
    isFollow: db.favourites.some((one) => one.kind === 'goods' && one.Id === Id && one.UserId === viewer?.Id),
    CanBuy: viewer ? boughtCount(db, viewer, Id) : 0,
    CartNum: cartCount(db, viewer, Id),
  }
}

/**
 * Sums the pieces over all matching lines, since one goods may stand in the cart in several. Menu
 * lines do not count, and a visitor who is not signed in gets 0.
 */
export const cartCount = (db: Db, viewer: User | undefined, GoodsId: number) =>
  db.cart
    .filter((line) => line.UserId === viewer?.Id && line.GoodsId === GoodsId && !isMenuLine(line))
    .reduce((sum, { Total }) => sum + Total, 0)

/** Pieces that count against `UserMaxBuy`. */
export const boughtCount = (db: Db, buyer: User, GoodsId: number) =>
  db.orders
    .filter(
      ({ UserId, kind, Status }) => UserId === buyer.Id && kind === 'goods' && Status >= OrderStatus.due,
    )
    .flatMap(({ lines }) => lines)
    .filter((line) => line.GoodsId === GoodsId && !line.refunded)
    .reduce((sum, { Total }) => sum + Total, 0)

export const goods: Topic = {
  endpoints: {
    'ShopInfo/GetShopGoodsDetails': open((db, user, { Id }) => {
      // Looks are noted only for signed-in users and only on this path; opening the shared page
      // leaves no trace.
      if (user) noteLook(db, user, number(Id))
      return noResult(goodsPage(db, number(Id), user))
    }),
    'Public/ShopInfo/GetShareShopGoodsDetails': open((db, user, { Id }) =>
      noResult(goodsPage(db, number(Id), user)),
    ),

    /** Store managers and the members of their teams may share. */
    'ShopInfo/GetShareShopGoods': (db, user, { Id }) =>
      noResult({
        ShopGoods: goodsPage(db, number(Id), user).ShopGoods,
        IsJoin: user.IsShop || user.BAgentId > 0,
      }),

    'Public/UserInfo/GetGoods': open((db, user) => {
      // Its button leads to the list for newcomers.
      const offers = ofKind(db, { Type: ListKind.newcomers }).filter(
        ({ IsAliGoods, Total }) => IsAliGoods && Total > 0,
      )
      // The last two characters of today's date are the day, so '08' becomes 8, and with 3 offers
      // 8 % 3 = 2 picks the third. An empty list makes the remainder NaN, which finds nothing and
      // leads to the refusal.
      const offer = offers[Number(today(db).slice(-2)) % offers.length] ?? refuse('今日特价已售完')
      // Comes after the choice, so that what is promised to the user is the very offer sent back.
      // Visitors see the offer without a promise.
      if (user) promiseOffer(db, user, offer)
      // Only these five fields leave the backend, not the whole goods record.
      const { Id, ShortTitle, Thumb, ProductPrice, CostPrice } = offer
      return noResult({ Id, ShortTitle, Thumb, ProductPrice, CostPrice })
    }),
  },
}
