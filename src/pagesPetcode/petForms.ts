// What the pet record and the lost-pet notice share: photos, days and places.
import type { PetPhoto } from '@/api/codes'
import { pickAddress } from '@/components/codes/actions'
import { pickDay } from '@/components/dialogs'
import { locate } from '@/components/device/place'
import { day } from '@/rules/dates'
import { readList } from '@/rules/goodsTexts'

export const photosText = (urls: string[]) => JSON.stringify(urls.map((iurl): PetPhoto => ({ iurl })))

export const readPhotos = (imgs: string | undefined) =>
  readList<PetPhoto | null>(imgs).flatMap((photo) => photo?.iurl || [])

export const noRegion = { Province: '', City: '', Area: '' }

/** A day up to today, which is also where the wheels start. */
export const pickPastDay = (title: string, start: string) =>
  pickDay({ title, start: start || day(Date.now()), from: new Date(1990, 0, 1) })

/** A place from the map, which opens at the device's position; `undefined` when the user cancels. */
export async function setAddres() {
  const place = await pickAddress(await locate('为了在地图上选择地址，请允许获取位置信息', { tapped: true }))
  return (
    place && {
      address: place.address,
      region: { Province: place.province, City: place.city, Area: place.district },
    }
  )
}
