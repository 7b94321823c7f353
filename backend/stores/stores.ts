// Store lists: the store union, a category, a search, and the user's visited and followed stores.
import { MerchantType } from '@/api/merchant'
import { StoreStatus, storeUnion } from '@/api/stores'
import { platformId } from '@/api/knownMerchants'
import { add, byId, type Db } from '../core/db'
import { number, outgoing, text, type Fields } from '../core/fields'
import { picture } from '../host/pictures'
import { takesOrders } from './serviceRecords'
import { storeCategories } from './storeCategories'
import type { Store } from './storeRecords'
import { noResult, open, page, refuse, type Sent, type Topic } from '../core/topic'

interface Point {
  Lat: number
  Lng: number
}

const centre: Point = { Lat: 31.562127, Lng: 120.266982 }

/** The point that the request measures from; without one, the middle of the platform's home town. */
const pointOf = ({ Lat, Lng }: Fields): Point =>
  number(Lat) && number(Lng) ? { Lat: number(Lat), Lng: number(Lng) } : centre

/** Metres over the earth's surface. */
export function distance(a: Point, b: Point): number {
  const half = Math.PI / 360
  const height = Math.sin((a.Lat - b.Lat) * half) ** 2
  const width = Math.sin((a.Lng - b.Lng) * half) ** 2
  const arc = height + Math.cos(a.Lat * 2 * half) * Math.cos(b.Lat * 2 * half) * width
  return Math.round(2 * 6_371_000 * Math.asin(Math.sqrt(arc)))
}

/** Farther than any store. */
const unknown = 1e9

/** Only the page of a physical store has a menu: whoever takes orders there has one, also as an online merchant. */
const merchTypeOf = (db: Db, MerchId: number) =>
  takesOrders(db, MerchId) ? MerchantType.store : (byId(db.users, MerchId)?.MerchType ?? MerchantType.none)

/** One page of cards, the nearest store first; those without a position come last. */
function storeCards(db: Db, stores: Store[], request: Fields) {
  const from = pointOf(request)
  const near = stores
    .map((store) => ({ store, NewDistance: store.Lat ? distance(from, store) : null }))
    .sort((a, b) => (a.NewDistance ?? unknown) - (b.NewDistance ?? unknown))
  const { rows, TotalPage } = page(near, request)
  return {
    TotalPage,
    MerchStoreListInfo: rows.map(({ store, NewDistance }) => ({
      ...outgoing(store),
      MerchType: merchTypeOf(db, store.MerchId),
      NewDistance,
    })),
  }
}

export const isClaimed = ({ MerchId }: Store) => MerchId > platformId
const isCalled = (Condition: unknown) => (store: Store) => store.StoreName.includes(text(Condition))

/** The store union spans all cities; a category is filtered by city. */
function wanted({ CategoryId, MainCategoryId, StoreCity }: Fields): (store: Store) => boolean {
  if (CategoryId === storeUnion) return isClaimed
  const [kind, main, city] = [number(CategoryId), number(MainCategoryId), text(StoreCity)]
  return (store) =>
    (!kind || store.CategoryId === kind || !!store.otherCategoryIds?.includes(kind)) &&
    (!main || store.MainCategoryId === main) &&
    (!city || store.StoreCity === city)
}

const listStores = (db: Db, request: Sent<'StoreInfo/GetMerchStoreInfo'>) =>
  storeCards(db, db.stores.filter(wanted(request)).filter(isCalled(request.Condition)), request)

export const stores: Topic = {
  endpoints: {
    'StoreInfo/GetMerchStoreInfo': open((db, _user, request) => noResult(listStores(db, request))),
    'StoreInfo/GetMerchStoreListInfo': open((db, _user, request) => listStores(db, request)),
    'StoreInfo/GetSearchStoreListInfo': open((db, _user, request) =>
      noResult(storeCards(db, db.stores.filter(isCalled(request.Condition)), request)),
    ),

    'ShopInfo/GetCategory': open((_db, _user, { Id }) =>
      noResult({
        CategoryInfo: storeCategories
          .filter(({ parent }) => parent === number(Id) && parent > 0)
          .map(({ Id, name }) => ({ Id, Brand_Name: name, Thumb: picture('sign', name) })),
      }),
    ),

    /** A place from the map becomes a store that a merchant may claim later. */
    'StoreInfo/AddShopStore': (db, user, request) => {
      const [StoreName, PoisId, Address] = [
        text(request.StoreName),
        text(request.PoisId),
        text(request.Address),
      ]
      if (!StoreName || !PoisId || !(Address || number(request.Lat))) refuse('门店信息不完整')
      if (db.stores.some((store) => store.PoisId === PoisId)) refuse('该门店已经添加过了')
      add(db.stores, {
        MerchId: platformId,
        StoreName,
        StoreLogo: text(request.StoreLogo),
        DesctImg: text(request.DesctImg) || '[]',
        StoreProvince: text(request.StoreProvince),
        StoreCity: text(request.StoreCity),
        StoreArea: text(request.StoreArea),
        Address,
        Tel: text(request.Tel),
        Lat: number(request.Lat),
        Lng: number(request.Lng),
        Status: StoreStatus.notTrading,
        IsJoin: false,
        InCome: 0,
        WifiId: 0,
        Ssid: '',
        MainCategoryId: number(request.MainCategoryId),
        CategoryId: number(request.CategoryId),
        PoisId,
        DailiId: user.Id,
      })
    },

    /** The merchants that the user visited, the latest first, and those that the user follows. */
    'ShopInfo/GetMemberJoinInfo': (db, user) => {
      const cards = db.cards
        .filter(({ UserId }) => UserId === user.Id)
        .toSorted((a, b) => b.createTime.localeCompare(a.createTime))
        .flatMap(({ MerchId, followed }) => {
          const merchant = byId(db.users, MerchId)
          if (!merchant) return []
          const { Id, ShopName, ShopLogo } = merchant
          return { followed, entry: { UserId: Id, ShopName, ShopLogo } }
        })
      return noResult({
        FangWenUser: cards.slice(0, 20).map(({ entry }) => entry),
        MyUser: cards.filter(({ followed }) => followed).map(({ entry }) => entry),
      })
    },
  },
}
