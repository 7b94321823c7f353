// How a kind of team is described to the overview, the member list and the member detail.
import type { Component } from 'vue'
import type {
  MemberDetail,
  Myteam,
  TeamBalance,
  TeamCount,
  TeamCounts,
  TeamList,
  TeamSummary,
} from '@/api/teamLists'
import { openPage, type How } from '@/framework/navigation'
import { ownMember } from '@/rules/member'
import { session } from '@/utils/session'
import type { MemberLine, MemberInfo } from './member'

/** What tells the teams apart in the names of their endpoints. */
type Prefix = 'Shop' | 'Yoz' | ''

/** Without `kind` a counter takes no tap. */
type Counter = [label: string, field: TeamCount, kind?: TeamList]

export interface Contact {
  label: string
  icon: Component
  run: () => unknown
}

interface Banner {
  label: string
  picture: string
  open: () => unknown
}

export interface Family {
  folder: 'pagesMember' | 'pagesNewShop' | 'pagesCell'
  /** Custom properties that take the place of the theme red. */
  palette?: Record<string, string>
  /** The counter strips of list and detail are left out on iOS. */
  plainOnIos?: boolean
  /** Only administrators may open another member's team. */
  guardsTeams?: boolean
  isDirect: (member: Myteam) => boolean
  contact: (member: MemberInfo) => Contact

  overview: {
    summary: `StoreInfo/Get${Prefix}MyteamInfo`
    statistics: `StoreInfo/Get${Prefix}TeamtongjiInfo`
    active: `StoreInfo/Get${'ShopJoin' | 'Join' | ''}TeamHuoyueInfo`
    rules?: { title: string; text: string }
    teamTile: string
    lastTile: [label: string, icon: Component, open: (summary: Partial<TeamSummary>) => unknown]
    counters: Counter[]
    balances: [label: string, field: TeamBalance, open: () => unknown][]
    statisticsTexts: [title: string, leaders: string, joined: string]
    banner: (summary: Partial<TeamSummary>) => Banner | undefined
    activeTitle: string
    lines: (member: Myteam) => MemberLine[]
  }

  list: {
    path: `StoreInfo/Get${Prefix}NoteamInfo`
    kinds: Record<string, TeamList>
    titles: Partial<Record<TeamList, string>>
    counters: (kind: TeamList) => Counter[]
    /** A counter changes the kind on the same page; otherwise it opens a list in its place. */
    switchesInPlace?: boolean
    lines: (member: Myteam) => MemberLine[]
  }

  detail: {
    path: `StoreInfo/Get${Prefix}MydetailInfo`
    counters: Counter[]
    relation: (info: MemberInfo, detail: Partial<MemberDetail>) => string
    /** The mobile stands in place of the member number and the contact icon. */
    showsMobile?: boolean
    lines: (detail: Partial<MemberDetail>) => MemberLine[]
  }
}

/** Without `type` it is the owner's whole team, under the owner's name. */
export const openMembers = (
  { folder }: Pick<Family, 'folder'>,
  owner: MemberInfo,
  type?: TeamList,
  how?: How,
) => openPage(`${folder}/mine/noteam`, { id: owner.LoginAuthId, type, info: JSON.stringify(owner) }, how)

export const openOwnMembers = (family: Pick<Family, 'folder'>, type: TeamList) =>
  openMembers(family, ownMember(session.user.Id), type)

export const openDetail = ({ folder }: Family, member: MemberInfo) =>
  openPage(`${folder}/mine/mydetail`, { info: JSON.stringify(member) })

export const mayOpenTeams = ({ guardsTeams }: Family) => !guardsTeams || session.user.IsAdmin

/** Counters for a `FigureStrip`; `open` gets the kind of a tapped one. */
export const counterFigures = (
  counters: Counter[],
  counts: TeamCounts | undefined,
  open: (kind: TeamList, label: string) => unknown,
) =>
  counters.map(([label, field, kind]): [string, number | undefined, (() => unknown)?] => [
    label,
    counts && (counts[field] ?? 0),
    kind === undefined ? undefined : () => open(kind, label),
  ])

/** They open the viewer's own lists, also on the detail of another member. */
export const ownCounters = (family: Family, counters: Counter[], counts: TeamCounts) =>
  counterFigures(counters, counts, (kind) => openOwnMembers(family, kind))
