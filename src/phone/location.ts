// Where the phone is, and places on the map.
import { toGcj02 } from './coordinates'
import type { Place, Point } from './geography'
import { placeAt, placesBy } from './places'
import { notHere, instantService, service, showView } from './standIn'

export type { Place, Point }

/** A place with the fields of the map service. */
export interface MapPlace {
  id: string
  /** "lng,lat" */
  location: string
  photos: { url: string }[]
  name: string
  pname: string
  cityname: string
  adname: string
  address: string
  tel: string
}

/** A marker of `MapView.vue`; the map emits the `id` of a tapped one. */
export interface Marker extends Point {
  id: number
  name?: string
  chosen?: boolean
}

function devicePosition(): Promise<Point | undefined> {
  return new Promise((resolve) => {
    if (!navigator.geolocation) return resolve(undefined)
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
      () => resolve(undefined),
      { timeout: 10_000, maximumAge: 60_000 },
    )
  })
}

const noAddress = { name: '', address: '', province: '', city: '', district: '', street: '' }

/** The device's own position; beside the local backend, with the address of the nearest known place. */
export const findPosition = service(
  'findPosition',
  async (system: 'gcj02' | 'wgs84' = 'gcj02'): Promise<Place | undefined> => {
    const found = await devicePosition()
    if (!found) return undefined
    const onMap = toGcj02(found)
    return { ...(__LOCAL__ ? placeAt(onMap) : noAddress), ...(system === 'gcj02' ? onMap : found) }
  },
  undefined,
)

/** `categories` narrows the map service's suggestions, for instance "生活服务,娱乐休闲". */
export const choosePlace = service(
  'choosePlace',
  __LOCAL__
    ? (start?: Point, _categories?: string): Promise<Place | undefined> =>
        showView(() => import('./sheets/PlacePicker.vue'), { start }, { answer: undefined })
    : notHere('地图选点', undefined),
  undefined,
)

export const placesAround = service(
  'placesAround',
  __LOCAL__
    ? async (keyword: string, centre?: Point): Promise<MapPlace[]> =>
        placesBy(centre, keyword).map((place) => ({
          id: place.id,
          location: `${place.longitude},${place.latitude}`,
          photos: [],
          name: place.name,
          pname: place.province,
          cityname: place.city,
          adname: place.district,
          address: place.address,
          tel: place.tel,
        }))
    : notHere<MapPlace[]>('搜索周边', []),
  [],
)

export const openMap = instantService((place: Point & { name: string; address: string }): void => {
  if (__LOCAL__) void showView(() => import('./sheets/MapSheet.vue'), { place }, { answer: undefined })
  else void notHere('地图导航', undefined)()
})
