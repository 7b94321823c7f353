// Balances with their ledgers, top-ups and member cards.
import type { Flag } from './goods'
import type { Outcome, Paged, PageRequest } from './reply'

/** `type` of the ledger page, and `Type` of `UserInfo/GetRechargeDetailsInfo`. */
export const LedgerKind = {
  /** 资金明细 of the menus. */
  money: 1,
  funds: 2,
  coins: 3,
  wallet: 5,
  greenPoints: 6,
  memberCard: 7,
  merchant: 8,
  noticePackages: 9,
  noticeMessages: 10,
  noticeCalls: 11,
  startUpSubsidy: 12,
  /** The green points, under their name in the selling centre. */
  sellingPoints: 13,
  consumptionSubsidy: 14,
  groupPurchases: 18,
  vouchers: 19,
} as const
export type LedgerKind = (typeof LedgerKind)[keyof typeof LedgerKind]

/** The amount is signed; `FinallyMoney` is the balance after it. */
export interface LedgerEntry {
  Title: string
  CreateTime: string
  Money: number
  FinallyMoney: number
}

export interface CoinEntry {
  Title: string
  CreateTime: string
  Coin: number
  FInallyCoin: number
}

export interface MerchantEntry {
  Conntent: string
  CreateTime: string
  Price: number
  BalancePrice: number
}

/** The only `Type` of `ShopInfo/GetMemberBondLogInfo` that the app sends. */
export const merchantLedgerType = 3

/** Yuan in one top-up or transfer, for members of the 柚商 scheme and for all others. */
export const amountLimits = { scheme: 10_000, other: 5000 }

export interface Subsidies {
  ShareReward: number
  SDevote_integral: number
  /** The consumption subsidy of this month. */
  XDevote_integral: number
  Frozen_balance: number
  Join_balance: number
}

/** The user's member card at a merchant, and what a top-up brings there. */
export interface MemberShipInfo {
  /** JSON: the bonus tiers. */
  CommInfo: string | null
  MerchName: string
  ImUid: string
  /** On the card. */
  Credit_balance: number
  /** The merchant gives packages of the 柚商 scheme. */
  IsJoin: boolean
  /** The user is in the scheme. */
  UIsJoin: boolean
  ManageTel?: string
  IsDraw?: Flag
  IsJinPin?: Flag
  IsLvse?: Flag
  LvseNum?: number
  JoinLevel?: number
}

/** `Type` of `ShopInfo/GetMembershipCardInfo`. */
export const CardList = { merchants: 1, cards: 2 } as const
export type CardList = (typeof CardList)[keyof typeof CardList]

export interface MembershipCard {
  /** The merchant. */
  BeBuyUserId: number
  Name: string
  Logo: string | null
  FollowStatus: Flag
  /** JSON: the bonus tiers. */
  MemberShip?: string | null
  Address: string | null
  Mobile: string | null
  ImId: string | null
  /** On the card. */
  Credit_balance: number
}

/** Creates an order of `RechargeMoney` yuan; `CommInfo` is its number. */
interface TopUp<More = unknown> {
  takes: { UserId: number; RechargeMoney: number | string } & More
  answers: Outcome & { CommInfo: string }
}

export interface CentreRecord {
  /** Counts of orders: to pay, to be shipped, to receive, in after-sales. */
  UnPay: number
  UnSend: number
  UnReceived: number
  Exchange: number

  /** 绿色积分 */
  Join_balance: number
  /** 创业补贴 */
  ShareReward: number
  /** 消费补贴 */
  SDevote_integral: number
  /** 消费金 */
  Frozen_balance: number
  /** 余额 */
  Credit_balance: number

  IsJoin: boolean
  IsBoss: boolean
  JoinLevel: number
  MemberLevel: number
  LevelName: string
}

export interface WalletEndpoints {
  /** The balances and order counts of the mine tab. */
  'ShopInfo/GetShopMembercenter': {
    takes: { Type: '1'; UserId: number; EType: 2; MerchId: number }
    answers: Outcome & CentreRecord
  }
  'UserInfo/GetAccountRechargeInfo': { takes: { UserId: number }; answers: Outcome & Subsidies }
  /** A ledger, the newest entry first. `Type` is a `LedgerKind` as text; coins come in `CoinLogInfo`. */
  'UserInfo/GetRechargeDetailsInfo': {
    takes: PageRequest & { Type: string; UserId: number }
    answers: Paged & { RechargeDetailsInfo?: LedgerEntry[] | null; CoinLogInfo?: CoinEntry[] | null }
  }
  /** The ledger of a merchant's own balance. */
  'ShopInfo/GetMemberBondLogInfo': {
    takes: PageRequest & { Type: typeof merchantLedgerType; UserId: number }
    answers: Paged & { MemberBondLogInfo: MerchantEntry[] | null }
  }

  /** Tops up the wallet. */
  'UserInfo/UpdateBalanceRechargeInfo': TopUp
  /** Tops up consumption funds. */
  'UserInfo/UpdateFRechargeInfo': TopUp
  /** Buys points vouchers. */
  'UserInfo/StoreLiQuanInfo': TopUp
  /** Tops up a member card. `JoinLevel` is the `Id` of the chosen package, or 0. */
  'UserInfo/StoreMerberRechargeInfo': TopUp<{ MerchId: number | string; JoinLevel: number }>

  'ShopInfo/GetMemberShipInfo': {
    takes: { MerchId: number | string; UserId: number }
    answers: Outcome & MemberShipInfo
  }
  'ShopInfo/GetMembershipCardInfo': {
    takes: PageRequest & { Condition: ''; Type: CardList; UserId: number }
    answers: Outcome & Paged & { MembershipCardInfo: MembershipCard[] | null }
  }
}
