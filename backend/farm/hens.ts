// Subscriptions, the day's eggs and feed, and the farm state that sums everything up.
import {
  EggMove,
  EggStatus,
  eggShare,
  farmMerchant,
  FarmView,
  type EggFarmState,
  type FarmState,
} from '@/api/farm'
import { GoodsKind } from '@/api/goods'
import { OrderStatus } from '@/api/orders'
import { RewardCode } from '@/api/tasks'
import type { User } from '../account/userRecords'
import { byId, momentOf, round2, timeNow, today, type Db } from '../core/db'
import { number } from '../core/fields'
import { noResult, refuse, type Sent, type Topic } from '../core/topic'
import { findGoods } from '../goods/findGoods'
import { createOrder } from '../orders/orderBook'
import type { OrderLine } from '../orders/orderRecords'
import { bubblesOf, feedGrams, feedLog } from '../tasks/rewards'
import { isPaid } from '../wallet/earnings'
import {
  addRecord,
  basketOf,
  countIn,
  eggLine,
  eggsIn,
  orderFor,
  recordsOf,
  soldOf,
  statusOf,
  sum,
  withStatus,
  type EggRecord,
} from './eggRecords'

const day = 86_400_000
/**
 * Limits both tickers, the one of egg records and the one of water orders.
 */
const latestEvents = 20
/** For the inviter, at a user's first subscription. */
const invitationEggs = 10

/**
 * A user can have several, in the order in which they were paid, so the first one tells when the
 * user joined.
 */
const subscriptionsOf = (db: Db, { Id }: User) => db.subscriptions.filter(({ UserId }) => UserId === Id)
const sharesOf = (db: Db, user: User) => sum(subscriptionsOf(db, user), ({ shares }) => shares)

/** Each share lays one egg a day. */
function laying(db: Db, user: User) {
  // The shares set both the eggs per day and the total that can ever be collected. The last day
  // may bring less: with 3 shares and 2 eggs left, DayLinNum is 2. With none left the minimum is 0
  // and DayLinNum falls back to 3, so it alone does not show that there is something to collect.
  const shares = sharesOf(db, user)
  const collected = recordsOf(db, user, EggMove.collected)
  // Matches by the date at the start of the time text, so a new day begins at midnight and not 24
  // hours after the last collection.
  const DayLinQu = eggsIn(collected.filter(({ CreateTime }) => CreateTime.startsWith(today(db))))
  const [JidanNum, AllLinNum] = [shares * eggShare.eggs, eggsIn(collected)]
  const DayLinNum = Math.min(shares, JidanNum - AllLinNum) || shares
  return { JidanNum, AllLinNum, DayLinNum, DayLinQu, DayIsLingQu: DayLinQu > 0 }
}

function trading(db: Db, user: User) {
  const sales = recordsOf(db, user, EggMove.sold)
  // Each purchase is rounded before it is added up, as its order was: 31 eggs at 0.655 count as
  // 20.31.
  const bought = withStatus(db, recordsOf(db, user, EggMove.bought), EggStatus.done)
  // Returned parcels are left out, since their eggs are back in the basket.
  const sent = withStatus(db, recordsOf(db, user, EggMove.sent), EggStatus.open, EggStatus.done)
  // A parcel without an order, like the one in the start data, counts as received and so is not
  // under way.
  const isUnderWay = (parcel: EggRecord) =>
    (orderFor(db, parcel)?.Status ?? OrderStatus.received) < OrderStatus.received
  return {
    FaHuoNum: eggsIn(sent.filter(isUnderWay)),
    AllFaHuoNum: eggsIn(sent),
    ChuShouNum: sum(withStatus(db, sales, EggStatus.open), (sale) => sale.eggs - soldOf(db, sale)),
    // Put on sale in all, but for what came back unsold.
    AllChuShouNum: sum(sales, (sale) => (sale.cancelled ? soldOf(db, sale) : sale.eggs)),
    AllChuShouPrice: round2(sum(sales, (sale) => soldOf(db, sale) * sale.price)),
    AllBuyNum: eggsIn(bought),
    AllBuyPrice: round2(sum(bought, ({ eggs, price }) => round2(eggs * price))),
  }
}

/** A mini program credits its bubble itself, once a day. */
export function feedInProgram(db: Db, user: User, Complete: number) {
  // Complete counts from 1, so 0 or a number past the list finds no grams and nothing is credited.
  const grams = feedGrams[Complete - 1]
  if (!grams || bubblesOf(db, user).includes(Complete)) return
  const Type = RewardCode.chickenFeed
  // The claim is what bubblesOf is asked about before crediting. It is marked as credited because
  // the points are added right here.
  db.claims.push({ Key: '', UserId: user.Id, Type, RewardId: '', Complete, date: today(db), credited: true })
  user.farmPoints += grams
}

function events(db: Db, records: EggRecord[]): EggFarmState['TanMu'] {
  // Takes the last records of the list and turns them round, newest first. This relies on records
  // being added in order of time.
  return records
    .slice(-latestEvents)
    .reverse()
    .map((record) => {
      // A cancelled record is shown with the status of a returned one.
      const Status = statusOf(db, record)
      return {
        // Strangers read it, so only the name's first character goes out.
        RealName: byId(db.users, record.UserId)?.NickName.slice(0, 1) ?? '',
        Type: record.Type,
        Title: record.Title,
        Price: record.eggs,
        Status: Status === EggStatus.cancelled ? EggStatus.returned : Status,
        CreateTime: record.CreateTime,
      }
    })
}

function farmState(db: Db, user: User, { EType }: Sent<'UserInfo/GetChiJiInfo'>) {
  const [first] = subscriptionsOf(db, user)
  // The basket view lists the user's own records, whatever their status, except deleted ones. The
  // other views show what is done for all users.
  const shown =
    number(EType) === FarmView.basket
      ? recordsOf(db, user).filter(({ deleted }) => !deleted)
      : withStatus(db, db.eggRecords, EggStatus.done)
  return noResult({
    ...laying(db, user),
    ...trading(db, user),
    IsNongChang: user.farmOwner,
    JoinNongDay: first ? Math.floor((db.now() - momentOf(first.CreateTime)) / day) + 1 : 0,
    LinQuNum: basketOf(db, user),
    VideoPrice: user.farmPoints,
    LingQuJiSiLiaoLog: feedLog(db, user),
    jifennum: feedGrams,
    TanMu: events(db, shown),
    TuiSong: null,
  })
}

/** Who bought water from the farm, for the ticker of the water page. */
function waterEvents(db: Db): FarmState['TanMu'] {
  // Goes by the goods' present kind, so a line whose goods are not found is left out.
  const isWater = ({ GoodsId }: OrderLine) => findGoods(db, GoodsId)?.Type === GoodsKind.water
  // The rows keep the order of db.orders and are not sorted by the PayTime they show.
  return db.orders
    .filter(isPaid)
    .flatMap(({ UserId, PayTime: CreateTime, lines }) =>
      lines.filter(isWater).map(({ Title, Total: Price }) => {
        const RealName = byId(db.users, UserId)?.NickName.slice(0, 1) ?? ''
        return { RealName, Type: EggMove.bought, Title, Price, Status: EggStatus.done, CreateTime }
      }),
    )
    .slice(-latestEvents)
    .reverse()
}

/**
 * Ordering shares only creates an order; the subscription follows in settled, once that is paid,
 * and only then does laying find eggs to collect. The water page gets the same farm state with its
 * TanMu replaced.
 */
export const hens: Topic = {
  endpoints: {
    'UserInfo/GetChiJiInfo': farmState,
    'UserInfo/GetYozShuiInfo': (db, user, request) => ({
      ...farmState(db, user, request),
      TanMu: waterEvents(db),
    }),

    'UserInfo/GetNongLinQuInfo': (db, user) => {
      const { DayIsLingQu, DayLinNum: eggs, JidanNum, AllLinNum } = laying(db, user)
      if (DayIsLingQu) refuse('今日鸡蛋已领取')
      // Needed because DayLinNum is never 0 for someone with shares. Without shares both totals
      // are 0, which is refused here too.
      if (AllLinNum >= JidanNum) refuse('没有可以领取的鸡蛋，请先订购')
      addRecord(db, user, { Type: EggMove.collected, Title: '每日领取', eggs })
      return { Info: `成功领取${eggs}枚鸡蛋` }
    },

    'UserInfo/GetJoinNongInfo': (db, user, { Num, ShareId }) => {
      const shares = countIn(Num)
      const { price, eggs, mostPerOrder, mostPerUser } = eggShare
      if (shares > mostPerOrder) refuse(`每次订购数量不得超过${mostPerOrder}份`)
      // Unpaid orders count towards the limit per user; otherwise several could be opened below it
      // and then all be paid.
      const unpaid = db.orders.filter(
        ({ kind, UserId, Status }) =>
          kind === 'eggShares' && UserId === user.Id && Status === OrderStatus.due,
      )
      const held = sharesOf(db, user) + sum(unpaid, ({ lines }) => sum(lines, ({ Total }) => Total))
      if (held + shares > mostPerUser) refuse(`每人订购总量不得超过${mostPerUser}份`)
      const inviter = byId(db.users, number(ShareId))
      const line = eggLine(db, `认购鸡蛋 每份${eggs}枚`, shares, price)
      // The inviter is kept on the line because the eggs are given only at payment. Inviting
      // oneself counts as having no inviter.
      const lines = [{ ...line, AgentId1: inviter && inviter !== user ? inviter.Id : 0 }]
      const order = createOrder(db, user, 'eggShares', { Price: line.Price, MerchId: farmMerchant, lines })
      return { Temp_Data_One: order.OrderSn }
    },
  },

  settled: {
    eggShares(db, { OrderSn: LogNo, UserId, lines: [line] }) {
      // Has to be asked before the push below, after which no subscription would be the first.
      const isFirst = !db.subscriptions.some((one) => one.UserId === UserId)
      const inviter = isFirst && byId(db.users, line!.AgentId1)
      // Carries the number of the subscription's order, by which returnGift finds the gift again
      // if that order is cancelled.
      const gift = { LogNo, Type: EggMove.gift, Title: '邀请新伙伴', eggs: invitationEggs }
      if (inviter) addRecord(db, inviter, gift)
      db.subscriptions.push({ UserId, shares: line!.Total, CreateTime: timeNow(db) })
    },
  },
}
