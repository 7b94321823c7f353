// Notices: registering the device for them, what they play, and the page that they open.
import { follow, getQuery } from '@/framework/navigation'
import type { Route } from '@/framework/routes'
import { isSwitchOn, readStore, writeStore } from '@/framework/store'
import { writeQuery } from '@/framework/address'
import { readDevice } from '@/phone/device'
import { clearNotices, showNotice, startNotices, turnNotices, type Notice } from '@/phone/notices'
import { openSettings, permissionState } from '@/phone/permission'
import { playSound } from '@/phone/sound'
import { postUrl } from './httpClient'
import type { UserInfo } from './records'
import { speakAmount, type CreditKind } from './voice'

const clientKey = 'unipush_id'

const cues: Record<string, string> = {
  您有新的订单: '/static/cell/neworder.mp3',
  扫码付款取消: '/static/sound/quxiaofk.mp3',
  订单付款取消: '/static/sound/quxiaofk.mp3',
}
const credits: [title: string, kind: CreditKind][] = [
  ['绿色积分到账', 2],
  ['创业补贴到账', 3],
  ['消费补贴到账', 4],
]

export interface NoticeSound {
  clip?: string
  amount?: number
  kind?: CreditKind
}

/** What a notice sounds like: by its title, else its amount. */
export function soundOf(title = '', price?: number | string): NoticeSound {
  if (cues[title]) return { clip: cues[title] }
  const credit = credits.find(([text]) => title.includes(text))
  if (credit) return { amount: Number(price ?? NaN), kind: credit[1] }
  if (title.includes('新顾客')) return { clip: '/static/cell/newguke.mp3' }
  return Number(price) > 0 ? { amount: Number(price), kind: 1 } : {}
}

function play({ clip, amount, kind }: NoticeSound) {
  if (clip) void playSound(clip)
  else if (amount !== undefined) void speakAmount(amount, kind)
}

/** Opens the page of a notice the way its code says. */
export function clickpath(session_id: string, page: string) {
  if (session_id === '100001') follow(page)
  else if (session_id === '100002') follow(page, 'replace')
  else if (session_id === '100003') follow(page, 'relaunch')
  else if (session_id === '100004') {
    // A tab takes no query: what the subsidy tab is to open waits in the store.
    const { butie, isad } = getQuery(page)
    if (Number(butie) > 0) {
      writeStore('butie', butie)
      writeStore('isad', isad ?? '0')
    }
    follow(page)
  }
  clearNotices()
}

/** Registers this device for the user's notices and handles what arrives. */
export async function startPush(user: UserInfo) {
  // The switch counts from here on; a change on the settings page waits for the next start.
  const audible = isSwitchOn('tuijian')

  function handle(notice: Notice, tapped: boolean) {
    const { title, payload } = notice
    if (audible) play(soundOf(title, payload.price))
    // The phone shows none by itself while the app runs.
    if (!tapped) showNotice({ icon: '/static/logo.png', ...notice })
    if (tapped || payload.isclock) setTimeout(() => clickpath(String(payload.session_id), payload.page), 1000)
  }

  const client = await startNotices(handle, user.Terminal === 5)
  if (client) writeStore(clientKey, client)
  const MobileToken = readStore<string>(clientKey)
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
export function notify(notice: {
  title: string
  content: string
  route: Route
  query?: Record<string, unknown>
  icon?: string
  /** How its page opens; "100001" puts it on top. */
  session_id?: string
}) {
  const { title, content, route, query = {}, icon = '/static/logo.png', session_id = '100001' } = notice
  showNotice({
    title,
    content,
    icon,
    payload: { session_id, page: `/${route}${writeQuery(query)}`, type: 'BenDi' },
  })
}

/** The switch that the mine tab and the settings page show. */
export const push = {
  isOn: async () => (await permissionState('notices')) === 1,
  /** `look`: the user sees the system's settings in any case, else only when they forbid notices. */
  async on({ look = false } = {}) {
    turnNotices(true)
    if (look || !(await push.isOn())) await openSettings('notices')
  },
  off: () => turnNotices(false),
}
