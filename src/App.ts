// The app object: who brought the user here, for which merchant, and what a start or a return opens.
import { countUnread } from './flows/unread'
import { painted } from './framework/frame'
import { openPage } from './framework/navigation'
import { readAddress } from './framework/address'
import { readStore, writeStore } from './framework/store'
import { readLaunch, type Launch, type Source } from './launch'
import { takeLink } from './phone/apps'
import { signInChat } from './phone/chat'
import { readClipboard, readDevice } from './phone/device'
import { isInviteCode, referrerId } from './rules/member'
import { config } from './utils/config'
import { globalData } from './utils/globalData'
import { startPush } from './utils/push'
import { session } from './utils/session'

/** Referrer and merchant of the signed-in user for this run. */
function settleSource({ shareid, merchid }: Source) {
  const { user } = session
  const referrer = referrerId(shareid)
  // Nobody refers himself: then the one who was noted before stays.
  const stays = shareid === undefined || referrer === user.Id
  globalData.shareid = stays ? referrerId(readStore<string | number>('shareid')) : referrer
  writeStore('shareid', globalData.shareid)

  const merchant = Number(merchid)
  if (merchant > 0) {
    writeStore('MerchId', merchant)
    globalData.merchid = merchant
  } else {
    globalData.merchid = user.IsBusiness ? user.Id : 3
  }
}

async function readPhone() {
  const device = await readDevice()
  globalData.platform = device.system
  globalData.isIpx = device.system === 'ios'
  globalData.hostName = device.hostName
}

/** What a signed-in user needs, at launch and after each sign-in. */
export function startSession(launch: Launch = { path: '', query: {} }) {
  settleSource(readLaunch(launch))
  void painted().then(startNotices)
}

function startNotices() {
  if (!session.signedIn) return
  const record = readStore<string>(config.ImToken)
  if (record) {
    const { NickName, Avatar } = session.user
    void signInChat(record, { nickname: NickName, avatar: Avatar }).then(countUnread)
  }
  void startPush(session.user)
}

export function launchApp(launch: Launch) {
  if (launch.query.idx !== undefined) globalData.idx = Number(launch.query.idx) === 0 ? 0 : 1
  writeStore(config.System, '1')
  void readPhone()
  if (session.signedIn) startSession(launch)
  void appShown()
}

/** The pages that a `yoshop://` link can open, with the keys that it hands over. */
const linked = {
  'pagesOrder/goods/goods': ['id'],
  'pagesMember/news/index': ['newsid', 'type'],
  'pagesKuaidi/index/index': ['type'],
  'pagesChat/join/join': ['type', 'data'],
} as const

/** The app came to the front, perhaps by a link of its own scheme. */
export async function appShown() {
  const link = takeLink()
  if (!link.includes('yoshop://')) return
  const { query } = readAddress(link)
  for (const [route, keys] of Object.entries(linked) as [keyof typeof linked, readonly string[]][]) {
    if (!link.includes(route)) continue
    openPage(route, Object.fromEntries(keys.map((key) => [key, query[key]])))
    break
  }
  takeReferrer(await readClipboard())
}

/** An invitation code or a download link that the user copied names who brought him. */
function takeReferrer(copied: string) {
  const code = isInviteCode(copied.trim()) ? copied : undefined
  const sid = copied.includes('pagesCell/index/down') ? readAddress(copied).query.sid : undefined
  const referrer = referrerId(code ?? sid)
  if (!referrer || referrer === session.user.Id) return
  writeStore('shareid', referrer)
  globalData.shareid = referrer
}
