// Banners, menu and reward notices of a merchant's package zone and selling home.
import { SchemeLevel, ZoneHome } from '@/api/levels'
import { RewardKind } from '@/api/selling'
import { byId, type Db } from '../core/db'
import { number } from '../core/fields'
import { noResult, open, type Topic } from '../core/topic'
import { picture } from '../host/pictures'
import { joinLevelAt, packageMerchant } from './scheme'

/**
 * The links carry `mid`, so the package pages they open are told which merchant's zone the visitor
 * came from.
 */
const packageBanners = (mid: number): [Title: string, Detail: string][] => [
  ['绿色粮油套餐', `/pagesNewShop/upgrade/list?mid=${mid}`],
  ['复购坚果套餐', `/pagesNewShop/upgrade/fugou?mid=${mid}`],
]
const sellingBanners: [Title: string, Detail: string][] = [
  ['明前毫茶', '/pagesCell/besell/besell'],
  ['焕颜精华', '/pagesNewShop/upgrade/list'],
]

/** `icon` names a picture in `/static/home`. */
const sellingMenu: [icon: string, Title: string, Detail: string][] = [
  ['shop', '带货专区', '/pagesCell/besell/besell'],
  ['orders', '带货订单', '/pagesCell/orderlist/index'],
  ['goods', '柚商礼包', '/pagesNewShop/index/index'],
  ['supply', '复购专区', '/pagesNewShop/upgrade/fugou'],
  ['team', '我的团队', '/pagesCell/mine/myteam'],
  ['coupon', '礼券兑换', '/pagesNewShop/upgrade/jifen?ism=2'],
  ['parcel', '寄快递', 'kuaidi'],
  ['film', '电影票', 'plugin://mayi-movie/index'],
  ['meals', '特惠点餐', 'plugin://mayi-ordering/all'],
  ['ticket', '景点门票', 'plugin://menpiao-plugin/home'],
]

/**
 * The rewards are fixed, and `UserId` refers to records in `db.users`. Avatar and name are looked
 * up there on each request, so a changed nickname shows up in the notices.
 */
const rewards: [UserId: number, Type: number, Price: number][] = [
  [105, RewardKind.selling, 36.8],
  [106, RewardKind.consumerMerchant, 200],
  [123, RewardKind.newcomer, 8.8],
]

const notices = (db: Db) =>
  rewards.flatMap(([UserId, Type, Price]) => {
    // A reward whose member no longer exists yields an empty list, which `flatMap` drops, so the
    // page gets one notice fewer and no blank one.
    const member = byId(db.users, UserId)
    return member ? [{ Avatar: member.Avatar, RealName: member.NickName, Type, Price }] : []
  })

export const zoneHomes: Topic = {
  endpoints: {
    'Public/UserInfo/GetCellShouYeInfo': open((db, user, request) => {
      const MerchId = number(request.MerchId)
      // This choice decides the banners and their colour. The menu and the notices are the same
      // for both homes.
      const isSelling = number(request.Type) === ZoneHome.selling
      // The endpoint is open, so `user` may be absent. `IsJoin` tests for that first and is then
      // false without looking up a level. An unknown merchant gives an empty `ShopName`.
      return noResult({
        SlideInfo: (isSelling ? sellingBanners : packageBanners(MerchId)).map(([Title, Detail]) => ({
          Title,
          Detail,
          Link: '',
          Thumb: picture('banner', Title),
          Colour: isSelling ? '#fe3a33' : '#2c59fe',
        })),
        MiniNavInfo: sellingMenu.map(([icon, Title, Detail]) => ({
          Title,
          Detail,
          Link: '',
          Thumb: `/static/home/${icon}.png`,
        })),
        TanMu: notices(db),
        IsJoin: !!user && joinLevelAt(db, user, packageMerchant(db, MerchId)) > SchemeLevel.none,
        ShopName: byId(db.users, MerchId)?.ShopName ?? '',
      })
    }),
  },
}
