// Taking money out: from the wallet, a merchant's balance, a member's income and a merchant's takings.
import type { MaybeOutcome, Outcome, PageRequest, Paged } from './reply'

/** `Type` of every withdrawal: where the money goes. */
export const PayoutChannel = {
  /** A member's wallet; for a merchant's takings, the merchant balance. */
  own: 0,
  wechat: 1,
  alipay: 2,
  bank: 3,
  /** A merchant's money into the merchant's personal wallet. */
  personal: 4,
} as const
export type PayoutChannel = (typeof PayoutChannel)[keyof typeof PayoutChannel]

export const PayoutStatus = { failed: -1, refused: 0, applied: 1, approved: 2, paid: 3 } as const

/** `ApplyType`: whose withdrawals are listed. */
export const Applicant = { merchant: 0, member: 1, merchantPayouts: 2 } as const
export type Applicant = (typeof Applicant)[keyof typeof Applicant]

/** `Type` of the list of withdrawals. */
export const PayoutFilter = { all: 1, applied: 2, approved: 3, paid: 4, invalid: 5 } as const
export type PayoutFilter = (typeof PayoutFilter)[keyof typeof PayoutFilter]

/** `MType`: the small daily withdrawals, named after the task that unlocks each. */
export const DailyTier = { free: 1, miniProgram: 2, app: 3, video: 4, parcel: 5 } as const
export type DailyTier = (typeof DailyTier)[keyof typeof DailyTier]

/** `CashTime` of an account that may not withdraw. */
export const withdrawalBanned = 2

export interface Payout {
  /** A `PayoutChannel`. */
  Type: number
  ApplyTime: string
  /** Applied for, paid out, and the fee between them. */
  Commission: number
  Commission_Pay: number
  DeductionMoney: number
  /** A `PayoutStatus`. */
  Status: number
}

/** Which channels are open, and the most that one withdrawal may take. */
export interface ChannelTerms {
  /** The balances on the platform. */
  CashCredit?: boolean
  CashWeixin: boolean
  CashAlipay: boolean
  BankCash: boolean
  /** For Alipay too. */
  WeiXinLimit: number
  BankCardLimit: number
  /** Withdrawals allowed per period. */
  WeiCount: number
}

/** Which payout accounts are on file. */
export interface AccountsOnFile {
  WeiXinStatus: boolean
  AlipayStatus: boolean
  BankStatus: boolean
}

export interface WalletTerms extends Omit<ChannelTerms, 'CashCredit'>, AccountsOnFile {
  Credit_balance: number
  Frozen_balance: number
  PayPwdStatus: boolean
  CertifiCation: boolean
  RealName: string
  AUnionid: string
  /** What the member owes the platform. */
  OweMoney: number
  CashTime: number
  /** The least amount of a full withdrawal. */
  Withdraw: number
  BankCount: number
  /** Withdrawals that count against `WeiCount`. */
  IWeiCount: number
  /** The tax rate in percent. */
  LevelType: number
  /** Total labour income. */
  PaymentCommission: number
  MemberLevel: number

  /** The daily tiers by position; the last one stands for the full withdrawal and has a text as price. */
  tilist: { title: string; price: number | string }[] | null
  /** Today's tasks: done or not, and the videos watched towards them. */
  IsMiJihuo: boolean
  MiJihuo: number
  IsRenwu: boolean
  ReuwuNum: number
  IsMyFriend: boolean
  /** Parcels sent. */
  KdCount: number
  /** Tiers used today. */
  IsWMKTx: boolean
  IsMiniTx: boolean
  IsAppTx: boolean
  IsVideoTx: boolean
  IsKuaiTx: boolean
}

export interface MerchantBalanceTerms extends ChannelTerms, Omit<AccountsOnFile, 'WeiXinStatus'> {
  Merch_Total: number
  /** The fee in percent. */
  PayRate: number
  BankCount: number
}

export interface IncomeTerms extends ChannelTerms {
  CanCashCommission: number
  /** The fee on mall income: in percent, and in yuan. */
  WithdrawCharge: number | string
  IncomeDas: number
  LevelType: number
  IncomeRec: number
  IncomeTax: number
  /** What arrives. */
  RealIncome: number
}

/** The fee in percent and in yuan, and what is left. */
interface MerchantFee {
  PayRate: number
  DeductionMoney: number
  Realmoney: number
}

export interface TakingsTerms extends ChannelTerms, AccountsOnFile, MerchantFee {
  CanCashCommission: number
  PayPwdStatus: boolean
}

/** `CanCashCommission` is the amount, `Pwd` the digest of the pay password. */
interface Application<More> {
  takes: { Type: PayoutChannel; CanCashCommission: number | string; Openid: string; Pwd: string } & More
  answers: Outcome
}

interface Payee {
  RealName: string
  Alipay: string
}

export interface WithdrawalEndpoints {
  'UserInfo/GetApplyMiniCashInfo': { takes: { ExtensionCode: string }; answers: Outcome & WalletTerms }
  'UserInfo/UpdateMiniApplyCashLogInfo': Application<{ UserId: number; MType?: DailyTier }>

  /** A merchant's balance, of which `Price` is held back; also any member's points vouchers. */
  'ShopInfo/GetMemberBondInfo': {
    takes: { UserId: number }
    answers: { Merchb_balance: number; Price: number; CertifiCation: boolean; MiaoShaCredit: number }
  }
  'ShopInfo/GetMiniFundSettleInfo': { takes: { MerchId: number }; answers: Outcome & MerchantBalanceTerms }
  'ShopInfo/UpdateMiniSubmitSettleInfo': Application<{ MerchId: number } & MerchantFee & Payee>

  'UserInfo/GetApplyCashInfo': { takes: { UserId: number; Commission: string }; answers: IncomeTerms }
  'UserInfo/UpdateApplyCashLogInfo': Application<
    { UserId: number } & Partial<Pick<IncomeTerms, 'WithdrawCharge' | 'IncomeTax' | 'RealIncome'>> & Payee
  >

  'ShopInfo/GetFundSettleInfo': { takes: { MerchId: number; Income: string }; answers: TakingsTerms }
  'ShopInfo/UpdateSubmitSettleInfo': Application<{ MerchId: number } & Partial<MerchantFee> & Payee>

  /** Withdrawals of every kind, the newest first. */
  'UserInfo/GetCommissionApplyLogInfo': {
    takes: PageRequest & { UserId: number; ApplyType?: Applicant | string; Type?: PayoutFilter | string }
    answers: MaybeOutcome & Paged & { CommissionApplyLogInfo: Payout[] | null }
  }
}
