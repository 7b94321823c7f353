// Making WiFi codes, binding them to stickers and merchants, and setting up the store page that they open.
import { WifiListKind, type WifiCode } from '@/api/wifi'
import type { User } from '../account/userRecords'
import { findPerson } from '../account/users'
import { byId, type Db } from '../core/db'
import { flag, number, records, text } from '../core/fields'
import { refuse, type Topic } from '../core/topic'
import { picture } from '../host/pictures'
import { connectionsOf } from './connections'
import { earnedYesterday, subsidyOf } from './noticePackages'
import { startWifi } from './startWifi'
import { stickerOf, type Sticker } from './stickerRecords'
import { addWifiCode, hostOf, numberOf, wifiCodeOf, wifiTables } from './wifiRecords'

const mostBanners = 3

/** A sticker that nobody has filled yet gets a blank record without a creator. */
const codeOf = (db: Db, { Scannum: Sn }: Sticker) =>
  db.wifiCodes.find((code) => code.Sn === Sn) ?? addWifiCode(db, { UserId: 0, Sn, Ssid: '', PassWord: '' })

/** Its creator may change a code, and so may the agent who bought its sticker. */
function ownCode(db: Db, user: User, Id: unknown) {
  const code = byId(db.wifiCodes, number(Id)) ?? refuse('WIFI码不存在')
  const isOwn = [code.UserId, stickerOf(db, code.Sn)?.UserId].includes(user.Id)
  return isOwn || user.IsAdmin ? code : refuse('这不是您的WIFI码')
}

/** The lists of stores name the network, too. */
function change(db: Db, code: WifiCode, fields: Partial<WifiCode>) {
  const before = hostOf(code)
  Object.assign(code, fields)
  for (const store of db.stores.filter(({ MerchId }) => [before, hostOf(code)].includes(MerchId))) {
    const shown = wifiCodeOf(db, store.MerchId)
    store.WifiId = shown?.Id ?? 0
    store.Ssid = shown?.Ssid ?? ''
  }
}

/** A new code fills the sticker that the user has taken; a merchant's is bound to the own store. */
function newCode(db: Db, user: User) {
  const taken = db.stickers.findLast(({ takenBy, used }) => takenBy === user.Id && !used)
  if (!taken) return addWifiCode(db, { UserId: user.Id, Ssid: '', PassWord: '' })
  return Object.assign(codeOf(db, taken), { storeid: user.IsBusiness ? user.Id : 0 })
}

/** Without it the app draws the link to the store. */
const pictureOf = (db: Db, code: WifiCode) =>
  code === wifiCodeOf(db, hostOf(code))
    ? ''
    : picture('qr', `${db.host}#/pagesCommission/userindex/index?sn=${numberOf(code)}`)

const blank = { UserId: 0, MerchName: '', MerchLogo: '', Address: '', Ssid: '', PassWord: '', Banners: '' }

const merchant = (user: User | undefined) => (user?.IsBusiness ? user : refuse('没有找到该商家'))

export const wifi: Topic = {
  tables: wifiTables,
  endpoints: {
    'WiFi/SearchWifi': (db, user, { Type, Content }) => {
      const codes =
        number(Type) === WifiListKind.stickers
          ? db.stickers
              .filter((one) => one.kind === 'wifi' && one.UserId === user.Id)
              .map((one) => codeOf(db, one))
          : db.wifiCodes.filter(({ UserId }) => UserId === user.Id)
      const listWifi = codes
        .filter(({ MerchName, Ssid }) =>
          `${MerchName} ${Ssid}`.toLowerCase().includes(text(Content).toLowerCase()),
        )
        .sort((a, b) => b.Id - a.Id)
        .map((code) => ({ ...code, ...connectionsOf(db, code), Qrcodeimg: pictureOf(db, code) }))
      return { ...subsidyOf(db, user), yesterdayBill: earnedYesterday(db, user), Total: 1, listWifi }
    },

    'WiFi/AddWifi': (db, user, request) => {
      const code = number(request.Id) ? ownCode(db, user, request.Id) : newCode(db, user)
      change(db, code, {
        UserId: code.UserId || user.Id,
        MerchName: text(request.MerchName) || refuse('请输入店铺名称'),
        MerchLogo: code.MerchLogo || user.ShopLogo,
        Address: text(request.address) || refuse('请选择WIFI地址'),
        Longitude: text(request.Longitude),
        Latitude: text(request.Latitude),
        // Blanks may be part of a network's name and password.
        Ssid: String(request.Ssid ?? ''),
        PassWord: String(request.PassWord ?? ''),
        IsWifi: Number(flag(request.IsWifi)),
      })
      if (code.IsWifi && !(code.Ssid && code.PassWord)) refuse('请输入WIFI名称和密码')
      const sticker = stickerOf(db, code.Sn)
      if (sticker) sticker.used = true
    },

    'WiFi/BindCode': (db, user, { sn }) => {
      const sticker = stickerOf(db, text(sn)) ?? refuse('这不是柚栈的WIFI实物码')
      if (sticker.used || (sticker.takenBy ?? user.Id) !== user.Id) refuse('该实物码已经被绑定')
      sticker.takenBy = user.Id
    },

    'UserInfo/GetUserWifiInfo': (db, _user, { ExtensionCode, Mobile }) => ({
      Id: merchant(findPerson(db, text(ExtensionCode) || text(Mobile))).Id,
    }),

    'WiFi/ShopBindCode': (db, user, { Id, UserId }) => {
      const code = ownCode(db, user, Id)
      if (code.storeid) refuse('该WIFI码已经绑定店铺')
      change(db, code, { storeid: merchant(byId(db.users, number(UserId))).Id })
    },

    /** An agent's sticker that the merchant had filled is blank again, for the next one who scans it. */
    'WiFi/ShopUnBindCode': (db, user, { Id }) => {
      const code = ownCode(db, user, Id)
      if (!code.storeid) refuse('该WIFI码没有绑定店铺')
      const sticker = stickerOf(db, code.Sn)
      const isFilled = sticker && code.UserId === code.storeid && sticker.UserId !== code.UserId
      if (isFilled) Object.assign(sticker, { used: false, takenBy: undefined })
      change(db, code, { storeid: 0, ...(isFilled && blank) })
    },

    'WiFi/EditBanner': (db, user, { Id, Banners }) => {
      if (records(Banners).length > mostBanners) refuse(`最多上传${mostBanners}张轮播图`)
      change(db, ownCode(db, user, Id), { Banners: text(Banners) })
    },

    'WiFi/SettingInfo': (db, user, request) =>
      change(db, ownCode(db, user, request.Id), {
        IsAd: Number(flag(request.IsAd)),
        IsZhibo: Number(flag(request.IsZhibo)),
        ShareTitle: text(request.ShareTitle),
        ShareLogo: text(request.ShareLogo),
        DouyinLJ: text(request.DouyinLJ),
      }),
  },
  start: startWifi,
}
