// Browsing and searching goods: categories, feeds, lists by kind, search and its suggestions.
import { FeedType, IdeasType, SearchScope } from '@/api/goodsLists'
import { number, text } from '../core/fields'
import { noResult, open, type Topic } from '../core/topic'
import { picture } from '../host/pictures'
import { categories } from './categories'
import { cards, feed, findable, listed, matches, ofKind, searchOrders, zoneOrders } from './goodsLists'

/**
 * A `Pcate` of 0 gives an empty list, because the second test drops the rows whose own parent is
 * 0.
 */
const subCategories = (Pcate: unknown) =>
  noResult({
    ShopCategoryList: categories
      .filter(({ parent }) => parent === number(Pcate) && parent > 0)
      .map(({ Id, TypeName }) => ({ Id, TypeName, Thumb: picture('goods', TypeName) })),
  })

const hotWords = ['水蜜桃', '连衣裙', '耳机', '坚果', '空气炸锅', '面膜', '拉杆箱', '大米']

export const goodsSearch: Topic = {
  endpoints: {
    'Public/ShopInfo/GetIndexCategory': open((_db, _user, { Pcate }) => subCategories(Pcate)),
    'AliCallBack/GetAliIndexCategory': open((_db, _user, { Pcate }) => subCategories(Pcate)),

    'Public/ShopInfo/GetMiniIndexShopGoodsInfo': open((db, _user, request) => {
      // An empty condition keeps the whole feed. Only the zone feed hands over orders of its own;
      // the other types pass `undefined`.
      const condition = text(request.Condition)
      const found = feed(db, request).filter((one) => !condition || matches(one, condition))
      return noResult(cards(found, request, text(request.Type) === FeedType.zone ? zoneOrders : undefined))
    }),

    'Public/ShopInfo/GetShopGoodsInfo': open((db, _user, request) =>
      noResult(cards(ofKind(db, request), request)),
    ),

    'ShopInfo/GetSearchGoodsInfo': open((db, _user, request) => {
      // The scope narrows the text search and does not replace it, so a package must match the
      // condition too.
      const onlyPackages = number(request.Type) === SearchScope.packages
      const found = findable(db).filter(
        (one) => matches(one, text(request.Condition)) && (!onlyPackages || one.IsJoin),
      )
      return cards(found, request, searchOrders)
    }),

    'ShopInfo/GetSearchKwInfo': open((db, _user, { Kw }) => {
      const typed = text(Kw)
      // Names without the typed text become an empty array, which `flatMap` drops. An empty text
      // is part of every name, hence the separate test for it below; duplicates go before the cut,
      // so up to ten different names remain.
      const names = findable(db).flatMap(({ ShortTitle }) => (ShortTitle.includes(typed) ? ShortTitle : []))
      return { SearchData: typed ? [...new Set(names)].slice(0, 10).map((name) => ({ Kw: name })) : [] }
    }),

    'ShopInfo/GetHotKeyWInfo': open(() => ({ SearchData: hotWords.map((Kw) => ({ Kw })) })),

    /** Falls back to all goods when none matches the user's earlier searches. */
    'ShopInfo/GetGoodThingInfo': open((db, _user, request) => {
      // Any other type asks for ordinary goods, so packages are left out there. The fallback below
      // takes `all`, which is already split this way, and so never mixes the two.
      const packages = number(request.Type) === IdeasType.newestPackages
      const all = listed(db).filter(({ IsJoin }) => !!IsJoin === packages)
      const fitting = all.filter((one) => matches(one, text(request.Condition)))
      return noResult(cards(fitting.length ? fitting : all, request))
    }),
  },
}
