// A merchant's store page, with its WiFi and its red packet.
import type { ServiceSwitches } from './catering'
import type { Flag } from './goods'
import type { Outcome } from './reply'
import type { WifiBanner, WifiCode } from './wifi'

/** A store as one customer sees it. */
export interface BasicInfo extends ServiceSwitches {
  /** The merchant's user id. */
  Id: number
  Name: string | null
  Logo: string | null
  Address: string | null
  Lat: number | string | null
  Lng: number | string | null
  IsBusiness: Flag
  /** The menu offers the voucher zone in place of the premium zone. */
  IsJifenQuan: Flag
  /** The menu offers the cashier in place of the purchasing zone. */
  MIsJoin: Flag
  /** JSON: the `RateTier`s of the gifts for a top-up and for a bill. */
  MemberShip: string | null
  ConsumeFree: string | null
  /** The newcomer red packet in yuan; 0 is none. */
  GiftAmount: number

  IsFollow: Flag
  /** The viewer has taken the red packet. */
  IsJoinBusinessAct: Flag
  /** The viewer's balance and coins at this store. */
  Credit_balance: number
  Devote_integral: number
  /** The viewer has joined this merchant's 柚商 scheme, with this rank. */
  IsJoin: Flag
  IsBoss: Flag
  JoinLevel: number
  LevelName: string | null
}

type ShownToCustomers = 'Id' | 'Banners' | 'IsWifi' | 'Ssid' | 'PassWord' | 'IsAd' | 'IsZhibo'

export interface WifiInfo extends Pick<WifiCode, ShownToCustomers | 'ShareTitle' | 'ShareLogo'> {
  /** The merchant; 0 for a sticker that is bound to nobody, which has no other field. */
  UserId: number
}

export interface StorePage {
  BasicInfo: BasicInfo | null
  WifiInfo: (Pick<WifiInfo, 'UserId'> & Partial<WifiInfo>)[] | null
  /** The platform's slides, for a store without banners of its own. */
  SlideInfo: WifiBanner[] | null
}

export interface StorePageEndpoints {
  'Public/UserInfo/GetWifiShouYeInfo': {
    takes: { MerchId: number | string; UserId: string }
    answers: StorePage
  }
  /** The same by the number of a WiFi sticker. */
  'Public/UserInfo/GetWifiUserInfo': { takes: { sn: string; UserId: number }; answers: StorePage }
  /** Takes the red packet; `Credit_balance` is the balance at the store after it. */
  'StoreInfo/GetMerchBusinessAct': {
    takes: { MerchId: number; UserId: number }
    answers: Outcome & { Credit_balance: number }
  }
}
