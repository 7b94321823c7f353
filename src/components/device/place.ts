// Where the user is: the device's position with its address, or a place from the map.
import { reactive, watch } from 'vue'
import { openPage } from '@/framework/navigation'
import { after } from '@/framework/page'
import { top } from '@/framework/stack'
import { choosePlace, findPosition, type Place, type Point } from '@/phone/location'
import { globalData } from '@/utils/globalData'
import { allowed } from './permission'
import { cityNear, keepCity, keptCity, mayBeIn, placeOf } from './storeCity'

/** `undefined` without permission or position. `why` is the reason shown with the permission request. */
export const locate = async (why: string, asked?: { tapped: boolean }): Promise<Place | undefined> =>
  (await allowed('location', why, asked)) ? findPosition() : undefined

// -- the location that all store lists are centred on

/** The default until the user's location, or at least a city, is known. */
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

export const storesAround = (): Place => globalData.place ?? keptCity() ?? homeTown

/** About fifty metres, in degrees: a smaller move does not reload the lists. */
const step = 0.0005

const isNear = (a: Point, b: Point) =>
  Math.abs(a.latitude - b.latitude) + Math.abs(a.longitude - b.longitude) < step

/** Centres the store lists on the device. Returns false, and changes nothing, when it can't be located. */
export async function lookAroundDevice(why: string): Promise<boolean> {
  const page = top.value
  const found = await locate(why)
  const held = globalData.place
  if (found && !(held && !held.picked && isNear(found, held))) {
    // A browser knows the point, not its city.
    const known = found.city ? found : (cityNear(found) ?? (held && mayBeIn(found, held) ? held : undefined))
    globalData.place = { ...found, province: known?.province ?? '', city: known?.city ?? '' }
    if (!known && top.value === page) askCity()
  }
  return !!found
}

/** Asks for the city of a position that came without one; who doesn't choose isn't asked again. */
export function askCity() {
  if (globalData.place) keepCity(globalData.place)
  openPage('pages/city/index', { stores: 'position' })
}

/** The city that the user chose: that of his `position`, or the `centre` of the store lists. */
export async function takeCity(name: string, use: string) {
  const city = await placeOf(name)
  const here = use === 'position' && globalData.place
  globalData.place = here ? { ...here, province: city.province, city: name } : { ...city, picked: 'city' }
  keepCity(globalData.place)
}

/** The user asked for the position in place of the city that he had chosen. */
export function takePosition(here: Place) {
  globalData.place = { ...here, picked: 'place' }
  keepCity(here)
}

/** Milliseconds to wait for the position before listing the stores around the last known one. */
const patience = 1500

/**
 * Locates the device each time a store list is shown. The list may load once `ready` is true;
 * `lost` is true when locating failed.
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

/** Centres the store lists on a city that the user picks. */
export const lookInCity = () => openPage('pages/city/index', { stores: 'centre' })

/** Centres the store lists on a place that the user picks on the map, or else on a city. */
export async function lookElsewhere(): Promise<void> {
  if (choosePlace.missing) return lookInCity()
  const place = await choosePlace(storesAround())
  if (place) globalData.place = { ...place, picked: 'place' }
}
