// People and what they keep: the user record with its balances, addresses, favourites, ledger rows.
import type { Identity, UserInfo } from '@/api/account'
import type { MemberAddressInfo } from '@/api/addressBook'

export interface Balances {
  Credit_balance: number
  Frozen_balance: number
  Credit_integral: number
  Join_balance: number
  Merch_balance: number
  ShareReward: number
  SDevote_integral: number
  MiaoShaCredit: number
  SmsSurplusCount: number
  TelSurplusCount: number
}

/** Fields of the app's user record that are derived when it is sent. */
type Added =
  | 'AgentAvatar'
  | 'AgentThreeLevel'
  | 'Webhost'
  | 'TipsCode'
  | 'PwdStatus'
  | 'PayPwdStatus'
  | 'LevelInfo'
  | 'LevelName'
  | 'JoinInfo'

/** Fields with a capital are the platform's own and go out with the user record; the others stay here. */
export interface User extends Omit<UserInfo, Added> {
  ExtensionCode: string
  WeiXin: string
  Describe: string
  AUnionid: string
  DUnionid: string
  KOpenId: string
  Workuserid: string
  IsJinPin: boolean
  IsBlack: boolean

  password: string
  payPassword: string
  balances: Balances
  /** Where clock-ins have moved the end of the membership. `AgentVipTime` is that of the level's own year. */
  lentUntil?: string
  /** The points of the month `pointsMonth`, "2026-05", in units of 10,000; read them with `monthPointsOf`. */
  monthPoints: number
  pointsMonth: string
  farmPoints: number
  /** Bought the hen package. */
  farmOwner: boolean
  /** The inviter in the selling team. */
  sellingAgent: number
  /** The inviter in each merchant's scheme, by the merchant's id. */
  schemeAgents: Record<number, number>
  identity?: Identity
  pushId: string
  createTime: string
  /** Missing until the first sign-in. */
  lastSignIn?: string
}

/** What one user has at a merchant: follow, member card, red packet taken. */
export interface MemberCard {
  UserId: number
  MerchId: number
  followed: boolean
  Merchbalance: number
  /** The store's own coins. */
  Devote_integral: number
  JoinLevel: number
  redPacketTaken: boolean
  createTime: string
}

interface LedgerRow {
  Id: number
  UserId: number
  Type: number
  /** The merchant of a member card's row. */
  MerchId: number
  Title: string
  Money: number
  FinallyMoney: number
  CreateTime: string
}

export type MemberAddress = MemberAddressInfo & { IsDefault: number }

export interface Favourite {
  UserId: number
  kind: 'shared' | 'goods' | 'article'
  /** Of the goods or the article. */
  Id: number
  ArticleType: number
  CreateTime: string
}

export const userTables = () => ({
  users: [] as User[],
  cards: [] as MemberCard[],
  ledger: [] as LedgerRow[],
  addresses: [] as MemberAddress[],
  favourites: [] as Favourite[],
  /** Text messages that went out, the newest first. */
  messages: [] as { Mobile: string; code: string; text: string; time: number }[],
  endedTokens: [] as string[],
  /** WeChat accounts that agreed to a sign-in. */
  authorised: [] as string[],
})
