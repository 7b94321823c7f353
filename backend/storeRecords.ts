// Stores around the user: those of merchants, and those that nobody has claimed yet.

/** Fields with a capital are the platform's own and go out with the card; the others stay here. */
export interface Store {
  Id: number
  /** The merchant's user id; 1: nobody has claimed the store yet. */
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
  /** 1 in business, 3 not trading on the platform. */
  Status: number
  /** A franchise store. */
  IsJoin: boolean
  /** Percent of a payment that the platform keeps; the payer's reward comes out of it. */
  InCome: number
  /** 0 without a WiFi code. */
  WifiId: number
  Ssid: string
  MainCategoryId: number
  CategoryId: number
  /** The map service's id of the place; each stands here once. */
  PoisId: string
  /** Who added it. */
  DailiId: number
}

export const storeTables = () => ({
  stores: [] as Store[],
})
