// Daily tasks, subsidies and rewards for videos.
import type { HomeNotice } from './home'
import type { JoinLevelInfo, MemberLevelInfo } from './levels'
import type { MaybeOutcome, Outcome } from './reply'

/** `Type` of a reward for a video. */
export const RewardCode = {
  /** Green points for a paid order: the buyer's, and the merchant's. */
  order: 21,
  merchantOrder: 22,
  task: 23,
  waybill: 24,
  storeWifi: 25,
  /** A store's red packet; also the points for a trade of the selling centre. */
  redPacket: 26,
  clockIn: 27,
  /** Ten minutes of feed videos; it has no rewarded video. */
  feedVideos: 28,
  commissionOrder: 33,
  chickenFeed: 35,
  welfareClockIn: 40,
  authorContact: 60,
} as const
export type RewardCode = (typeof RewardCode)[keyof typeof RewardCode]

/** `EType` of a registered claim. */
export const ClaimState = { open: 0, usedUp: 1 } as const

/** `Type` where `ShopInfo/GetExchangeInfo` switches a button of a store's WiFi page. */
export const WifiPageSwitch = { orderingOn: 1, orderingOff: 2, takeawayOn: 3, takeawayOff: 4 } as const
export type WifiPageSwitch = (typeof WifiPageSwitch)[keyof typeof WifiPageSwitch]

/** `ECType` of a claim for a video. */
export const videoExchange = 2

/** Who a claim names: a user or a store (with its visitor in `LoginAuthId`), or the sign-in's key. */
export type Claimant = { UserId: number; LoginAuthId?: number } | { ExtensionCode: string }

/** Signed by the server, and handed back unchanged. */
export type SignedClaim = Record<'OrderInfo' | 'SHA256Value' | 'UUID', string>

/** The least start-up subsidy that can be claimed, in yuan. */
export const leastSubsidy = 0.1

/** From this `XDevote_integral` on, clock-ins bring money (补贴) in place of points (积分). */
export const subsidyFrom = 13
/** `XDevote_integral` and the `Coin` of a clock-in count in units of this many points. */
export const pointsPerUnit = 10_000
export const clockInsEachHalfDay = 5
/** What the offers at the end of the earn centre's task slots bring: yuan of consumption subsidy, for `startUp` of start-up subsidy. */
export const slotRewards = { parcels: 0.4, cinema: 1, startUp: 150, taxi: 0.5 } as const

/** The highest `RecommendLevel`. */
export const topGrade = 9

/** `EType` of the task record: for the subsidy tab and the earn centre, or for any other page. */
export const TaskView = { centre: 1, other: 2 } as const
export type TaskView = (typeof TaskView)[keyof typeof TaskView]

/** The digit of the app's own sign-in in `QiandaoLog`. */
export const appSignIn = '1'

interface Subsidies {
  /** The month's points, in units of `pointsPerUnit`. */
  XDevote_integral: number
  SDevote_integral: number
  ShareReward: number
  Join_balance: number
}

/** The online meeting: its number, its id in WeChat Work, and its link. */
export type Meeting = Record<'MeetId' | 'Meetingid' | 'Meetinglink', string | null>

/** The user's day, subsidies and levels. Each log is a text with one digit for each step done today. */
export interface TaskRecord extends Subsidies, Meeting {
  /** The days of this month with a sign-in: "1,2,5,". */
  SignLog: string | null
  IsSign: boolean
  QiandaoLog: string | null
  /** The earn centre's slots whose video was watched. */
  LingquLog: string | null
  MiniLingquLog: string | null
  LingQuJiSiLiaoLog: string | null
  /** The app's clock-ins of this half day, and whether they are used up. */
  ReuwuNum: number
  IsRenwu: boolean
  /** The same in the mini program. */
  MiJihuo: number
  IsMiJihuo: boolean
  /** 1 hides the clock-in. */
  IsAd: number
  /** The ten-minute video task is done. */
  IsMyFriend: boolean
  /** The points of one clock-in. */
  jifennum: number
  /** Claimed today: the start-up subsidy, and the consumption subsidy. */
  Islinqu: boolean
  IsChuanye: boolean
  MiaoShaCredit: number
  Bonus_Pool: number

  /** The Vip grade. */
  RecommendLevel: number
  /** Clock-ins towards the next manager level. */
  RecommendLevelNum: number
  MemberLevel: number
  /** Indexed by `MemberLevel`, from 0. */
  MemberLevelInfo: Pick<MemberLevelInfo, 'LevelName' | 'OriginalPrice'>[] | null
  AgentVipTime: string
  /** Store managers invited. */
  XJoinNum: number
  /** Leads an online-shop team. */
  DsIsBoss: boolean
  FriendList: { ImUid: string; Avatar: string }[] | null
  /** The tutor's chat group. */
  BossGroupId: string | null

  // The 柚商 scheme: member, team leader, members brought in, level and packages.
  IsJoin: boolean
  IsBoss: boolean
  JoinNum: number
  JoinLevel: number
  JoinLevelInfo: Pick<JoinLevelInfo, 'Id' | 'Price' | `Commission${0 | 1 | 2 | 3}`>[] | null

  /** The accounts in the QQ mini program and on the short-video platform; that platform's task links. */
  QOpenId: string | null
  DUnionid: string | null
  doudkurl: string | null
  douqdurl: string | null
  /** The earn centre's frame picture and display switches. */
  bgkuang: string | null
  Isyunduo: boolean
  Istone: boolean
  IsSheJiaohongBao: boolean
  TuiSong: HomeNotice | null
}

/** Somebody's recent withdrawal; `Type` is a `PayoutChannel`. */
export interface RecentPayout {
  Avatar: string | null
  RealName: string | null
  Type: number
  Price: number
}

/** The user's shop, team and balances; here `SDevote_integral` is without the month's points. */
export interface MemberRecord extends Subsidies, Meeting {
  /** Has named a shop. */
  IsBusiness: boolean
  /** The shop can be entered and shared. */
  IsJoin: boolean
  IsShop: boolean
  /** Leads an online-shop team, of `JoinNum` members. */
  IsBoss: boolean
  JoinNum: number
  /** May pick boutique goods. */
  IsJinPin: boolean
  TShopName: string | null
  ShopLogo: string | null
  Describe: string | null
  /** A short label for the kind of shop. */
  shopname: string | null
  Workuserid: string | null
  Workstatus: number
  /** The tutor: chat id, chat group, and the Id behind the WeChat group (0: none). */
  ImUid: string | null
  BossGroupId: string | null
  CAgentId: number
  /** Estimated income. */
  YuGuPrice: number
  Credit_balance: number
  Frozen_balance: number
  /** 柚商 points. */
  FDevote_integral: number
  /** What an invitation earns: consumption subsidy, cash, start-up subsidy. */
  YaoqinDeveotePrice: number
  YaoqinCreditPrice: number
  YaoqinRewardPrice: number
  TanMu: RecentPayout[] | null
}

export interface TasksEndpoints {
  'UserInfo/GetTaskInfo': {
    takes: { UserId: number; EType: TaskView; IsApp?: true; MerchId?: number }
    answers: TaskRecord
  }
  'Public/UserInfo/GetYaoQing': { takes: { Id: 1; UserId: number }; answers: MemberRecord }
  /** Records today's sign-in; `SignLog` is the month's log with today added. */
  'UserInfo/UpdateUserSignInfo': {
    takes: { UserId: number; SignLog: string; IsSignOld: '0'; SignOldDate: ''; Type?: 1 }
    answers: Outcome
  }
  /** Moves the day's consumption subsidy into the wallet. */
  'ShopInfo/GetLinquXiaoInfo': { takes: { Type: 1; UserId: number }; answers: Outcome }
  /** Raises the Vip grade by one, paid from the subsidies. */
  'VipGradeInfo/AutoVipSelfMotion': { takes: { Type: 1; UserId: number }; answers: Outcome }
  /** Creates the order of the boutique tier; `Temp_Data_One` is its number. */
  'UserInfo/UpgradeJinPin': { takes: { UserId: number }; answers: { Temp_Data_One: string } }
  /** `Id` is the user's. */
  'Awork/CreateMeeting': { takes: { Id: number }; answers: Outcome }
  'Awork/ComeinMeeting': { takes: { Id: number }; answers: unknown }
  /** A link that adds the user as a WeChat Work contact. */
  'Awork/AddContactWay': {
    takes: { ExtensionCode: string; Id?: number }
    answers: MaybeOutcome & { openlink: string }
  }
  /** Opens the user's own WeChat Work group. */
  'Awork/AddJoinway': { takes: { ExtensionCode: string }; answers: Outcome }
  /** Moves the day's start-up subsidy into the consumption funds. */
  'ShopInfo/GetButieInfo': { takes: { Type: 1; UserId: number }; answers: Outcome }
  /** Registers a claim before its video. */
  'ShopInfo/GetExchangeInfo': {
    takes: { Type: RewardCode; RewardId: string; UserId: number } | { Type: WifiPageSwitch; MerchId: number }
    answers: { Key: string; EType: number }
  }
  /** After the video: `Json` is the text of a `SignedClaim`. `Complete` is the step of a task. */
  'ShopInfo/MiniOrderInfo': {
    takes: Claimant & { Type: RewardCode; RewardId: string; Key: string; Complete?: number }
    answers: { Json: string; Credit_integral: number }
  }
  /** Credits the claim. `IsOpen`: the team leader's chat group gets a red packet. */
  'ShopInfo/ExchangeCoin': {
    takes: SignedClaim & { ECType?: typeof videoExchange; IsApp?: true }
    answers: MaybeOutcome & { Coin: number; IsOpen: boolean; Credit_integral?: number }
  }
}
