// A merchant's online shop as its customers see it.
import { ShopList } from '@/api/storefront'
import type { User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import { number, text, type Fields } from '../core/fields'
import { noResult, open, refuse, type Topic } from '../core/topic'
import { cards, isOnSale, matches } from '../goods/goodsLists'
import type { Goods } from '../goods/goodsRecords'
import { picture } from '../host/pictures'
import { categoriesOf } from '../merchant/storeGoodsRecords'

/**
 * Both the shop's counts and its list start from here, so goods that are off sale show up in
 * neither.
 */
const goodsOf = (db: Db, MerchId: number) =>
  db.goods.filter((goods) => goods.MerchId === MerchId && isOnSale(goods))

/**
 * Creation times are compared as text, latest first. When they are equal, the higher Id goes
 * first.
 */
const newest = (a: Goods, b: Goods) => b.CreateTime.localeCompare(a.CreateTime) || b.Id - a.Id
const bestSold = (a: Goods, b: Goods) => b.Sales - a.Sales

/**
 * Flags are subtracted as numbers: with IsNew 1 against 0 the result is positive for the unflagged
 * one as `a`, so flagged goods lead. Fresh and hot goods fall back on a second order when the
 * flags are equal.
 */
const orders: Record<number, (a: Goods, b: Goods) => number> = {
  [ShopList.recommended]: (a, b) => b.IsRecommend - a.IsRecommend,
  [ShopList.fresh]: (a, b) => b.IsNew - a.IsNew || newest(a, b),
  [ShopList.hot]: (a, b) => b.IsHot - a.IsHot || bestSold(a, b),
  [ShopList.newest]: newest,
  [ShopList.salesFalling]: bestSold,
  // Swapping the arguments turns the falling order round.
  [ShopList.salesRising]: (a, b) => bestSold(b, a),
  [ShopList.priceFalling]: (a, b) => b.ProductPrice - a.ProductPrice,
  [ShopList.priceRising]: (a, b) => a.ProductPrice - b.ProductPrice,
}

/**
 * Nobody has to be signed in. Without a viewer no card is found, so `IsVip` and `isShopFollow` are
 * false, while an unknown merchant is refused.
 */
const shopInfo = open((db, viewer: User | undefined, request: Fields) => {
  const owner = byId(db.users, number(request.MerchId)) ?? refuse('店铺不存在')
  const goods = goodsOf(db, owner.Id)
  // A card alone doesn't make a fan: `MyFansCount` counts just the cards marked as followed.
  const customers = db.cards.filter(({ MerchId }) => MerchId === owner.Id)
  const card = customers.find(({ UserId }) => UserId === viewer?.Id)
  const group = db.chatGroups.find((one) => one._id === groupId(owner.Id))
  return noResult({
    MerchId: owner.Id,
    ShopName: owner.ShopName || `${owner.NickName}的小店`,
    ShopLogo: owner.ShopLogo,
    TreasReleaseCount: goods.length,
    MyFansCount: customers.filter(({ followed }) => followed).length,
    IsVip: !!card && (card.Merchbalance > 0 || card.JoinLevel > 0),
    isShopFollow: !!card?.followed,
    ImUid: owner.ImUid,
    qrcode: group?._id ?? '',
    qrname: group?.name ?? '',
    qrdesc: '',
    IsJoin: goods.some(({ IsJoin }) => IsJoin),
  })
})

/**
 * `start` stores the group under this id and `shopInfo` looks it up again, so both must build it
 * here. Merchant 25 gets "shop25".
 */
const groupId = (MerchId: number) => `shop${MerchId}`

const shopCategories = open((db, _viewer: User | undefined, { MerchId }: Fields) =>
  noResult({
    CategoryInfo: categoriesOf(db, number(MerchId), 'online')
      .filter(({ Status }) => Status)
      .map(({ Id, CateName }) => ({ Id, CateName })),
  }),
)

export const storefront: Topic = {
  start(db) {
    // User 25 must already be among the users when this runs, or the destructuring throws.
    const { Id, ImUid, ShopName } = byId(db.users, 25)!
    const avatar = picture('store', ShopName)
    db.chatGroups.push({ _id: groupId(Id), name: '阿婆馄饨街坊群', avatar, owner: ImUid, members: [ImUid] })
  },

  endpoints: {
    'ShopInfo/GetShopInfo': shopInfo,
    'Public/ShopInfo/GetShopInfo': shopInfo,
    'ShopInfo/GetShopCategory': shopCategories,
    'Public/ShopInfo/GetShopCategory': shopCategories,

    'ShopInfo/GetShopGoodsInfo': open((db, _viewer, request) => {
      // A category of 0 or an empty condition leaves that filter out; when both are given, goods
      // must pass both.
      const [category, condition] = [number(request.CatesId), text(request.Condition)]
      const found = goodsOf(db, number(request.MerchId)).filter(
        (goods) =>
          (!category || goods.ShopCategoryId === category) && (!condition || matches(goods, condition)),
      )
      const { ShopGoodsInfo, TotalPage } = cards(found, request, orders)
      return noResult({ GoodsListInfo: ShopGoodsInfo, TotalPage })
    }),
  },
}
