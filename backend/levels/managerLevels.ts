// Rising through the store-manager levels: for money, for invited managers, or for check-ins.
import { topManagerLevel } from '@/api/levels'
import { addPerson } from '../account/startAccounts'
import type { User } from '../account/userRecords'
import { noticePackage } from '../codes/noticePackages'
import { byId, timeNow, type Db } from '../core/db'
import { number } from '../core/fields'
import { refuse, type Topic } from '../core/topic'
import { createOrder } from '../orders/orderBook'
import { serviceLine } from '../orders/serviceLine'
import { joinTeamOf, placeInTeam } from '../tasks/invitationRewards'
import { book } from '../wallet/ledger'
import { buyerOf } from '../wallet/topUps'
import { memberLevels, membershipEnd, promote } from './levels'

/**
 * Each effort is counted and used up separately: an upgrade by check-ins leaves the invited
 * managers untouched.
 */
type Effort = 'invitations' | 'checkIns'

const upgradeTables = () => ({
  /** What each upgrade without payment has used up. */
  upgrades: [] as { UserId: number; effort: Effort; used: number }[],
})

/**
 * This only tells the compiler about `db.upgrades`. The array itself comes from `tables` below, so
 * both must stay.
 */
declare module '../core/db' {
  interface Db extends ReturnType<typeof upgradeTables> {}
}

/**
 * Matched to `memberLevels` by position, so both lists need the same length and order.
 * `OriginalPrice` is the price in yuan and also the number of check-ins, `DownCount` the number of
 * invited managers: level 1 takes 38 yuan, 38 check-ins or 3 managers.
 */
const terms = [
  { PresentPrice: 199, OriginalPrice: 38, DownCount: 3 },
  { PresentPrice: 599, OriginalPrice: 299, DownCount: 10 },
  { PresentPrice: 1199, OriginalPrice: 599, DownCount: 30 },
  { PresentPrice: 1999, OriginalPrice: 999, DownCount: 60 },
]

/** Level 1 first. */
export const levelsForSale = memberLevels.map((level, index) => ({ ...level, ...terms[index]! }))

const firstLevelPoints = 1000
/** Consumption funds for whoever brought a member who rises by check-ins. */
const checkInReward = 10

/**
 * Totals over all time, which no upgrade lowers; `unused` subtracts what was spent. An invited
 * user counts only while `IsShop` is set.
 */
const made: Record<Effort, (db: Db, user: User) => number> = {
  invitations: (db, { Id }) => db.users.filter(({ BAgentId, IsShop }) => IsShop && BAgentId === Id).length,
  checkIns: (db, { Id }) =>
    db.days
      .filter(({ UserId }) => UserId === Id)
      .reduce((sum, { clockIns: [early, late], MiJihuo }) => sum + early + late + MiJihuo, 0),
}

/** Invited managers or check-ins that no upgrade has used up. */
export const unused = (db: Db, user: User, effort: Effort) =>
  db.upgrades
    .filter((upgrade) => upgrade.UserId === user.Id && upgrade.effort === effort)
    .reduce((left, { used }) => left - used, made[effort](db, user))

/**
 * Levels can be skipped: a user without one may go straight to level 3. `refuse` ends the call, so
 * the returned level exists and is higher than the held one.
 */
function levelAbove(user: User, LevelId: number) {
  if (user.MemberLevel >= topManagerLevel) refuse('您已经开通合伙店长了')
  const level = byId(levelsForSale, LevelId) ?? refuse('该等级不存在')
  if (LevelId <= user.MemberLevel) refuse('您已经拥有该等级')
  return level
}

/** The held level can be bought again from the day on which its year ends. */
function levelToRenew(db: Db, user: User, LevelId: number) {
  // Only the date is compared, and as text `2030-05-01` sorts before `2030-05-01T00:00:00`. So
  // renewal opens at the start of the last day, whatever the hour at which the year ends.
  const endDay = user.AgentVipTime.slice(0, 'YYYY-MM-DD'.length)
  if (user.IsShop && LevelId === user.MemberLevel && endDay <= timeNow(db))
    return byId(levelsForSale, LevelId)
}

function earn(db: Db, user: User, LevelId: number, effort: Effort, used: number) {
  const missing = used - unused(db, user, effort)
  if (missing > 0)
    refuse(effort === 'invitations' ? `还差${missing}人就可以升级了` : `还差${missing}次打卡就可以升级了`)
  // Recording the use is what keeps the same effort from paying twice. With 12 invited managers,
  // level 1 uses 3 and leaves 9, so level 2, which takes 10, is refused with 1 missing.
  db.upgrades.push({ UserId: user.Id, effort, used })
  promote(db, user, LevelId)
}

/**
 * In a notice package `DownCount` is the number of text messages and `PresentPrice` the call
 * minutes, unlike in `terms`.
 */
function orderNotices(db: Db, user: User, LevelId: number) {
  const { Id, OriginalPrice: Price, DownCount, PresentPrice } = noticePackage(LevelId)
  const lines = [serviceLine(`通知套餐：短信${DownCount}条，通话${PresentPrice}分钟`, Price)]
  return createOrder(db, user, 'noticePackage', { Price, subject: Id, lines })
}

export const managerLevels: Topic = {
  tables: upgradeTables,
  endpoints: {
    'UserInfo/GetMemberLevelInfo': (db, user) => ({
      MemberLevelInfo: levelsForSale,
      MemberLevel: user.MemberLevel,
      RecommendLevel: user.RecommendLevel,
      UserNum: unused(db, user, 'invitations'),
      RecommendLevelNum: unused(db, user, 'checkIns'),
      AgentVipTime: user.MemberLevel || user.lentUntil ? membershipEnd(user) : '2001-01-01T00:00:00',
    }),

    'UserInfo/UpgradeCommission': (db, user, { LevelId }) => {
      // Ids above the top manager level stand for notice packages, which are ordered through the
      // same endpoint.
      if (number(LevelId) > topManagerLevel)
        return { Temp_Data_One: orderNotices(db, user, number(LevelId)).OrderSn }
      // Renewal has to be tried first, because `levelAbove` refuses the level that the user
      // already holds.
      const level = levelToRenew(db, user, number(LevelId)) ?? levelAbove(user, number(LevelId))
      const { Id, LevelName, OriginalPrice: Price } = level
      const order = createOrder(db, user, 'level', {
        Price,
        subject: Id,
        lines: [serviceLine(LevelName, Price)],
      })
      // Nothing is granted yet: the level comes with the payment, in `settled.level` below.
      return { Temp_Data_One: order.OrderSn }
    },

    'UserInfo/CheckUpgradeCommission': (db, user, { LevelId }) => {
      const { Id, DownCount } = levelAbove(user, number(LevelId))
      earn(db, user, Id, 'invitations', DownCount)
    },

    'UserInfo/DakaUpgradeCommission': (db, user) => {
      // Check-ins lead only to the next level, so the request has no say in it.
      const { Id, OriginalPrice } = levelAbove(user, user.MemberLevel + 1)
      earn(db, user, Id, 'checkIns', OriginalPrice)
      const inviter = placeInTeam(db, user)
      // The inviter is rewarded for the rise to level 1 alone, not for later ones.
      if (inviter && Id === 1)
        book(db, inviter, 'Frozen_balance', checkInReward, `${user.NickName || '好友'}打卡成为店长`)
    },
  },
  settled: {
    level(db, order) {
      const buyer = buyerOf(db, order)
      // Must be read before `promote`, which raises `MemberLevel` and would make every purchase
      // look like a later one. Renewing level 1 therefore brings no points.
      const isFirst = order.subject === 1 && !buyer.MemberLevel
      if (isFirst) book(db, buyer, 'Join_balance', firstLevelPoints, '开通初级店长')
      promote(db, buyer, order.subject)
    },
  },
  backstage: [
    {
      group: '其他用户',
      title: '应邀成为店长',
      cases: (db) =>
        db.users
          .filter(({ lastSignIn, MemberLevel }) => lastSignIn && MemberLevel < topManagerLevel)
          .map(({ Id, NickName }) => ({ id: Id, about: `邀请人：${NickName}` })),
      run(db, id) {
        const inviter = byId(db.users, Number(id)) ?? refuse('用户不存在')
        const Id = Math.max(...db.users.map((user) => user.Id)) + 1
        const friend = addPerson(db, { Id, NickName: `新店长${Id}`, AgentId: inviter.Id })
        joinTeamOf(db, inviter, friend)
        // `made.invitations` counts managers only, so without this step the friend wouldn't help
        // the inviter to rise.
        promote(db, friend, 1)
      },
    },
  ],
}
