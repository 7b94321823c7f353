// Where the user is: the device's position with its address, or a place from the map.
import { reactive, watch } from 'vue'
import { after } from '@/framework/page'
import { choosePlace, findPosition, type Place, type Point } from '@/phone/location'
import { globalData } from '@/utils/globalData'
import { allowed } from './permission'

/** Nothing when the user doesn't allow it, or it can't be had. `why` is what the user reads when asked. */
export const locate = async (why: string, asked?: { tapped: boolean }): Promise<Place | undefined> =>
  (await allowed('location', why, asked)) ? findPosition() : undefined

/** A place from the map; nothing when the user gives up. */
export const pickPlace = (start?: Point): Promise<Place | undefined> => choosePlace(start)

// -- the place around which all lists of stores look

/** The platform's home town, until the user's place is known. */
const homeTown: Place = {
  latitude: 31.562127,
  longitude: 120.266982,
  province: '江苏省',
  city: '无锡市',
  district: '滨湖区',
  street: '',
  address: '',
  name: '',
}

export const storesAround = (): Place => globalData.place ?? homeTown

/** Some fifty metres: a list doesn't start anew for less. */
const step = 0.0005

const isNear = (a: Point, b: Point) =>
  Math.abs(a.latitude - b.latitude) + Math.abs(a.longitude - b.longitude) < step

/** Looks for stores where the device is; false when that can't be told, then everything stays. */
export async function lookAroundDevice(why: string, asked?: { tapped: boolean }): Promise<boolean> {
  const found = await locate(why, asked)
  const held = globalData.place
  if (found && !(held && !held.picked && isNear(found, held))) {
    // A phone may know its point without the address.
    const { province, city, district } = found.city ? found : storesAround()
    globalData.place = { ...found, province, city, district, picked: false }
  }
  return !!found
}

/** Somebody who takes long to be located sees the stores of the last known place meanwhile. */
const patience = 1500

/**
 * Looks where the user is each time a list of stores comes into view. The list may load once `ready`;
 * `lost`: the place could not be told.
 */
export function useWhereabouts(why: string, shown: () => boolean = () => true) {
  const where = reactive({ ready: false, lost: false })
  watch(
    shown,
    async (isShown) => {
      if (!isShown) return
      const stopWaiting = after(patience, () => (where.ready = true))
      where.lost = !(await lookAroundDevice(why))
      stopWaiting()
      where.ready = true
    },
    { immediate: true },
  )
  return where
}

/** Looks for stores around a place that the user picks. */
export async function lookElsewhere(): Promise<void> {
  const place = await pickPlace(storesAround())
  if (place) globalData.place = { ...place, picked: true }
}
