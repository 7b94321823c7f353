// The shopping cart: a line for each option of a goods.
import { add, timeNow, type Db } from './db'
import { flag, number, text, type Fields } from './fields'
import { findGoods } from './goods'
import { isOnSale } from './goodsLists'
import { optionOf } from './goodsOptions'
import type { CartLine } from './goodsRecords'
import { refuse, type Topic } from './topic'
import { byId } from './db'
import type { User } from './userRecords'

/** Food of a store's menu is kept here too, but shown by the store. */
const menuLine = 6

/**
 * Only the cart list leaves menu lines out. Updates and deletions search db.cart itself and so
 * reach them too.
 */
const linesOf = (db: Db, user: User) =>
  db.cart.filter(({ UserId, GoodsType }) => UserId === user.Id && GoodsType !== menuLine)

/** A line as cart and checkout read it; nothing when the goods or its option is gone. */
function shownLine(db: Db, line: CartLine) {
  const goods = findGoods(db, line.GoodsId)
  // Goods, sale and option must all hold, otherwise the empty array makes flatMap drop the line.
  // The line itself stays in db.cart and shows again once the goods is back on sale.
  const option = goods && isOnSale(goods) && optionOf(goods, line.OptionId)
  if (!option) return []
  // The stored line is spread first so that Selected can turn from 1 or 0 into a boolean. Prices,
  // weight and stock come from the option at each call, as the cart keeps none of them.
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
const sameLine = (user: User, request: Fields) => (line: CartLine) =>
  line.UserId === user.Id &&
  line.GoodsId === number(request.GoodsId) &&
  (text(request.OptionId)
    ? line.OptionId === text(request.OptionId)
    : line.OptionJson === text(request.OptionJson))

/**
 * Sets, adds or removes one line, depending on the count that results.
 */
function update(db: Db, user: User, request: Fields) {
  const line = db.cart.find(sameLine(user, request))
  const asked = number(request.Total)
  // For a line of 2 and a Total of 3, Type 1 gives 5 and any other Type gives 3. A line that does
  // not exist yet counts as 0.
  const Total = number(request.Type) === 1 ? (line?.Total ?? 0) + asked : asked
  // It is enough to check the requested number: stored counts are whole and not negative, so a sum
  // with them is too.
  if (!Number.isInteger(asked) || asked < 0) refuse('数量不正确')
  const GoodsType = number(request.GoodsType)
  // Menu food skips the stock and purchase limits. The found line's own ids are preferred because
  // the request may name the option only by OptionJson.
  if (GoodsType !== menuLine)
    checkLimits(db, line?.GoodsId ?? number(request.GoodsId), line?.OptionId ?? text(request.OptionId), Total)

  // A count of 0 removes the line. If there was no such line, nothing is removed and nothing is
  // added.
  if (!Total) db.cart = db.cart.filter((one) => one !== line)
  else if (line) line.Total = Total
  else {
    // A new line starts out selected for the checkout.
    add(db.cart, {
      UserId: user.Id,
      GoodsId: number(request.GoodsId),
      MerchId: number(request.MerchId),
      GoodsType,
      OptionId: text(request.OptionId),
      OptionJson: text(request.OptionJson),
      Total,
      Selected: 1,
      CreateTime: timeNow(db),
    })
  }
}

/**
 * Total is the count that the line will have, not the pieces added: with a stock of 5 and 4 in the
 * cart, adding 2 is refused because 6 is more than 5. A MaxBuy of 0 means no limit.
 */
function checkLimits(db: Db, GoodsId: number, OptionId: string, Total: number) {
  const goods = findGoods(db, GoodsId)
  if (!goods || !isOnSale(goods)) refuse('商品已经下架，请选择其他商品')
  const option = optionOf(goods, OptionId) ?? refuse('请选择商品规格')
  if (Total > option.Stock) refuse(`库存不足，仅剩${option.Stock}${goods.Unit}`)
  if (goods.MaxBuy && Total > goods.MaxBuy) refuse(`每人限购${goods.MaxBuy}${goods.Unit}`)
}

export const cart: Topic = {
  endpoints: {
    'ShopInfo/GetCartInfo': (db, user) => {
      // Reversed so that the lines at the end of the table come first.
      const CartInfoChild = linesOf(db, user)
        .flatMap((line) => shownLine(db, line))
        .reverse()
      // Taken from the shown lines, so a merchant whose lines are all hidden does not appear. The
      // Set keeps the order in which merchants first occur.
      const merchants = [...new Set(CartInfoChild.map(({ MerchId }) => MerchId))]
      const CartInfoMain = merchants.map((MerchId) => {
        const { ShopName = '', ShopLogo = '', MerchType = 0 } = byId(db.users, MerchId) ?? {}
        return { MerchId, ShopName, ShopLogo, MerchType }
      })
      return { CartInfo: { CartInfoChild, CartInfoMain } }
    },

    /** `Type` 1 adds pieces, 2 sets their count. */
    'ShopInfo/UpdateCartInfo': (db, user, request) => update(db, user, request),

    /** `Type` 2 deletes lines, 3 marks them for the checkout. */
    'ShopInfo/DeleteCartInfo': (db, user, request) => {
      // A list such as “4,7” becomes the numbers 4 and 7. Ids of other users' lines are ignored
      // without an error.
      const named = text(request.IdList).split(',').map(Number)
      const lines = db.cart.filter(({ Id, UserId }) => UserId === user.Id && named.includes(Id))
      // Any Type other than 2 sets the mark, stored as 1 or 0.
      if (number(request.Type) === 2) db.cart = db.cart.filter((line) => !lines.includes(line))
      else for (const line of lines) line.Selected = flag(request.Selected) ? 1 : 0
    },
  },
}
