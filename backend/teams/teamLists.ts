// Summary, statistics, active members, member list and member detail of each of the three teams.
import {
  DetailRelation,
  ListRelation,
  Period,
  type MemberDetail,
  type Myteam,
  type TeamCounts,
  type TeamRole,
  type TeamStatistics,
  type TeamSummary,
} from '@/api/teamLists'
import type { User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import { number, type Fields } from '../core/fields'
import { page, refuse, type Topic } from '../core/topic'
import { picture } from '../host/pictures'
import { sumOf } from '../wallet/payoutRecords'
import { brand, leaderFrom, managers, selling, type Counters, type Family } from './families'
import { directOf, firstDayOf, incomesOf, lastActive, ordersOf, teamOf, type Team } from './teamFigures'

/** One call's subject: a member and that member's team. */
interface Asked {
  db: Db
  family: Family
  /**
   * Who asks. This decides access, and in detail also the relation that is shown.
   */
  viewer: User
  /**
   * Whom the request names; the balances and figures in the answer are this person's.
   */
  owner: User
  /**
   * Belongs to the owner, not the viewer, so direct and indirect in the rows are seen from the
   * owner.
   */
  team: Team
}

/** Users see themselves and the members of their own team; administrators see everybody. */
const of =
  <Answer>(family: Family, answer: (asked: Asked, request: Fields) => Answer) =>
  (db: Db, viewer: User, request: Fields) => {
    // An Id that finds nobody is refused; there is no fallback to the viewer.
    const owner = byId(db.users, number(request.UserId)) ?? refuse('用户不存在')
    // The viewer's team is walked only if the two cheap tests fail. It follows the inviters of the
    // endpoint's family, so the same person can be visible in the selling team and refused in the
    // brand team.
    const maySee =
      owner === viewer || viewer.IsAdmin || teamOf(db, viewer, family.inviterOf).all.includes(owner)
    if (!maySee) refuse('该用户不在您的团队中')
    return answer({ db, family, viewer, owner, team: teamOf(db, owner, family.inviterOf) }, request)
  }

/**
 * Uses `||` because some members have an empty `RealName`, which `??` would let through.
 */
const nameOf = (user: User | undefined) => user?.RealName || user?.NickName || ''

/**
 * Each counter is the length of what its choice picks from the team. A field that the family does
 * not list is absent from the answer, not 0.
 */
const counts = ({ db, team }: Asked, counters: Counters): TeamCounts =>
  Object.fromEntries(Object.entries(counters).map(([field, choose]) => [field, choose(team, db).length]))

function roleOf({ db, family }: Asked, member: User): TeamRole {
  const { IsJoin, MemberLevel, RecommendLevel } = member
  return {
    IsJoin,
    MemberLevel,
    RecommendLevel,
    IsBoss: family.isBoss(member, db),
    LevelName: family.levelOf(member),
  }
}

/**
 * For each row directOf scans all users and incomesOf adds up the member's earnings, so the cost
 * grows with the number of members passed in.
 */
function rowsOf(asked: Asked, members: User[]): Myteam[] {
  const { db, family, team } = asked
  return members.map((member) => {
    const incomes = incomesOf(db, member)
    return {
      ...roleOf(asked, member),
      LoginAuthId: member.Id,
      Name: nameOf(member),
      Mobile: member.Mobile,
      Avatar: member.Avatar,
      ImUid: member.ImUid,
      BAgentId: family.inviterOf(member),
      AgentLevel: team.direct.includes(member) ? ListRelation.direct : ListRelation.indirect,
      zhituinum: directOf(db, member, family.inviterOf).length,
      sevenprice: incomes[family.recentIncome],
      AllPrice: incomes.AllPrice,
    }
  })
}

/**
 * The days include today: 7 means today and the six days before it.
 */
const periodDays: Partial<Record<number, number>> = {
  [Period.today]: 1,
  [Period.week]: 7,
  [Period.month]: 30,
}
/**
 * An unknown period is refused, unlike an unknown list type, which gives an empty list.
 */
const startOf = (db: Db, { Type }: Fields) =>
  firstDayOf(db, periodDays[number(Type)] ?? refuse('时间范围不正确'))

/**
 * `start` is a bare date. A `createTime` that begins with the same date is a longer text and so
 * compares as greater, which makes the whole first day count.
 */
function statistics({ db, family, team }: Asked, request: Fields): TeamStatistics {
  const start = startOf(db, request)
  const newcomers = team.all.filter(({ createTime }) => createTime >= start)
  const [leads, joined] = family.statistics
  return {
    AgentCount: newcomers.length,
    AgentsCount: newcomers.filter((user) => leads(user, db)).length,
    AgentyCount: newcomers.filter((user) => joined(user, db)).length,
  }
}

/**
 * Registration is one of the times that lastActive considers, so newcomers of the period appear
 * here without having signed in or ordered.
 */
function active(asked: Asked, request: Fields) {
  const { db, team } = asked
  const start = startOf(db, request)
  const members = team.all.filter((member) => lastActive(db, member) >= start)
  return { Myteam: rowsOf(asked, members) }
}

/** The team's chat group: opened when first asked for, and newcomers are added to it. */
function groupOf({ db, family, owner, team }: Asked): string {
  // Only direct members count towards the two. Below that, or in the selling family, which has no
  // group, the Id is empty and no group is touched.
  if (!family.group || team.direct.length < leaderFrom) return ''
  // The key keeps the groups of one owner apart, such as `managers104` and `brand104`. The Id has
  // to stay stable, since the group is found by it again.
  const _id = `${family.group.key}${owner.Id}`
  const members = [owner, ...team.all].map(({ ImUid }) => ImUid).filter(Boolean)
  const known = db.chatGroups.find((group) => group._id === _id)
  const name = `${nameOf(owner)}的${family.group.name}`
  // Merging only adds: the set prevents doubles, but whoever has left the team stays in the group,
  // and its name remains the one it was opened with.
  if (known) known.members = [...new Set([...known.members, ...members])]
  else db.chatGroups.push({ _id, name, avatar: picture('avatar', name), owner: owner.ImUid, members })
  return _id
}

/**
 * Asking for a summary can also write, because groupOf opens or extends the chat group. Statistics
 * and active members are always those of today, whatever period the request names.
 */
function summary(asked: Asked): TeamSummary {
  const { db, family, owner } = asked
  const { ShareReward, SDevote_integral, Frozen_balance, Credit_balance } = owner.balances
  const today = { Type: Period.today }
  return {
    ...counts(asked, family.counters),
    ...statistics(asked, today),
    ...active(asked, today),
    ShareReward,
    SDevote_integral,
    Frozen_balance,
    Credit_balance,
    AllCellPrice: sumOf(ordersOf(db, owner), ({ kind, Price }) => (kind === 'trade' ? Price : 0)),
    BossGroupId: groupOf(asked),
  }
}

const ofKind = ({ db, family, team }: Asked, { Type }: Fields) => family.kinds[number(Type)]?.(team, db) ?? []

/**
 * Sends every chosen member at once and ignores paging, so there is no `TotalPage`.
 */
const wholeList = (asked: Asked, request: Fields) => ({
  ...counts(asked, asked.family.listCounters),
  Myteam: rowsOf(asked, ofKind(asked, request)),
})

/**
 * Cuts the page before building rows, so incomes are worked out only for the members sent. The
 * counters still cover the whole team.
 */
function pagedList(asked: Asked, request: Fields) {
  const { rows, TotalPage } = page(ofKind(asked, request), request)
  return { ...counts(asked, asked.family.listCounters), TotalPage, Myteam: rowsOf(asked, rows) }
}

function detail(asked: Asked): MemberDetail {
  const { db, family, viewer, owner } = asked
  const { MiaoShaCredit, SDevote_integral, ShareReward } = owner.balances
  const AgentId = family.inviterOf(owner)
  // Whoever was not invited by the viewer is indirect, including a person outside the viewer's
  // team whom an administrator opens. On one's own page `self` replaces this value below.
  const relation = AgentId === viewer.Id ? DetailRelation.direct : DetailRelation.indirect
  return {
    ...counts(asked, family.counters),
    ...roleOf(asked, owner),
    ...incomesOf(db, owner),
    // On a store manager's detail it is the figure under 消费补贴.
    MiaoShaCredit: family === managers ? SDevote_integral : MiaoShaCredit,
    SDevote_integral,
    ShareReward,
    MyRealName: nameOf(owner),
    Avatar: owner.Avatar,
    AgentId,
    RealName: nameOf(byId(db.users, AgentId)),
    AgentCount: owner === viewer ? DetailRelation.self : relation,
    CreateTime: owner.createTime,
    LastTime: lastActive(db, owner),
  }
}

/**
 * Each path pairs a family with an answer function, and `of` puts the access check in front of all
 * of them. Only the selling team's list is sent whole; the other two are paged.
 */
export const teamLists: Topic = {
  endpoints: {
    'StoreInfo/GetShopMyteamInfo': of(managers, summary),
    'StoreInfo/GetShopTeamtongjiInfo': of(managers, statistics),
    'StoreInfo/GetShopJoinTeamHuoyueInfo': of(managers, active),
    'StoreInfo/GetShopNoteamInfo': of(managers, pagedList),
    'StoreInfo/GetShopMydetailInfo': of(managers, detail),

    'StoreInfo/GetYozMyteamInfo': of(brand, summary),
    'StoreInfo/GetYozTeamtongjiInfo': of(brand, statistics),
    'StoreInfo/GetJoinTeamHuoyueInfo': of(brand, active),
    'StoreInfo/GetYozNoteamInfo': of(brand, pagedList),
    'StoreInfo/GetYozMydetailInfo': of(brand, detail),

    'StoreInfo/GetMyteamInfo': of(selling, summary),
    'StoreInfo/GetTeamtongjiInfo': of(selling, statistics),
    'StoreInfo/GetTeamHuoyueInfo': of(selling, active),
    'StoreInfo/GetNoteamInfo': of(selling, wholeList),
    'StoreInfo/GetMydetailInfo': of(selling, detail),
  },
}
