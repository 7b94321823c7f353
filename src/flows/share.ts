// Sharing a page on WeChat. The reader gets the page that the sharer saw, with the sharer as referrer.
import { choose } from '@/framework/ask'
import type { QueryValues } from '@/framework/navigation'
import type { Route } from '@/framework/routes'
import { writeQuery } from '@/framework/address'
import { shareTo } from '@/phone/weixin'
import { showNone } from '@/utils/httpClient'
import { session } from '@/utils/session'

export interface SharedPage {
  route: Route
  query?: QueryValues
  title: string
  /** Address of the picture; the app's logo without it. */
  image?: string
}

type Target = keyof typeof targets

const targets = {
  chat: '分享到微信好友',
  moments: '分享微信朋友圈',
  favourites: '分享到微信收藏',
  card: '分享小程序给好友',
}
const allTargets = Object.keys(targets) as Target[]

/** The sharer comes last: older readers take the first number of a link for what it shows. */
const pathOf = ({ route, query }: SharedPage) =>
  `/${route}${writeQuery({ ...query, shareid: query?.shareid ?? (session.user.Id || undefined) })}`

/** The address under which everybody can open a page: in QR codes, web shares and copied links. */
export const webLink = (route: Route, query: QueryValues = {}) =>
  `${session.user.Webhost || `${location.origin}/`}#/${route}${writeQuery(query)}`

/** Shares at once to one target. */
export async function shareAt(target: Target, page: SharedPage): Promise<boolean> {
  const path = pathOf(page)
  const home = session.user.Webhost || `${location.origin}/`
  const link = `${home}#${path}`
  const picture = new URL(page.image || 'static/logo.png', home).href
  const { title } = page
  if (target === 'card') return shareTo('chat', { kind: 'card', title, picture, path, link })
  const shared = await shareTo(target, { kind: 'page', title, text: title, picture, link })
  if (shared) showNone('分享成功')
  return shared
}

/** The share sheet; `extra` adds entries of the page's own. Answers whether it was shared. */
export async function share(
  page: SharedPage,
  { only = allTargets, extra = [] }: { only?: Target[]; extra?: [text: string, run: () => void][] } = {},
): Promise<boolean> {
  const chosen = await choose([...only.map((target) => targets[target]), ...extra.map(([text]) => text)])
  if (chosen === undefined) return false
  const target = only[chosen]
  if (target) return shareAt(target, page)
  extra[chosen - only.length]?.[1]()
  return false
}

/** A card with which a friend pays the user's order. */
export const askFriendToPay = (OrderSn: string): Promise<boolean> =>
  shareAt('card', {
    route: 'pagesCommission/pay/index',
    query: { oid: OrderSn },
    title: `我是${session.user.NickName}请您帮我支付一笔订单！`,
    image: session.user.Avatar,
  })
