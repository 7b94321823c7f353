// Withdrawing from the wallet, in full or by daily tiers, and from a merchant's balance.
import { DailyTier, PayoutChannel } from '@/api/withdrawals'
import type { User } from '../account/userRecords'
import { round2, type Db } from '../core/db'
import { number } from '../core/fields'
import { noResult, refuse, type Topic } from '../core/topic'
import { dayOf, halfDay } from '../tasks/dayRecords'
import { incomeOf, isPaid, takingsOf } from './earnings'
import { merchantRate } from './income'
import { accountsOnFile, BankCount, channelTerms, countedToday, madeToday, withdraw } from './payouts'

/**
 * In yuan, for withdrawals without a tier; the page shows the same number.
 */
const leastInFull = 50
/** In percent. */
const taxRate = 10
/**
 * Used for both video tasks: the daily count and the clock-ins of each half day.
 */
const videosPerTask = 5
/** A merchant's deposit, which stays in the balance. */
const deposit = 100

/**
 * Works out the state of the tasks for the page and for the check before a tier is paid. IsRenwu
 * needs five in a single half day: counts of 5 and 0 pass, 3 and 2 don't.
 */
function tasksOf(db: Db, user: User) {
  const { MiJihuo, clockIns, IsMyFriend } = dayOf(db, user)
  const parcels = db.orders.filter((one) => one.kind === 'waybill' && one.UserId === user.Id && isPaid(one))
  return {
    MiJihuo,
    IsMiJihuo: MiJihuo >= videosPerTask,
    ReuwuNum: clockIns[halfDay(db)],
    IsRenwu: clockIns.some((count) => count >= videosPerTask),
    IsMyFriend,
    KdCount: parcels.length,
  }
}

/**
 * A tier without a task is open to everyone. The task's value is tested for truth, so a KdCount of
 * 1 is enough and 0 is not. The page lists these same prices.
 */
const tiers: { code: DailyTier; title: string; price: number; task?: keyof ReturnType<typeof tasksOf> }[] = [
  { code: DailyTier.free, title: '无提现门槛', price: 0.3 },
  { code: DailyTier.miniProgram, title: '小程序打卡', price: 0.5, task: 'IsMiJihuo' },
  { code: DailyTier.app, title: 'APP打卡', price: 0.5, task: 'IsRenwu' },
  { code: DailyTier.video, title: '观看完视频', price: 1, task: 'IsMyFriend' },
  { code: DailyTier.parcel, title: '寄快递1次', price: 2, task: 'KdCount' },
]

/**
 * Goes by standing withdrawals, so a tier that staff refused can be taken again on the same day.
 */
const isUsed = (db: Db, user: User, code: DailyTier) =>
  madeToday(db, user, 'wallet').some(({ tier }) => tier === code)

/**
 * At a balance of 600 this is 100; at 40 it is the whole 40, which leaves 0 to withdraw and not a
 * negative sum.
 */
const heldBack = (user: User) => Math.min(deposit, user.balances.Merch_balance)

export const withdrawals: Topic = {
  endpoints: {
    'UserInfo/GetApplyMiniCashInfo': (db, user) => ({
      ...channelTerms,
      ...accountsOnFile(user),
      ...tasksOf(db, user),
      Credit_balance: user.balances.Credit_balance,
      Frozen_balance: user.balances.Frozen_balance,
      PayPwdStatus: !!user.payPassword,
      CertifiCation: user.CertifiCation,
      RealName: user.RealName,
      AUnionid: user.AUnionid,
      MemberLevel: user.MemberLevel,
      OweMoney: 0,
      CashTime: 0,
      Withdraw: leastInFull,
      BankCount,
      IWeiCount: countedToday(db, user, 'wallet', PayoutChannel.alipay),
      LevelType: taxRate,
      PaymentCommission: incomeOf(db, user).total,
      tilist: [
        ...tiers.map(({ title, price }) => ({ title, price })),
        { title: `余额超${leastInFull}元`, price: '全额提现' },
      ],
      IsWMKTx: isUsed(db, user, DailyTier.free),
      IsMiniTx: isUsed(db, user, DailyTier.miniProgram),
      IsAppTx: isUsed(db, user, DailyTier.app),
      IsVideoTx: isUsed(db, user, DailyTier.video),
      IsKuaiTx: isUsed(db, user, DailyTier.parcel),
    }),

    'UserInfo/UpdateMiniApplyCashLogInfo': (db, user, request) => {
      const available = user.balances.Credit_balance
      // An MType of 0 means an ordinary withdrawal, with the minimum and the tax; other values
      // must name a tier.
      if (!number(request.MType)) {
        // Either IsJoin is enough, or MemberLevel and RecommendLevel must both be set.
        if (!user.IsJoin && !(user.MemberLevel && user.RecommendLevel)) refuse('非会员不支持提现')
        return withdraw(db, user, request, { source: 'wallet', available, least: leastInFull, rate: taxRate })
      }
      const tier = tiers.find(({ code }) => code === number(request.MType)) ?? refuse('提现档位不存在')
      // A tier already used is reported before an unfinished task, so the user isn't sent to do a
      // task in vain.
      if (isUsed(db, user, tier.code)) refuse('请明天再来')
      if (tier.task && !tasksOf(db, user)[tier.task]) refuse('请先完成任务')
      // The amount must match the tier's price exactly, because withdraw itself checks just the
      // minimum, the limit and the balance.
      if (number(request.CanCashCommission) !== tier.price) refuse('金额不正确')
      // The code is stored with the withdrawal: isUsed finds it there, and countedToday leaves it
      // out of the daily limit.
      return withdraw(db, user, request, { source: 'wallet', available, least: 0, rate: 0, tier: tier.code })
    },

    'ShopInfo/GetMemberBondInfo': (_db, user) =>
      noResult({
        Merchb_balance: user.balances.Merch_balance,
        Price: heldBack(user),
        CertifiCation: user.CertifiCation,
        MiaoShaCredit: user.balances.MiaoShaCredit,
      }),

    'ShopInfo/GetMiniFundSettleInfo': (db, user) => ({
      ...channelTerms,
      ...accountsOnFile(user),
      CashCredit: true,
      BankCount,
      PayRate: merchantRate,
      Merch_Total: takingsOf(db, user).earned,
    }),

    'ShopInfo/UpdateMiniSubmitSettleInfo': (db, user, request) => {
      // From 600 with 100 held back, 500 is available. Rounding removes the tiny remainders of
      // decimal subtraction, which could otherwise refuse the exact full sum.
      const available = round2(user.balances.Merch_balance - heldBack(user))
      return withdraw(db, user, request, {
        source: 'merchantBalance',
        available,
        least: 1,
        rate: merchantRate,
      })
    },
  },
}
