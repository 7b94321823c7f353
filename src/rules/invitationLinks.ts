// What the codes of invitations hold: chat cards, links of WeChat Work, and how long a code is valid.
import { temporaryCodeDays } from '@/api/invitations'
import { chineseDay } from './calendar'
import { dayLength, readTime, type Time } from './dates'

interface ChatCard {
  /** The chat id of the group or user. */
  id: string
  name: string
  avatar: string
}

/** The card as JSON, with the keys in the order in which other clients write them. */
export function cardText(kind: 'group' | 'user', { id, name, avatar }: ChatCard): string {
  const data = { [`${kind}_id`]: id, name, avatar_file: avatar || '/static/logo.png' }
  return JSON.stringify({ type: 'joingroup', subType: `${kind}Info`, data })
}

/** Encodes only what would change a query: other clients read the rest of such a value as it stands. */
export const escapeValue = (value: string) => value.replace(/[&#=%+]/g, encodeURIComponent)

/** True for a link on exactly this host whose path begins with one of `starts`. */
export function isLinkAt(link: string, host: string, starts = ['/']): boolean {
  try {
    const url = new URL(link)
    return (
      /^https?:$/.test(url.protocol) && url.host === host && starts.some((at) => url.pathname.startsWith(at))
    )
  } catch {
    return false
  }
}

/** The last day of a temporary code of the official account: "2025年03月02日". */
export const codeExpiry = (made: Time) => chineseDay(readTime(made).getTime() + temporaryCodeDays * dayLength)
