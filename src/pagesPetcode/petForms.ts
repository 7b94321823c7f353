// What the pet record and the lost-pet notice share: photos, days and places.
import type { PetPhoto } from '@/api/codes'
import { pickDay } from '@/components/dialogs'
import { locate } from '@/components/device/place'
import { askAddress } from '@/components/forms/askAddress'
import { day } from '@/rules/dates'
import { readList } from '@/rules/json'
import { serverNow } from '@/utils/httpClient'

export const photosText = (urls: string[]) => JSON.stringify(urls.map((iurl): PetPhoto => ({ iurl })))

export const readPhotos = (imgs: string | undefined) =>
  readList<PetPhoto>(imgs).flatMap(({ iurl }) => iurl || [])

export const noRegion = { Province: '', City: '', Area: '' }

/** A day up to today, which is also where the wheels start. */
export const pickPastDay = (title: string, start: string) =>
  pickDay({ title, start: start || day(serverNow()), from: '1990-01-01' })

/** `undefined` when the user cancels. */
export async function askPetPlace({ address, region }: { address: string; region: typeof noRegion }) {
  const place = await askAddress(await locate('为了在地图上选择地址，请允许获取位置信息', { tapped: true }), {
    address,
    province: region.Province,
    city: region.City,
    district: region.Area,
  })
  return (
    place && {
      address: place.address,
      region: { Province: place.province, City: place.city, Area: place.district },
    }
  )
}
