// The texts of chat messages, and the pages that their cards open.
import type { ArticleKind } from '@/api/articles'
import { openPage } from '@/framework/navigation'
import { startMeeting } from '@/phone/apps'
import type { StoredMessage } from '@/phone/chat'
import { dayName, onPhone } from '@/rules/calendar'
import { clock } from '@/rules/dates'
import type { GoodsLink } from '@/rules/goods/goodsLink'
import { showNone } from '@/framework/toast'

type Said = Pick<StoredMessage, 'type' | 'body'>

/** The fields of all cards; each kind fills its own. */
interface Card extends Partial<GoodsLink> {
  newsid?: number
  ArticleType?: ArticleKind
  meetnum?: string
  meeturl?: string
  meettime?: string
  describe?: string
}

const isPlain = (value: unknown) => typeof value !== 'object'

/** Anybody can send anything, so only what can be written out is taken from a message. */
export const cardOf = ({ body }: Pick<Said, 'body'>): Card =>
  isPlain(body) ? {} : Object.fromEntries(Object.entries(body ?? {}).filter(([, value]) => isPlain(value)))

/** The text, or the address of the picture. */
export const textOf = ({ body }: Pick<Said, 'body'>): string => (isPlain(body) ? String(body) : '')

export const cards: Record<string, { label: string; open: (card: Card) => unknown }> = {
  shoplink: {
    label: '商品',
    open: ({ goodsid, shareid }) => openPage('pagesOrder/goods/goods', { id: goodsid, shareid }),
  },
  newslink: {
    label: '文章',
    open: ({ newsid, ArticleType, shareid }) =>
      openPage('pagesMember/news/index', { newsid, type: ArticleType, shareid }),
  },
  meetlink: {
    label: '会议',
    open: async ({ meetnum = '', meeturl = '' }) => showNone(await startMeeting(meetnum, meeturl)),
  },
  redpack: {
    label: '视频红包',
    open: () => openPage('pagesCart/cps/cps'),
  },
}

/** One line for the list of conversations. */
export function messageSummary(message: Said | undefined): string {
  if (!message) return ''
  if (message.type === 'image') return '[图片]'
  const { title, describe } = cardOf(message)
  const label = cards[message.type]?.label
  return label ? `[${label}] ${title ?? describe ?? ''}` : textOf(message)
}

/** "09:05" today, "昨天 09:05", "2026-05-01 09:05" */
export function chatTime(time: number, now: number): string {
  const written = clock(onPhone(time))
  const day = dayName(onPhone(time), onPhone(now))
  return day === '今天' ? written : `${day} ${written}`
}
