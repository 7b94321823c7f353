// The upgrade page: what the user has paid for levels and packages, and what they have earned.
import { merchantLevel, MerchantShopGoods, SchemeLevel, UpgradeFace, type UpgradeLevel } from '@/api/levels'
import { merchantFee } from '@/api/onboarding'
import type { User } from '../account/userRecords'
import { byId, momentOf, timeText, type Db } from '../core/db'
import { number } from '../core/fields'
import { noResult, type Topic } from '../core/topic'
import { picture } from '../host/pictures'
import type { Order } from '../orders/orderRecords'
import { commissionOf } from '../orders/orderViews'
import { isPaid, promotedBy, takingsOf } from '../wallet/earnings'
import { sumOf } from '../wallet/payoutRecords'
import { levelName, schemeLevels, year } from './levels'
import { levelsForSale } from './managerLevels'
import { joinPackages } from './scheme'

/**
 * Neither of these cards is in `levelsForSale`, so they are written out here. `boutique` takes the
 * id right after `merchantLevel`, so the two cards can't be confused in `AJoinLevel`.
 */
const shop = { Id: merchantLevel, LevelName: '实体商家入驻', OriginalPrice: merchantFee.price }
const boutique = { Id: merchantLevel + 1, LevelName: '精品专区', OriginalPrice: 1000 }
const shopGoods: number[] = Object.values(MerchantShopGoods)

const paidBy = (db: Db, { Id }: User) => db.orders.filter((order) => order.UserId === Id && isPaid(order))
/**
 * Judges an order by its first line alone. An order without lines falls back to goods id 0.
 */
const goodsOf = (db: Db, { lines }: Order) => byId(db.goods, lines[0]?.GoodsId ?? 0)
const spent = (orders: Order[]) => sumOf(orders, ({ Price }) => Price)

/**
 * An order counts as a shop fee by its kind or by any one of its lines, unlike `goodsOf`, which
 * looks at the first line only.
 */
const isShopFee = ({ kind, lines }: Order) =>
  kind === 'merchantFee' || lines.some(({ GoodsId }) => shopGoods.includes(GoodsId))

/**
 * Gives `SchemeLevel.none` for whatever is not a package. Shop fees are left out even if their
 * goods have `IsJoin`, so the same payment is not shown both on the shop card and among the
 * packages.
 */
function packageLevel(db: Db, order: Order): number {
  const goods = goodsOf(db, order)
  return goods?.IsJoin && !isShopFee(order) ? goods.JoinLevel : SchemeLevel.none
}

/**
 * Adds up the commission on paid orders that the user promoted, while `spent` adds up what the
 * user paid.
 */
const earned = (db: Db, user: User, counts: (order: Order) => boolean) =>
  sumOf(promotedBy(db, user).filter(isPaid).filter(counts), commissionOf)

type Offered = Pick<UpgradeLevel, 'Id' | 'LevelName' | 'OriginalPrice'>

/**
 * Fees and income each go out under two names: fees of 300 fill both `PayNum` and `LevelPrice`.
 */
const entry = ({ Id, LevelName, OriginalPrice }: Offered, fees: number, income: number, Leveltime = '') => ({
  Id,
  LevelName,
  OriginalPrice,
  LevelImage: picture('store', LevelName),
  PayNum: fees,
  PayCommission: income,
  LevelPrice: fees,
  LevelAddPrice: income,
  Leveltime,
})

function shopLevels(db: Db, user: User) {
  const paid = paidBy(db, user)
  const managers = levelsForSale.map((level) => {
    const fees = spent(paid.filter(({ kind, subject }) => kind === 'level' && subject === level.Id))
    // Income and time belong to the level the user holds now; the other levels show what was paid
    // for them, an income of 0 and an empty time.
    if (level.Id !== user.MemberLevel) return entry(level, fees, 0)
    const income = earned(db, user, (order) => !packageLevel(db, order))
    // The time shown lies one year before `AgentVipTime`.
    return entry(level, fees, income, timeText(momentOf(user.AgentVipTime) - year))
  })
  const shopFees = paid.filter(isShopFee)
  // `at(-1)` takes the last fee in the order of `db.orders`. With no fee it is undefined, and
  // `entry` then uses its empty default time.
  return {
    AJoinLevel: shopFees.length ? merchantLevel : user.MemberLevel,
    LevelInfo: [
      ...managers,
      entry(shop, spent(shopFees), takingsOf(db, user).earned, shopFees.at(-1)?.PayTime),
    ],
  }
}

function boutiqueLevels(db: Db, user: User) {
  const isBoutique = (order: Order) => !!goodsOf(db, order)?.IsJinPin
  return {
    AJoinLevel: user.IsJinPin ? boutique.Id : 0,
    LevelInfo: [entry(boutique, spent(paidBy(db, user).filter(isBoutique)), earned(db, user, isBoutique))],
  }
}

function packages(db: Db, user: User) {
  const isGreen = (order: Order) => packageLevel(db, order) === SchemeLevel.green
  const isHigher = (order: Order) => packageLevel(db, order) > SchemeLevel.green
  const paid = paidBy(db, user)
  const totals = {
    LvsePrice: spent(paid.filter(isGreen)),
    LvseAddPrice: earned(db, user, isGreen),
    ShopPrice: spent(paid.filter(isHigher)),
    ShopAddPrice: earned(db, user, isHigher),
    PayCommission: earned(db, user, (order) => packageLevel(db, order) === SchemeLevel.repurchase),
  }
  // The totals are for the user as a whole, so every package carries the same ones.
  // `OriginalPrice` comes last and is filled from the package's own `Price`.
  return joinPackages.map((level) => ({ ...level, ...totals, OriginalPrice: level.Price }))
}

export const standing: Topic = {
  endpoints: {
    'UserInfo/GetChuanYeInfo': (db, user, { Type }) => {
      const invited = db.users.filter(({ AgentId }) => AgentId === user.Id)
      // `joinname` is the last scheme level not above the user's, which needs `schemeLevels` to be
      // in ascending order.
      return noResult({
        ...(number(Type) === UpgradeFace.boutique ? boutiqueLevels(db, user) : shopLevels(db, user)),
        BJoinLevel: user.JoinLevel,
        JoinLevelInfo: packages(db, user),
        // Only package cards give these points, and none is sold here.
        NPrice: 0,
        ZhiTuiNum: invited.length,
        JoinZNum: invited.filter(({ IsJoin }) => IsJoin).length,
        shopname: user.IsShop ? levelName(user.MemberLevel) : '',
        joinname: schemeLevels.findLast(({ Level }) => Level <= user.JoinLevel)?.LevelName ?? '',
      })
    },
  },
}
