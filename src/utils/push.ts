// Notices: registering the device for them, what they play, and the page that they open.
import { follow, followMenu, getQuery } from '@/framework/navigation'
import type { QueryOf } from '@/framework/query'
import type { Route } from '@/framework/routes'
import { top } from '@/framework/stack'
import { isSwitchOn, readStore, writeStore } from '@/framework/store'
import { writeQuery } from '@/framework/address'
import { readDevice } from '@/phone/device'
import { clearNotices, showNotice, startNotices, turnNotices, type Notice } from '@/phone/notices'
import { openSettings, permissionState } from '@/phone/permission'
import { playSound } from '@/phone/sound'
import { postUrl } from './httpClient'
import { isOwn, showOwnNotice } from './ownNotices'
import type { UserInfo } from '@/api/account'
import { CreditKind, speakAmount } from './voice'

const clientKey = 'unipush_id'

const cues: Record<string, string> = {
  您有新的订单: '/static/cell/neworder.mp3',
  扫码付款取消: '/static/sound/quxiaofk.mp3',
  订单付款取消: '/static/sound/quxiaofk.mp3',
}
const credits: [title: string, kind: CreditKind][] = [
  ['绿色积分到账', CreditKind.greenPoints],
  ['创业补贴到账', CreditKind.startUpSubsidy],
  ['消费补贴到账', CreditKind.consumptionSubsidy],
]

interface NoticeSound {
  clip?: string
  amount?: number
  kind?: CreditKind
}

/** What a notice sounds like: by the `title` of its payload, else by its amount. */
function soundOf(title: string, price?: number | string): NoticeSound {
  if (cues[title]) return { clip: cues[title] }
  const credit = credits.find(([text]) => title.includes(text))
  if (credit) return { amount: Number(price ?? NaN), kind: credit[1] }
  if (title.includes('新顾客')) return { clip: '/static/cell/newguke.mp3' }
  return Number(price) > 0 ? { amount: Number(price), kind: CreditKind.money } : {}
}

function play({ clip, amount, kind }: NoticeSound) {
  if (clip) void playSound(clip)
  else if (amount !== undefined) void speakAmount(amount, kind)
}

/** A notice's `session_id`: how its page opens. */
export const NoticeOpens = { onTop: '100001', replacing: '100002', alone: '100003', asTab: '100004' } as const
export type NoticeOpens = (typeof NoticeOpens)[keyof typeof NoticeOpens]

/** Opens the page of a notice the way its code says. */
function openNoticePage(payload: Notice['payload']) {
  clearNotices()
  const { page } = payload
  if (!page) return
  const session_id = String(payload.session_id)
  const open = isOwn(payload) ? followMenu : follow
  if (session_id === NoticeOpens.onTop) open(page)
  else if (session_id === NoticeOpens.replacing) open(page, 'replace')
  else if (session_id === NoticeOpens.alone) open(page, 'relaunch')
  else if (session_id === NoticeOpens.asTab) {
    // A tab takes no query: what the subsidy tab is to open waits in the store.
    const { butie, isad } = getQuery(page)
    if (butie && Number(butie) > 0) {
      writeStore('butie', butie)
      writeStore('isad', isad ?? '0')
    }
    const front = top.value
    open(page)
    // A tab that is in front already reads it, too.
    if (front && top.value === front) for (const run of [...front.onShow]) run()
  }
}

/** Registers this device for the user's notices and handles what arrives. */
export async function startPush(user: UserInfo) {
  // The platform's switch for recommendations silences notices, too. Read once: a change counts from the next start.
  const audible = isSwitchOn('tuijian')

  function handle(notice: Notice, tapped: boolean) {
    const { payload } = notice
    if (audible) play(soundOf(payload.title ?? '', payload.price))
    // The phone shows none by itself while the app runs.
    if (!tapped) showNotice({ icon: '/static/logo.png', ...notice })
    if (tapped || payload.isclock) setTimeout(() => openNoticePage(payload), 1000)
  }

  const client = await startNotices(handle, user.Terminal === 5)
  if (client) writeStore(clientKey, client)
  const MobileToken = readStore(clientKey)
  if (!MobileToken) return
  const { brand, system, systemVersion, model } = await readDevice()
  await postUrl('Login/UserLoginCid', {
    LoginAuthId: user.Id,
    brand,
    osName: system,
    osVersion: systemVersion,
    MobileToken,
    MobileModel: model,
  })
}

/** A local notice about something that a page has just learned. */
export function notify<R extends Route>(notice: {
  title: string
  content: string
  route: R
  query?: NoInfer<QueryOf<R>>
  icon?: string
  session_id?: NoticeOpens
}) {
  const {
    title,
    content,
    route,
    query = {},
    icon = '/static/logo.png',
    session_id = NoticeOpens.onTop,
  } = notice
  const page = `/${route}${writeQuery(query)}`
  showOwnNotice({ title, content, icon, payload: { session_id, page, type: 'BenDi' } })
}

/** The switch that the mine tab and the settings page show. */
export const noticeSwitch = {
  /** Why no notice arrives here, if so. */
  missing: startNotices.missing,
  isOn: async () => !startNotices.missing && (await permissionState('notices')) === 1,
  /** Opens the system's settings if they forbid notices; with `look`, in any case. */
  async on({ look = false } = {}) {
    turnNotices(true)
    if (look || !(await noticeSwitch.isOn())) await openSettings('notices')
  },
  off: () => turnNotices(false),
}
