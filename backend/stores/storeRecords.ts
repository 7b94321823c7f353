// The store table: merchants' stores, and those that nobody has claimed yet.
import type { StoreStatus } from '@/api/stores'

/** Capitalised fields are the platform's and are sent with the card. */
export interface Store {
  Id: number
  /** The merchant's user id, or `platformId`. */
  MerchId: number
  StoreName: string
  StoreLogo: string
  /** JSON text: addresses of photos. */
  DesctImg: string
  StoreProvince: string
  StoreCity: string
  StoreArea: string
  Address: string
  Tel: string
  Lat: number
  Lng: number
  Status: StoreStatus
  /** A franchise store. */
  IsJoin: boolean
  /** Percent of a payment that the platform keeps; the payer's reward comes out of it. */
  InCome: number
  /** 0 without a WiFi code. */
  WifiId: number
  Ssid: string
  MainCategoryId: number
  CategoryId: number
  /** Further categories that the merchant has chosen. */
  otherCategoryIds?: number[]
  /** The map service's id of the place; unique in the table. */
  PoisId: string
  /** The user who added it. */
  DailiId: number
}

export const storeTables = () => ({
  stores: [] as Store[],
})
