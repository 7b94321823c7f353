// Rewards for videos: claim, signed claim, credit.
import { topManagerLevel } from '@/api/levels'
import { OrderStatus } from '@/api/orders'
import { ClaimState, clockInsEachHalfDay, pointsPerUnit, RewardCode } from '@/api/tasks'
import { TradeStatus } from '@/api/trades'
import { dayOf, earnSubsidy, halfDay, hasClockedIn } from './dayRecords'
import { round2, today, type Db } from '../core/db'
import { book, cardOf } from '../wallet/ledger'
import { countConnection } from '../codes/connections'
import { drawEgg } from '../farm/eggRecords'
import { number, record, text } from '../core/fields'
import type { Order, OrderKind } from '../orders/orderRecords'
import { pointsFor } from '../orders/orderPoints'
import { mayFollow, pointsTaken } from '../orders/orderViews'
import { mustBePaid, orderOf, paidAlong } from '../checkout/payments'
import { prolongMembership } from '../levels/levels'
import { switchService } from '../stores/serviceRecords'
import type { Claim } from './rewardRecords'
import { sign } from '../account/tokens'
import { noResult, refuse, type Topic } from '../core/topic'
import type { User } from '../account/userRecords'

/** The month's points that one clock-in video brings. */
export const jifennum = 2000
/** Grams of feed in the farm's five bubbles. */
export const feedGrams = [10, 8, 6, 5, 4]

/** The numbers of the bubbles claimed today. */
export const bubblesOf = (db: Db, { Id }: User) =>
  db.claims
    .filter(({ UserId, Type }) => UserId === Id && Type === RewardCode.chickenFeed)
    .filter(({ credited, date }) => credited && date === today(db))
    .map(({ Complete }) => Complete)

export const feedLog = (db: Db, user: User) => [0, ...bubblesOf(db, user)].join(',')
const storeCoins = 5

interface Reward {
  /** Whether the limit is reached; by default each `RewardId` is credited once. */
  usedUp?: (db: Db, user: User, claim: Claim) => boolean
  /** Returns the amount credited. */
  credit: (db: Db, user: User, claim: Claim) => number
}

const credited = (db: Db, { UserId, Type }: Claim) =>
  db.claims.filter((claim) => claim.credited && claim.UserId === UserId && claim.Type === Type)

const taken = (db: Db, _user: User, claim: Claim) =>
  credited(db, claim).some(({ RewardId }) => RewardId === claim.RewardId)
const takenToday = (db: Db, _user: User, claim: Claim) =>
  credited(db, claim).some(({ date, RewardId }) => date === claim.date && RewardId === claim.RewardId)
/** The same step of a task, today. */
const stepTaken = (db: Db, _user: User, claim: Claim) =>
  credited(db, claim).some(({ date, Complete }) => date === claim.date && Complete === claim.Complete)

function greenPoints(db: Db, user: User, points: number, title: string): number {
  book(db, user, 'Join_balance', points, title)
  return round2(points)
}

/** Green points for a paid order, for whom it `isFor`. */
const forOrder = (isFor: (db: Db, order: Order, user: User) => boolean): Reward => ({
  credit(db, user, claim) {
    const order = orderOf(db, claim.RewardId)
    mustBePaid(order)
    if (!isFor(db, order, user)) refuse('订单不存在')
    claim.points = pointsFor(order, claim.Type)
    return greenPoints(db, user, claim.points, `订单${claim.RewardId}奖励`)
  },
})

export const topUps: OrderKind[] = ['walletTopUp', 'fundsTopUp', 'cardTopUp', 'vouchers']

/** An order's points are credited once: to its buyer or payer, or after the receipt to whoever of the team comes first. */
const priceOf: Reward = {
  usedUp(db, user, claim) {
    const isTaken = pointsTaken(db, claim.RewardId, claim.Type)
    // These never come again, tomorrow neither.
    if (isTaken && !taken(db, user, claim)) refuse('该订单的绿色积分已由他人领取')
    return isTaken
  },
  ...forOrder((db, order, user) => {
    if (topUps.includes(order.kind)) refuse('充值不赠送绿色积分')
    const isOwn = order.UserId === user.Id || order.payer === user.Id
    const isLeft = order.Status === OrderStatus.received && mayFollow(db, order, user)
    return isOwn || isLeft
  }),
}

function creditTrade(db: Db, user: User, claim: Claim) {
  const trade = db.trades.find(({ OrderSn }) => OrderSn === claim.RewardId)
  if (trade?.buyer !== user.Id || trade.Status !== TradeStatus.finished) refuse('订单完成后才能领取')
  return priceOf.credit(db, user, claim)
}

/** Right after paying, one video earns the points of all shops' orders; later each order has its own. */
const priceOfPayment: Reward = {
  ...priceOf,
  credit(db, user, claim) {
    const own = priceOf.credit(db, user, claim)
    const order = orderOf(db, claim.RewardId)
    const others = (order.Status === OrderStatus.paid ? paidAlong(db, order) : [])
      .map(({ OrderSn }) => ({ ...claim, RewardId: OrderSn }))
      .filter((other) => !taken(db, user, other))
    db.claims.push(...others)
    return others.reduce((points, other) => round2(points + priceOf.credit(db, user, other)), own)
  },
}

/** Below the top level, clock-ins count towards the next one instead. */
export function rewardAllClockIns(db: Db, user: User) {
  if (user.MemberLevel >= topManagerLevel) greenPoints(db, user, 5, '打完卡奖励')
}

/** What one clock-in pays, in the app and in a mini program. */
export function rewardClockIn(db: Db, user: User): number {
  const amount = jifennum / pointsPerUnit
  earnSubsidy(db, user, amount, '打卡补贴')
  prolongMembership(db, user)
  return amount
}

const clockIn: Reward = {
  usedUp: (db, user) => dayOf(db, user).clockIns[halfDay(db)] >= clockInsEachHalfDay,
  credit(db, user, { Complete }) {
    const day = dayOf(db, user)
    const isFirst = !hasClockedIn(db, user)
    if (++day.clockIns[halfDay(db)] === clockInsEachHalfDay) rewardAllClockIns(db, user)
    if (isFirst && user.farmOwner) drawEgg(db, user)
    if (isFirst && user.MemberLevel >= topManagerLevel) book(db, user, 'MiaoShaCredit', 1, '每日打卡购物券')
    if (Complete && !day.LingquLog.includes(String(Complete))) day.LingquLog += `,${Complete}`
    return rewardClockIn(db, user)
  },
}

const noCredit: Reward = { usedUp: () => false, credit: () => 0 }

const rewards: Record<number, Reward> = {
  [RewardCode.order]: priceOfPayment,
  [RewardCode.merchantOrder]: forOrder((_db, order, user) => order.MerchId === user.Id),
  [RewardCode.task]: clockIn,
  [RewardCode.waybill]: priceOf,
  [RewardCode.storeWifi]: {
    usedUp: () => false,
    credit(db, user, { RewardId }) {
      countConnection(db, user, number(RewardId))
      return 0
    },
  },
  [RewardCode.redPacket]: {
    // A store's coins come once a day, under whichever code they are claimed.
    usedUp: (db, user, claim) =>
      isTrade(claim) ? taken(db, user, claim) : takenToday(db, user, claim) || stepTaken(db, user, claim),
    credit(db, user, claim) {
      if (isTrade(claim)) return creditTrade(db, user, claim)
      // Only who is on the store's WiFi gets here, and some stores ask for no video before it.
      countConnection(db, user, number(claim.RewardId))
      cardOf(db, user, claim.Complete).Devote_integral += storeCoins
      return storeCoins
    },
  },
  [RewardCode.clockIn]: clockIn,
  [RewardCode.feedVideos]: {
    usedUp: (db, user) => dayOf(db, user).IsMyFriend,
    credit(db, user) {
      dayOf(db, user).IsMyFriend = true
      book(db, user, 'ShareReward', 0.5, '观看视频奖励')
      return greenPoints(db, user, 2, '观看视频奖励')
    },
  },
  [RewardCode.commissionOrder]: forOrder((_db, order, user) =>
    order.lines.some(({ AgentId1 }) => AgentId1 === user.Id),
  ),
  [RewardCode.chickenFeed]: {
    usedUp: stepTaken,
    credit(_db, user, { Complete }) {
      const grams = feedGrams[Complete - 1] ?? refuse('没有这份饲料')
      user.farmPoints += grams
      return grams
    },
  },
  [RewardCode.welfareClockIn]: clockIn,
  [RewardCode.authorContact]: noCredit,
}

const isTrade = ({ RewardId }: Claim) => RewardId.startsWith('DH')

const usedUp = (db: Db, user: User, claim: Claim, { usedUp = taken }: Reward) => usedUp(db, user, claim)

function claimOf(db: Db, user: User, Key: unknown): Claim {
  return (
    db.claims.find((claim) => claim.Key === text(Key) && claim.UserId === user.Id) ??
    refuse('领取已失效，请重新观看')
  )
}

export const videoRewards: Topic = {
  endpoints: {
    'ShopInfo/GetExchangeInfo': (db, user, request) => {
      const Type = number(request.Type)
      if (request.MerchId !== undefined) {
        switchService(db, user, Type)
        return noResult({ Key: '', EType: ClaimState.open })
      }
      const reward = rewards[Type] ?? refuse('不支持的奖励')
      const RewardId = text(request.RewardId)
      const Key = sign(`${user.Id}.${db.now()}.${db.claims.length}`)
      const claim = { Key, UserId: user.Id, Type, RewardId, Complete: 0, date: today(db), credited: false }
      // What these videos are for (a bubble; a sign-in, a subsidy) is known only afterwards.
      const isOpenEnded = Type === RewardCode.chickenFeed || Type === RewardCode.task
      if (!isOpenEnded && usedUp(db, user, claim, reward))
        return noResult({ Key: '', EType: ClaimState.usedUp })
      db.claims.push(claim)
      return noResult({ Key, EType: ClaimState.open })
    },

    /** Stores name their merchant as `UserId`. */
    'ShopInfo/MiniOrderInfo': (db, user, { Key, Complete, UserId }) => {
      const claim = claimOf(db, user, Key)
      claim.Complete = claim.Type === RewardCode.redPacket ? number(UserId) : number(Complete)
      const OrderInfo = JSON.stringify({ Key: claim.Key, Complete: claim.Complete })
      const Json = JSON.stringify({ OrderInfo, SHA256Value: sign(OrderInfo), UUID: claim.Key })
      return noResult({ Json, Credit_integral: user.balances.Join_balance })
    },

    'ShopInfo/ExchangeCoin': (db, user, request) => {
      if (sign(text(request.OrderInfo)) !== request.SHA256Value) refuse('领取凭证不正确')
      const claim = claimOf(db, user, record(request.OrderInfo).Key)
      const reward = rewards[claim.Type] ?? refuse('不支持的奖励')
      if (claim.credited || usedUp(db, user, claim, reward)) refuse('已经领取，勿重复领取')
      claim.credited = true
      const Coin = reward.credit(db, user, claim)
      // The last clock-in of a half day is celebrated in the tutor's group.
      const IsOpen = reward === clockIn && usedUp(db, user, claim, reward)
      return { Coin, Credit_integral: user.balances.Join_balance, IsOpen }
    },
  },
}
