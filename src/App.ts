// The app object: who brought the user here, for which merchant, and what a start or a return opens.
import { setReferrer, startSession, startVisit } from '@/components/account/startSession'
import { openPage } from './framework/navigation'
import { readAddress } from './framework/address'
import type { LinkKey } from './framework/query'
import type { Route } from './framework/routes'
import { writeStore } from './framework/store'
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

export function launchApp(launch: Launch) {
  if (launch.query.idx !== undefined) globalData.homeCategory = Number(launch.query.idx) === 0 ? 0 : 1
  writeStore(config.System, '1')
  void readPhone()
  if (session.signedIn) startSession(readLaunch(launch))
  else startVisit(readLaunch(launch))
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
