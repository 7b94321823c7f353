// Offers of partners: mini programs, plugins and web pages that the server names.
import { choose } from '@/framework/ask'
import { follow, followMenu, openPage } from '@/framework/navigation'
import { top } from '@/framework/stack'
import { LinkKind, OfferListType, type JumpItem, type MenuEntry } from '@/api/home'
import {
  answerOf,
  networkLost,
  postUrl,
  problemText,
  type AnswerOf,
  type PostOptions,
  type Settled,
} from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { openMiniProgram } from '@/phone/weixin'
import { session } from '@/utils/session'
import { visitMiniProgram } from './miniProgram'

const myId = () => session.user.Id || ''

interface Offer {
  /** A `LinkKind`; any other opens nothing. */
  kind: number
  /** An activity id, an address or a path, depending on the kind. */
  link: string
  /** The partner's mini program. */
  program?: string
  title: string
  picture: string
}

const findActivity = (actid: string, options: PostOptions = { loading: '正在打开' }) =>
  postUrl('Rovozoz/haojingkelianjie', { actid, extend_id: session.user.Id }, options)

/** The toast for an activity without a target: why the server gave none, if it says so. */
const showEnded = (reply?: Settled) => showNone((reply?.failure && reply.Info) || '活动已经结束')

/** Only http(s) addresses are opened; any other gets a toast. */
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
export const withCode = (link: string) => link.replaceAll('001', session.account.ExtensionCode)

const kinds: Record<number, (offer: Offer) => unknown> = {
  [LinkKind.activity]: (offer) =>
    openMiniProgram.missing
      ? openActivity(offer)
      : visitMiniProgram(`/pages/index/index?actid=${offer.link}`),
  [LinkKind.webPage]: (offer) => read(offer.link + myId(), offer),
  [LinkKind.programActivity]: openActivity,
  [LinkKind.plugin]: ({ link }) => visitMiniProgram(`/pages/index/index?plunid=${link}${myId()}`),
  [LinkKind.program]: ({ link, program }) => visitMiniProgram(link + myId(), program),
  [LinkKind.webActivity]: (offer) => readActivity(offer.link, offer),
  [LinkKind.withCode]: (offer) =>
    offer.program ? visitMiniProgram(withCode(offer.link), offer.program) : read(withCode(offer.link), offer),
}

/** Where it opens a mini program, resolves with what that hands back. */
const openOffer = async (offer: Offer): Promise<unknown> => kinds[offer.kind]?.(offer)

/** Opens an activity in its partner's mini program, or in `program` when given; without programs, its web page. */
async function openActivity({ link, program, ...about }: Offer) {
  const activity = await findActivity(link)
  return activity && enter(activity, about, program)
}

/** The activity of a launch link. The page can be used meanwhile, and nothing opens over the next one. */
export async function openLinkedActivity(actid: string): Promise<void> {
  const page = top.value
  const activity = await findActivity(actid, {})
  if (top.value !== page) return
  if (activity) await enter(activity, { title: '', picture: '' })
  else showNone(networkLost)
}

async function enter(
  activity: Settled<AnswerOf<'Rovozoz/haojingkelianjie'>>,
  about: Pick<Offer, 'title' | 'picture'>,
  program?: string,
) {
  const { url, we_app_info } = answerOf(activity) ?? {}
  if (openMiniProgram.missing && url) return read(url, about)
  const { path, wxghid } = we_app_info ?? {}
  if (!path) return showEnded(activity)
  if (isPlugin(path)) openPlugin(path)
  else return visitMiniProgram(path, program || wxghid)
}

const isPlugin = (path: string) => /^plugin(-private)?:/.test(path)

/** A plugin page opens in the platform's mini program; any other path is a link to a page of the app. */
export function openPlugin(path: string): void {
  if (isPlugin(path)) void visitMiniProgram(path)
  else follow(path)
}

/** The web page of an activity. */
export async function readActivity(actid: string, about: Pick<Offer, 'title' | 'picture'>): Promise<void> {
  const activity = await findActivity(actid)
  const url = answerOf(activity)?.url
  if (url) read(url, about)
  else if (activity) showEnded(activity)
}

export function openJumpItem(item: JumpItem): Promise<unknown> {
  const { BType, actid, weburl, plugin, wxpath, wxghid, act_name, act_logo } = item
  const links: Record<number, string | undefined> = {
    [LinkKind.activity]: actid,
    [LinkKind.webPage]: weburl,
    [LinkKind.programActivity]: actid,
    [LinkKind.plugin]: plugin,
    [LinkKind.program]: wxpath,
    [LinkKind.webActivity]: actid,
    [LinkKind.withCode]: plugin ?? weburl,
  }
  return openOffer({
    kind: BType,
    link: links[BType] ?? '',
    program: BType === LinkKind.withCode && weburl && typeof plugin !== 'string' ? undefined : wxghid,
    title: act_name,
    picture: act_logo,
  })
}

export function openBestSeller(entry: MenuEntry): void {
  const { Title, Thumb, Detail } = entry
  const kind = Number(entry.Color)
  const link = entry.Link ?? ''
  if (Detail && !kind && !link) followMenu(Detail)
  else if (kind === LinkKind.offerList) void chooseOffer(link, Title)
  else void openOffer({ kind, link, program: Detail ?? '', title: Title, picture: Thumb })
}

/** The offers of one list; a text says why they can't be had. */
export async function findOffers(
  cid: string | number,
  who: { UserId?: number; ExtensionCode?: string } = {},
  options: PostOptions = {},
): Promise<JumpItem[] | string> {
  const request = { cid, BType: OfferListType.offers, ...who }
  const reply = await postUrl('Public/UserInfo/GetCatListInfo', request, options)
  const answer = answerOf(reply)
  return answer ? (answer.CatInfo ?? []) : problemText(reply)
}

async function chooseOffer(cid: string, title: string) {
  const who = { UserId: session.user.Id, ExtensionCode: session.account.ExtensionCode }
  const offers = await findOffers(cid, who, { loading: '正在打开', quiet: true })
  if (typeof offers === 'string') return showNone(offers)
  if (!offers.length) return showEnded()
  const names = offers.map(({ act_name }) => act_name)
  const index = await choose(names, title)
  if (index !== undefined) await openJumpItem(offers[index]!)
}
