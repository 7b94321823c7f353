// Who is who: levels, and what a typed text names.
import { inviteCodeBase } from './inviteCode'

export const isMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)
/** The digits of a number without its country code: contacts hand out "+86 138-1234-5678". */
export const phoneDigits = (text: string) => text.replace(/\D/g, '').replace(/^86(?=1\d{10}$)/, '')
/** The same for a field that takes at most 11 digits. */
export const mobileDigits = (text: string) => phoneDigits(text).slice(0, 11)
/** Nine digits that begin with 8. */
export const isInviteCode = (text: string) => /^8\d{8}$/.test(text) && Number(text) > inviteCodeBase

/** What a person is looked up by: a code or a mobile; `undefined` for any other text. */
export function memberKey(text: string): { ExtensionCode: string } | { Mobile: string } | undefined {
  if (isInviteCode(text)) return { ExtensionCode: text }
  if (isMobile(text)) return { Mobile: text }
}

/** "林*柚", "小*" */
export function maskedName(name: string): string {
  const [first = '', ...rest] = name
  const last = rest.length > 1 ? rest.pop() : ''
  return first + '*'.repeat(rest.length) + last
}

/** "138****0001"; empty without one. Some servers send it as a number. */
export function maskedMobile(mobile: string | number | null | undefined): string {
  const digits = String(mobile ?? '')
  return digits && `${digits.slice(0, 3)}****${digits.slice(7)}`
}

/** What others call a user, who may never have chosen a nickname. */
export const publicName = ({
  NickName,
  Mobile,
}: Partial<Record<'NickName' | 'Mobile', string | null>>): string =>
  NickName || maskedMobile(Mobile) || '柚栈用户'

export const memberLevels = ['普通用户', '初级店长', '中级店长', '高级店长', '合伙店长']

/** "初级店长(Vip.3)"; empty for an unknown level. `lowest` is another name for level 0. */
export function levelName(
  member: { MemberLevel?: number; RecommendLevel?: number },
  lowest = memberLevels[0],
) {
  const name = member.MemberLevel ? memberLevels[member.MemberLevel] : lowest
  return name ? `${name}(Vip.${member.RecommendLevel ?? 0})` : ''
}

/** The name of a member of the 柚商 scheme; empty for all others. */
export function schemeName(member: { IsJoin?: boolean; IsBoss?: boolean }): string {
  if (!member.IsJoin) return ''
  return member.IsBoss ? '柚商团长' : '柚商代理'
}

/** How the team pages know the user's own record. */
export const ownMember = (LoginAuthId: number) => ({ Name: '我', LoginAuthId })

/** The `info` key of a team page that shows the user's own team. */
export const selfInfo = ({ Id }: { Id: number }) => JSON.stringify(ownMember(Id))

/** The name beside the crown of the option picker; `undefined` for viewers without one. */
export function levelBadge(user: {
  IsShop: boolean
  IsJoin: boolean
  JoinLevel: number
  LevelName: string
}): string | undefined {
  if (!user.IsShop) return undefined
  if (!user.IsJoin) return user.LevelName
  return ['', '柚商代理'][user.JoinLevel] ?? '柚商团长'
}
