// The store page, by merchant or by WiFi sticker, and the red packet for newcomers.
import { SchemeLevel } from '@/api/levels'
import type { BasicInfo, StorePage } from '@/api/storePage'
import type { WifiCode } from '@/api/wifi'
import type { User } from '../account/userRecords'
import { cashierOf } from '../cashier/cashierRecords'
import { hostOf, numberOf, wifiCodeOf } from '../codes/wifiRecords'
import { byId, timeNow, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { noResult, open, refuse, type Topic } from '../core/topic'
import { picture } from '../host/pictures'
import { joinLevelAt, joinPackages } from '../levels/scheme'
import { book, cardOf } from '../wallet/ledger'
import { serviceOf } from './serviceRecords'

/**
 * One array shared by all replies, so it must not be changed for a single page.
 */
const SlideInfo = [
  { Thumb: picture('banner', '到店消费送好礼'), Detail: '/pages/category/index' },
  { Thumb: picture('banner', '时令鲜果直供'), Detail: '/pagesOrder/shopgoods/index' },
]

/** What the viewer has at the store. The store becomes the latest of the viewer's visited ones. */
function visit(db: Db, viewer: User | undefined, MerchId: number) {
  // A viewer who is not signed in has no card: nothing is recorded, and the fields below become
  // false, 0 or empty.
  const card = viewer && cardOf(db, viewer, MerchId)
  if (card) card.createTime = timeNow(db)
  const JoinLevel = viewer ? joinLevelAt(db, viewer, MerchId) : SchemeLevel.none
  // The levels are compared as numbers, so a leader or anything above counts as the boss.
  // LevelName stays empty for a level without a package.
  return {
    IsFollow: !!card?.followed,
    IsJoinBusinessAct: !!card?.redPacketTaken,
    Credit_balance: card?.Merchbalance ?? 0,
    Devote_integral: card?.Devote_integral ?? 0,
    IsJoin: JoinLevel > SchemeLevel.none,
    IsBoss: JoinLevel >= SchemeLevel.leader,
    JoinLevel,
    LevelName: joinPackages.find(({ Level }) => Level === JoinLevel)?.LevelName ?? '',
  }
}

function basicInfo(db: Db, viewer: User | undefined, merchant: User): BasicInfo {
  const { Id, IsBusiness } = merchant
  // A user who is not a business gets no store here, even if a row carries his id; the address is
  // then empty and the position null.
  const store = db.stores.find(({ MerchId }) => IsBusiness && MerchId === Id)
  const cashier = cashierOf(db, Id)
  const { TangFood, SelfTaking, IsOutFood } = serviceOf(db, Id)
  // Building this has a side effect: visit, spread in at the end, stamps the viewer's card with
  // the current time.
  return {
    Id,
    IsBusiness,
    Name: merchant.ShopName || merchant.NickName,
    Logo: merchant.ShopLogo || merchant.Avatar,
    Address: store?.Address ?? '',
    Lat: store?.Lat ?? null,
    Lng: store?.Lng ?? null,
    TangFood,
    SelfTaking,
    IsOutFood,
    IsJifenQuan: !!cashier?.IsJifenQuan,
    MIsJoin: !!cashier?.IsJoin,
    MemberShip: cashier?.MemberShip ?? '',
    ConsumeFree: cashier?.ConsumeFree ?? '',
    GiftAmount: cashier?.GiftAmount ?? 0,
    ...visit(db, viewer, Id),
  }
}

function wifiInfo(code: WifiCode) {
  // The fields are picked by name, so a new field of WifiCode does not reach the page until it is
  // added here. UserId is the host, who may differ from the code's own UserId.
  const { Id, Banners, IsWifi, Ssid, PassWord, IsAd, IsZhibo, ShareTitle, ShareLogo } = code
  return { Id, UserId: hostOf(code), Banners, IsWifi, Ssid, PassWord, IsAd, IsZhibo, ShareTitle, ShareLogo }
}

function pageOf(db: Db, viewer: User | undefined, MerchId: number, code: WifiCode | undefined): StorePage {
  // Without such a user BasicInfo is null and no visit is recorded, but the WiFi part is still
  // sent if there is a code.
  const merchant = byId(db.users, MerchId)
  return {
    BasicInfo: merchant ? basicInfo(db, viewer, merchant) : null,
    WifiInfo: code ? [wifiInfo(code)] : null,
    SlideInfo,
  }
}

export const storePage: Topic = {
  endpoints: {
    'Public/UserInfo/GetWifiShouYeInfo': open((db, viewer, request) => {
      const MerchId = number(request.MerchId)
      return noResult(pageOf(db, viewer, MerchId, wifiCodeOf(db, MerchId)))
    }),

    'Public/UserInfo/GetWifiUserInfo': open((db, viewer, request) => {
      const sn = text(request.sn)
      const code = db.wifiCodes.find((one) => numberOf(one) === sn)
      if (code) {
        // BasicInfo is built anew for each call, so the name can be replaced below without
        // touching the merchant's record.
        const shown = pageOf(db, viewer, hostOf(code), code)
        // Whoever fills a code names his store there.
        if (shown.BasicInfo && code.UserId === hostOf(code)) shown.BasicInfo.Name = code.MerchName
        return noResult(shown)
      }
      // A blank sticker answers with UserId 0 and an unknown number with an empty list, so the two
      // can be told apart.
      const isBlank = db.stickers.some(({ Scannum, kind }) => kind === 'wifi' && Scannum === sn)
      return noResult({ BasicInfo: null, WifiInfo: isBlank ? [{ UserId: 0 }] : [], SlideInfo })
    }),

    'StoreInfo/GetMerchBusinessAct': (db, user, request) => {
      const MerchId = number(request.MerchId)
      // A missing cashier and a gift of 0 both end in the refusal.
      const gift = cashierOf(db, MerchId)?.GiftAmount || refuse('本店暂时没有红包')
      const card = cardOf(db, user, MerchId)
      if (card.redPacketTaken) refuse('已经领取过本店红包')
      // The mark on the card is what limits the packet to one for each customer and store; a
      // second call stops at the check above.
      card.redPacketTaken = true
      book(db, user, 'Merchbalance', gift, '新人红包', { MerchId })
      // Read after the booking, so the balance includes the packet.
      return { Credit_balance: card.Merchbalance }
    },
  },
}
