// A zone's rules and stock, and where a user stands in it.
import { zones, type SellingZone } from '@/api/sellingZones'
import { GoodsFamily } from '@/api/storeGoods'
import { ListingStatus, TradeStatus } from '@/api/trades'
import type { User } from '../account/userRecords'
import { orderOf } from '../checkout/payments'
import { add, byId, round2, timeNow, today, type Db } from '../core/db'
import { number } from '../core/fields'
import { refuse } from '../core/topic'
import { storeGoodsOf, type StoreGoods } from '../merchant/storeGoodsRecords'
import { sumOf } from '../wallet/payoutRecords'
import { counts, inZone, type Listing, type ZoneKey, type ZoneRecord } from './sellingRecords'

export const zoneOf = (Type: unknown): SellingZone =>
  zones.find((zone) => zone.Type === number(Type)) ?? refuse('专区不存在')

export const zonesOf = (db: Db, MerchId: unknown): ZoneRecord | undefined =>
  db.zones.find((record) => record.MerchId === number(MerchId))

/** The zones where a request names none: the user's own, else the platform's. */
export const homeZones = (db: Db, user: User): ZoneRecord =>
  zonesOf(db, user.Id) ?? db.zones[0] ?? refuse('专区不存在')

/** Holders of a package; those who run the zones need none. */
export const isMember = (db: Db, user: User) => user.IsJoin || user.IsAdmin || !!zonesOf(db, user.Id)

/** Users aren't offered their own listings; an administrator sees them all. */
export const offeredTo = (db: Db, user: User, key: ZoneKey) =>
  currentListings(db).filter(
    (listing) =>
      inZone(listing, key) &&
      listing.Status === ListingStatus.onSale &&
      !listing.taken &&
      (listing.seller !== user.Id || user.IsAdmin),
  )

/** What the user has earned by selling on, at the moments when buyers paid. */
export const tradeProfits = (db: Db, { Id }: User) =>
  db.trades
    .filter(({ seller, Status }) => seller === Id && Status > TradeStatus.due)
    .map(({ MerchId, zone, OrderSn, listing }) => ({
      MerchId,
      zone,
      time: orderOf(db, OrderSn).PayTime,
      amount: byId(db.listings, listing)?.profit ?? 0,
    }))

export function standingOf(db: Db, user: User, record: ZoneRecord, zone: SellingZone) {
  const key = { MerchId: record.MerchId, zone: zone.Type }
  const isOwn = (row: ZoneKey & { UserId: number }) => row.UserId === user.Id && inZone(row, key)
  const bought = db.trades.filter((trade) => trade.buyer === user.Id && inZone(trade, key) && counts(trade))
  const cycle = db.sellingCycles.filter(isOwn).at(-1)
  return {
    key,
    isOpen: !!record[zone.open],
    dailyLimit: record[`${zone.key}xgnum`],
    cycleLimit: record[`All${zone.key}xgnum`],
    reserved: db.reservations.some((row) => isOwn(row) && row.date === today(db)),
    boughtToday: bought.filter(({ CreateTime }) => CreateTime.startsWith(today(db))).length,
    boughtInCycle: bought.filter(({ Id }) => Id > (cycle?.after ?? 0)).length,
    earnings: sumOf(
      tradeProfits(db, user).filter((row) => inZone(row, key)),
      ({ amount }) => amount,
    ),
    /** The first cycle ends with a pick-up; later ones are restarted. */
    goesOn: !cycle,
  }
}

export type Standing = ReturnType<typeof standingOf>

export function beginCycle(db: Db, UserId: number, { MerchId, zone }: ZoneKey) {
  db.sellingCycles.push({ UserId, MerchId, zone, after: db.trades.at(-1)?.Id ?? 0 })
}

/** What a listing takes from the owner's goods. It has a goods page if the online shop sells it, too. */
const copyOf = (db: Db, { CellgoryId, image, Title, ProductPrice, CostPrice }: StoreGoods) => ({
  zone: CellgoryId,
  GoodsId: db.goods.find(({ ShortTitle }) => ShortTitle === Title)?.Id ?? 0,
  image,
  Title,
  GoodsPrice: ProductPrice,
  profit: round2(ProductPrice - CostPrice),
})

const batch = 3

/** Puts a batch of the owner's goods on sale. */
export function stock(db: Db, goods: StoreGoods) {
  const { Id: source, MerchId } = goods
  for (let made = 0; made < batch; made++) {
    add(db.listings, {
      ...copyOf(db, goods),
      MerchId,
      Status: ListingStatus.onSale,
      SNumber: 1,
      ANumber: 0,
      CreateTime: timeNow(db),
      seller: MerchId,
      source,
      paid: 0,
      fees: 0,
      taken: false,
      isOnShelf: true,
    })
  }
}

const shelfOf = (db: Db, MerchId: number) => storeGoodsOf(db, MerchId, GoodsFamily.selling)

export const goodsOnSale = (db: Db, MerchId: number) => shelfOf(db, MerchId).filter(({ Status }) => Status)

/** The owner's own stock, which he has bought from nobody. */
const isStock = ({ seller, MerchId, paid }: Listing) => seller === MerchId && !paid

function follow(db: Db, listing: Listing, goods: StoreGoods | undefined) {
  const isOnShelf = !!goods?.Status
  if (isOnShelf !== listing.isOnShelf) {
    const Status = isOnShelf ? ListingStatus.onSale : goods ? ListingStatus.off : ListingStatus.destroyed
    Object.assign(listing, { isOnShelf, Status, CreateTime: timeNow(db) })
  }
  if (goods) Object.assign(listing, copyOf(db, goods))
}

/** All listings, once each owner's stock has followed what he did to his goods. */
export function currentListings(db: Db): Listing[] {
  for (const { MerchId } of db.zones) {
    const shelf = shelfOf(db, MerchId)
    for (const listing of db.listings)
      if (
        listing.MerchId === MerchId &&
        isStock(listing) &&
        !listing.taken &&
        listing.Status !== ListingStatus.destroyed
      )
        follow(db, listing, byId(shelf, listing.source))
    for (const goods of goodsOnSale(db, MerchId))
      if (!db.listings.some(({ source }) => source === goods.Id)) stock(db, goods)
  }
  return db.listings
}
