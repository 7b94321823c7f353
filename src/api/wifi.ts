// WiFi codes: a store's network with the settings of the store page that the code opens.
import type { CodeSubsidy } from './codes'
import type { Flag } from './goods'
import type { Outcome } from './reply'

export interface WifiBanner {
  Thumb: string
  /** A route with its query. */
  Detail: string
  /** A tap opens `Detail` unless this is false. */
  islink?: boolean
}

export interface WifiCode {
  Id: number
  /** Who created the code. */
  UserId: number
  /** The merchant that it is bound to; 0 is none. */
  storeid: number
  /** The number of its printed sticker; empty without one. */
  Sn: string
  MerchName: string
  MerchLogo: string
  Address: string
  Longitude: number | string
  Latitude: number | string
  Ssid: string
  PassWord: string
  /** The code offers the network. */
  IsWifi: Flag
  /** Connections, shown as today's and in total. */
  YesterDay: number
  PinkTotal: number
  Qrcodeimg: string

  /** JSON: a list of `WifiBanner`; empty for the platform's own slides. */
  Banners: string | null
  /** Visitors watch a video before they connect. */
  IsAd: Flag
  /** The store page shows the live rooms. */
  IsZhibo: Flag
  ShareTitle: string | null
  ShareLogo: string | null
  DouyinLJ: string | null
}

/** The user's own codes, or the stickers that the user holds as an agent. */
export const WifiListKind = { own: 0, stickers: 1 } as const
export type WifiListKind = (typeof WifiListKind)[keyof typeof WifiListKind]

export type WifiNetwork = Pick<
  WifiCode,
  'MerchName' | 'Longitude' | 'Latitude' | 'Ssid' | 'PassWord' | 'IsWifi'
>
export type WifiSettings = Pick<WifiCode, 'IsAd' | 'IsZhibo' | 'ShareTitle' | 'DouyinLJ' | 'ShareLogo'>

export interface WifiEndpoints {
  /** `Total` counts pages. */
  'WiFi/SearchWifi': {
    takes: { UserId: number; PageIndex: 1; Content: string; Type: WifiListKind }
    answers: Outcome & CodeSubsidy & { Total: number; listWifi: WifiCode[]; yesterdayBill: number }
  }
  /** An empty `Id` creates a code. */
  'WiFi/AddWifi': {
    takes: WifiNetwork & { Id: number | ''; UserId: number; address: string }
    answers: Outcome
  }
  /** Takes a sticker, which the user's next new code fills. */
  'WiFi/BindCode': { takes: { sn: string; UserId: number }; answers: Outcome }
  /** `UserId` is the merchant. */
  'WiFi/ShopBindCode': { takes: { Id: number; UserId: number }; answers: Outcome }
  'WiFi/ShopUnBindCode': { takes: { Id: number }; answers: Outcome }
  'WiFi/EditBanner': { takes: { Id: number; Banners: string }; answers: Outcome }
  'WiFi/SettingInfo': { takes: WifiSettings & { Id: number }; answers: Outcome }
  /** Finds a merchant by invitation code or mobile; the other field is empty. */
  'UserInfo/GetUserWifiInfo': {
    takes: { UserId: number; ExtensionCode: string; Mobile: string }
    answers: Outcome & { Id: number }
  }
}
