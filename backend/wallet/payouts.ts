// The one way in which money leaves a user, its records, and the staff's decisions on it.
import { Applicant, PayoutChannel, PayoutFilter, PayoutStatus, type Payout } from '@/api/withdrawals'
import { checkPayPassword } from '../account/account'
import type { User } from '../account/userRecords'
import { add, byId, round2, timeNow, today, type Db } from '../core/db'
import { number, outgoing, type Fields } from '../core/fields'
import { page, refuse, type StaffAction, type Topic } from '../core/topic'
import { sentAmount } from './amounts'
import { book } from './ledger'
import { sources, standing, type Source, type Withdrawal } from './payoutRecords'

/**
 * Sent to the pages as it is and also read by the checks below, so a change here alters both.
 * WeiXinLimit and WeiCount apply to Alipay as well as WeChat.
 */
export const channelTerms = {
  CashWeixin: true,
  CashAlipay: true,
  BankCash: true,
  WeiXinLimit: 5000,
  BankCardLimit: 20_000,
  WeiCount: 3,
}
/**
 * Withdrawals to a bank a day, counted apart from the three that WeChat and Alipay share.
 */
export const BankCount = 1

/**
 * Tells the pages which accounts are bound, as flags instead of the account data. They test the
 * same three user fields that outside names, so a channel shown as bound also passes the check in
 * withdraw.
 */
export const accountsOnFile = (user: User) => ({
  WeiXinStatus: !!user.OpenId,
  AlipayStatus: !!user.MerchAlipayBind,
  BankStatus: !!user.MerchCash,
})

const { WeiXinLimit, BankCardLimit, WeiCount } = channelTerms

/** The channels that lead off the platform. */
const outside: Partial<Record<number, { name: string; account: keyof User; limit: number }>> = {
  [PayoutChannel.wechat]: { name: '微信', account: 'OpenId', limit: WeiXinLimit },
  [PayoutChannel.alipay]: { name: '支付宝', account: 'MerchAlipayBind', limit: WeiXinLimit },
  [PayoutChannel.bank]: { name: '银行卡', account: 'MerchCash', limit: BankCardLimit },
}

/**
 * For 100.05 at 10 percent the raw fee is 10.005, which is booked as 10.01.
 */
export const feeOf = (amount: number, percent: number) => round2((amount * percent) / 100)

/**
 * Compares text: ApplyTime has to begin with the day in the form that today gives. Refused and
 * failed withdrawals aren't standing, so they free their place in the daily count.
 */
export const madeToday = (db: Db, user: User, source: Source) =>
  standing(db, user, source).filter(({ ApplyTime }) => ApplyTime.startsWith(today(db)))

/** Today's withdrawals that count against the limit of this channel; the daily tiers don't. */
export const countedToday = (db: Db, user: User, source: Source, channel: number) =>
  madeToday(db, user, source).filter(
    ({ Type, tier }) =>
      !tier && outside[Type] && (Type === PayoutChannel.bank) === (channel === PayoutChannel.bank),
  ).length

interface Terms {
  /**
   * The source decides which balance is booked and which channels on the platform are open; the
   * caller works out what is available in it.
   */
  source: Source
  available: number
  /**
   * In yuan and inclusive: an amount equal to it passes.
   */
  least: number
  /** In percent; the balances on the platform are free. */
  rate: number
  /**
   * Left out or 0 for an ordinary withdrawal, which then counts against the daily limit.
   */
  tier?: number
}

/** Files an application. The fee is worked out here, whatever the request says about it. */
export function withdraw(db: Db, user: User, request: Fields, terms: Terms) {
  const { source, available, least, rate, tier = 0 } = terms
  const Type = number(request.Type)
  const channel = outside[Type]
  const target = sources[source].into[Type]
  // Every check from here on comes before the first booking, so a refusal leaves balances and
  // records as they were.
  checkPayPassword(user, request.Pwd)
  if (!user.CertifiCation) refuse('请先完成实名认证')
  if (!channel && !target) refuse('该提现方式暂未开放')
  // Channels on the platform have no entry in outside and so pass no limit.
  const amount = sentAmount(request.CanCashCommission, channel?.limit)
  if (amount < least) refuse(`提现金额不少于${least}元`)
  if (amount > available) refuse('可提现余额不足')
  if (channel) {
    if (!user[channel.account]) refuse(`请先绑定${channel.name}`)
    // With WeiCount at 3, the fourth withdrawal of a day to WeChat and Alipay together is refused,
    // counted for each source by itself.
    const allowed = Type === PayoutChannel.bank ? BankCount : WeiCount
    if (!tier && countedToday(db, user, source, Type) >= allowed) refuse(`每日限提${allowed}次`)
  }

  const { balance, name } = sources[source]
  // Income and takings have no balance to lower; for them the record added below is what reduces
  // the available sum.
  if (balance) book(db, user, balance, -amount, `提现到${channel?.name ?? '我的余额'}`)
  if (target) book(db, user, target, amount, `${name}转入`)
  // Moving 200 from the merchant's balance to the member's own credits the full 200, while the
  // same 200 to Alipay costs a fee of 2.
  const DeductionMoney = channel ? feeOf(amount, rate) : 0
  // Commission is the gross amount and Commission_Pay what arrives. A move on the platform is done
  // at once, so it starts as paid and staff get no case for it.
  add(db.withdrawals, {
    userId: user.Id,
    source,
    tier,
    Type,
    ApplyTime: timeNow(db),
    Commission: amount,
    Commission_Pay: round2(amount - DeductionMoney),
    DeductionMoney,
    Status: channel ? PayoutStatus.applied : PayoutStatus.paid,
  })
  return { Info: channel ? '提现申请已提交，请等待审核' : '提现成功，已到账' }
}

/**
 * A number without an entry finds no filter, and the list then shows all states.
 */
const filters: Partial<Record<number, (payout: Payout) => boolean>> = {
  [PayoutFilter.applied]: ({ Status }) => Status === PayoutStatus.applied,
  [PayoutFilter.approved]: ({ Status }) => Status === PayoutStatus.approved,
  [PayoutFilter.paid]: ({ Status }) => Status === PayoutStatus.paid,
  // Relies on the order of the status values: refused and failed lie below applied.
  [PayoutFilter.invalid]: ({ Status }) => Status < PayoutStatus.applied,
}

function describe(db: Db, { Id, userId, source, Commission, Type }: Withdrawal) {
  const who = byId(db.users, userId)?.NickName
  return { id: Id, about: `${who} ${sources[source].name} ￥${Commission} → ${outside[Type]?.name}` }
}

/**
 * Builds a step from one status to the next; cases offers the withdrawals that stand at from, and
 * run moves one of them to to.
 */
const decision = (title: string, from: number, to: number): StaffAction => ({
  group: '平台',
  title,
  cases: (db) => db.withdrawals.filter(({ Status }) => Status === from).map((one) => describe(db, one)),
  run(db, id) {
    const withdrawal = byId(db.withdrawals, Number(id))
    // The status is checked again on running, so a repeated decision is refused and can't return
    // the money twice.
    if (withdrawal?.Status !== from) refuse('这笔提现已经处理')
    withdrawal.Status = to
    // Income and takings are worked out from the records, so they come back by themselves.
    const { balance } = sources[withdrawal.source]
    // A refusal or failure gives back the whole Commission, fee included, because that is what
    // withdraw took from the balance.
    const user = byId(db.users, withdrawal.userId)
    if (to < PayoutStatus.applied && balance && user)
      book(db, user, balance, withdrawal.Commission, '提现退回')
  },
})

export const payouts: Topic = {
  endpoints: {
    'UserInfo/GetCommissionApplyLogInfo': (db, user, request) => {
      // Without an ApplyType the list is the member's: wallet and income. Other values show the
      // merchant's two sources.
      const applicant = number(request.ApplyType ?? Applicant.member)
      // The merchant's payout list repeats its `ApplyType` as `Type`, where it is no filter.
      const filter = applicant === Applicant.merchantPayouts ? undefined : filters[number(request.Type)]
      const found = db.withdrawals.filter(
        (one) =>
          one.userId === user.Id &&
          sources[one.source].ofMerchant === (applicant !== Applicant.member) &&
          (filter?.(one) ?? true),
      )
      // Records are added in order of time, so reversing puts the newest first. filter has made a
      // new array, so the stored records keep their order.
      const { rows, TotalPage } = page(found.reverse(), request)
      return { TotalPage, CommissionApplyLogInfo: rows.map(outgoing) }
    },
  },
  backstage: [
    decision('同意提现', PayoutStatus.applied, PayoutStatus.approved),
    decision('拒绝提现', PayoutStatus.applied, PayoutStatus.refused),
    decision('提现打款', PayoutStatus.approved, PayoutStatus.paid),
    decision('提现打款失败', PayoutStatus.approved, PayoutStatus.failed),
  ],
}
