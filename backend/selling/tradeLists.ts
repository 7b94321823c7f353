// The tabs of the trade order list, and their counts for the member centre.
import { RewardCode } from '@/api/tasks'
import {
  BoughtTab,
  ListingStatus,
  SoldTab,
  TradeSide,
  TradeStatus,
  type SaleListing,
  type TradeOrder,
} from '@/api/trades'
import type { User } from '../account/userRecords'
import { orderOf } from '../checkout/payments'
import type { Db } from '../core/db'
import { number } from '../core/fields'
import { noResult, page, type Topic } from '../core/topic'
import { picture } from '../host/pictures'
import { consignmentRates, type Listing, type Trade } from './sellingRecords'
import { currentListings, homeZones, isMember, zoneOf, zonesOf } from './standing'
import { levelToShip, listingOf, userOf } from './trades'

const { cancelled, due, paid, confirmed, toShip, shipped, finished, destroyed } = TradeStatus

/**
 * A status that is missing from a tab hides the trade there. Shipping for points has no row,
 * because it depends on more than the status. A paid trade shows up on both sides: in `toConsign`
 * for its buyer, in `trading` for its seller.
 */
const tradeTabs: Record<number, Partial<Record<number, number[]>>> = {
  [TradeSide.bought]: {
    [BoughtTab.due]: [due],
    [BoughtTab.toConsign]: [paid, confirmed, toShip, shipped],
    [BoughtTab.finished]: [finished, cancelled, destroyed],
  },
  [TradeSide.sold]: {
    [SoldTab.trading]: [due, paid],
    [SoldTab.finished]: [confirmed, toShip, shipped, finished, cancelled, destroyed],
  },
}

/**
 * Goods waiting to go on sale share the tab of those on sale.
 */
const listingTabs: Partial<Record<number, SoldTab>> = {
  [ListingStatus.onSale]: SoldTab.onSale,
  [ListingStatus.waiting]: SoldTab.onSale,
  [ListingStatus.off]: SoldTab.off,
  [ListingStatus.destroyed]: SoldTab.destroyed,
}

/** As a seller, the zone's owner and administrators see everybody's. */
const sells = (user: User, { seller, MerchId }: Trade | Listing) =>
  user.IsAdmin || [seller, MerchId].includes(user.Id)

/** Other people's paid orders, and those that the user has shipped. */
const mayShip = (user: User, { Status, buyer, seller, PayUserId }: Trade) =>
  PayUserId ? PayUserId === user.Id : Status === paid && ![buyer, seller].includes(user.Id)

/** Newest first. */
function tradesIn(db: Db, user: User, side: number, tab: number): Trade[] {
  const isBought = side === TradeSide.bought
  // Shipping for points asks for membership and `mayShip`. The other tabs need both a listed
  // status and the right party; a side or tab without a row matches nothing.
  const belongs = (trade: Trade) =>
    isBought && tab === BoughtTab.shipForPoints
      ? isMember(db, user) && mayShip(user, trade)
      : tradeTabs[side]?.[tab]?.includes(trade.Status) &&
        (isBought ? trade.buyer === user.Id : sells(user, trade))
  // `filter` has made a new array, so `reverse` leaves `db.trades` alone; `beginCycle` relies on
  // its last element being the newest.
  return db.trades.filter(belongs).reverse()
}

/** Who doesn't run the zone has no tab of his own for what was taken off sale. */
const tabOf = (user: User, { Status, MerchId }: Listing) =>
  Status === ListingStatus.off && !user.IsAdmin && MerchId !== user.Id ? SoldTab.onSale : listingTabs[Status]

/**
 * Goes through `currentListings`, so the owner's stock follows his goods before it is listed or
 * counted; reading a list can therefore change `db.listings`. Goods held by a trade are left out.
 */
const listingsIn = (db: Db, user: User, tab: number): Listing[] =>
  currentListings(db)
    .filter((listing) => !listing.taken && sells(user, listing) && tabOf(user, listing) === tab)
    .reverse()

/** Who sees everybody's reads whose it is. */
const titleFor = (db: Db, viewer: User, { Title, seller }: Listing) =>
  viewer.Id === seller ? Title : `${Title}（${userOf(db, seller).NickName}）`

/** The badges of the selling centre's member centre. */
export const tradeCounts = (db: Db, user: User) => ({
  BUnPay: tradesIn(db, user, TradeSide.bought, BoughtTab.due).length,
  BSend: tradesIn(db, user, TradeSide.bought, BoughtTab.toConsign).length,
  BFinish: tradesIn(db, user, TradeSide.bought, BoughtTab.finished).length,
  MsCount: tradesIn(db, user, TradeSide.bought, BoughtTab.shipForPoints).filter((one) => !one.PayUserId)
    .length,
  SSell: listingsIn(db, user, SoldTab.onSale).length,
  SJyzhong: tradesIn(db, user, TradeSide.sold, SoldTab.trading).length,
  SFinish: tradesIn(db, user, TradeSide.sold, SoldTab.finished).length,
})

/**
 * Copies the fields by name so that the rest of a listing, such as `paid`, `fees` and `seller`,
 * isn't sent with it.
 */
function listingView({
  Id,
  Status,
  GoodsId,
  image,
  Title,
  GoodsPrice,
  SNumber,
  CreateTime,
}: Listing): SaleListing {
  return { Id, Status, GoodsId, image, Title, GoodsPrice, SNumber, CreateTime }
}

/**
 * The card works out a profit from these terms: for the buyer what selling on will earn him, for everybody else what this
 * sale earns its seller.
 */
function termsFor(viewer: User, { buyer, IsTihuo }: Trade, { ANumber, GoodsPrice, profit }: Listing) {
  const isBuyer = viewer.Id === buyer
  // A buyer who isn't picking the goods up gets the platform's rates and the listing's own
  // `ANumber`.
  if (isBuyer && !IsTihuo) return { ...consignmentRates, ANumber }
  const earned = isBuyer ? 0 : profit
  // Turns the profit into the rate that yields it after `uppencent` is taken off. A profit of 30
  // at a price of 100 gives 30 / (100 × 0.4) = 0.75, and 100 × 0.75 × 0.4 is 30 again. For a buyer
  // who picks up, it is 0.
  const uponenum = earned / (GoodsPrice * (1 - consignmentRates.uppencent))
  return { ...consignmentRates, ANumber: 0, uponenum }
}

/**
 * Joins the trade with its listing and with its order, which holds the payment, the address and
 * the parcels. The viewer decides the terms, the title and whether personal fields are filled or
 * empty.
 */
function tradeView(db: Db, viewer: User, trade: Trade): TradeOrder {
  const { Id, OrderSn, Status, Price, MerchId, IsTihuo, PayUserId, CreateTime, SendTime, FinishTime } = trade
  const order = orderOf(db, OrderSn)
  const listing = listingOf(db, trade.listing)
  const [seller, buyer] = [userOf(db, trade.seller), userOf(db, trade.buyer)]
  // Only the first parcel is shown. Before shipping there is none, and the three express fields
  // are empty.
  const [parcel] = order.parcels
  const isBuyer = viewer.Id === buyer.Id
  // A user who only ships it for points gets no personal data.
  const personal = (value: string) => (isBuyer || sells(viewer, trade) ? value : '')
  // A claim for this order that hasn't been credited doesn't count, so the buyer's `Islinqu` stays
  // false until then.
  const claimed = db.claims.some(
    (claim) => claim.credited && claim.Type === RewardCode.redPacket && claim.RewardId === OrderSn,
  )
  // The order matters: the listing brings its own `Id`, `Status` and `CreateTime`, which the
  // trade's values below must replace.
  return {
    ...listingView(listing),
    ...termsFor(viewer, trade, listing),
    Title: !isBuyer && sells(viewer, trade) ? titleFor(db, viewer, listing) : listing.Title,
    Id,
    OrderSn,
    Status,
    Price,
    MerchId,
    IsTihuo,
    PayUserId,
    CreateTime,
    SendTime,
    FinishTime,
    PayTime: order.PayTime,
    PayType: order.PayType,
    PingZheng: personal(order.PayTime && picture('card', '支付凭证')),
    DispatchPrice: 0,
    OptionName: '',
    InitialQuantity: 1,
    myshopnum: listing.SNumber,
    Cainum: levelToShip(trade),
    CellgoryId: trade.zone,
    CellgoryName: zonesOf(db, MerchId)?.[`${zoneOf(trade.zone).key}title`] ?? '',
    ShopName: userOf(db, MerchId).ShopName,
    // The reward is the buyer's.
    Islinqu: claimed || !isBuyer,
    BFrozen_balance: viewer.balances.Frozen_balance,
    BuyId: buyer.Id,
    BNickName: buyer.NickName,
    BRealName: personal(buyer.RealName),
    BMobile: personal(buyer.Mobile),
    SNickName: seller.NickName,
    SRealName: personal(seller.RealName),
    SMobile: personal(seller.Mobile),
    WxZhanghao: personal(seller.WeiXin),
    RealName: personal(order.RealName),
    Mobile: personal(order.Mobile),
    Province: personal(order.Province),
    City: personal(order.City),
    Area: personal(order.Area),
    Address: personal(order.Address),
    Express: parcel?.Express ?? '',
    ExpressCom: parcel?.ExpressCom ?? '',
    ExpressSn: personal(parcel?.ExpressSn ?? ''),
  }
}

export const tradeLists: Topic = {
  endpoints: {
    'StoreInfo/GetStoreMyOrderListInfo': (db, user, request) => {
      // Tabs are counted from 1 in the request and from 0 here: a `Type` of 1 is tab 0.
      const [side, tab] = [number(request.SType), number(request.Type) - 1]
      const trades = page(tradesIn(db, user, side, tab), request)
      // Both lists are paged by the same request; the bought side has no listings.
      const listings = page(side === TradeSide.sold ? listingsIn(db, user, tab) : [], request)
      // The longer list sets the number of pages, so that neither is cut off.
      return noResult({
        TotalPage: Math.max(trades.TotalPage, listings.TotalPage),
        MerchId: homeZones(db, user).MerchId,
        IsJoin: isMember(db, user),
        JoinLevel: user.JoinLevel,
        OrderList: trades.rows.map((trade) => tradeView(db, user, trade)),
        Myshop: listings.rows.map((one) => ({ ...listingView(one), Title: titleFor(db, user, one) })),
      })
    },

    'StoreInfo/GetCellyuedidan': (db, user) => ({
      Frozen_balance: user.balances.Frozen_balance,
      IsMini: db.miniPay,
    }),
  },
}
