// Becoming a merchant: the application, its fee, and the settings of the merchant's store.
import type { Flag } from './goods'
import { MerchantShopGoods } from './levels'
import type { MerchantType } from './merchant'
import type { Outcome } from './reply'

/** `Status` of an application, and `BusinessStatus` of its user. */
export const ReviewState = { none: 0, inReview: 1, rejected: 2, opened: 3 } as const

/** `Type` of an application. A micro merchant has no business licence. */
export const ShopKind = { micro: 0, online: 2, social: 6, factory: 7, store: 8, directSales: 9 } as const
export type ShopKind = (typeof ShopKind)[keyof typeof ShopKind]

/** `tshop` of the application page: whether the yearly fee is due. */
export const EntryFee = { due: 0, free: 1 } as const
export type EntryFee = (typeof EntryFee)[keyof typeof EntryFee]

/** `Comproperty`: the legal form. A micro merchant has no business licence. */
export const CompanyKind = { individual: 1, enterprise: 2, micro: 3 } as const
export type CompanyKind = (typeof CompanyKind)[keyof typeof CompanyKind]

/** `Ctype`: whether the business licence expires. */
export const LicenceTerm = { limited: '0', unlimited: '1' } as const

/** The goods under which the yearly merchant fee is sold, and its price in yuan. */
export const merchantFee = { GoodsId: MerchantShopGoods.android, price: 499 } as const

/** `Type` of the store's category tree and of its save. */
export const physicalStoreCategories = 3

/** Bounds of a store's service fee, in percent. `joined`: for members of the 柚商 scheme. */
export const serviceRate = { joined: 6, ordinary: 16, highest: 30 } as const
export const lowestRate = ({ IsJoin }: { IsJoin: Flag }): number =>
  IsJoin ? serviceRate.joined : serviceRate.ordinary

export const mostStoreCategories = 3

export interface Application {
  Type: number
  UserName: string
  /** The legal person's mobile. */
  Cbtel: string
  IdentityStr: string
  IdentityStart: string
  IdentityEnd: string
  /** Photos of the ID card's front (`j`) and back (`b`). */
  Identityimgj: string
  Identityimgb: string
  ShopName: string
  ShopLogo: string
  Province: string
  City: string
  Area: string
  CompanyAddress: string
  CompanyName: string
  CreditCode: string
  /** The photo of the business licence. */
  Bulicense: string
  BulicenseStart: string
  BulicenseEnd: string
  Ctype: number | string
  /** The photo of the bank card or the account's permit; a stored application may hold the text "null". */
  OpeningPermit: string
  /** The bank's branch. */
  AccountName: string
  /** These two come from the registration. */
  BankName: string
  AccountNumber: string
}

type Nullable<T> = { [Key in keyof T]?: T[Key] | null }

/** A stored application, as far as the platform tells it. */
export type ShopEnterInfo = Nullable<Application & { Status: number }>

export interface MerchCategory {
  Id: number
  CateName: string
  ParentId: number
}

/** The store categories, level by level. */
export type MerchCategoryLevels = Record<
  `${'One' | 'Two' | 'Three'}MerchCategoryInfo`,
  MerchCategory[] | null
>

/** An entry of `CateList`. */
export interface ChosenStoreCategory {
  catecoryId: number
  catecoryName: string
}

/**
 * Listed in the store union, delivers, takes orders in the store, offers pickup, sells group-buy deals,
 * delivers for free.
 */
export type StoreSwitch = 'IsJoin' | 'IsOutFood' | 'TangFood' | 'SelfTaking' | 'ShopSales' | 'DeliveryFree'

/** A merchant's store settings. The switches arrive as booleans and are saved as 1 or 0. */
export interface StoreInfo extends Record<StoreSwitch, Flag> {
  Id: number
  StoreName: string
  StoreLogo: string
  /** The first-level category under which all of the store's categories lie; 0 for none. */
  MainCategoryId: number
  /** JSON text: a list of `ChosenStoreCategory`. */
  CateList: string
  /** Their ids, joined by ",". */
  CategoryId: string | number
  /** Without province, city and district. */
  Address: string
  StoreProvince: string
  StoreCity: string
  StoreArea: string
  Lat: number | string
  Lng: number | string
  Tel: string
  /** The business days, joined by ",": "星期一,星期三". */
  Sunday: string
  /** "09:00" */
  SaleStartTime: string
  SaleCloseTime: string
  /** The minimum order for a delivery, in yuan. */
  Delivery: number
  DeliveryCost: number
  /** What a customer spends on average, in yuan. */
  PerCapita: number
  /** The service fee in percent. */
  InCome: number
  /** The contact person. */
  RealNname: string
  Mobile: string
  /** The description. */
  Desct: string
  /** JSON text: the photos' addresses. */
  DesctImg: string
}

export type LoadedStoreInfo = Nullable<StoreInfo>

/** An entry of the bank directory: a bank with its code, or a branch with its CNAPS number. */
export interface BankEntry {
  Text: string
  Value: string
}

export interface OnboardingEndpoints {
  /** The user's application, if any. `AAgentId` is the inviter; a team leader (`IsBoss`) pays no fee. */
  'ShopInfo/GetShopEnterInfo': {
    takes: { ExtensionCode: string }
    answers: Outcome & { ShopEnterInfo: ShopEnterInfo | null; IsBoss: boolean; AAgentId: number }
  }
  'ShopInfo/InsertMemberMerchInfo': {
    takes: Application & {
      UserId: number
      MerchType: MerchantType
      /** The chosen fee option. */
      Radio: number | string
      Iagree: 1
      MainCategory: ''
    }
    answers: Outcome & { BusinessStatus: number }
  }
  /** Creates the order for the merchant fee. */
  'VipGradeInfo/BaoJoinSelfMotion': {
    takes: {
      /** The inviter's invitation code or mobile. */
      SMobile: string
      /** The inviter's `Id`. */
      MerchId: number
      IsJoin: 1
      GoodsId: typeof merchantFee.GoodsId
      /** The user's own invitation code. */
      BMobile: number
    }
    answers: Outcome & { OrderSn: string }
  }
  'ShopInfo/GetEntityAllCategoryInfo': {
    takes: { Type: typeof physicalStoreCategories }
    answers: Outcome & MerchCategoryLevels
  }
  /** Refused for a merchant who has no store yet. */
  'StoreInfo/GetStoreInfo': {
    takes: { MerchId: number }
    answers: Outcome & { StoreInfo: LoadedStoreInfo | null }
  }
  /** Saves the whole record; `Id` 0 creates the store. */
  'StoreInfo/UpdateMerchStoreInfo': {
    takes: StoreInfo & {
      MerchId: number
      Type: typeof physicalStoreCategories
      BrandId: 0
      BrandName: ''
      Order_Printer: 0
      PrintName: ''
      TemplateName: ''
      Order_Template: 0
      OrderType: 0
    }
    answers: Outcome
  }
}
