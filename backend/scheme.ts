// The 柚商 scheme of a merchant: its packages and zones, and the user's place in it.
import { add, byId, cardOf, timeNow, type Db } from './db'
import { number, text } from './fields'
import { cards, isOnSale, matches } from './goodsLists'
import { newGoods, type Goods } from './goodsRecords'
import { picture } from './pictures'
import { open, type Topic } from './topic'
import type { User } from './userRecords'

/** The packages that open a level; the first is the green one. Rewards in yuan. */
export const joinPackages = [
  {
    ...{ Id: 1, Level: 1, LevelName: '绿色套餐', Price: 1980, OriginalPrice: 2980 },
    ...{ Commission0: 400, Commission1: 200, Commission2: 100, Commission3: 300 },
  },
  {
    ...{ Id: 2, Level: 2, LevelName: '团长套餐', Price: 9800, OriginalPrice: 12_800 },
    ...{ Commission0: 2000, Commission1: 1000, Commission2: 500, Commission3: 1500 },
  },
  {
    ...{ Id: 3, Level: 3, LevelName: '复购套餐', Price: 3980, OriginalPrice: 5980 },
    ...{ Commission0: 800, Commission1: 400, Commission2: 200, Commission3: 600 },
  },
].map((level) => ({
  ...level,
  LevelImage: picture('goods', level.LevelName),
  ...{
    LvsePrice: 1980,
    LvseAddPrice: 198,
    ShopPrice: level.Price,
    ShopAddPrice: level.Commission3,
    PayCommission: 100,
  },
}))

/** What the default merchant offers besides the packages on his shelves: level, name, title. */
const morePackages: [JoinLevel: number, name: string, Title: string][] = [
  [1, '绿色粮油套餐', '绿色粮油套餐 五常大米配山茶油 开通柚商代理'],
  [1, '绿色家纺套餐', '绿色家纺套餐 四季被品一次配齐 开通柚商代理'],
  [1, '绿色茶礼套餐', '绿色茶礼套餐 明前龙井四季装 开通柚商代理'],
  [2, '智能厨具套餐', '智能厨具套餐 锅具小家电全套 开通柚商团长'],
  [2, '名酒饮品套餐', '名酒饮品套餐 宴席用酒整车配送 开通柚商团长'],
  [3, '复购坚果套餐', '复购坚果套餐 每日坚果十二箱 团长专享'],
]

const defaultMerchant = 3
const greenSalesNeeded = 3

/** A user's level at one merchant; the user record holds that of the default one. */
const joinLevelAt = (db: Db, user: User, MerchId: number) =>
  MerchId === defaultMerchant ? user.JoinLevel : cardOf(db, user, MerchId).JoinLevel

export function openJoinLevel(db: Db, buyer: User, { MerchId, JoinLevel }: Goods) {
  buyer.IsJoin = true
  const card = cardOf(db, buyer, MerchId)
  card.JoinLevel = Math.max(card.JoinLevel, JoinLevel)
  buyer.JoinLevel = Math.max(buyer.JoinLevel, JoinLevel)
}

const isGreen = (goods: Goods | undefined) => !!goods?.IsJoin && goods.JoinLevel === 1

/** Green packages bought by those whom the user invited into the merchant's scheme. */
const greenSales = (db: Db, user: User, MerchId: number) =>
  db.orders.filter(
    (order) =>
      order.MerchId === MerchId &&
      order.Status > 0 &&
      byId(db.users, order.UserId)?.schemeAgents[MerchId] === user.Id &&
      order.lines.some(({ GoodsId }) => isGreen(byId(db.goods, GoodsId))),
  ).length

/** Who holds the green package sells three before he buys the next. */
export const mustSellFirst = (db: Db, user: User, goods: Goods) =>
  isGreen(goods) &&
  joinLevelAt(db, user, goods.MerchId) > 0 &&
  greenSales(db, user, goods.MerchId) < greenSalesNeeded

/** Categories of the zones, by `Type`; goods name theirs in the field. */
const zones: Record<number, { field: 'JPLevel' | 'FLLevel' | 'JFLevel'; names: string[] }> = {
  5: { field: 'JPLevel', names: ['服饰优选', '居家优选'] },
  6: { field: 'FLLevel', names: ['粮油采购', '日用采购'] },
  7: { field: 'JFLevel', names: ['礼品兑换'] },
}

const everything = { PageSize: 1000 }

export const scheme: Topic = {
  start(db) {
    for (const [JoinLevel, name, Title] of morePackages) {
      const { Price = 0 } = joinPackages.find(({ Level }) => Level === JoinLevel) ?? {}
      add(
        db.goods,
        newGoods({
          ...{ Id: 0, MerchId: defaultMerchant, Title, ShortTitle: name, Unit: '套', JoinLevel },
          ...{ ProductPrice: Price, CostPrice: Price / 2, IsJoin: 1, IsSendFree: 1, Total: 200 },
          CreateTime: timeNow(db),
          Thumb: picture('goods', name),
          Thumburls: JSON.stringify([picture('goods', name)]),
        }),
      )
    }
  },
  endpoints: {
    'ShopInfo/GetJoinShopCategory': (db, user, request) => {
      const MerchId = number(request.MerchId)
      const JoinLevel = joinLevelAt(db, user, MerchId)
      return {
        JoinLevelInfo: joinPackages,
        IsJoin: JoinLevel > 0,
        IsBoss: JoinLevel >= 2,
        JoinLevel,
        IsLvse: JoinLevel > 0,
        LvseNum: greenSales(db, user, MerchId),
      }
    },

    /** Without a page size the whole list. */
    'ShopInfo/GetJoinShopInfo': open((db, _user, request) => {
      const [MerchId, Level] = [number(request.MerchId), number(request.Level)]
      const found = db.goods.filter(
        (goods) => isOnSale(goods) && goods.IsJoin && goods.MerchId === MerchId && goods.JoinLevel === Level,
      )
      const { ShopGoodsInfo, TotalPage } = cards(found, { ...everything, ...request })
      return { JoinShopInfo: ShopGoodsInfo, TotalPage }
    }),

    'ShopInfo/GetSaleCategoryInfo': open((_db, _user, { Type }) => ({
      SaleCategoryInfo: (zones[number(Type)]?.names ?? []).map((name, index) => ({
        ...{ Id: index + 1, Brand_Name: name, LevelName: name },
      })),
    })),

    /** `Type` 2 the boutique zone, 3 the purchasing zone. */
    'ShopInfo/GetFlJoinShopInfo': open((db, _user, request) => {
      const [flag, level] =
        number(request.Type) === 3 ? (['IsJoinFl', 'FLLevel'] as const) : (['IsJinPin', 'JPLevel'] as const)
      const condition = text(request.Condition)
      const found = db.goods.filter(
        (goods) =>
          isOnSale(goods) &&
          goods[flag] &&
          goods.MerchId === (number(request.MerchId) || defaultMerchant) &&
          (condition ? matches(goods, condition) : goods[level] === number(request.Level)),
      )
      return { JoinShopInfo: cards(found, everything).ShopGoodsInfo }
    }),
  },
}
