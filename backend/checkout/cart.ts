// The shopping cart: a line for each option of a goods.
import { CartAction, CartChange } from '@/api/checkout'
import { add, byId, timeNow, type Db } from '../core/db'
import { flag, number, text } from '../core/fields'
import { findGoods } from '../goods/findGoods'
import { isOnSale } from '../goods/goodsLists'
import { optionOf } from '../goods/goodsOptions'
import { isMenuLine, type CartLine } from '../goods/goodsRecords'
import { noResult, refuse, type Sent, type Topic } from '../core/topic'
import type { User } from '../account/userRecords'

/**
 * Menu lines share the table with the shop's cart but are left out here.
 */
const linesOf = (db: Db, user: User) => db.cart.filter((line) => line.UserId === user.Id && !isMenuLine(line))

/** A line as cart and checkout read it; an empty list when the goods or its option is gone. */
function shownLine(db: Db, line: CartLine) {
  const goods = findGoods(db, line.GoodsId)
  // The chain stops at the first thing missing: goods, sale or option. The empty list then
  // disappears in the caller's `flatMap`, while the stored line stays in the table.
  const option = goods && isOnSale(goods) && optionOf(goods, line.OptionId)
  if (!option) return []
  // The stored fields come first so that those below replace them: `Selected` turns from 1 or 0
  // into a boolean, and the `New` fields show the option's present figures.
  return {
    ...line,
    Selected: line.Selected === 1,
    Title: goods.Title,
    Thumb: option.picture || goods.Thumb,
    weight: option.weight,
    NewProductPrice: option.ProductPrice,
    NewCostPrice: option.CostPrice,
    NewMarketPrice: option.MarketPrice,
    NewWeight: option.weight,
    GTotal: option.Stock,
    MaxBuy: goods.MaxBuy,
    MinBuy: goods.MinBuy,
    IsJinPin: goods.IsJinPin,
    IsJoin: goods.IsJoin,
    IsJoinZero: goods.IsJoinZero,
    IsNineStatrs: goods.IsNineStatrs,
    IsRecommend: goods.IsRecommend,
    NocomMission: goods.child.NocomMission,
    Type: goods.Type,
    FrozenFree: goods.FrozenFree,
    ism: goods.ism,
  }
}

/** The line that a request means; a change of the count names the option only by `OptionJson`. */
const sameLine = (user: User, request: Sent<'ShopInfo/UpdateCartInfo'>) => (line: CartLine) =>
  line.UserId === user.Id &&
  line.GoodsId === number(request.GoodsId) &&
  isMenuLine(line) === isMenuLine({ GoodsType: number(request.GoodsType) }) &&
  (text(request.OptionId)
    ? line.OptionId === text(request.OptionId)
    : line.OptionJson === text(request.OptionJson))

/**
 * Adding counts on top of the known line, any other change sets the count: with 3 in the cart, 4
 * makes 7 or 4. `line` is the stored object itself when known, so writing to it changes the cart.
 */
function update(db: Db, user: User, request: Sent<'ShopInfo/UpdateCartInfo'>) {
  const known = db.cart.find(sameLine(user, request))
  const asked = number(request.Total)
  if (!Number.isInteger(asked) || asked < 0) refuse('数量不正确')
  const Total = number(request.Type) === CartChange.add ? (known?.Total ?? 0) + asked : asked
  const line = known ?? {
    UserId: user.Id,
    GoodsId: number(request.GoodsId),
    MerchId: number(request.MerchId),
    GoodsType: number(request.GoodsType),
    OptionId: text(request.OptionId),
    OptionJson: text(request.OptionJson),
    Total,
    Selected: 1,
    CreateTime: timeNow(db),
  }
  // The new total is checked, not just the pieces added, and the shop is taken from the goods
  // instead of the request. Menu lines skip this. It must run before the cart changes, so that a
  // refusal leaves the count alone.
  if (!isMenuLine(line)) line.MerchId = limitedGoods(db, line.GoodsId, line.OptionId, Total).MerchId
  // A total of 0 removes a known line and adds no new one.
  if (known && !Total) db.cart.splice(db.cart.indexOf(known), 1)
  else if (known) known.Total = Total
  else if (Total) add(db.cart, line)
}

/** The goods, if so many of it may be bought. */
function limitedGoods(db: Db, GoodsId: number, OptionId: string, Total: number) {
  const goods = findGoods(db, GoodsId)
  if (!goods || !isOnSale(goods)) refuse('商品已经下架，请选择其他商品')
  const option = optionOf(goods, OptionId) ?? refuse('请选择商品规格')
  if (Total > option.Stock) refuse(`库存不足，仅剩${option.Stock}${goods.Unit}`)
  // A `MaxBuy` of 0 sets no limit.
  if (goods.MaxBuy && Total > goods.MaxBuy) refuse(`每人限购${goods.MaxBuy}${goods.Unit}`)
  return goods
}

export const cart: Topic = {
  endpoints: {
    'ShopInfo/GetCartInfo': (db, user) => {
      // The lines are turned round to show the latest first; the shops below follow in the order
      // of these lines.
      const CartInfoChild = linesOf(db, user)
        .flatMap((line) => shownLine(db, line))
        .reverse()
      const merchants = [...new Set(CartInfoChild.map(({ MerchId }) => MerchId))]
      const CartInfoMain = merchants.map((MerchId) => {
        // Shops are records among the users; for a missing one the defaults fill the fields.
        const { ShopName = '', ShopLogo = '', MerchType = 0 } = byId(db.users, MerchId) ?? {}
        return { MerchId, ShopName, ShopLogo, MerchType }
      })
      return { CartInfo: { CartInfoChild, CartInfoMain } }
    },

    'ShopInfo/UpdateCartInfo': (db, user, request) => update(db, user, request),

    'ShopInfo/DeleteCartInfo': (db, user, request) => {
      const named = text(request.IdList).split(',').map(Number)
      // Ids of other users' lines are passed over silently, both for removing and for selecting.
      const lines = db.cart.filter(({ Id, UserId }) => UserId === user.Id && named.includes(Id))
      if (number(request.Type) === CartAction.remove)
        db.cart = db.cart.filter((line) => !lines.includes(line))
      else for (const line of lines) line.Selected = flag(request.Selected) ? 1 : 0
      return noResult({})
    },
  },
}
