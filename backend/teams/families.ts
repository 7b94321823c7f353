// What sets the three teams apart: who invited whom, who leads, and whom each list and counter means.
import { SchemeLevel } from '@/api/levels'
import { OrderOrigin } from '@/api/orders'
import { BrandList, ManagerList, SellingList, type MemberIncome, type TeamCount } from '@/api/teamLists'
import { defaultMerchId } from '@/api/knownMerchants'
import type { User } from '../account/userRecords'
import type { Db } from '../core/db'
import { levelName } from '../levels/levels'
import { joinPackages } from '../levels/scheme'
import type { Order } from '../orders/orderRecords'
import { directOf, ordersOf, type InviterOf, type Team } from './teamFigures'

type Test = (user: User, db: Db) => boolean
type Choice = (team: Team, db: Db) => User[]
export type Counters = Partial<Record<TeamCount, Choice>>

export interface Family {
  /**
   * Membership follows from this function alone: directOf compares its result with a user's Id, so
   * changing it moves people between teams although no team is stored anywhere.
   */
  inviterOf: InviterOf
  isBoss: Test
  levelOf: (user: User) => string
  /** Who of a period's newcomers counts as `AgentsCount`, and who as `AgentyCount`. */
  statistics: [Test, Test]
  /** What a row sends as `sevenprice`. */
  recentIncome: MemberIncome
  /**
   * Keyed by the list type of the request. The keys come from a different enum in each family, so
   * one number may mean different people in two teams.
   */
  kinds: Partial<Record<number, Choice>>
  /** Of summary and detail. */
  counters: Counters
  /**
   * Sent along with the member lists, where a field can mean other people than in `counters`: for
   * managers `AllParentCount` is the partner buyers here, but the whole team there.
   */
  listCounters: Counters
  /** Only these teams get a chat group. */
  group?: { key: string; name: string }
}

/** Direct invitees that make a team leader, and that a team's chat group takes. */
export const leaderFrom = 2

const all: Choice = (team) => team.all
const direct: Choice = (team) => team.direct
const indirect: Choice = (team) => team.indirect
/**
 * Filters direct and indirect members alike and keeps their order, direct ones first. The database
 * is handed on because some tests look up orders or invitees.
 */
const those =
  (test: Test): Choice =>
  (team, db) =>
    team.all.filter((user) => test(user, db))
/**
 * One fitting order is enough, and ordersOf has already dropped the unpaid ones. A member who buys
 * in several ways therefore appears in several of these lists.
 */
const buyersOf = (fits: (order: Order) => boolean) => those((user, db) => ordersOf(db, user).some(fits))

const isManager: Test = ({ IsShop }) => IsShop
const isMember: Test = ({ IsJoin }) => IsJoin
export const leadsScheme = ({ IsJoin, JoinLevel }: User) => IsJoin && JoinLevel >= SchemeLevel.leader
/**
 * Takes the last package whose `Level` is not above the member's, which relies on joinPackages
 * rising by `Level`. If none is low enough, the name is empty.
 */
const schemeLevelOf = ({ JoinLevel }: User) =>
  joinPackages.filter(({ Level }) => Level <= JoinLevel).at(-1)?.LevelName ?? ''

/**
 * A `BAgentId` of 0 falls through to `AgentId`, so somebody without a separate inviter here counts
 * under the general one.
 */
const managerInviter: InviterOf = ({ BAgentId, AgentId }) => BAgentId || AgentId
/**
 * The invitees need not keep a shop themselves; only the member must. Two of them suffice, and
 * each test scans all users.
 */
const leadsManagers: Test = (user, db) =>
  user.IsShop && directOf(db, user, managerInviter).length >= leaderFrom
/**
 * Used by the lists and both sets of counters, so that a counter and the list behind it keep the
 * same condition.
 */
const fans = {
  DianParentCount: buyersOf(({ kind, OType }) => kind === 'goods' && OType === OrderOrigin.shop),
  KuaiParentCount: buyersOf(({ kind }) => kind === 'waybill'),
  ShiParentCount: buyersOf(({ kind }) => kind === 'storePayment' || kind === 'catering'),
}
/**
 * Looks at the origin only, whatever the kind: a phone top-up stored as `goods` counts here and
 * not as `DianParentCount`.
 */
const partnerBuyers = buyersOf(({ OType }) => OType !== OrderOrigin.shop)

export const managers: Family = {
  inviterOf: managerInviter,
  isBoss: leadsManagers,
  levelOf: ({ MemberLevel }) => levelName(MemberLevel),
  statistics: [leadsManagers, isManager],
  recentIncome: 'DayPrice',
  kinds: {
    [ManagerList.team]: all,
    [ManagerList.all]: all,
    [ManagerList.bosses]: those(leadsManagers),
    [ManagerList.direct]: direct,
    [ManagerList.managers]: those(isManager),
    [ManagerList.parcelSenders]: fans.KuaiParentCount,
    [ManagerList.storeCustomers]: fans.ShiParentCount,
    [ManagerList.onlineBuyers]: fans.DianParentCount,
    [ManagerList.partnerBuyers]: partnerBuyers,
  },
  counters: {
    ...fans,
    AllParentCount: all,
    JoineParentCount: those(leadsManagers),
    SurplusParentCount: direct,
    TempParentCount: those(isManager),
  },
  listCounters: { ...fans, AllParentCount: partnerBuyers, SurplusParentCount: those(isManager) },
  group: { key: 'managers', name: '电商社群' },
}

const bosses = those(leadsScheme)
/**
 * Together with bosses this covers everybody who has joined, and nobody is in both.
 */
const agents = those((user) => user.IsJoin && !leadsScheme(user))

export const brand: Family = {
  // Only a missing entry falls back to `AgentId`; `??` would keep a recorded 0, unlike the `||` in
  // managerInviter.
  inviterOf: ({ schemeAgents, AgentId }) => schemeAgents[defaultMerchId] ?? AgentId,
  isBoss: leadsScheme,
  levelOf: schemeLevelOf,
  statistics: [leadsScheme, isMember],
  recentIncome: 'DayPrice',
  kinds: {
    [BrandList.team]: all,
    [BrandList.all]: all,
    [BrandList.bosses]: bosses,
    [BrandList.direct]: direct,
    [BrandList.agents]: agents,
    [BrandList.agentsBosses]: bosses,
  },
  counters: {
    AllParentCount: all,
    JoineParentCount: bosses,
    SurplusParentCount: direct,
    TempParentCount: agents,
  },
  listCounters: { AllParentCount: bosses, SurplusParentCount: agents },
  group: { key: 'brand', name: '柚商社群' },
}

export const selling: Family = {
  // There is no fallback here: with a 0 the user has no inviter in this team, even if `AgentId` is
  // set.
  inviterOf: ({ sellingAgent }) => sellingAgent,
  isBoss: leadsScheme,
  levelOf: schemeLevelOf,
  statistics: [({ Mobile, RealName }) => !!Mobile && !!RealName, isMember],
  recentIncome: 'sevenprice',
  kinds: {
    [SellingList.team]: all,
    [SellingList.all]: all,
    [SellingList.activated]: those(isMember),
    [SellingList.direct]: direct,
    [SellingList.indirect]: indirect,
  },
  counters: {
    AllParentCount: all,
    JoineParentCount: those(isMember),
    SurplusParentCount: direct,
    TempParentCount: indirect,
  },
  listCounters: { AllParentCount: all, SurplusParentCount: direct },
}
