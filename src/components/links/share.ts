// Sharing a page on WeChat; where that can't be, its link is copied. Mostly the link names the sharer as referrer.
import { choose } from '@/framework/ask'
import type { Link, LinkQuery } from '@/framework/query'
import type { Route } from '@/framework/routes'
import { writeQuery } from '@/framework/address'
import { shareTo } from '@/phone/weixin'
import { publicName } from '@/rules/member'
import { showNone } from '@/framework/toast'
import { fz } from '@/utils/clipboard'
import { config } from '@/utils/config'
import { session } from '@/utils/session'

export type SharedPage = Link & {
  title: string
  /** Address of the picture; the app's logo without it. */
  image?: string
  /** The link names no referrer: whoever has brought the buyer earns on him. */
  anonymous?: true
}

/** A page of another site. It has no mini-program card. */
type SharedSite = Pick<SharedPage, 'title' | 'image'> & { address: string }

type Target = keyof typeof targets

const targets = {
  chat: '分享到微信好友',
  moments: '分享微信朋友圈',
  favourites: '分享到微信收藏',
  card: '分享小程序给好友',
  copy: '复制链接',
}
const weixin: Target[] = ['chat', 'moments', 'favourites', 'card']

/** `shareid` comes last: other clients may take a link's first number as the id of what it shows. */
const pathOf = ({ route, query, anonymous }: SharedPage) => {
  const sharer = anonymous ? undefined : session.user.Id || undefined
  return `/${route}${writeQuery({ ...query, shareid: query?.shareid ?? sharer })}`
}

const webHome = () => session.user.Webhost || config.WebHome

/** The public web address of a page, for QR codes, web shares and copied links. */
export const webLink = <R extends Route>(route: R, query: NoInfer<LinkQuery<R>> = {}) =>
  `${webHome()}#/${route}${writeQuery(query)}`

/** The toast for what was copied because it can't be handed over. */
export const pasteIt = '链接已复制，请到微信粘贴发送'

/** Shares to one target without showing the share sheet. */
export async function shareAt(target: Target, page: SharedPage | SharedSite): Promise<boolean> {
  const path = 'address' in page ? '' : pathOf(page)
  const home = webHome()
  const link = 'address' in page ? page.address : `${home}#${path}`
  const picture = new URL(page.image || 'static/logo.png', home).href
  const { title } = page
  if (target === 'copy' || shareTo.missing) {
    await fz(`${title}\n${link}`, pasteIt)
    return false
  }
  if (target === 'card') return shareTo('chat', { kind: 'card', title, picture, path, link })
  const shared = await shareTo(target, { kind: 'page', title, text: title, picture, link })
  if (shared) showNone('分享成功')
  return shared
}

/** The share sheet; `extra` adds entries of the page's own. Resolves with whether the page was shared. */
export async function share(
  page: SharedPage | SharedSite,
  { only = weixin, extra = [] }: { only?: Target[]; extra?: [text: string, run: () => void][] } = {},
): Promise<boolean> {
  const offered: Target[] = shareTo.missing ? ['copy'] : only
  if (shareTo.missing && !extra.length) return shareAt('copy', page)
  const chosen = await choose([...offered.map((target) => targets[target]), ...extra.map(([text]) => text)])
  if (chosen === undefined) return false
  const target = offered[chosen]
  if (target) return shareAt(target, page)
  extra[chosen - offered.length]?.[1]()
  return false
}

/** A card with which a friend pays the user's order. */
export const askFriendToPay = (OrderSn: string): Promise<boolean> =>
  shareAt('card', {
    route: 'pagesCommission/pay/index',
    query: { oid: OrderSn },
    title: `我是${publicName(session.user)}请您帮我支付一笔订单！`,
    image: session.user.Avatar,
  })
