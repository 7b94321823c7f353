// What members earn in commissions, and merchants from their orders.
import type { Outcome, Paged, PageRequest } from './reply'

/** The reply's fields for each kind of income. The counts are of goods that earned something. */
export const incomeFields = {
  mall: {
    settled: 'LastMonthCommission',
    estimated: 'ThisMonthCommission',
    todayCount: 'TodayNum',
    today: 'TodayCommission',
    yesterdayCount: 'YesterdayNum',
    yesterday: 'YesterdayCommission',
  },
  members: {
    settled: 'AccountCommission',
    estimated: 'UnAccountCommission',
    todayCount: 'TodayMemberNum',
    today: 'TodayMemberCommission',
    yesterdayCount: 'YesterdayMemberNum',
    yesterday: 'YesterdayMemberCommission',
  },
  cashier: {
    settled: 'SytAccountCommission',
    estimated: 'SytUnAccountCommission',
    todayCount: 'SytTodayMemberNum',
    today: 'SytTodayMemberCommission',
    yesterdayCount: 'SytYesterdayMemberNum',
    yesterday: 'SytYesterdayMemberCommission',
  },
  stores: {
    settled: 'StoreLastMonthCommission',
    estimated: 'StoreThisMonthCommission',
    todayCount: 'StoreTodayNum',
    today: 'StoreTodayCommission',
    yesterdayCount: 'StoreYesterdayNum',
    yesterday: 'StoreYesterdayCommission',
  },
} as const
export type IncomeKind = keyof typeof incomeFields
type FieldsOfKind = (typeof incomeFields)[IncomeKind]
export type IncomeField = FieldsOfKind[keyof FieldsOfKind]

interface IncomeStages {
  /** Settled from mall orders. */
  UnCashCommission: number
  /** May be withdrawn now. */
  CanCashCommission: number
  /** In withdrawals that are applied for, and in those that wait for their payout. */
  ApplyCommission: number
  WaitRemitCommission: number
}

export interface MyIncome extends IncomeStages, Partial<Record<IncomeField, number>> {
  YesterdayTotalCommission: number
  TotalCommission: number
  /** Withdrawn so far. */
  CashCommission: number
}

export interface IncomeStatement extends IncomeStages {
  TotalIncome: number
  InvalidCommission: number
  /** Withdrawn so far. */
  Commission_Total: number
  /** Not settled yet. */
  WaitFinishCommission: number
  recommend_Commion: number
  /** Days from receipt until the income may be withdrawn. */
  SettleDays: number
  /** Below this amount a non-member may withdraw, once. */
  Withdraw: number
  /** Withdrawals made so far. */
  WeiCount: number
}

export interface Takings {
  /** May be withdrawn now. */
  CanSettleIncome: number
  ApplyIncome: number
  WaitIncome: number
  Merch_Total: number
  /** Not settled yet. */
  UnFinishIncome: number
  /** Settled from mall orders, and from the merchant balance. */
  UnSettleIncome: number
  RecommendPrice: number
  /** The least amount of a withdrawal. */
  Withdraw: number
  SettleDays: number
}

/** `Type` of the list of promoted orders. */
export const PromotedFilter = { promoted: 1, disputed: 2 } as const
export type PromotedFilter = (typeof PromotedFilter)[keyof typeof PromotedFilter]

export interface PromotedOrder {
  MerchId: number
  ShopName: string
  ShopLogo: string
  GoodsId: number
  Title: string
  Thumb: string
  /** An `OrderStatus`. */
  Status: number
  Commission: number
}

export interface IncomeEndpoints {
  'UserInfo/GetMyIncomeInfo': { takes: { UserId: number }; answers: Outcome & MyIncome }
  'UserInfo/GetCommissionStatementInfo': { takes: { UserId: number }; answers: IncomeStatement }
  'UserInfo/GetGoodsCommissionDetailInfo': {
    takes: PageRequest & { Type: PromotedFilter; ShopType: 1; UserId: number }
    answers: Outcome & Paged & { CommissionDetailInfo: PromotedOrder[] | null }
  }
  'ShopInfo/GetMerchApplyInfo': { takes: { MerchId: number }; answers: Takings }
}
