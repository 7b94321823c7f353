// The zones: the owner configures them, members reserve them and grab their listings.
import { mostPickedUp, zones, type SellingZone, type ZoneCounts, type ZoneSettings } from '@/api/sellingZones'
import type { User } from '../account/userRecords'
import { openSigned } from '../checkout/signedOrders'
import { add, byId, timeNow, today, type Db } from '../core/db'
import { flag, number, record, text, type Fields } from '../core/fields'
import { noResult, page, refuse, type Topic } from '../core/topic'
import { cancelReservations, reserve } from './deposits'
import { inZone, type Listing, type ZoneRecord } from './sellingRecords'
import { isMember, offeredTo, standingOf, zoneOf, zonesOf, type Standing } from './standing'
import { openTrade } from './trades'

/**
 * Endings of field names: each is joined to a zone's key to address one setting, both in requests
 * and in the stored record.
 */
const zoneTexts = ['timeStart', 'timeEnd', 'title', 'futitle', 'Image'] as const
const zoneNumbers = ['xgnum', 'yyprice', 'xznum'] as const

/** The fields that the owner sets; the switches are read and written under the given spellings. */
function settingsIn(sent: Fields, from: 'open' | 'savedOpen', to: 'open' | 'savedOpen') {
  // Builds name and value pairs for every zone, with the switch as 0 or 1. The result has all
  // settable fields, so assigning it to a record overwrites them all, including those that the
  // request left out.
  const fields = zones.flatMap((zone) => [
    [zone[to], Number(flag(sent[zone[from]]))],
    ...zoneTexts.map((name) => [zone.key + name, text(sent[zone.key + name])]),
    ...zoneNumbers.map((name) => [zone.key + name, number(sent[zone.key + name])]),
  ])
  return Object.fromEntries(fields)
}

/** A new configuration; what the owner cannot set has the platform's values. */
export const addZones = (db: Db, MerchId: number, settings: Fields): ZoneRecord =>
  add(db.zones, {
    MerchId,
    AppointmentTime: 10,
    AllChujixgnum: 23,
    AllZhongjixgnum: 23,
    AllGaojixgnum: 23,
    Meetingstart: '',
    Meetingurl: '',
    Meetingimg: '',
    QqKey: '',
    Qqimg: '',
    ...settingsIn(settings, 'savedOpen', 'open'),
  })

/**
 * Runs on the stored record after the new settings are in it.
 */
function checkSettings(saved: ZoneRecord, { key, name, open }: SellingZone) {
  if (zoneNumbers.some((field) => saved[`${key}${field}`] < 0)) refuse(`${name}专场的数量或订金不正确`)
  // A closed zone may stay incomplete; only negative numbers are refused for it.
  if (!saved[open]) return
  const [start, end] = [saved[`${key}timeStart`], saved[`${key}timeEnd`]]
  // The fixed two-digit form matters beyond this check: times are compared as text, and minutesOf
  // cuts them by position.
  if (![start, end].every((time) => /^\d\d:\d\d$/.test(time))) refuse(`请选择${name}专场的开始和结束时间`)
  // Text order equals time order here, as in '08:30' < '10:00'. A session can't run past midnight:
  // 22:00 to 01:00 is refused.
  if (start >= end) refuse(`${name}专场的结束时间必须晚于开始时间`)
  if (!saved[`${key}xgnum`]) refuse(`请输入${name}每场每人限购次数`)
  if (!saved[`${key}title`]) refuse(`请输入${name}专场标题`)
}

/**
 * A configuration's MerchId is the user Id of its owner. A business user reaches only his own; an
 * administrator reaches the one he names.
 */
const ownerOf = (user: User, MerchId: unknown) =>
  user.IsAdmin || (user.IsBusiness && number(MerchId) === user.Id)
    ? number(MerchId)
    : refuse('您没有权限配置该专区')

const existing = (db: Db, MerchId: unknown) => zonesOf(db, MerchId) ?? refuse('专区不存在')

/** The user's standing in a zone; refuses a user who may not use it. */
function enter(db: Db, user: User, saved: ZoneRecord, zone: SellingZone) {
  const standing = standingOf(db, user, saved, zone)
  // This holds for administrators as well; only the closed zone below is open to them.
  if (!isMember(db, user)) refuse('请先购买消费商套餐')
  if (!standing.isOpen && !user.IsAdmin) refuse('暂未开放，敬请期待！')
  return standing
}

/** At a limit the user can't buy in the zone, so a deposit would be for nothing. */
function checkLimits({ boughtToday, boughtInCycle, dailyLimit, cycleLimit, goesOn }: Standing) {
  if (boughtToday >= dailyLimit) refuse(`本场限购满${dailyLimit}件，请去支付`)
  if (boughtInCycle >= cycleLimit) refuse(`本轮限购${cycleLimit}件，请先提货`)
  // The order that would fill the cycle needs goesOn. With a cycleLimit of 23, this applies at 22
  // bought; at 23 the check above has already refused.
  if (boughtInCycle + 1 === cycleLimit && !goesOn) refuse('请先重启带货')
}

/** The last order of a cycle is a pick-up, and takes no bigger listing. */
const isLastOrder = ({ boughtInCycle, cycleLimit }: Standing) => boughtInCycle + 1 === cycleLimit

/** A deposit where nothing can be bought would be for nothing. Until the day's start goods may still come. */
function checkStock(offered: Listing[], standing: Standing) {
  // Has to come first, since every() is true for an empty list and the pick-up message would
  // appear instead.
  if (!offered.length) refuse('带货结束,明天再来')
  // One listing that is small enough will do.
  if (isLastOrder(standing) && offered.every(({ SNumber }) => SNumber > mostPickedUp))
    refuse(`提货单不能超过${mostPickedUp}件`)
}

/**
 * '08:30' becomes 8 * 60 + 30 = 510. Anything after the fifth character, such as seconds, is
 * ignored.
 */
const minutesOf = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3, 5))
const earlyStart = minutesOf('08:00')
/** Minutes that a user gains near the end of a cycle. */
const lastStretchLead = 10

/**
 * Checks the zone, then time and limits, then the listing, and opens the trade only when all of
 * them pass. Administrators skip the time, the limits and the pick-up size.
 */
function grab(db: Db, user: User, sent: Fields) {
  const [saved, zone] = [existing(db, sent.MerchId), zoneOf(sent.Type)]
  const standing = enter(db, user, saved, zone)
  const { key, reserved, boughtInCycle, dailyLimit, cycleLimit } = standing
  const isLast = isLastOrder(standing)
  if (!user.IsAdmin) {
    // With a cycleLimit of 23 and a dailyLimit of 2, the lead starts at 21 bought.
    const lead = boughtInCycle >= cycleLimit - dailyLimit ? lastStretchLead : 0
    // A reservation or owning the zone moves the start to 08:00. The lead is taken off only
    // without a reservation: a zone start of 10:00 is 600, so a lead of 10 lets the user in from
    // 590, which is 09:50.
    const start =
      reserved || user.Id === saved.MerchId ? earlyStart : minutesOf(saved[`${zone.key}timeStart`])
    if (minutesOf(timeNow(db).slice(11)) < start - (reserved ? 0 : lead)) refuse('带货时间还未开始')
    checkLimits(standing)
  }
  // Searches only what this user is offered in this zone, so any other Id gets the same answer as
  // a listing that is gone.
  const listing = byId(offeredTo(db, user, key), number(sent.Id)) ?? refuse('手慢了，该商品已被抢走')
  if (listing.seller === user.Id) refuse('不能购买自己的商品')
  if (isLast && !user.IsAdmin && listing.SNumber > mostPickedUp) refuse(`提货单不能超过${mostPickedUp}件`)
  // isLast becomes the trade's IsTihuo, which later decides between pickUp and selling on.
  openTrade(db, user, listing, isLast)
}

/**
 * Without a configuration every zone still gets its fields: zeros, and goesOn as true.
 */
function countsOf(db: Db, user: User, saved: ZoneRecord | undefined): ZoneCounts {
  const fields = zones.flatMap((zone) => {
    const standing = saved && standingOf(db, user, saved, zone)
    return [
      [`Is${zone.key}`, Number(!!standing?.reserved)],
      [`${zone.key}count`, standing ? offeredTo(db, user, standing.key).length : 0],
      [`${zone.key}Num`, standing?.boughtToday ?? 0],
      [`All${zone.key}Num`, standing?.boughtInCycle ?? 0],
      [zone.earnings, standing?.earnings ?? 0],
      [zone.goesOn, standing?.goesOn ?? true],
    ]
  })
  return Object.fromEntries(fields)
}

export const sellingZones: Topic = {
  endpoints: {
    'StoreInfo/GetIndexzhuanquInfo': (db, user, request) => {
      const MerchId = number(request.MerchId)
      // A missing configuration is a normal answer here and gives ZhuanquInfo null, so zonesOf is
      // used rather than existing.
      const saved = zonesOf(db, MerchId)
      const { Credit_balance, Frozen_balance } = user.balances
      return noResult({
        ...countsOf(db, user, saved),
        ZhuanquInfo: saved ?? null,
        MerchId,
        IsJoin: isMember(db, user),
        Credit_balance,
        Frozen_balance,
      })
    },

    'StoreInfo/GetKouquyyprice': (db, user, { MerchId, Type }) => {
      const [saved, zone] = [existing(db, MerchId), zoneOf(Type)]
      const standing = enter(db, user, saved, zone)
      const { key, reserved } = standing
      if (reserved) refuse('今天已经预约，请勿重复预约')
      checkLimits(standing)
      const offered = offeredTo(db, user, key)
      const start = saved[`${zone.key}timeStart`]
      // From the start time on, the exact minute included, there must be something this user can
      // buy.
      if (timeNow(db).slice(11, 16) >= start) checkStock(offered, standing)
      // Zero means no limit on places. Otherwise today's reservations of all users in this zone
      // count against it.
      const places = saved[`${zone.key}xznum`]
      const taken = db.reservations.filter((row) => inZone(row, key) && row.date === today(db))
      if (places && taken.length >= places) refuse('预约人数已满，请明天再来')
      const deposit = saved[`${zone.key}yyprice`]
      // A balance equal to the deposit is enough.
      if (user.balances.Frozen_balance < deposit) refuse('消费金不足，请先充值')
      // The last argument is 08:00 if goods are on offer already, otherwise the zone's own start.
      reserve(db, user, key, deposit, saved[`${zone.key}title`], offered.length ? '08:00' : start)
    },

    'StoreInfo/GetCellShopGoodsInfo': (db, user, request) => {
      const saved = existing(db, request.MerchId)
      // Uses standingOf and not enter, so non-members can look at the listings, and so can anyone
      // while the zone is closed.
      const standing = standingOf(db, user, saved, zoneOf(request.Type))
      const offered = offeredTo(db, user, standing.key)
      const { rows, TotalPage } = page(offered, request)
      return noResult({
        TotalPage,
        xgnum: standing.dailyLimit,
        buynum: standing.boughtToday,
        allxgnum: standing.cycleLimit,
        allbuynum: standing.boughtInCycle,
        yuyue: Number(standing.reserved),
        AllTotal: offered.length,
        QqKey: saved.QqKey,
        CellShopGoodsInfo: rows.map(({ Id, image, Title, GoodsPrice, SNumber }) => {
          // Sends just these fields and keeps the seller, fees and profit of a listing out of the
          // answer. GoodsPrice goes out as ProductPrice.
          return { Id, image, Title, ProductPrice: GoodsPrice, SNumber }
        }),
      })
    },

    'StoreInfo/GetQianGouInfo': (db, user, request) =>
      grab(db, user, record(openSigned(db, request, 'OrderInfo').json_Order)),

    'StoreInfo/GetZhuanquInfo': (db, user, { MerchId }) => {
      const saved = zonesOf(db, ownerOf(user, MerchId))
      if (!saved) return noResult({})
      // The switch spellings are swapped compared with saving: stored under open, sent out under
      // savedOpen, which is also the name that ZhuanquSet reads.
      const settings: ZoneSettings = settingsIn({ ...saved }, 'open', 'savedOpen')
      return noResult({ ZhuanquInfo: { ...settings, Id: saved.Id } })
    },

    'StoreInfo/ZhuanquSet': (db, user, request) => {
      const MerchId = ownerOf(user, request.MerchId)
      // The first save creates the configuration with empty settings, and the next line fills it.
      const saved = zonesOf(db, MerchId) ?? addZones(db, MerchId, {})
      Object.assign(saved, settingsIn(request, 'savedOpen', 'open'))
      for (const zone of zones) {
        checkSettings(saved, zone)
        // Runs at each save for every closed zone, whether or not it was open before.
        if (!saved[zone.open]) cancelReservations(db, { MerchId, zone: zone.Type })
      }
    },
  },
}
