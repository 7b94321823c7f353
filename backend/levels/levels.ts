// Levels of store managers and of the 柚商 scheme, and what each is called.
import { OrderStatus } from '@/api/orders'
import { momentOf, timeNow, timeText, type Db } from '../core/db'
import type { User } from '../account/userRecords'
import type { OrderLine } from '../orders/orderRecords'

/** The commissions are percentages. */
export const memberLevels = [
  { Id: 1, LevelName: '初级店长', Commission1: 50, Commission2: 20, Commission3: 10 },
  { Id: 2, LevelName: '中级店长', Commission1: 60, Commission2: 25, Commission3: 12 },
  { Id: 3, LevelName: '高级店长', Commission1: 70, Commission2: 30, Commission3: 15 },
  { Id: 4, LevelName: '合伙店长', Commission1: 80, Commission2: 35, Commission3: 18 },
]

/** `Price`: the least bill or top-up with which a store gives the level. */
export const schemeLevels = [
  { Id: 1, Level: 1, LevelName: '柚商代理', Price: 199 },
  { Id: 2, Level: 2, LevelName: '柚商团长', Price: 499 },
]

export const levelName = (MemberLevel: number) =>
  memberLevels.find(({ Id }) => Id === MemberLevel)?.LevelName ?? '普通用户'

const day = 86_400_000
/** How long a level lasts, in milliseconds. */
export const year = 365 * day
const lentPerClockIn = 3 * day

/** The end of the membership that pages show. Only the level's own year counts for what the user may do or buy. */
export const membershipEnd = ({ AgentVipTime, lentUntil = '' }: User) =>
  lentUntil > AgentVipTime ? lentUntil : AgentVipTime

function lend(db: Db, user: User, time: number) {
  user.lentUntil = timeText(Math.max(db.now(), momentOf(membershipEnd(user))) + time)
}

/** A clock-in prolongs the membership by these days, or begins one. */
export const prolongMembership = (db: Db, user: User) => lend(db, user, lentPerClockIn)

/** Yuan that a merchant pays for each buyer to whom his goods bring the first level. */
export const levelFee = 38

/** For goods that bring the first level along. It renews no higher level, and none whose year still runs. */
export function giveLevel(db: Db, buyer: User, line: OrderLine) {
  const { IsShop, MemberLevel, AgentVipTime, lentUntil } = buyer
  if (MemberLevel > 1 || AgentVipTime > timeNow(db)) return
  line.standingBefore = { IsShop, MemberLevel, AgentVipTime, lentUntil }
  promote(db, buyer, 1)
}

/** These goods go back. The days that clock-ins have added since stay. */
export function takeLevelBack(db: Db, buyer: User, { standingBefore }: OrderLine) {
  // A higher level was paid for since.
  if (!standingBefore || buyer.MemberLevel !== 1) return
  const lentSince = momentOf(membershipEnd(buyer)) - momentOf(buyer.AgentVipTime)
  Object.assign(buyer, standingBefore)
  if (lentSince) lend(db, buyer, lentSince)
}

/** Makes the user a store manager of at least this level. */
export function promote(db: Db, user: User, MemberLevel: number) {
  user.IsShop = true
  user.MemberLevel = Math.max(user.MemberLevel, MemberLevel)
  user.RecommendLevel = Math.max(user.RecommendLevel, 1)
  user.AgentVipTime = timeText(db.now() + year)
  // An unpaid order for a level that is now held would buy nothing, so nobody may pay it.
  for (const order of db.orders) {
    const isHeld = order.kind === 'level' && order.UserId === user.Id && order.subject <= user.MemberLevel
    if (isHeld && order.Status === OrderStatus.due)
      Object.assign(order, {
        Status: OrderStatus.cancelled,
        CloseReason: '已经拥有该等级',
        FinishTime: timeNow(db),
      })
  }
}
