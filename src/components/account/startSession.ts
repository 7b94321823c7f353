// What a launch or a sign-in sets up: the referrer, the merchant, chat and push notices.
import { defaultMerchId } from '@/api/knownMerchants'
import { afterOpening, nextTurn } from '@/framework/frame'
import { homeRoute } from '@/framework/routes'
import { top } from '@/framework/stack'
import { readStore, writeStore } from '@/framework/store'
import { referrerId } from '@/rules/member'
import { globalData } from '@/utils/globalData'
import { session } from '@/utils/session'

/** Who brought the user here, and for which merchant. */
export interface Source {
  /** An Id or an invitation code, "0" for nobody; absent when the stored referrer is to stay. */
  shareid?: string
  merchid?: string
}

const storedReferrer = () => referrerId(readStore<string | number>('shareid'))

export function setReferrer(Id: number) {
  globalData.shareid = Id
  writeStore('shareid', Id)
}

/** A visitor's referrer is kept for the sign-in, also over a reload or a later launch without one. */
export const startVisit = ({ shareid }: Source) => setReferrer(referrerId(shareid) || storedReferrer())

/** For a signed-in user, at launch and after each sign-in. */
export function startSession({ shareid, merchid }: Source = {}) {
  const { Id, IsBusiness } = session.user
  // Users can't refer themselves: their own link leaves the stored referrer in place.
  const referrers = shareid === undefined ? [storedReferrer()] : [referrerId(shareid), storedReferrer()]
  setReferrer(referrers.find((referrer) => referrer !== Id) ?? 0)

  const merchant = Number(merchid)
  if (merchant > 0) {
    writeStore('MerchId', merchant)
    globalData.merchid = merchant
  } else {
    globalData.merchid = IsBusiness ? Id : defaultMerchId
  }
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
