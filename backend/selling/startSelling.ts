// At the start: the platform's three zones with their stock, and trades and listings of account 101 in each state.
import { OrderStatus, PayType } from '@/api/orders'
import { zones } from '@/api/sellingZones'
import { ListingStatus, TradeStatus } from '@/api/trades'
import { platformId } from '@/api/knownMerchants'
import { orderOf } from '../checkout/payments'
import { add, round2, timeNow, timeText, today, type Db } from '../core/db'
import { picture } from '../host/pictures'
import type { Listing } from './sellingRecords'
import { shipTrade } from './sellingStaff'
import { currentListings, goodsOnSale } from './standing'
import { cancelTrade, consignmentOf, openTrade, userOf } from './trades'
import { addZones } from './zones'

/**
 * Matched to `zones` by position, so both must keep the same order.
 */
const settings = [
  { title: '100元专区', futitle: '茶饮滋补，新手入门首选', timeStart: '09:30', xgnum: 3, yyprice: 10 },
  { title: '200元专区', futitle: '品质家居，稳步进阶', timeStart: '09:45', xgnum: 2, yyprice: 20 },
  { title: '500元专区', futitle: '珠宝配饰，达人专场', timeStart: '10:00', xgnum: 2, yyprice: 50 },
]

function startZones(db: Db) {
  const goods = goodsOnSale(db, platformId)
  // Builds the flat fields of a zone record: the zone's key is put in front of each setting's
  // name, as in key + `title`, which the trade lists look up. `Image` is undefined when no goods
  // on sale belong to the zone.
  const fields = zones.flatMap(({ Type, key, savedOpen }, index) => {
    const Image = goods.find(({ CellgoryId }) => CellgoryId === Type)?.image
    const own = Object.entries({ ...settings[index], timeEnd: '21:00', xznum: 200, Image })
    return [[savedOpen, 1], ...own.map(([name, value]) => [key + name, value])]
  })
  Object.assign(addZones(db, platformId, Object.fromEntries(fields)), {
    Meetingstart: `${today(db)}T19:30:00`,
    Meetingurl: 'https://example.com/meeting',
    Meetingimg: picture('banner', '带货分享会'),
    QqKey: 'youzhan-selling',
    Qqimg: picture('banner', '带货交流QQ群'),
  })
  // Called for its effect: goods without a listing get their first batch. `addListing` copies from
  // these rows, so they must exist before the first trade is added.
  currentListings(db)
}

/** Pieces of a listing, and what its last consignment added. */
const sizes = { first: [1, 0], second: [1.5, 0.5], third: [2.05, 0.55], toSplit: [9.25, 1] } as const

function addListing(
  db: Db,
  Title: string,
  seller: number,
  size: keyof typeof sizes,
  fields: Partial<Listing> = {},
) {
  // A title that no listing has falls back to the first listing.
  const stocked = db.listings.find((listing) => listing.Title === Title) ?? db.listings[0]!
  const [SNumber, ANumber] = sizes[size]
  // A seller other than the owner has bought the goods before. At a price of 100, `second` gives
  // 100 × (1.5 - 0.5) = 100 paid and `third` gives 100 × (2.05 - 0.55) = 150. The owner's rows
  // keep the zeros of the stock.
  const bought = seller !== stocked.MerchId && {
    paid: round2(stocked.GoodsPrice * (SNumber - ANumber)),
    ...consignmentOf(stocked.GoodsPrice, ANumber),
  }
  // `fields` comes last so that a caller can override the copied status or time.
  return add(db.listings, { ...stocked, ...bought, seller, SNumber, ANumber, ...fields })
}

type Row = [
  Title: string,
  buyer: number,
  seller: number,
  size: keyof typeof sizes,
  Status: number,
  IsTihuo?: true,
]

/** Oldest first, a day apart. */
const pastTrades: Row[] = [
  ['太湖翠竹绿茶', 101, 1, 'first', TradeStatus.finished],
  ['土蜂蜜', 101, 1, 'first', TradeStatus.cancelled],
  ['太湖翠竹绿茶', 106, 101, 'second', TradeStatus.finished],
  ['淡水珍珠项链', 101, 1, 'first', TradeStatus.shipped, true],
  ['宜兴紫砂壶', 101, 1, 'first', TradeStatus.toShip, true],
  ['桑蚕丝枕巾', 101, 1, 'first', TradeStatus.confirmed, true],
  ['土蜂蜜', 101, 106, 'toSplit', TradeStatus.confirmed],
  ['太湖翠竹绿茶', 101, 105, 'second', TradeStatus.confirmed],
  ['土蜂蜜', 101, 1, 'first', TradeStatus.paid],
  ['土蜂蜜', 105, 101, 'second', TradeStatus.paid],
  ['太湖翠竹绿茶', 106, 105, 'third', TradeStatus.paid],
]

const hour = 3_600_000
const recipient = {
  RealName: '林小柚',
  Mobile: '13900000101',
  Province: '江苏省',
  City: '无锡市',
  Area: '滨湖区',
}

/** Past trades are stored without bookings: their money moved before the ledgers begin. */
function addPastTrade(db: Db, [Title, buyer, seller, size, Status, IsTihuo]: Row) {
  const trade = openTrade(db, userOf(db, buyer), addListing(db, Title, seller, size), IsTihuo)
  // A cancelled trade stops here, before its order would be marked as paid.
  if (Status === TradeStatus.cancelled) return cancelTrade(db, trade)
  const order = orderOf(db, trade.OrderSn)
  // Counted from the set-back clock: 0.1 is six minutes later.
  const later = (hours: number) => timeText(db.now() + hours * hour)
  Object.assign(order, {
    Status: OrderStatus.paid,
    PayType: PayType.wechat,
    PayTime: later(0.1),
    payer: buyer,
  })
  trade.Status = Status
  // Relies on the order of the status numbers; cancelled trades have already returned.
  if (Status >= TradeStatus.confirmed) trade.SendTime = later(0.5)
  if (Status === TradeStatus.finished) trade.FinishTime = later(1)
  // A pick-up that is only `confirmed` gets no address yet.
  if (IsTihuo && Status > TradeStatus.confirmed) Object.assign(order, recipient, { Address: '梁溪路28号' })
  if (Status !== TradeStatus.shipped) return
  // `shipTrade` starts from `toShip`, so the status is set back for it; it adds the parcel and
  // ends at `shipped` again.
  trade.Status = TradeStatus.toShip
  shipTrade(db, trade)
}

export function startSelling(db: Db) {
  const { daysAhead } = db
  // Eleven rows set the clock back eleven days. It advances a day after each row, so the first
  // trade is eleven days old and the last one day old.
  db.daysAhead -= pastTrades.length
  startZones(db)
  for (const row of pastTrades) {
    addPastTrade(db, row)
    db.daysAhead++
  }
  db.daysAhead = daysAhead
  // Without this, the copies would carry the older time of the stock.
  const CreateTime = timeNow(db)
  addListing(db, '淡水珍珠项链', 101, 'second', { CreateTime })
  addListing(db, '土蜂蜜', 101, 'third', { CreateTime, Status: ListingStatus.waiting })
  addListing(db, '太湖翠竹绿茶', 106, 'second', { CreateTime })
  addListing(db, '宜兴紫砂壶', 105, 'second', { Status: ListingStatus.off })
  addListing(db, '和田玉戒指', 106, 'first', { Status: ListingStatus.destroyed })
  // Nothing settles this trade, so account 101 has one left to pay.
  openTrade(db, userOf(db, 101), addListing(db, '太湖翠竹绿茶', platformId, 'first'))
}
