// A merchant's three selling zones: their configuration, reservations, and the listings that members grab.
import type { Flag } from './goods'
import type { Typed } from './goodsSpecs'
import type { Outcome, Paged, PageRequest } from './reply'
import type { Signed } from './signedOrders'

/**
 * A zone's fields begin with its `key`; the irregular ones are named here. `open` and `savedOpen` are the
 * same switch as members and as the owner get it. While `goesOn` is false, a cycle must be restarted at its
 * last purchase but one, for `restartCost` in consumption funds.
 */
// prettier-ignore
export const zones = [
  { Type: 1, key: 'Chuji', name: '初级', open: 'Ischuji', savedOpen: 'Ischuji', earnings: 'ChuPrice', goesOn: 'IsChuThree', restartCost: 100 },
  { Type: 2, key: 'Zhongji', name: '中级', open: 'Iszhongji', savedOpen: 'Iszhonji', earnings: 'ZhongPrice', goesOn: 'IsZhoThree', restartCost: 200 },
  { Type: 3, key: 'Gaoji', name: '高级', open: 'Isgaoji', savedOpen: 'Isgaoji', earnings: 'GaoPrice', goesOn: 'IsGaoThree', restartCost: 500 },
] as const
export type SellingZone = (typeof zones)[number]
type Key = SellingZone['key']

/** Where its owner's own title isn't known. */
export function zoneTitle(Type: number): string {
  const zone = zones.find((one) => one.Type === Type)
  return zone ? `${zone.name}专区` : ''
}

/** The last order of a cycle is shipped to the buyer, and must not have more pieces. */
export const mostPickedUp = 1.5

/** Times are "HH:MM"; `futitle` is the subtitle. */
export type ZoneTexts = Record<`${Key}${'timeStart' | 'timeEnd' | 'title' | 'futitle' | 'Image'}`, string>

/** Purchases for each user and day, the deposit of a reservation, and how many users may reserve. */
export type ZoneNumber = `${Key}${'xgnum' | 'yyprice' | 'xznum'}`

/** What the owner edits. */
export type ZoneSettings = ZoneTexts & Record<ZoneNumber, Typed> & Record<SellingZone['savedOpen'], Flag>

/** What members get. `All…xgnum` is the number of purchases in one cycle. */
export interface ZhuanquInfo
  extends
    ZoneTexts,
    Record<ZoneNumber | `All${Key}xgnum`, number>,
    Record<SellingZone['open'], Flag>,
    Record<'Meetingstart' | 'Meetingurl' | 'Meetingimg' | 'QqKey' | 'Qqimg', string> {
  /** Minutes by which a reservation brings the start forward. */
  AppointmentTime: number
}

/** By zone: reserved today (1 or 0), listings left, own purchases today and in this cycle. */
export type ZoneCounts = Record<`Is${Key}` | `${Key}count` | `${Key}Num` | `All${Key}Num`, number> &
  Record<SellingZone['earnings'], number> &
  Record<SellingZone['goesOn'], boolean>

export interface ZoneOverview extends ZoneCounts {
  ZhuanquInfo: ZhuanquInfo | null
  MerchId: number
  IsJoin: boolean
  Credit_balance: number
  Frozen_balance: number
}

/** A listing as buyers see it. */
export interface CellShopGoodsInfo {
  Id: number
  image: string
  Title: string
  /** Of one piece. */
  ProductPrice: number
  /** Pieces; they grow by fractions with each consignment. */
  SNumber: number
}

export interface ZoneListCounts {
  /** The daily limit, and the user's purchases today. */
  xgnum: number
  buynum: number
  /** The same for the cycle. */
  allxgnum: number
  allbuynum: number
  /** Listings left. */
  AllTotal: number
  /** 1: reserved today. */
  yuyue: number
  QqKey: string
}

interface InZone {
  UserId: number
  MerchId: Typed
  Type: Typed
}

export interface SellingZoneEndpoints {
  'StoreInfo/GetIndexzhuanquInfo': { takes: Omit<InZone, 'Type'>; answers: ZoneOverview }
  /** Takes the deposit and reserves the zone for today. */
  'StoreInfo/GetKouquyyprice': { takes: InZone; answers: Outcome }
  'StoreInfo/GetCellShopGoodsInfo': {
    takes: InZone & PageRequest & Record<'Pcate' | 'Ccate' | 'TCcates' | 'Condition' | 'SortId', ''>
    answers: Paged & ZoneListCounts & { CellShopGoodsInfo: CellShopGoodsInfo[] }
  }
  /** Grabs the listing `Id`. */
  'StoreInfo/GetQianGouInfo': {
    takes: Signed<'OrderInfo'>
    signs: { json_Order: InZone & { Id: number } }
    answers: Outcome
  }
  'StoreInfo/GetZhuanquInfo': {
    takes: { MerchId: number }
    answers: { ZhuanquInfo?: (ZoneSettings & { Id: number }) | null }
  }
  /** `Id` 0 creates the configuration. */
  'StoreInfo/ZhuanquSet': { takes: ZoneSettings & { Id: number; MerchId: number }; answers: Outcome }
}
