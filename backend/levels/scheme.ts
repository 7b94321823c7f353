// The 柚商 scheme of a merchant: its packages and zones, and the user's standing in it.
import { greenSalesNeeded, SaleZone, SchemeLevel, ZoneGoods } from '@/api/levels'
import { OrderStatus } from '@/api/orders'
import { defaultMerchId } from '@/api/knownMerchants'
import { add, byId, timeNow, type Db } from '../core/db'
import { cardOf } from '../wallet/ledger'
import { number, text } from '../core/fields'
import { cards, isOnSale, matches, offeringMerchant } from '../goods/goodsLists'
import { newGoods, type Goods } from '../goods/goodsRecords'
import { picture } from '../host/pictures'
import { noResult, open, type Topic } from '../core/topic'
import type { OrderLine } from '../orders/orderRecords'
import type { User } from '../account/userRecords'

/** The packages that open a level; the first is the green one. Rewards in yuan. */
export const joinPackages = [
  {
    Id: 1,
    Level: SchemeLevel.green,
    LevelName: '绿色套餐',
    Price: 199,
    OriginalPrice: 299,
    Commission0: 40,
    Commission1: 20,
    Commission2: 10,
    Commission3: 30,
  },
  {
    Id: 2,
    Level: SchemeLevel.leader,
    LevelName: '团长套餐',
    Price: 9800,
    OriginalPrice: 12_800,
    Commission0: 2000,
    Commission1: 1000,
    Commission2: 500,
    Commission3: 1500,
  },
  {
    Id: 3,
    Level: SchemeLevel.repurchase,
    LevelName: '复购套餐',
    Price: 3980,
    OriginalPrice: 5980,
    Commission0: 800,
    Commission1: 400,
    Commission2: 200,
    Commission3: 600,
  },
].map((level) => ({
  ...level,
  LevelImage: picture('goods', level.LevelName),
  LvsePrice: 199,
  LvseAddPrice: 20,
  ShopPrice: level.Price,
  ShopAddPrice: level.Commission3,
  PayCommission: 100,
}))

/** What the default merchant offers besides the packages in the start shelves. */
const morePackages: [JoinLevel: number, name: string, Title: string][] = [
  [SchemeLevel.green, '绿色粮油套餐', '绿色粮油套餐 五常大米配山茶油 开通柚商代理'],
  [SchemeLevel.green, '绿色家纺套餐', '绿色家纺套餐 四季被品一次配齐 开通柚商代理'],
  [SchemeLevel.green, '绿色茶礼套餐', '绿色茶礼套餐 明前龙井四季装 开通柚商代理'],
  [SchemeLevel.leader, '智能厨具套餐', '智能厨具套餐 锅具小家电全套 开通柚商团长'],
  [SchemeLevel.leader, '名酒饮品套餐', '名酒饮品套餐 宴席用酒整车配送 开通柚商团长'],
  [SchemeLevel.repurchase, '复购坚果套餐', '复购坚果套餐 每日坚果十二箱 团长专享'],
]

/** A user's level at one merchant; the user record holds that of the default one. */
export const joinLevelAt = (db: Db, user: User, MerchId: number) =>
  MerchId === defaultMerchId ? user.JoinLevel : cardOf(db, user, MerchId).JoinLevel

/**
 * Records the level both on the buyer's card at the merchant and on the user record. `Math.max`
 * keeps a higher level when a lower package is bought later.
 */
export function openJoinLevel(
  db: Db,
  buyer: User,
  { MerchId, JoinLevel }: Pick<Goods, 'MerchId' | 'JoinLevel'>,
) {
  buyer.IsJoin = true
  const card = cardOf(db, buyer, MerchId)
  card.JoinLevel = Math.max(card.JoinLevel, JoinLevel)
  buyer.JoinLevel = Math.max(buyer.JoinLevel, JoinLevel)
}

/** What its offer promises for selling a package: by the seller's own level, and a leader's first sale has its own reward. */
function packageReward(db: Db, seller: User, { MerchId, JoinLevel }: Goods): number {
  // The offer is found by level, not by goods, so all packages of one level bring the same reward,
  // whatever their own price. A level without an offer brings 0.
  const offer = joinPackages.find(({ Level }) => Level === JoinLevel)
  if (!offer) return 0
  const leads = joinLevelAt(db, seller, MerchId) >= SchemeLevel.leader
  // Sellers below leader get `Commission1` for any package, and leaders get it for green ones: 20
  // yuan for a green package, 1000 for a leader's package.
  if (!leads || JoinLevel === SchemeLevel.green) return offer.Commission1
  // The line must be credited to this seller and its goods must be above green. Goods no longer
  // found count as level 0, so they are no sale.
  const isSale = ({ GoodsId, AgentId1 }: OrderLine) =>
    AgentId1 === seller.Id && (byId(db.goods, GoodsId)?.JoinLevel ?? 0) > SchemeLevel.green
  // The order being priced must not be stored as paid with this seller yet, or it would count as
  // his earlier sale. `>=` relies on the numeric order of `OrderStatus`.
  const hasSold = db.orders.some(({ Status, lines }) => Status >= OrderStatus.paid && lines.some(isSale))
  // A leader's first sale of a leader's package brings 1500 yuan, the next one 2000. A green sale
  // in between brings 20 and doesn't end the wait for the first.
  return hasSold ? offer.Commission0 : offer.Commission3
}

/** Whoever invited the buyer into the merchant's scheme has sold the package. */
export function packageCommission(db: Db, buyer: User, goods: Goods) {
  // Invitations are kept per merchant, so an inviter at one merchant earns nothing at another. The
  // result is `undefined` for ordinary goods and for buyers whom nobody invited there.
  const seller = isPackage(goods) && byId(db.users, buyer.schemeAgents[goods.MerchId] ?? 0)
  return seller ? { AgentId1: seller.Id, Commission1: packageReward(db, seller, goods) } : undefined
}

/**
 * Accepts `undefined`, since an order line may name goods that `byId` doesn't find; those aren't
 * green.
 */
const isGreen = (goods: Goods | undefined) => !!goods?.IsJoin && goods.JoinLevel === SchemeLevel.green

/** Green packages bought by those whom the user invited into the merchant's scheme. */
export const greenSales = (db: Db, user: User, MerchId: number) =>
  db.orders.filter(
    (order) =>
      order.MerchId === MerchId &&
      order.Status >= OrderStatus.paid &&
      byId(db.users, order.UserId)?.schemeAgents[MerchId] === user.Id &&
      order.lines.some(({ GoodsId }) => isGreen(byId(db.goods, GoodsId))),
  ).length

/** A holder of the green package must sell some before buying another. */
export const mustSellFirst = (db: Db, user: User, goods: Goods) =>
  isGreen(goods) &&
  joinLevelAt(db, user, goods.MerchId) > SchemeLevel.none &&
  greenSales(db, user, goods.MerchId) < greenSalesNeeded

/** Categories of the zones, by `Type`; `field` holds the category of a goods. */
const zones: Record<number, { field: 'JPLevel' | 'FLLevel' | 'JFLevel'; names: string[] }> = {
  [SaleZone.boutique]: { field: 'JPLevel', names: ['服饰优选', '居家优选'] },
  [SaleZone.purchasing]: { field: 'FLLevel', names: ['粮油采购', '日用采购'] },
  [SaleZone.gifts]: { field: 'JFLevel', names: ['礼品兑换'] },
}

/**
 * A page size meant to fit a whole list on one page. Where the request is spread after it, the
 * request's own `PageSize` wins.
 */
const everything = { PageSize: 1000 }

/**
 * Both conditions are needed: the flag marks goods of the scheme, and the level says what they
 * open.
 */
const isPackage = ({ IsJoin, JoinLevel }: Goods) => !!IsJoin && JoinLevel > SchemeLevel.none

/** The merchant whose packages are sold in a merchant's name. */
export const packageMerchant = (db: Db, MerchId: unknown) => offeringMerchant(db, number(MerchId), isPackage)

export const scheme: Topic = {
  // `fill` sets up the tables of all topics before it runs any `start`, so `db.goods` can be used
  // here whatever the order of topics.
  start(db) {
    for (const [JoinLevel, name, Title] of morePackages) {
      // The price comes from the offer of the same level, so both stay in step: green goods cost
      // 199 with a cost price of 99.5, a leader's 9800 with 4900. Without a matching offer the
      // price is 0.
      const { Price = 0 } = joinPackages.find(({ Level }) => Level === JoinLevel) ?? {}
      add(
        db.goods,
        newGoods({
          Id: 0,
          MerchId: defaultMerchId,
          Title,
          ShortTitle: name,
          Unit: '套',
          JoinLevel,
          ProductPrice: Price,
          CostPrice: Price / 2,
          IsJoin: 1,
          IsSeven: 0,
          CannotRefund: 1,
          IsSendFree: 1,
          Total: 200,
          CreateTime: timeNow(db),
          Thumb: picture('goods', name),
          Thumburls: JSON.stringify([picture('goods', name)]),
        }),
      )
    }
  },
  endpoints: {
    'ShopInfo/GetJoinShopCategory': (db, user, request) => {
      // The packages may belong to another merchant than the one asked for. Level and sales are
      // therefore looked up at the merchant who offers them, where buying a package records them.
      const MerchId = packageMerchant(db, request.MerchId)
      const JoinLevel = joinLevelAt(db, user, MerchId)
      return noResult({
        JoinLevelInfo: joinPackages,
        IsJoin: JoinLevel > SchemeLevel.none,
        IsBoss: JoinLevel >= SchemeLevel.leader,
        JoinLevel,
        IsLvse: JoinLevel > SchemeLevel.none,
        LvseNum: greenSales(db, user, MerchId),
      })
    },

    'ShopInfo/GetJoinShopInfo': open((db, _user, request) => {
      const [MerchId, Level] = [packageMerchant(db, request.MerchId), number(request.Level)]
      const found = db.goods.filter(
        (goods) =>
          isOnSale(goods) && isPackage(goods) && goods.MerchId === MerchId && goods.JoinLevel === Level,
      )
      // Unless the request sets a page size, up to 1000 packages come at once.
      const { ShopGoodsInfo, TotalPage } = cards(found, { ...everything, ...request })
      return noResult({
        JoinShopInfo: ShopGoodsInfo.map((card) => ({ ...card, JoinLevel: Level })),
        TotalPage,
      })
    }),

    'ShopInfo/GetSaleCategoryInfo': open((_db, _user, { Type }) =>
      noResult({
        SaleCategoryInfo: (zones[number(Type)]?.names ?? []).map((name, index) => ({
          Id: index + 1,
          Brand_Name: name,
          LevelName: name,
        })),
      }),
    ),

    'ShopInfo/GetFlJoinShopInfo': open((db, _user, request) => {
      // Flag and category field must belong to the same zone. Each type other than purchasing gets
      // the `IsJinPin` goods. `as const` keeps the names as literal keys, so that they can index a
      // goods record.
      const [flag, level] =
        number(request.Type) === ZoneGoods.purchasing
          ? (['IsJoinFl', 'FLLevel'] as const)
          : (['IsJinPin', 'JPLevel'] as const)
      // The merchant is chosen by the same flag as the goods below; otherwise the list could be
      // empty although another merchant's goods are offered in his name.
      const MerchId = offeringMerchant(db, number(request.MerchId), (goods) => !!goods[flag])
      // A search text takes the place of the category and looks through the whole zone. Without
      // one, `Level` must equal the goods' category, numbered from 1 as in `GetSaleCategoryInfo`:
      // 2 finds goods of 居家优选 in the boutique zone.
      const condition = text(request.Condition)
      const found = db.goods.filter(
        (goods) =>
          isOnSale(goods) &&
          goods[flag] &&
          goods.MerchId === MerchId &&
          (condition ? matches(goods, condition) : goods[level] === number(request.Level)),
      )
      // The request isn't passed on here, so its paging has no effect and the reply carries no
      // `TotalPage`.
      return noResult({ JoinShopInfo: cards(found, everything).ShopGoodsInfo })
    }),
  },
}
