// What the task record allows, and how its amounts are worded.
import { pointsPerUnit, subsidyFrom, topGrade, type TaskRecord } from '@/api/tasks'
import { hourOf } from './calendar'
import { day, type Time } from './dates'
import { add, amountText, round2, subtract, times } from './money'

export type Tasks = Partial<TaskRecord>

/** The month's points are complete: clock-ins now bring money. */
export const earnsSubsidy = ({ XDevote_integral = 0 }: Pick<Tasks, 'XDevote_integral'>) =>
  XDevote_integral >= subsidyFrom

export const pointsOrSubsidy = (record: Tasks) => (earnsSubsidy(record) ? '补贴' : '积分')

/** An amount in the server's units of 10,000, as single points. */
export const inPoints = (units = 0) => round2(times(units, pointsPerUnit))

/** The `Coin` of a clock-in as it is shown: yuan, or points. */
export const shownReward = (Coin: number, record: Tasks) => (earnsSubsidy(record) ? Coin : inPoints(Coin))

export const missingPoints = ({ XDevote_integral = 0 }: Tasks) =>
  Math.max(0, round2(subtract(subsidyFrom, XDevote_integral)))

/** Clock-ins count for each half day, before noon and after it. */
export const isMorning = (now: Time) => hourOf(now) < 12
export const halfDayOf = (now: Time) => `${day(now)} ${isMorning(now)}`

/** The morning's clock-ins are used up. */
export const comeAfterNoon = '请下午再来参与打卡'

/** The price of the next grade, in yuan. */
export const gradePrice = ({ RecommendLevel = 0 }: Tasks) => 10 * (RecommendLevel + 1)

export const canPayGrade = (record: Tasks) =>
  add(record.ShareReward ?? 0, record.SDevote_integral ?? 0) >= gradePrice(record)

/** The month's log with today in it, once. One that holds later days is last month's. */
export function signLogWith(log: string | null | undefined, today: number): string {
  const days = log?.split(',').map(Number) ?? []
  if (days.some((one) => one > today)) return `${today},`
  return days.includes(today) ? log! : `${log ?? ''}${today},`
}

/** Yuan of the start-up subsidy that a Vip grade turns into consumption funds each day. */
export const dailyRelease = (grade = 0) => (grade >= topGrade ? 100 : 10 * Math.max(1, grade))

/** The start-up subsidy that is left of today's part, in yuan. */
const todaysSubsidy = ({ Islinqu, RecommendLevel, ShareReward = 0 }: Tasks): number =>
  Islinqu ? 0 : Math.min(round2(ShareReward), dailyRelease(RecommendLevel))

/** On the task pages only a store manager with a grade claims it. */
export const isRankedManager = ({ RecommendLevel, MemberLevel }: Tasks) => !!(RecommendLevel && MemberLevel)

/** What the task pages pay of it now: 0 where they would refuse. */
export const claimableSubsidy = (record: Tasks): number =>
  isRankedManager(record) && !startUpRefusal(record) ? todaysSubsidy(record) : 0

/** The consumption subsidy that can be claimed today. */
export const consumptionLimit = ({ SDevote_integral = 0 }: Tasks) =>
  Math.max(0, round2(subtract(SDevote_integral, subsidyFrom)))

export const claimedToday = '已经领取,请明天再来！'
const leastClaim = 10

/** Why a store manager can't claim the start-up subsidy now; `undefined` when they can. */
export function startUpRefusal({ Islinqu, ShareReward = 0, Join_balance = 0 }: Tasks): string | undefined {
  if (Islinqu) return claimedToday
  if (Join_balance >= ShareReward && ShareReward >= leastClaim) return undefined
  return ShareReward <= leastClaim ? '创业补贴不足，无法领取' : '绿色积分不足，无法领取'
}

/** Minutes watched of the ten-minute video task, from the seconds that are left. */
export const watchedMinutes = (secondsLeft: number) =>
  amountText(Math.min(10, Math.max(0, (600 - secondsLeft) / 60)))

/** The user's 柚商 package; all figures are 0 without one. */
export const ownPackage = ({ JoinLevelInfo, JoinLevel }: Tasks) =>
  JoinLevelInfo?.find(({ Id }) => Id === JoinLevel) ?? {
    Price: 0,
    Commission0: 0,
    Commission1: 0,
    Commission2: 0,
    Commission3: 0,
  }

/** The manager level that clock-ins earn next; `undefined` at the top. */
export const nextLevel = ({ MemberLevelInfo, MemberLevel = 0 }: Tasks) => MemberLevelInfo?.[MemberLevel + 1]
