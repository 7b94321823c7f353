// What lives only while the app runs. Pages leave values here for a tab that they switch to.
import { reactive } from 'vue'
import type { Place } from '@/phone/location'

interface GlobalData {
  /** The merchant that the user acts under; 3 is the platform's own shop. */
  merchid: number
  /** Who brought the user here; 0 nobody. */
  shareid: number
  /** The home tab's category to show; 1 leaves it as it is. */
  idx: number
  /** The local-life tab's category to show. */
  sidx: number
  /** Around which stores are listed: where the device is, or what the user picked on the map. */
  place: (Place & { picked: boolean }) | undefined
  /** The number by which WeChat says how a program was opened; the app has none. */
  scene: number
  /** iOS: other goods, texts and permission steps. */
  isIpx: boolean
  hostName: string
  /** Times of the last advertisements and clock-ins. */
  timer: number
  timer1: number
  timer2: number
  timer3: number
  /** The reward task that waits for the subsidy tab. */
  isad: number
  /** The centre that the subsidy tab shows: 0 start-up, 1 merchant. */
  type: number
  /** The `Id` of the package that the consumer-merchant tab is to show; 0 for none. */
  AType: number
  /** Seconds left of the 600-second feed-video watch. */
  tvideo: number
  /** Eggs in the basket, shared by all farm pages. */
  eggnum: number
}

const fresh = (): GlobalData => ({
  merchid: 0,
  shareid: 0,
  idx: 1,
  sidx: 0,
  place: undefined,
  scene: 0,
  isIpx: false,
  hostName: '',
  timer: 0,
  timer1: Date.now(),
  timer2: Date.now(),
  timer3: 0,
  isad: 0,
  type: 0,
  AType: 0,
  tvideo: 600,
  eggnum: 0,
})

export const globalData = reactive(fresh())
export const resetGlobalData = () => Object.assign(globalData, fresh())
