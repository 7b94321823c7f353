// Adding a place of the map to the store directory, as a store that no merchant has claimed yet.
import type { Takes } from '@/api'
import { platformId } from '@/api/knownMerchants'
import { ask } from '@/framework/ask'
import type { MapPlace } from '@/phone/location'
import { session } from '@/utils/session'

export interface FoundPlace extends Pick<
  MapPlace,
  'name' | 'pname' | 'cityname' | 'adname' | 'address' | 'tel'
> {
  /** The map service's id. */
  poisid: string
  latitude: string
  longitude: string
  StoreLogo: string
  /** All photos. */
  DesctImg: string[]
}

/** The map service sends an empty list for a text that a place doesn't have. */
const textOf = (value: unknown) => (typeof value === 'string' ? value : '')

export function readPlace({ id, location, photos, ...place }: MapPlace): FoundPlace {
  const [longitude = '', latitude = ''] = location.split(',')
  const DesctImg = photos.map(({ url }) => url)
  const [address, tel] = [textOf(place.address), textOf(place.tel)]
  return { ...place, address, tel, poisid: id, latitude, longitude, StoreLogo: DesctImg[0] ?? '', DesctImg }
}

export const newStoreRecord = (
  place: FoundPlace,
  { MainCategoryId = '', CategoryId = '' } = {},
): Takes<'StoreInfo/AddShopStore'> => ({
  DailiId: session.user.Id,
  PoisId: place.poisid,
  StoreName: place.name,
  StoreLogo: place.StoreLogo,
  DesctImg: JSON.stringify(place.DesctImg),
  Lat: place.latitude,
  Lng: place.longitude,
  StoreProvince: place.pname,
  StoreCity: place.cityname,
  StoreArea: place.adname,
  Address: place.address,
  Tel: place.tel.split(';')[0] ?? '',
  MainCategoryId,
  CategoryId,
  MerchId: platformId,
})

const congratulate = (text: string) => ask(text, { title: '成功添加门店', ok: '继续添加' })

export const showAdded = (name: string) =>
  congratulate(
    `门店${name}添加成功，商家凭营业执照认领入驻，为感谢大家支持商家免费入驻体验，免费使用WIFI等功能`,
  )

export const showAllAdded = (count: number) =>
  congratulate(
    `${count}个门店成功添加，商家凭营业执照认领入驻，商家凭营业执照申请入驻，免费体验使用WIFI等商家功能，以上商家经营奖励5-10%收益归您哦`,
  )
