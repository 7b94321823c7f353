// Looking for goods: feeds, lists, searches and the goods page.
import { categories } from './categories'
import { noteLook } from './customers'
import { byId, type Db } from './db'
import { number, text } from './fields'
import { cards, feed, isOnSale, listed, matches, ofKind, searchOrders } from './goodsLists'
import { isMenuLine, type Goods } from './goodsRecords'
import { longShelfGoodsById } from './longShelf'
import { picture } from './pictures'
import { open, refuse, type Topic } from './topic'
import type { User } from './userRecords'

/**
 * Stored goods win; the generated shelf is asked only when the database has no goods with this id.
 * The result is `undefined` when neither knows it, and callers decide whether that is an error.
 */
export const findGoods = (db: Db, Id: number): Goods | undefined =>
  byId(db.goods, Id) ?? longShelfGoodsById(Id)

/** Everything that the goods page reads; the counts are the viewer's. */
function goodsPage(db: Db, Id: number, viewer?: User) {
  // `child` is split off because the answer carries it separately as `ShopGoodsChild`; the rest is
  // spread into `ShopGoods`. Within this function `goods` is the record, not the topic exported
  // below.
  const { child, ...goods } = findGoods(db, Id) ?? refuse('商品不存在或已删除')
  const merchant = byId(db.users, goods.MerchId)
  const template = byId(db.freightTemplates, child.DispatchId)
  // Only `DispatchType` 0 takes its areas from the freight template. Any other type, or a template
  // that is not found, gives the text `[]`, so `Areas` is valid JSON in each case.
  const Areas = JSON.stringify(child.DispatchType === 0 ? (template?.Areas ?? []) : [])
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
    ShopGoodsSpec: JSON.parse(goods.ShopGoodsSpec) as object[],
    ShopRecommend: listed(db)
      .filter((one) => one.Pcate === goods.Pcate && one.Id !== Id)
      .slice(0, 6)
      .map(({ Id, Title, Thumb, ProductPrice, CostPrice, IsJoin }) => ({
        ...{ Id, Title, Thumb, ProductPrice, CostPrice, IsJoin },
      })),
    IsJoin: !!viewer?.IsJoin,
    JoinLevel: viewer?.JoinLevel ?? 0,
    isFollow: db.favourites.some((one) => one.kind === 'goods' && one.Id === Id && one.UserId === viewer?.Id),
    CanBuy: viewer ? boughtCount(db, viewer, Id) : 0,
    CartNum: cartCount(db, viewer, Id),
  }
}

/**
 * Adds up pieces, not lines: two lines of 2 and 3 give 5. Menu lines are left out, and without a
 * viewer no user's line matches, so the count is 0.
 */
export const cartCount = (db: Db, viewer: User | undefined, GoodsId: number) =>
  db.cart
    .filter((line) => line.UserId === viewer?.Id && line.GoodsId === GoodsId && !isMenuLine(line))
    .reduce((sum, { Total }) => sum + Total, 0)

/** Pieces that count against the most that a member may buy. */
export const boughtCount = (db: Db, buyer: User, GoodsId: number) =>
  db.orders
    .filter(({ UserId, kind, Status }) => UserId === buyer.Id && kind === 'goods' && Status >= 0)
    .flatMap(({ lines }) => lines)
    .filter((line) => line.GoodsId === GoodsId)
    .reduce((sum, { Total }) => sum + Total, 0)

/**
 * Top categories have 0 as their parent, so without `parent > 0` a `Pcate` of 0 would return all
 * of them as if they were sub-categories.
 */
const subCategories = (Pcate: unknown) => ({
  ShopCategoryList: categories
    .filter(({ parent }) => parent === number(Pcate) && parent > 0)
    .map(({ Id, TypeName }) => ({ Id, TypeName, Thumb: picture('goods', TypeName) })),
})

const hotWords = ['水蜜桃', '连衣裙', '耳机', '坚果', '空气炸锅', '面膜', '拉杆箱', '大米']

export const goods: Topic = {
  endpoints: {
    'Public/ShopInfo/GetIndexCategory': open((_db, _user, { Pcate }) => subCategories(Pcate)),
    'AliCallBack/GetAliIndexCategory': open((_db, _user, { Pcate }) => subCategories(Pcate)),

    'Public/ShopInfo/GetMiniIndexShopGoodsInfo': open((db, _user, request) => {
      const condition = text(request.Condition)
      // The feed picks the goods first and the condition only narrows that choice; an empty
      // condition keeps the whole feed.
      const found = feed(db, request).filter((one) => !condition || matches(one, condition))
      return cards(found, request)
    }),

    'Public/ShopInfo/GetShopGoodsInfo': open((db, _user, request) => {
      return cards(ofKind(db, request), request)
    }),

    'ShopInfo/GetShopGoodsDetails': open((db, user, { Id }) => {
      // Only a signed-in user's look is noted. The share page below builds the same answer without
      // noting one.
      if (user) noteLook(db, user, number(Id))
      return goodsPage(db, number(Id), user)
    }),
    'Public/ShopInfo/GetShareShopGoodsDetails': open((db, user, { Id }) => goodsPage(db, number(Id), user)),

    /** `IsJoin` here: the user is in a store manager's team, and may share. */
    'ShopInfo/GetShareShopGoods': (db, user, { Id }) => ({
      ShopGoods: goodsPage(db, number(Id), user).ShopGoods,
      IsJoin: user.IsShop || user.BAgentId > 0,
    }),

    /** The offer of the day. */
    'Public/UserInfo/GetGoods': open((db) => {
      const offers = listed(db).filter(({ IsAliGoods, Total }) => IsAliGoods && Total > 0)
      // The day of the month picks the offer, so it stays the same all day while the list does: on
      // the 17th with 5 offers, 17 % 5 = 2 picks the third. With no offers the remainder is NaN,
      // nothing is found and the call is refused.
      const offer = offers[new Date(db.now()).getDate() % offers.length] ?? refuse('今日特价已售完')
      const { Id, ShortTitle, Thumb, ProductPrice, CostPrice } = offer
      return { Id, ShortTitle, Thumb, ProductPrice, CostPrice }
    }),

    'ShopInfo/GetSearchGoodsInfo': open((db, _user, request) => {
      // `Type` 6 keeps only packages among the matches; any other `Type` leaves the matches as
      // they are.
      const found = listed(db).filter(
        (one) => matches(one, text(request.Condition)) && (number(request.Type) !== 6 || one.IsJoin),
      )
      // Searches number their sort orders differently from feeds, so they must pass their own
      // table.
      return cards(found, request, searchOrders)
    }),

    'ShopInfo/GetSearchKwInfo': open((db, _user, { Kw }) => {
      const typed = text(Kw)
      const names = listed(db).flatMap(({ ShortTitle }) => (ShortTitle.includes(typed) ? ShortTitle : []))
      // Names are made unique before the cut to ten, so goods sharing a short title take one
      // place. Nothing typed gives an empty list, since an empty text is contained in every title.
      return { SearchData: typed ? [...new Set(names)].slice(0, 10).map((name) => ({ Kw: name })) : [] }
    }),

    'ShopInfo/GetHotKeyWInfo': open(() => ({ SearchData: hotWords.map((Kw) => ({ Kw })) })),

    /** `Type` 1: what fits the user's earlier searches, else best sellers; 2: the newest packages. */
    'ShopInfo/GetGoodThingInfo': open((db, _user, request) => {
      // Both sides are booleans: `Type` 2 keeps only packages, and any other `Type` keeps only
      // goods that are not packages.
      const all = listed(db).filter(({ IsJoin }) => !!IsJoin === (number(request.Type) === 2))
      const fitting = all.filter((one) => matches(one, text(request.Condition)))
      // When nothing fits the earlier searches, the whole kind is shown rather than an empty list.
      // The order comes from the request's `SortId`.
      return cards(fitting.length ? fitting : all, request)
    }),
  },
}
