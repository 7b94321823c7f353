// Zones, listings and trades. A trade's payment is an order of the kind "trade" with the same `OrderSn`.
import type { ZhuanquInfo } from '@/api/sellingZones'
import { TradeStatus, type SaleListing } from '@/api/trades'

export interface ZoneRecord extends ZhuanquInfo {
  Id: number
  MerchId: number
}

/** One zone of one owner. */
export interface ZoneKey {
  MerchId: number
  zone: number
}

export interface Listing extends SaleListing, ZoneKey {
  ANumber: number
  seller: number
  /** The selling goods that it began as. */
  source: number
  /** What the seller paid for it, and for putting it on sale. */
  paid: number
  fees: number
  /** What the seller earns once somebody buys it. */
  profit: number
  /** A trade holds it; it returns when that is cancelled. */
  taken: boolean
  /** Whether the owner's goods was on sale when his stock last followed it. */
  isOnShelf: boolean
}

export interface Trade extends ZoneKey {
  Id: number
  OrderSn: string
  Status: number
  listing: number
  buyer: number
  seller: number
  Price: number
  IsTihuo: boolean
  PayUserId: number
  /** The platform has paid the user who shipped it for points. */
  paidOut: boolean
  /** A `ReportReason`; 0 while the seller has reported nothing. */
  reported: number
  CreateTime: string
  SendTime: string
  FinishTime: string
}

export interface Reservation extends ZoneKey {
  UserId: number
  date: string
  /** In consumption funds, until it is paid back or lost. */
  deposit?: { amount: number; until: number }
}

export const sellingTables = () => ({
  zones: [] as ZoneRecord[],
  listings: [] as Listing[],
  trades: [] as Trade[],
  reservations: [] as Reservation[],
  /** Each new cycle of a user: it counts the trades whose `Id` is above `after`. */
  sellingCycles: [] as (ZoneKey & { UserId: number; after: number })[],
})

/** What every consignment on the platform adds and costs. */
export const consignmentRates = { uponenum: 0.5, uptwonum: 0.05, uppencent: 0.6, ShuiDianPrice: 0.06 }

export const inZone = (row: ZoneKey, { MerchId, zone }: ZoneKey) =>
  row.MerchId === MerchId && row.zone === zone

export const counts = ({ Status }: Trade) => Status !== TradeStatus.cancelled
