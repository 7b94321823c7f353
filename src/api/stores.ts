// Store lists and their categories, and adding a store from the map.
import type { platformId } from './knownMerchants'
import type { MerchantType } from './merchant'
import type { MaybeOutcome, Outcome, PageRequest, Paged } from './reply'

/** The `CategoryId` of the store union (商盟): the stores of all merchants. */
export const storeUnion = 'shopmeng'

export const StoreStatus = { open: 1, notTrading: 3 } as const
export type StoreStatus = (typeof StoreStatus)[keyof typeof StoreStatus]

/** `SortId` of the store lists. The app always sends `distance`, whatever its sort bar shows. */
export const StoreSort = {
  overall: '0',
  distance: '1',
  priceRising: '2',
  priceFalling: '3',
  reward: '4',
} as const
export type StoreSort = (typeof StoreSort)[keyof typeof StoreSort]

/** `Type` of `ShopInfo/GetCategory`. */
export const CategoryKind = { stores: '8' } as const

/** The card of every store list. */
export interface MerchStoreListInfo {
  Id: number
  /** The merchant's user id, or `platformId`. */
  MerchId: number
  MerchType: MerchantType
  StoreName: string
  StoreLogo: string
  Address: string
  /** Also the number under which the merchant is found on WeChat. */
  Tel: string
  /** A `StoreStatus`; other values show no status text. */
  Status: number
  /** A franchise store. */
  IsJoin: boolean
  Lat: number | string | null
  Lng: number | string | null
  /** The service fee in percent; a search doesn't tell. */
  InCome?: number
  /** Metres from the position in the request. */
  NewDistance: number | null
  /** 0 without a WiFi code. */
  WifiId: number
  Ssid: string
}

/** A store that the user visited or follows. */
export interface KnownShop {
  /** The merchant's user id. */
  UserId: number
  ShopName: string
  ShopLogo: string
}

export interface StoreListRequest extends PageRequest {
  /** A sub-category, `storeUnion`, or empty. */
  CategoryId: number | string
  /** The top category while no sub-category is chosen, else empty. */
  MainCategoryId: number | string
  Lng: number | string
  Lat: number | string
  /** A part of the store's name. */
  Condition: string
  StoreProvince?: string
  StoreCity: string
  StoreArea: string
  UserId?: number
  SortId: StoreSort
}

type StoreCards = Paged & { MerchStoreListInfo: MerchStoreListInfo[] | null }

export interface StoresEndpoints {
  /** The store union around a position. */
  'StoreInfo/GetMerchStoreInfo': { takes: StoreListRequest; answers: StoreCards }
  /** The stores of a category. */
  'StoreInfo/GetMerchStoreListInfo': { takes: StoreListRequest; answers: MaybeOutcome & StoreCards }
  /** The stores that match `Condition`. */
  'StoreInfo/GetSearchStoreListInfo': {
    takes: StoreListRequest
    answers: Paged & { MerchStoreListInfo: Omit<MerchStoreListInfo, 'InCome'>[] | null }
  }
  /** The sub-categories of a store category. */
  'ShopInfo/GetCategory': {
    takes: { Id: number; Type: typeof CategoryKind.stores }
    answers: { CategoryInfo: { Id: number; Thumb: string; Brand_Name: string }[] | null }
  }
  /** Adds a place from the map as an unclaimed store. */
  'StoreInfo/AddShopStore': {
    takes: {
      /** The user who adds it. */
      DailiId: number
      /** The map service's id of the place. */
      PoisId: string
      StoreName: string
      StoreLogo: string
      /** JSON: the photos' addresses. */
      DesctImg: string
      Lat: number | string
      Lng: number | string
      StoreProvince: string
      StoreCity: string
      StoreArea: string
      Address: string
      Tel: string
      MainCategoryId: number | string
      CategoryId: number | string
      MerchId: typeof platformId
    }
    answers: Outcome
  }
  /** The stores that the user visited recently (`FangWenUser`) and follows (`MyUser`). */
  'ShopInfo/GetMemberJoinInfo': {
    takes: { UserId: number }
    answers: { FangWenUser: KnownShop[] | null; MyUser: KnownShop[] | null }
  }
}
