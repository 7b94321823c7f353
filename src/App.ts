// The app object: who brought the user here, for which merchant, and what a start or a return opens.
import { watch } from 'vue'
import { setReferrer, startSession, startVisit } from '@/components/account/startSession'
import { openPage } from './framework/navigation'
import { readAddress } from './framework/address'
import type { LinkKey } from './framework/query'
import type { Route } from './framework/routes'
import { readTabStore, writeStore, writeTabStore } from './framework/store'
import { readLaunch, type Launch } from './launch'
import { takeLink } from './phone/apps'
import { readClipboard, readDevice } from './phone/device'
import { isInviteCode, referrerId } from './rules/member'
import { config } from './utils/config'
import { globalData } from './utils/globalData'
import { session } from './utils/session'

async function readPhone() {
  const device = await readDevice()
  globalData.isIOS = device.system === 'ios'
  globalData.hostName = device.hostName
}

/** Each tab of a browser has its own; another user of it starts without. */
const merchantKey = () => `merchid-${session.user.Id}`
watch(
  () => globalData.merchid,
  (merchid) => merchid && writeTabStore(merchantKey(), String(merchid)),
)

/** A reload of one of the app's own pages is no launch: who brought the user here, and for which merchant, stays. */
export function launchApp(launch: Launch, isReload = false) {
  if (launch.query.idx !== undefined) globalData.homeCategory = Number(launch.query.idx) === 0 ? 0 : 1
  writeStore(config.System, '1')
  void readPhone()
  const source = isReload ? {} : readLaunch(launch)
  if (session.signedIn) startSession(source)
  else startVisit(source)
  if (isReload) globalData.merchid = Number(readTabStore(merchantKey())) || globalData.merchid
  void appShown()
}

/** The pages that a `yoshop://` link can open, with the keys that it hands over. */
const linked: { [R in Route]: [route: R, keys: LinkKey<R>[]] }[Route][] = [
  ['pagesOrder/goods/goods', ['id']],
  ['pagesMember/news/index', ['newsid', 'type']],
  ['pagesKuaidi/index/index', ['type']],
  ['pagesChat/join/join', ['type', 'data']],
]

/** The app came to the front, perhaps by a link of its own scheme. */
export async function appShown() {
  const link = takeLink()
  if (!link.includes('yoshop://')) return
  const { query } = readAddress(link)
  for (const [route, keys] of linked) {
    if (!link.includes(route)) continue
    openPage(route, Object.fromEntries(keys.map((key) => [key, query[key]])))
    break
  }
  takeReferrer(await readClipboard())
}

/** An invitation code or a download link that the user copied names the referrer. */
function takeReferrer(copied: string) {
  const code = isInviteCode(copied.trim()) ? copied : undefined
  const sid = copied.includes('pagesCell/index/down') ? readAddress(copied).query.sid : undefined
  const referrer = referrerId(code ?? sid)
  if (referrer && referrer !== session.user.Id) setReferrer(referrer)
}
