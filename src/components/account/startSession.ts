// What a launch or a sign-in sets up: the referrer, the merchant, chat and push notices.
import { defaultMerchId } from '@/api/knownMerchants'
import { afterOpening, nextTurn } from '@/framework/frame'
import { homeRoute } from '@/framework/routes'
import { top } from '@/framework/stack'
import { readTabStore, writeStore, writeTabStore } from '@/framework/store'
import { referrerId } from '@/rules/inviteCode'
import { globalData } from '@/utils/globalData'
import { setReferrer, storedReferrer } from '@/utils/referrer'
import { session } from '@/utils/session'

/** Who brought the user here, and for which merchant. */
export interface Source {
  /** An Id or an invitation code, "0" for nobody; absent when the stored referrer is to stay. */
  shareid?: string
  merchid?: string
}

/** Set when the latest launch, or a link since then, has brought the referrer. */
const broughtKey = 'referrerIsNew'

function noteLaunch({ shareid }: Source) {
  if (shareid !== undefined) writeTabStore(broughtKey, referrerId(shareid) ? '1' : '')
}

/** A visitor's referrer is kept for the sign-in, also over a reload or a later launch without one. */
export function startVisit(source: Source) {
  noteLaunch(source)
  setReferrer(referrerId(source.shareid) || storedReferrer())
}

/** Whether the referrer is kept from an earlier launch: he has not brought the user today. */
export const isReferrerOld = () => !readTabStore(broughtKey)

function setMerchant(Id: number) {
  writeStore('MerchId', Id)
  globalData.merchid = Id
}

/** For a link that is opened while the app runs: what it names counts, all else stays. */
export function takeSource(source: Source) {
  const referrer = referrerId(source.shareid)
  if (referrer && referrer !== session.user.Id) {
    noteLaunch(source)
    setReferrer(referrer)
  }
  if (Number(source.merchid) > 0) setMerchant(Number(source.merchid))
}

/** For a signed-in user, at launch and after each sign-in. */
export function startSession(source: Source = {}) {
  const { shareid, merchid } = source
  const { Id, IsBusiness } = session.user
  noteLaunch(source)
  // Users can't refer themselves: their own link leaves the stored referrer in place.
  const referrers = shareid === undefined ? [storedReferrer()] : [referrerId(shareid), storedReferrer()]
  setReferrer(referrers.find((referrer) => referrer !== Id) ?? 0)

  if (Number(merchid) > 0) setMerchant(Number(merchid))
  else globalData.merchid = IsBusiness ? Id : defaultMerchId
  void startBehind(++starts)
}

/** Counts the launches and sign-ins: only the latest goes on. */
let starts = 0

async function startBehind(mine: number) {
  // Chat pages need it at once.
  await (top.value?.route === homeRoute ? afterOpening() : nextTurn())
  const isWanted = () => mine === starts && session.signedIn
  if (!isWanted()) return
  const { startServices } = await import('./services')
  if (isWanted()) await startServices(isWanted)
}
