// What lives only while the app runs. Pages leave values here for a tab that they switch to.
import { reactive } from 'vue'
import { PendingTask } from '@/api/pendingTask'
import type { Place } from '@/phone/location'

/** The centre that the subsidy tab shows. */
export const Centre = { startUp: 0, merchant: 1 } as const
export type Centre = (typeof Centre)[keyof typeof Centre]

interface GlobalData {
  /** The merchant that the user acts under; see `defaultMerchId`. */
  merchid: number
  /** Who brought the user here; 0 nobody. */
  shareid: number
  /** The home tab's category to show; 1 leaves it as it is. */
  homeCategory: number
  /** The local-life tab's category to show. */
  storeCategory: number
  /** Around which stores are listed: where the device is, or the place or city that the user picked. */
  place: (Place & { picked?: 'place' | 'city' }) | undefined
  /** Other goods, texts and permission steps. */
  isIOS: boolean
  /** The app that shows this one: "wxwork" inside WeChat Work. */
  hostName: string
  /** When the last reward was credited, the last video watched, the last clock-in done in the mini program. */
  lastReward: number
  lastVideo: number
  lastClockIn: number
  /** The reward task that waits for the subsidy tab; see `linkedTask` for the offer. */
  pendingTask: PendingTask | 'clockInOffer'
  /** The centre that the subsidy tab shows. */
  centre: Centre
  /** The `Id` of the package that the consumer-merchant tab is to show; 0 for none. */
  shownPackage: number
  /** Of the feed-video watch. */
  feedSecondsLeft: number
  /** Eggs in the basket, shared by all farm pages. */
  eggnum: number
  /** By their place in the device store: the attempts that succeeded, as JSON text. See `useAttempt`. */
  succeeded: Map<string, string>
}

const fresh = (): GlobalData => ({
  merchid: 0,
  shareid: 0,
  homeCategory: 1,
  storeCategory: 0,
  place: undefined,
  isIOS: false,
  hostName: '',
  lastReward: 0,
  lastVideo: Date.now(),
  lastClockIn: Date.now(),
  pendingTask: PendingTask.none,
  centre: Centre.startUp,
  shownPackage: 0,
  feedSecondsLeft: 600,
  eggnum: 0,
  succeeded: new Map(),
})

export const globalData = reactive(fresh())
export const resetGlobalData = () => Object.assign(globalData, fresh())
