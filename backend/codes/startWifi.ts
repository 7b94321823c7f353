// The WiFi codes at the start: the corner shop's, with a sticker and banners, the restaurant's, and an unbound one.
import type { WifiCode } from '@/api/wifi'
import { today, type Db } from '../core/db'
import { picture } from '../host/pictures'
import { addWifiCode } from './wifiRecords'

/**
 * Creator and bound store are both the merchant, so `hostOf` gives the same number either way.
 * `settings` is spread last and wins over the values copied from the store.
 */
function openWifi(
  db: Db,
  MerchId: number,
  settings: Pick<WifiCode, 'Ssid' | 'PassWord'> & Partial<WifiCode>,
) {
  const store = db.stores.find((one) => one.MerchId === MerchId)!
  const { Id, Sn, Ssid } = addWifiCode(db, {
    UserId: MerchId,
    storeid: MerchId,
    MerchName: store.StoreName,
    MerchLogo: store.StoreLogo,
    Address: store.Address,
    Longitude: store.Lng,
    Latitude: store.Lat,
    ...settings,
  })
  // `addWifiCode` touches no store, so the store's own copy of the number and network name is
  // written here; `change` in wifi.ts does it for later edits.
  Object.assign(store, { WifiId: Id, Ssid })
  // With `used` already true, `BindCode` refuses this sticker. A code without `Sn` gets none.
  if (Sn) db.stickers.push({ Scannum: Sn, kind: 'wifi', UserId: MerchId, used: true })
}

/**
 * The closing loop must follow every code added here, as it reads the whole table: 486 with 12 of
 * yesterday gives rows of 12 and 474.
 */
export function startWifi(db: Db) {
  const banners = [
    {
      Thumb: picture('banner', '鲜榨橙汁到店付'),
      islink: true,
      Detail: '/pagesMemberShop/paycode/payment?mid=900',
    },
    { Thumb: picture('banner', '每日现烤面包'), islink: false, Detail: '' },
  ]
  openWifi(db, 900, {
    Sn: 'wifi10000900',
    Ssid: 'HuPan-Guest',
    PassWord: 'hupan8888',
    Banners: JSON.stringify(banners),
    YesterDay: 12,
    PinkTotal: 486,
  })
  openWifi(db, 25, {
    Ssid: 'APo-5G',
    PassWord: 'apo66666',
    IsAd: 0,
    IsZhibo: 0,
    YesterDay: 31,
    PinkTotal: 1207,
  })
  addWifiCode(db, {
    UserId: 101,
    MerchName: '小柚工作室',
    Address: '江苏省无锡市滨湖区蠡湖大道88号',
    Ssid: 'XiaoYou-Studio',
    PassWord: 'youzi2026',
    YesterDay: 3,
    PinkTotal: 58,
  })
  // From here on the records count.
  for (const { Id: code, YesterDay, PinkTotal } of db.wifiCodes)
    db.wifiConnections.push(
      { code, UserId: 0, date: today(db), count: YesterDay },
      { code, UserId: 0, date: '', count: PinkTotal - YesterDay },
    )
}
