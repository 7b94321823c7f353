// An address with its region: from the map where there is one, by hand otherwise.
import { openDialog } from '@/framework/ask'
import { choosePlace, type Place, type Point } from '@/phone/location'

/** A typed one may be without a position. */
export type Address = Omit<Place, keyof Point> & Partial<Point>

/** The address without its region, if it begins with the whole of it: "无锡市民中心" is a house in 无锡市. */
export function streetOf({ province = '', city = '', district = '', address = '' }: Partial<Address>) {
  const text = address.trim()
  const region = [province + city, city, province]
    .map((above) => above + district)
    .find((whole) => text.startsWith(whole))
  return region && city && district ? text.slice(region.length).trim() : text
}

const addressForm = () => import('./AddressForm.vue')

/** `here` is the device's position, `start` what the form holds so far; `undefined` when the user cancels. */
export async function askAddress(
  here: Point | undefined,
  start: Partial<Address> = {},
  categories = '生活服务,娱乐休闲',
): Promise<Address | undefined> {
  const { latitude, longitude } = start
  const centre = latitude && longitude ? { latitude, longitude } : here
  const hasMap = !choosePlace.missing
  if (hasMap && centre) return choosePlace(centre, categories)
  const answer = await openDialog(addressForm, { start, here, hasMap })
  return answer === 'map' ? choosePlace(undefined, categories) : answer
}
