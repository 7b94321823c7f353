// WiFi codes: each opens the store page of a merchant.
import type { WifiCode } from '@/api/wifi'
import { add, type Db } from '../core/db'

export interface Connection {
  /** The code's `Id`. */
  code: number
  /** The customer; 0 for those of before the start, whose days are counted together. */
  UserId: number
  /** "2026-05-01" */
  date: string
  count: number
}

export const wifiTables = () => ({
  wifiCodes: [] as WifiCode[],
  wifiConnections: [] as Connection[],
})

/** Whose store page a code opens: the merchant that it is bound to, else its creator. */
export const hostOf = ({ storeid, UserId }: WifiCode) => storeid || UserId

/** The code that a link to a merchant's store stands for. Further ones have a number of their own in their picture. */
export const wifiCodeOf = (db: Db, MerchId: number): WifiCode | undefined =>
  db.wifiCodes.find((code) => hostOf(code) === MerchId)

/** Its sticker's, if it has one. */
export const numberOf = ({ Sn, Id }: Pick<WifiCode, 'Sn' | 'Id'>) => Sn || `code${Id}`

/** Adds a code with the default settings. */
export const addWifiCode = (
  db: Db,
  given: Pick<WifiCode, 'UserId' | 'Ssid' | 'PassWord'> & Partial<WifiCode>,
) =>
  add(db.wifiCodes, {
    storeid: 0,
    Sn: '',
    MerchName: '',
    MerchLogo: '',
    Address: '',
    Longitude: '',
    Latitude: '',
    IsWifi: 1,
    YesterDay: 0,
    PinkTotal: 0,
    Qrcodeimg: '',
    Banners: '',
    IsAd: 1,
    IsZhibo: 1,
    ShareTitle: '',
    ShareLogo: '',
    DouyinLJ: '',
    ...given,
  })
