// Offers of partners: mini programs, plugins and web pages that the server names.
import { choose } from '@/framework/ask'
import { follow, openPage } from '@/framework/navigation'
import type { JumpItem, MenuEntry } from '@/rules/entries'
import { isLost, postUrl, showNone, type PostOptions, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { visitMiniProgram } from './miniProgram'

const myId = () => session.user.Id || ''

interface Offer {
  kind: number
  /** An activity, an address or a path, by the kind. */
  link: string
  /** The partner's mini program. */
  program?: string
  title: string
  picture: string
}

interface Activity extends Reply {
  we_app_info?: { path?: string; wxghid?: string }
  url?: string
}

const findActivity = (actid: string) =>
  postUrl<Activity>(
    'Rovozoz/haojingkelianjie',
    { actid, extend_id: session.user.Id },
    { loading: '正在打开' },
  )

/** Or the server's own words, if it refused. */
const sayOver = (reply?: Reply) => showNone((reply?.Result === false && reply.Info) || '活动已经结束')

/** Says so where it is none: nothing else from outside is opened. */
export function isWeb(address: string): boolean {
  const safe = /^https?:\/\//i.test(address)
  if (!safe) showNone('这个链接打不开')
  return safe
}

function read(address: string, { title, picture }: Pick<Offer, 'title' | 'picture'>) {
  const { Avatar, Webhost } = session.user
  const img = picture || Avatar || `${Webhost}static/logo.png`
  if (isWeb(address)) openPage('pagesMemberShop/wechat/wechat', { url: JSON.stringify(address), title, img })
}

/** "001" in a link stands for the user's own code. */
const withCode = (link: string) => link.replaceAll('001', session.account.ExtensionCode)

const kinds: Record<number, (offer: Offer) => unknown> = {
  1: ({ link }) => visitMiniProgram(`/pages/index/index?actid=${link}`),
  2: (offer) => read(offer.link + myId(), offer),
  3: ({ link, program }) => openActivity(link, program),
  4: ({ link }) => visitMiniProgram(`/pages/index/index?plunid=${link}${myId()}`),
  5: ({ link, program }) => visitMiniProgram(link + myId(), program),
  6: (offer) => readActivity(offer.link, offer),
  7: (offer) =>
    offer.program ? visitMiniProgram(withCode(offer.link), offer.program) : read(withCode(offer.link), offer),
}

const openOffer = (offer: Offer) => void kinds[offer.kind]?.(offer)

/** An activity in the mini program of its partner; `program` names another one. */
export async function openActivity(actid: string, program?: string): Promise<void> {
  const activity = await findActivity(actid)
  if (!activity) return
  const { path, wxghid } = activity.we_app_info ?? {}
  if (!path) return sayOver(activity)
  if (isPlugin(path)) openPlugin(path)
  else await visitMiniProgram(path, program || wxghid)
}

const isPlugin = (path: string) => /^plugin(-private)?:/.test(path)

/** Plugins run in the platform's own program, all else that a link names is a page of the app. */
export function openPlugin(path: string): void {
  if (isPlugin(path)) void visitMiniProgram(path)
  else follow(path)
}

/** The web page of an activity. */
export async function readActivity(actid: string, about: Pick<Offer, 'title' | 'picture'>): Promise<void> {
  const activity = await findActivity(actid)
  if (activity?.url) read(activity.url, about)
  else if (activity) sayOver(activity)
}

export function openJumpItem(item: JumpItem): void {
  const { BType, actid, weburl, plugin, wxpath, wxghid, act_name, act_logo } = item
  const links: Record<number, string | undefined> = {
    ...{ 1: actid, 2: weburl, 3: actid, 4: plugin, 5: wxpath, 6: actid },
    7: plugin ?? weburl,
  }
  openOffer({
    kind: BType,
    link: links[BType] ?? '',
    program: BType === 7 && weburl && typeof plugin !== 'string' ? undefined : wxghid,
    title: act_name,
    picture: act_logo,
  })
}

export function openBestSeller(entry: MenuEntry): void {
  const { Title, Thumb, Detail } = entry
  const kind = Number(entry.Color)
  const link = entry.Link ?? ''
  if (Detail && !kind && !link) follow(Detail)
  else if (kind === 8) void chooseOffer(link, Title)
  else openOffer({ kind, link, program: Detail ?? '', title: Title, picture: Thumb })
}

/** The offers of one list. */
export async function findOffers(
  cid: string | number,
  asked: object = {},
  options: PostOptions = {},
): Promise<JumpItem[] | undefined> {
  const request = { cid, BType: 1, ...asked }
  type OffersReply = Reply & { CatInfo?: JumpItem[] }
  const reply = await postUrl<OffersReply>('Public/UserInfo/GetCatListInfo', request, options)
  return isLost(reply) ? undefined : (reply.CatInfo ?? [])
}

async function chooseOffer(cid: string, title: string) {
  const who = { UserId: session.user.Id, ExtensionCode: session.account.ExtensionCode }
  const offers = await findOffers(cid, who, { loading: '正在打开' })
  if (!offers) return showNone('网络不给力，请稍后重试')
  if (!offers.length) return sayOver()
  const names = offers.map(({ act_name }) => act_name)
  const place = await choose(names, title)
  if (place !== undefined) openJumpItem(offers[place]!)
}
