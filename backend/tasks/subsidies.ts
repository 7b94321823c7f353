// Claiming the subsidies, once a day.
import { leastSubsidy, RewardCode, subsidyFrom, topGrade } from '@/api/tasks'
import type { User } from '../account/userRecords'
import { byId, round2, today, type Db } from '../core/db'
import { refuse, type Topic } from '../core/topic'
import { book } from '../wallet/ledger'
import { dayOf, hasClockedIn, monthPointsOf } from './dayRecords'

const gradePrice = 10

/**
 * Stands in for a clock-in when the start-up subsidy is claimed: one claim of the task kind dated
 * today is enough.
 */
const hasAskedForVideo = (db: Db, { Id }: User) =>
  db.claims.some(({ UserId, Type, date }) => UserId === Id && Type === RewardCode.task && date === today(db))

/** Yuan a day, by the Vip grade. */
const dailyLimit = (grade: number) => (grade >= topGrade ? 100 : 10 * Math.max(1, grade))

/** The start-up subsidy that a claim pays today. */
export const todaysPart = (db: Db, user: User) =>
  dayOf(db, user).startUpSubsidyTaken
    ? 0
    : Math.min(user.balances.ShareReward, dailyLimit(user.RecommendLevel))

export const subsidies: Topic = {
  endpoints: {
    'ShopInfo/GetButieInfo': (db, user) => {
      const day = dayOf(db, user)
      if (day.startUpSubsidyTaken) refuse('今日已经领取，请明天再来')
      if (!hasClockedIn(db, user) && !hasAskedForVideo(db, user)) refuse('请先完成今日打卡')
      if (user.balances.ShareReward < leastSubsidy) refuse('补贴满0.1元才能领取')
      // The amount is fixed before the day is marked as taken, because `todaysPart` gives 0 from
      // then on. At grade 2 with 188.88 in ShareReward it is min(188.88, 20) = 20.
      const amount = todaysPart(db, user)
      book(db, user, 'ShareReward', -amount, '领取创业补贴')
      book(db, user, 'Frozen_balance', amount, '创业补贴转入')
      day.startUpSubsidyTaken = true
    },

    'ShopInfo/GetLinquXiaoInfo': (db, user) => {
      const day = dayOf(db, user)
      if (day.consumptionSubsidyTaken) refuse('今日已经领取，请明天再来')
      // The month's points must reach the threshold, and the balance must also lie above it, since
      // only the excess is paid. With a threshold of 13 and a balance of 13.5, 0.5 moves to
      // Credit_balance and 13 stays.
      if (monthPointsOf(db, user) < subsidyFrom) refuse(`本月积分未满${subsidyFrom}个`)
      const amount = round2(user.balances.SDevote_integral - subsidyFrom)
      if (amount <= 0) refuse(`消费补贴超过${subsidyFrom}个的部分才能领取`)
      book(db, user, 'SDevote_integral', -amount, '领取消费补贴')
      book(db, user, 'Credit_balance', amount, '消费补贴转入')
      day.consumptionSubsidyTaken = true
    },

    /** The start-up subsidy pays first. */
    'VipGradeInfo/AutoVipSelfMotion': (db, user) => {
      if (user.RecommendLevel >= topGrade) refuse('您已经是最高等级')
      const { ShareReward, SDevote_integral } = user.balances
      // Taken from the old grade, so it must come before the increment inside `title`: going from
      // 2 to 3 costs 30.
      const price = gradePrice * (user.RecommendLevel + 1)
      if (round2(ShareReward + SDevote_integral) < price) refuse('您的工资不足以升级')
      const title = `升级Vip.${++user.RecommendLevel}`
      const first = Math.min(ShareReward, price)
      book(db, user, 'ShareReward', -first, title)
      // What ShareReward could not cover, as a negative amount: at a price of 30 with 12 in
      // ShareReward, 12 is booked there and 12 - 30 = -18 here.
      book(db, user, 'SDevote_integral', first - price, title)
    },
  },
  backstage: [
    {
      group: '平台',
      title: '补满本月积分',
      cases: (db) =>
        db.users
          .filter((user) => user.lastSignIn && monthPointsOf(db, user) < subsidyFrom)
          .map(({ Id, NickName, monthPoints }) => ({ id: Id, about: `${NickName}：${monthPoints}个` })),
      run(db, id) {
        const user = byId(db.users, Number(id)) ?? refuse('用户不存在')
        // The gap is worked out before `monthPoints` is raised, since the raised figure no longer
        // shows it: 12.6 points under a threshold of 13 book 0.4.
        book(db, user, 'SDevote_integral', round2(subsidyFrom - monthPointsOf(db, user)), '打卡补贴')
        user.monthPoints = subsidyFrom
      },
    },
  ],
}
