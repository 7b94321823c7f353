// Offers of the wholesale marketplace, and the goods that merchants make from them.
import { OffersRefusal } from '@/api/goodsLists'
import { platformId } from '@/api/knownMerchants'
import { add, timeNow, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { newGoods, type Goods } from './goodsRecords'
import { categories, categoryWithin, longShelf } from './categories'
import { picture } from '../host/pictures'
import { open, page, refuse, type Sent, type Topic } from '../core/topic'
import type { User } from '../account/userRecords'
import { hasOnlineShop } from '../merchant/storeGoodsRecords'

/** Each product is offered by two factories. */
const things: [Pcate: number, names: string][] = [
  [119, '针织开衫 百褶裙 棉麻衬衫 阔腿裤'],
  [222, '工装夹克 纯棉T恤 针织毛衣'],
  [951, '密封罐 晾衣架 保鲜盒 浴室防滑垫'],
  [1087, '牛肉干 桂花糕 冻干咖啡'],
  [543, '养生壶 加湿器 电饭煲'],
  [879, '蚕丝被 法兰绒毯 纯棉毛巾'],
  [378, '硅胶餐盘 益智拼图'],
  [743, '折叠桌 露营灯'],
]
/**
 * Two entries make two neighbouring offers per product, so even indexes belong to the first
 * factory and odd ones to the second. The tags below rely on this parity.
 */
const factories = ['源头工厂直供', '品牌同厂 一件代发']
const firstOffer = 660_010_001

/** The supply catalogue also has something under each sub-category. */
const byCategory = categories
  .filter(({ parent, Id }) => parent && Id !== longShelf)
  .map(({ parent, TypeName }) => [parent, TypeName] as const)

/**
 * Ids follow the position, so a new product shifts the ids of the offers after it. Names are split
 * at spaces, and a category name with a space would become two products.
 */
const offers = [...things, ...byCategory]
  .flatMap(([Pcate, names]) =>
    names.split(' ').flatMap((name) => factories.map((by) => [Pcate, name, by] as const)),
  )
  .map(([Pcate, name, by], index) => {
    // Prices run from 25.9 to 204.9. Index 12 gives 49.9, a cost of 30, a market price of 15 and
    // the offer id 660010013; as a multiple of 3 it is also premium.
    const ProductPrice = 25 + ((index * 17) % 180) + 0.9
    const tags = ['48小时发货', index % 2 ? '一件代发' : '7天包换']
    return {
      OfferId: String(firstOffer + index),
      Pcate,
      Title: `${name} ${by}`,
      ShortTitle: name,
      Thumb: picture('goods', name),
      ProductPrice,
      CostPrice: Math.floor(ProductPrice * 0.62),
      MarketPrice: Math.round(ProductPrice * 0.3),
      Sales: (index * 613) % 20_000,
      IsJinPin: index % 3 === 0 ? 1 : 0,
      minPrice: ProductPrice,
      maxPrice: ProductPrice,
      offerTags: tags,
      serviceList: tags.map((name) => ({ name })),
    }
  })
type Offer = (typeof offers)[number]

/** The goods that `MerchId` imported from an offer. */
const madeFrom = (db: Db, OfferId: string, MerchId: number) =>
  db.goods.find((goods) => goods.OfferId === OfferId && goods.MerchId === MerchId)

/** An offer costs what its goods does, or will once the list has imported it. */
function offerCard(db: Db, viewer: User | undefined, offer: Offer, importsAs: Pick<Goods, 'IsJinPin'>) {
  // The viewer's own import comes first, then the platform's. A visitor who is not signed in sees
  // only the latter.
  const goods = (viewer && madeFrom(db, offer.OfferId, viewer.Id)) ?? madeFrom(db, offer.OfferId, platformId)
  // Without an import, the flag of the list replaces the offer's own, so a premium offer shows
  // `IsJinPin` 0 in the ordinary lists.
  const { ProductPrice, CostPrice, MarketPrice, IsJinPin } = goods ?? { ...offer, ...importsAs }
  const { MerchId = 0, Id = 0, Total = 1000, Unit = '件' } = goods ?? {}
  const prices = { ProductPrice, CostPrice, MarketPrice, IsJinPin }
  // The prices are spread after the offer so that those of the imported goods win; `minPrice` and
  // `maxPrice` stay the offer's. Without an import both ids are 0 and `IsAdd` is false.
  return { ...offer, ...prices, Id, GoodsId: Id, MerchId, Total, Unit, IsAliGoods: true, IsAdd: !!goods }
}

function offerList(
  db: Db,
  viewer: User | undefined,
  request: Sent<'AliCallBack/GetAliIndexShopGoodsInfo'>,
  chosen: Offer[],
  IsJinPin: 0 | 1 = 0,
) {
  if (!db.offersReady) refuse('货源更新中，请稍后再试', { Code: OffersRefusal.notReady })
  const condition = text(request.Condition)
  // Splitting an empty text gives one empty string. Unless it is removed, a request without ids
  // would match no offer.
  const ids = text(request.offerIds).split(',').filter(Boolean)
  const found = chosen.filter(
    ({ Title, OfferId, Pcate }) =>
      (!ids.length || ids.includes(OfferId)) &&
      (!condition || `${Title} ${OfferId} ${categoryName(Pcate)}`.includes(condition)),
  )
  const { rows, TotalPage } = page(found, request)
  // An empty page is answered with a refusal and its own code, not with an empty list.
  if (!rows.length) refuse('没有更多货源', { Code: OffersRefusal.noMore })
  return { ShopGoodsInfo: rows.map((offer) => offerCard(db, viewer, offer, { IsJinPin })), TotalPage }
}

const categoryName = (category: number) => categories.find(({ Id }) => Id === category)?.TypeName ?? ''

/** Imports an offer once per merchant, then refreshes it. Callers spell the fields in two ways. */
function importOffer(db: Db, user: User, request: Sent<'AliCallBack/ProductInfo'>, IsJinPin: number) {
  const OfferId = text(request.offerId) || text(request.OfferId)
  const wanted = number(request.MerchId) || platformId
  const isOwn = user.IsBusiness || (wanted === user.Id && hasOnlineShop(user))
  // An administrator imports for the merchant asked for, or for the platform if none is given. A
  // business user gets the goods under their own id whatever the request says; others do so only
  // if they name themselves and have an online shop. All remaining requests fall to the platform.
  const MerchId = user.IsAdmin ? wanted : isOwn ? user.Id : platformId
  const known = madeFrom(db, OfferId, MerchId)
  const offer = offers.find((one) => one.OfferId === OfferId)
  // The offer may have ended since it was imported.
  if (!offer) return known ? { Id: known.Id } : refuse('没有找到该货源，请核对货源编号')
  const { Title, ShortTitle, Thumb, ProductPrice, CostPrice, MarketPrice, Sales } = offer
  const Pcate = number(request.Pcate) || number(request.PCate) || offer.Pcate
  // These fields are written on a first import and on a refresh alike. `Sales` and `CreateTime`
  // are left out, so a refresh keeps the stored ones, and `MarketPrice` changes only through the
  // premium endpoint.
  const fields: Partial<Goods> = {
    Title,
    ShortTitle,
    Thumb,
    ProductPrice,
    CostPrice,
    OfferId,
    Pcate,
    IsAliGoods: true,
    ...(IsJinPin ? { IsJinPin, MarketPrice } : {}),
    ThridCcates: number(request.ThridCcates),
  }
  // Changes the stored record in place, so its id and its merchant stay the same.
  if (known) return { Id: Object.assign(known, fields).Id }
  const goods = newGoods({
    Id: 0,
    MerchId,
    Title,
    ProductPrice,
    Sales,
    CreateTime: timeNow(db),
    IsSendFree: 1,
    ...fields,
    Ccate: categoryWithin(Pcate, ShortTitle),
    Thumburls: JSON.stringify([Thumb, picture('goods', ShortTitle, 2)]),
  })
  return { Id: add(db.goods, goods).Id }
}

/**
 * Cuts off the offers made from sub-categories. This works because they come last and each
 * category name yields exactly one offer per factory; the first 48 offers remain.
 */
const searched = offers.slice(0, -byCategory.length * factories.length)
const premium = offers.filter(({ IsJinPin }) => IsJinPin)

export const wholesale: Topic = {
  endpoints: {
    'AliCallBack/GetSearchAliIndexShopGoodsInfo': open((db, user, request) =>
      offerList(db, user, request, searched),
    ),
    'AliCallBack/GetAliIndexShopGoodsInfo': open((db, user, request) => offerList(db, user, request, offers)),
    'AliCallBack/GetAliJingPinShopGoodsInfo': open((db, user, request) =>
      offerList(db, user, request, premium, 1),
    ),
    'AliCallBack/ProductInfo': (db, user, request) => importOffer(db, user, request, 0),
    'AliCallBack/JingpingProductInfo': (db, user, request) => importOffer(db, user, request, 1),
  },
  backstage: [
    {
      group: '开关',
      title: '供应链货源',
      cases: (db) => [{ id: 1, about: db.offersReady ? '货源可选，再点改为更新中' : '货源更新中' }],
      // Switches the flag that `offerList` tests first; imports do not look at it.
      run: (db) => void (db.offersReady = !db.offersReady),
    },
  ],
}
