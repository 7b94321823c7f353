// A store's menu, and a customer's cart there.
import { AddressKind } from '@/api/addressBook'
import type { CartDish } from '@/api/catering'
import type { User } from '../account/userRecords'
import type { Db } from '../core/db'
import { number, records } from '../core/fields'
import { noResult, refuse, type Topic } from '../core/topic'
import { isMenuLine, type CartLine } from '../goods/goodsRecords'
import { categoriesOf, storeGoodsOf, type StoreGoods } from '../merchant/storeGoodsRecords'
import { GoodsFamily } from '@/api/storeGoods'
import { serviceOf } from './serviceRecords'
import { isClaimed } from './stores'

/**
 * A store that nobody has claimed is refused like an unknown one, so callers get a store and need
 * no check of their own.
 */
export const storeOf = (db: Db, MerchId: number) =>
  db.stores.find((store) => store.MerchId === MerchId && isClaimed(store)) ?? refuse('门店不存在')

/** The fee that a delivery is charged. */
export function deliveryFee(db: Db, MerchId: number): number {
  // DeliveryFree wins over a cost that is still set: store 900 starts with a cost of 3 and charges
  // 0, while store 25 charges its 4.
  const { DeliveryFree, DeliveryCost } = serviceOf(db, MerchId)
  return DeliveryFree ? 0 : DeliveryCost
}

const shownCategories = (db: Db, MerchId: number) =>
  categoriesOf(db, MerchId, GoodsFamily.store).filter(({ Status }) => Status)

function menuOf(db: Db, MerchId: number): StoreGoods[] {
  const shown = shownCategories(db, MerchId).map(({ Id }) => Id)
  // A dish needs both its own Status and a shown category, so hiding a category takes all its
  // dishes off the menu, and out of cartAt too.
  return storeGoodsOf(db, MerchId).filter(({ Status, CategoryId }) => Status && shown.includes(CategoryId))
}

/** The prices of a dish with one of its options; `undefined` when it has no such option. */
function pricesOf(dish: StoreGoods, option: string) {
  const rows: unknown = JSON.parse(dish.GoodsOption || '[]')
  const cells = dish.HasOption && Array.isArray(rows) ? records(rows.flat()) : []
  // A dish with option cells needs a matching paramsId, and its prices come from that cell. A dish
  // without cells has its own prices, but just for an empty option; asked for any other, it yields
  // undefined.
  const priced = cells.length ? cells.find(({ paramsId }) => paramsId === option) : !option && dish
  return priced
    ? { ProductPrice: number(priced.ProductPrice), CostPrice: number(priced.CostPrice) }
    : undefined
}

/**
 * Takes the line in a second call, so that it can be handed to filter. isMenuLine leaves alone
 * other goods of the same merchant that share db.cart.
 */
const isAt = (user: User, MerchId: number) => (line: CartLine) =>
  line.UserId === user.Id && line.MerchId === MerchId && isMenuLine(line)

export function emptyCart(db: Db, user: User, MerchId: number) {
  // Puts a new array in place of the old one, so a reference to db.cart taken earlier still holds
  // the removed lines.
  db.cart = db.cart.filter((line) => !isAt(user, MerchId)(line))
}

/**
 * Stands for a dish nobody has picked yet; cartAt overwrites the count, the option and the prices.
 */
function shownDish({ Id, Title, image, CategoryId, Content, ProductPrice, CostPrice }: StoreGoods): CartDish {
  return { Id, Title, image, CategoryId, Content, ProductPrice, CostPrice, shopCount: 0, OptionJson: '' }
}

/** Lines whose dish or option has left the menu are left out. */
export function cartAt(db: Db, user: User, MerchId: number): CartDish[] {
  // The menu is read afresh, so a cart shows current prices and not those of the day a dish was
  // added. That is how orderedDishes notices a change.
  const dishes = menuOf(db, MerchId)
  return db.cart.filter(isAt(user, MerchId)).flatMap(({ GoodsId, OptionJson, Total }) => {
    const dish = dishes.find(({ Id }) => Id === GoodsId)
    const prices = dish && pricesOf(dish, OptionJson)
    // The spread order matters: the option's prices must come after the dish's own to replace
    // them.
    return prices ? { ...shownDish(dish), ...prices, OptionJson, shopCount: Total } : []
  })
}

export const menu: Topic = {
  endpoints: {
    'StoreInfo/GetMerchStoreDetailsInfo': (db, user, request) => {
      const MerchId = number(request.MerchId)
      const { StoreName, Address, Lat, Lng } = storeOf(db, MerchId)
      return {
        MerchStoreBasicInfo: { ...serviceOf(db, MerchId), StoreName, ShopName: StoreName, Address, Lat, Lng },
        FirstCategoryInfo: shownCategories(db, MerchId).map(({ Id, CateName }) => ({ Id, CateName })),
        MerchStoreGoodsInfo: menuOf(db, MerchId).map((dish) => ({
          ...shownDish(dish),
          HasOption: dish.HasOption,
          GoodsOption: dish.GoodsOption,
          Total: dish.Total,
        })),
        MerchCartGoodsInfo: cartAt(db, user, MerchId),
      }
    },

    'StoreInfo/DeleteStoreCartInfo': (db, user, { MerchId }) => {
      emptyCart(db, user, number(MerchId))
      return noResult({})
    },

    'StoreInfo/GetStoreFirmOrderInfo': (db, user, request) => {
      const MerchId = number(request.MerchId)
      const { StoreName, Address, Tel, Lat, Lng } = storeOf(db, MerchId)
      const { SaleStartTime, SaleCloseTime } = serviceOf(db, MerchId)
      // The same function that checkService compares with, so the fee shown here is the one an
      // order must carry.
      const DeliveryCost = deliveryFee(db, MerchId)
      // Just a default address of the same-city kind is suggested; without one, AddressInfo stays
      // undefined.
      const home = db.addresses.find(
        ({ UserId, Type, IsDefault }) => UserId === user.Id && Type === AddressKind.sameCity && IsDefault,
      )
      return noResult({
        StoreFoodInfo: { StoreName, Address, Tel, Lat, Lng, SaleStartTime, SaleCloseTime, DeliveryCost },
        AddressInfo: home && {
          RealName: home.RealName,
          Mobile: home.Mobile,
          Address: home.Street + home.Address,
        },
      })
    },
  },
}
