// The app object: who brought the user here, for which merchant, and what a start or a return opens.
import { watch } from 'vue'
import { startSession, startVisit, takeSource } from '@/components/account/startSession'
import { fetchCode } from './framework/ask'
import { readTabStore, writeStore, writeTabStore } from './framework/store'
import { readLaunch, type Launch } from './launch'
import { takeLink } from './phone/apps'
import { readDevice } from './phone/device'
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
  writeStore(config.System, '1') // the app's platform code, for other readers of the device store
  void readPhone()
  const source = isReload ? {} : readLaunch(launch)
  if (session.signedIn) startSession(source)
  else startVisit(source)
  if (isReload) globalData.merchid = Number(readTabStore(merchantKey())) || globalData.merchid
  void appShown()
}

/** A link that is typed or opened in a tab where the app runs already. */
export const linkOpened = (link: Launch) => takeSource(readLaunch(link))

/** The app came to the front, perhaps by a link of its own scheme. */
export async function appShown() {
  const link = takeLink()
  if (!link.includes('yoshop://')) return
  const { openOwnLink } = await fetchCode(() => import('./ownLink'))
  await openOwnLink(link)
}
