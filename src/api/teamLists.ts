// The three teams of a member (store managers, 柚商, selling), the tutor, and the rankings.
import type { Meeting } from './tasks'
import type { Outcome, Paged, PageRequest } from './reply'

/** `Type` of a team's statistics and active members. */
export const Period = { today: 1, week: 2, month: 3 } as const
export type Period = (typeof Period)[keyof typeof Period]

// `Type` of the three member lists.
export const wholeTeam = 0
export const ManagerList = {
  team: wholeTeam,
  all: 1,
  bosses: 2,
  direct: 3,
  managers: 4,
  parcelSenders: 6,
  storeCustomers: 7,
  onlineBuyers: 8,
  partnerBuyers: 9,
} as const
export type ManagerList = (typeof ManagerList)[keyof typeof ManagerList]
export const BrandList = {
  team: wholeTeam,
  all: 1,
  bosses: 2,
  direct: 3,
  agents: 4,
  agentsBosses: 5,
} as const
export type BrandList = (typeof BrandList)[keyof typeof BrandList]
export const SellingList = { team: wholeTeam, all: 1, activated: 2, direct: 3, indirect: 4 } as const
export type SellingList = (typeof SellingList)[keyof typeof SellingList]

export type TeamList = ManagerList | BrandList | SellingList

/** `AgentLevel` of a member: the relation to the owner of the list. */
export const ListRelation = { direct: 1, indirect: 3 } as const
/** `AgentCount` of a member's detail: the relation to the viewer. Any other value is indirect. */
export const DetailRelation = { self: 1, direct: 2, indirect: 3 } as const

export interface TeamRole {
  /** Leads a team of the scheme. */
  IsBoss: boolean
  /** Belongs to the 柚商 scheme. */
  IsJoin: boolean
  LevelName: string | null
  MemberLevel: number
  RecommendLevel: number
}

export interface Myteam extends TeamRole {
  /** The member's user Id. */
  LoginAuthId: number
  Name: string | null
  Mobile: string | null
  Avatar: string | null
  ImUid: string | null
  /** The member's direct referrer. */
  BAgentId: number
  AgentLevel: number
  /** How many the member invited directly. */
  zhituinum: number
  /** Income in yuan: today's, in the selling team that of seven days. */
  sevenprice: number
  AllPrice: number
}

/** Numbers of members; what each counts differs by team and by endpoint. */
export type TeamCount = `${'All' | 'Joine' | 'Surplus' | 'Temp' | 'Dian' | 'Kuai' | 'Shi'}ParentCount`
export type TeamCounts = Partial<Record<TeamCount, number>>

/** Of a period: who registered, who became a leader (selling: completed the profile), who joined. */
export type TeamStatistics = Record<'AgentCount' | 'AgentsCount' | 'AgentyCount', number>

/** `AllCellPrice` is the amount that can be invoiced. */
export type TeamBalance =
  'ShareReward' | 'SDevote_integral' | 'Frozen_balance' | 'Credit_balance' | 'AllCellPrice'

interface Members {
  Myteam?: Myteam[] | null
}

export interface TeamSummary
  extends TeamCounts, TeamStatistics, Members, Partial<Record<TeamBalance, number>> {
  /** The team's chat group. */
  BossGroupId?: string | null
}

/** Income in yuan: of today, in all, of seven days, of this month, of last month. */
export type MemberIncome = 'DayPrice' | 'AllPrice' | 'sevenprice' | 'benyuenprice' | 'shangyueprice'
export type MemberAmount = MemberIncome | 'MiaoShaCredit' | 'SDevote_integral' | 'ShareReward'

export interface MemberDetail extends TeamCounts, TeamRole, Record<MemberAmount, number> {
  MyRealName: string | null
  Avatar?: string | null
  /** The member's referrer, 0 for none, and that one's name. */
  AgentId: number
  RealName: string | null
  AgentCount?: number
  CreateTime: string | null
  LastTime: string | null
}

/** `Type` of `UserInfo/GetCoinRankInfo`. */
export const Ranking = { managers: 0, brand: 1, month: 2, total: 3, selling: 4 } as const
export type Ranking = (typeof Ranking)[keyof typeof Ranking]

export interface RankedMember {
  RowNumber: number
  Avatar: string | null
  RealName: string | null
  NickName: string | null
  /** The ranked figure. */
  Credit_integral: number
}

export interface PerformanceEntry {
  Title: string | null
  CreateTime: string | null
  /** The change of the flash-sale points, with its sign, and the points after it. */
  Money: number
  FinallyMoney: number
}

export type Tutor = Record<'Avatar' | 'NickName' | 'ImUid' | 'WeiXin' | 'Mobile', string | null> & {
  MemberLevel: number
  /** In the 柚商 scheme. A server that leaves it out numbers both kinds of levels as one. */
  JoinLevel?: number
}

/** `UserId` is the member whose team or detail is asked for. */
interface Of {
  UserId: number
}
type Summary = { takes: Of; answers: Outcome & TeamSummary }
type Statistics = { takes: Of & { Type: Period }; answers: Outcome & TeamStatistics }
type Active = { takes: Of & { Type: Period }; answers: Outcome & Members }
type PagedMembers = {
  takes: Of & PageRequest & { Type: number }
  answers: Outcome & Paged & TeamCounts & Members
}
/** Each team leaves out some fields of the record. */
type Detail<Missing extends keyof MemberDetail> = {
  takes: Of
  answers: Outcome & Omit<MemberDetail, Missing>
}

export interface TeamListEndpoints {
  'StoreInfo/GetShopMyteamInfo': Summary
  'StoreInfo/GetShopTeamtongjiInfo': Statistics
  'StoreInfo/GetShopJoinTeamHuoyueInfo': Active
  'StoreInfo/GetShopNoteamInfo': PagedMembers
  'StoreInfo/GetShopMydetailInfo': Detail<'SDevote_integral' | 'sevenprice' | 'shangyueprice' | 'AgentCount'>

  'StoreInfo/GetYozMyteamInfo': Summary
  'StoreInfo/GetYozTeamtongjiInfo': Statistics
  'StoreInfo/GetJoinTeamHuoyueInfo': Active
  'StoreInfo/GetYozNoteamInfo': PagedMembers
  'StoreInfo/GetYozMydetailInfo': Detail<'MiaoShaCredit' | 'sevenprice' | 'shangyueprice' | 'Avatar'>

  'StoreInfo/GetMyteamInfo': Summary
  'StoreInfo/GetTeamtongjiInfo': Statistics
  'StoreInfo/GetTeamHuoyueInfo': Active
  /** The whole list in one reply. */
  'StoreInfo/GetNoteamInfo': { takes: Of & { Type: number }; answers: Outcome & TeamCounts & Members }
  'StoreInfo/GetMydetailInfo': Detail<'SDevote_integral' | 'IsBoss' | 'IsJoin' | 'LevelName' | 'Avatar'>

  /** The user's direct tutor, the numbers of direct invitees (all, and in the 柚商 scheme), and the meeting. */
  'UserInfo/GetTuanDuiInfo': {
    takes: Of
    answers: Outcome &
      Omit<Meeting, 'Meetingid'> & { BAgentInfo: Tutor | null; ZhiTuiNum: number; JoinZNum: number }
  }
  'UserInfo/GetCoinRankInfo': {
    takes: Of & PageRequest & { Type: number }
    answers: Outcome & Paged & { CoinRankInfo: RankedMember[] | null }
  }
  'StoreInfo/GetKaoHeLogInfo': {
    takes: Of & PageRequest
    answers: Paged & { MyKaoheLog: PerformanceEntry[] | null }
  }
}
