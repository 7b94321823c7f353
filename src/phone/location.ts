// Where the phone is, and places on the map.
import { toGcj02 } from './coordinates'
import { placeAt, placesBy } from './places'
import { instantService, service, showView } from './standIn'

export interface Point {
  latitude: number
  longitude: number
}

export interface Place extends Point {
  name: string
  address: string
  province: string
  city: string
  district: string
  /** With the house number. */
  street: string
}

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

/** The device's own position, with the address of the nearest known place. */
export const findPosition = service(
  'findPosition',
  async (system: 'gcj02' | 'wgs84' = 'gcj02'): Promise<Place | undefined> => {
    const found = await devicePosition()
    if (!found) return undefined
    const onMap = toGcj02(found)
    return system === 'gcj02' ? placeAt(onMap) : { ...placeAt(onMap), ...found }
  },
  undefined,
)

/** `categories` narrows the map service's suggestions, for instance "生活服务,娱乐休闲". */
export const choosePlace = service(
  'choosePlace',
  (start?: Point, _categories?: string): Promise<Place | undefined> =>
    showView(() => import('./sheets/PlacePicker.vue'), { start }),
  undefined,
)

export const placesAround = service(
  'placesAround',
  async (keyword: string, centre?: Point): Promise<MapPlace[]> =>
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
    })),
  [],
)

export const openMap = instantService((place: Point & { name: string; address: string }): void => {
  void showView(() => import('./sheets/MapSheet.vue'), { place })
})
