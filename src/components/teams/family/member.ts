// How the team pages name and describe a member.
import { DetailRelation, ListRelation, type MemberDetail, type Myteam, type TeamRole } from '@/api/teamLists'
import { levelName } from '@/rules/member'
import { amountText } from '@/rules/money'

/** The query key `info`: a row of a list, or just a name and an Id. */
export type MemberInfo = Pick<Myteam, 'Name' | 'LoginAuthId'> & Partial<Myteam>

export type MemberLine = [label: string, value: string]
type Role = Partial<TeamRole>

export const anonymous = '小程序用户'
export const nameOf = ({ Name, Mobile }: MemberInfo) => Name || Mobile || anonymous

export const people = (count?: number) => `${count ?? 0}人`
export const yuan = (amount?: number) => `${amountText(amount)}元`

/** The title of a leader or of a member of the scheme, where the team has one; else the level. */
export function identityOf(role: Role, titles: { boss: string; agent?: string }): string {
  const title = role.IsBoss ? titles.boss : role.IsJoin && titles.agent
  if (!title) return levelName(role)
  return role.LevelName ? `${title}(${role.LevelName})` : title
}

export const relationText = (isDirect: boolean) => (isDirect ? '直推' : '间推')

/** By the row that the detail was opened from, else as the server reports it. */
export function reportedRelation({ AgentLevel }: MemberInfo, { AgentCount }: Partial<MemberDetail>): string {
  if (AgentLevel === ListRelation.direct || AgentLevel === ListRelation.indirect)
    return relationText(AgentLevel === ListRelation.direct)
  return AgentCount === DetailRelation.self ? '自己' : relationText(AgentCount === DetailRelation.direct)
}
