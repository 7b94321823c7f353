// A member's commission income and a merchant's takings: their figures and their withdrawal.
import { incomeFields, PromotedFilter, type IncomeField, type IncomeKind } from '@/api/income'
import { RefundState } from '@/api/orders'
import type { User } from '../account/userRecords'
import { byId, lastMonth, round2, timeText, today, type Db } from '../core/db'
import { number } from '../core/fields'
import { noResult, page, refuse, type Topic } from '../core/topic'
import type { Order, OrderKind } from '../orders/orderRecords'
import { commissionOf } from '../orders/orderViews'
import {
  dayLength,
  incomeOf,
  isPaid,
  isSettled,
  lostCommission,
  promotedBy,
  recommendedBy,
  SettleDays,
  takingsOf,
} from './earnings'
import { standing, sumOf } from './payoutRecords'
import { accountsOnFile, channelTerms, feeOf, withdraw } from './payouts'

/** Fees in percent. */
const incomeRate = 3
/**
 * In percent. The quote and the withdrawal of takings both use it, so the fee shown is worked out
 * at the rate that is charged.
 */
export const merchantRate = 1
/** Below this a non-member may withdraw income, once. */
const freeIncome = 100
/**
 * Shown on the takings page and handed to `withdraw` as the minimum.
 */
const leastTakings = 100

/**
 * Kinds that are not listed count as `mall`, which `figuresOf` fills in.
 */
const kindsOfOrder: Partial<Record<OrderKind, IncomeKind>> = {
  level: 'members',
  boutiqueTier: 'members',
  merchantFee: 'members',
  storePayment: 'cashier',
  cardTopUp: 'cashier',
  catering: 'stores',
}

/** `period` is a day or a month, as times begin with it. */
const paidIn = (orders: Order[], period: string) => orders.filter(({ PayTime }) => PayTime.startsWith(period))
/**
 * Cut to the ten characters of a date, so that `paidIn` can match it as the beginning of a
 * `PayTime`.
 */
const yesterday = (db: Db) => timeText(db.now() - dayLength).slice(0, 10)

/**
 * The figures of one income kind, under the field names that `incomeFields` gives for it, so the
 * results for several kinds can be spread into one reply. It expects paid orders only: an unpaid
 * one would otherwise count as unsettled.
 */
function figuresOf(db: Db, orders: Order[], kind: IncomeKind): Partial<Record<IncomeField, number>> {
  const own = orders.filter((order) => (kindsOfOrder[order.kind] ?? 'mall') === kind)
  const settled = own.filter((order) => isSettled(db, order))
  // `mall` and `stores` are shown by month: settled is what was paid last month and has settled,
  // estimated is all that was paid this month, settled or not. The other kinds split all their
  // orders into settled and unsettled, whatever the month.
  const monthly = kind === 'mall' || kind === 'stores'
  const unsettled = own.filter((order) => !settled.includes(order))
  const fields = incomeFields[kind]
  return {
    [fields.settled]: sumOf(monthly ? paidIn(settled, lastMonth(db)) : settled, commissionOf),
    [fields.estimated]: sumOf(monthly ? paidIn(own, today(db).slice(0, 7)) : unsettled, commissionOf),
    [fields.todayCount]: paidIn(own, today(db)).length,
    [fields.today]: sumOf(paidIn(own, today(db)), commissionOf),
    [fields.yesterdayCount]: paidIn(own, yesterday(db)).length,
    [fields.yesterday]: sumOf(paidIn(own, yesterday(db)), commissionOf),
  }
}

/**
 * Shared by the two income endpoints so that their stages agree. The first two fields carry the
 * same amount under two names.
 */
function incomeStages(db: Db, user: User) {
  const { available, applied, approved } = incomeOf(db, user)
  return {
    UnCashCommission: available,
    CanCashCommission: available,
    ApplyCommission: applied,
    WaitRemitCommission: approved,
  }
}

/** The asked amount as far as it is there, with its fee. */
function quote(asked: unknown, available: number, rate: number) {
  // Asking for 250 with 100 available quotes 100, and a negative amount quotes 0. The page gets a
  // usable figure instead of a refusal.
  const amount = Math.max(0, Math.min(round2(number(asked)), available))
  const fee = feeOf(amount, rate)
  return { amount, fee, left: round2(amount - fee) }
}

/**
 * The quoting endpoints change nothing. The two that submit a withdrawal work out `available`
 * again from the orders and pass it to `withdraw` with the request, so an earlier quote binds
 * nobody.
 */
export const income: Topic = {
  endpoints: {
    'UserInfo/GetMyIncomeInfo': (db, user) => {
      // `incomeOf` filters by `isPaid` itself, but `figuresOf` and `paidIn` do not, so it is done
      // here.
      const orders = promotedBy(db, user).filter(isPaid)
      const { total, paid } = incomeOf(db, user)
      return {
        ...incomeStages(db, user),
        ...figuresOf(db, orders, 'mall'),
        ...figuresOf(db, orders, 'members'),
        ...figuresOf(db, orders, 'cashier'),
        ...figuresOf(db, orders, 'stores'),
        YesterdayTotalCommission: sumOf(paidIn(orders, yesterday(db)), commissionOf),
        TotalCommission: total,
        CashCommission: paid,
      }
    },

    'UserInfo/GetCommissionStatementInfo': (db, user) => {
      // `InvalidCommission` starts from `recommendedBy`, as `promotedBy` leaves out orders whose
      // commission is gone entirely, the very ones that lost most.
      const { total, unsettled, paid } = incomeOf(db, user)
      return noResult({
        ...incomeStages(db, user),
        TotalIncome: total,
        InvalidCommission: sumOf(recommendedBy(db, user), lostCommission),
        Commission_Total: paid,
        WaitFinishCommission: unsettled,
        recommend_Commion: 0,
        SettleDays,
        Withdraw: freeIncome,
        WeiCount: standing(db, user, 'income').length,
      })
    },

    'UserInfo/GetGoodsCommissionDetailInfo': (db, user, request) => {
      const disputed = number(request.Type) === PromotedFilter.disputed
      // Any refund state other than `none` puts an order under the disputed filter, paid or not.
      // The other filters show paid orders without one, so no order is in both.
      const found = recommendedBy(db, user).filter((order) =>
        order.RefundState === RefundState.none ? !disputed && isPaid(order) : disputed,
      )
      // Reversing in place is harmless here, since `found` is a new array from `filter` and not
      // `db.orders`.
      const { rows, TotalPage } = page(found.reverse(), request)
      // One row per order: the first line lends its goods and merchant, while the commission is
      // that of the whole order. A merchant who is not found leaves name and logo empty.
      const CommissionDetailInfo = rows.flatMap((order) =>
        order.lines.slice(0, 1).map(({ MerchId, GoodsId, Title, Thumb }) => {
          const { ShopName = '', ShopLogo = '' } = byId(db.users, MerchId) ?? {}
          const { Status } = order
          const Commission = commissionOf(order)
          return { MerchId, ShopName, ShopLogo, GoodsId, Title, Thumb, Status, Commission }
        }),
      )
      return { TotalPage, CommissionDetailInfo }
    },

    'UserInfo/GetApplyCashInfo': (db, user, { Commission }) => {
      const { amount, fee, left } = quote(Commission, incomeOf(db, user).available, incomeRate)
      return noResult({
        ...channelTerms,
        CashCredit: true,
        CanCashCommission: amount,
        WithdrawCharge: incomeRate,
        IncomeDas: fee,
        LevelType: 0,
        IncomeRec: 0,
        IncomeTax: 0,
        RealIncome: left,
      })
    },

    'UserInfo/UpdateApplyCashLogInfo': (db, user, request) => {
      const isMember = user.RecommendLevel > 0
      // For a non-member: 50 passes while `standing` has no income withdrawal, 100 does not, and
      // with one standing nothing does.
      const isFree = number(request.CanCashCommission) < freeIncome && !standing(db, user, 'income').length
      if (!isMember && !isFree) refuse('开通会员无限提')
      const { available } = incomeOf(db, user)
      // The smaller minimum lets non-members take out amounts from 0.3, where members start at 1.
      const least = isMember ? 1 : 0.3
      return withdraw(db, user, request, { source: 'income', available, least, rate: incomeRate })
    },

    'ShopInfo/GetMerchApplyInfo': (db, user) => {
      // `available` is sent as both `CanSettleIncome` and `UnSettleIncome`; what has not settled
      // yet goes out as `UnFinishIncome`.
      const { available, applied, approved, paid, unsettled } = takingsOf(db, user)
      return noResult({
        CanSettleIncome: available,
        ApplyIncome: applied,
        WaitIncome: approved,
        Merch_Total: paid,
        UnFinishIncome: unsettled,
        UnSettleIncome: available,
        RecommendPrice: 0,
        Withdraw: leastTakings,
        SettleDays,
      })
    },

    'ShopInfo/GetFundSettleInfo': (db, user, { Income }) => {
      // The same quote as for commission income, with the takings and the merchant's rate.
      const { amount, fee, left } = quote(Income, takingsOf(db, user).available, merchantRate)
      return noResult({
        ...channelTerms,
        ...accountsOnFile(user),
        CashCredit: true,
        PayPwdStatus: !!user.payPassword,
        CanCashCommission: amount,
        PayRate: merchantRate,
        DeductionMoney: fee,
        Realmoney: left,
      })
    },

    'ShopInfo/UpdateSubmitSettleInfo': (db, user, request) => {
      const { available } = takingsOf(db, user)
      return withdraw(db, user, request, {
        source: 'takings',
        available,
        least: leastTakings,
        rate: merchantRate,
      })
    },
  },
}
