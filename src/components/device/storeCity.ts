// The city whose stores are listed, asked where neither the phone nor a map tells it.
import { loadRegions } from '@/components/forms/regions'
import { readStore, writeStore } from '@/framework/store'
import type { StoreValue } from '@/framework/storeKeys'
import type { Place, Point } from '@/phone/location'

/** Where each province's capital lies: near enough to list a city's stores before those of other provinces. */
const capitals: Record<string, [longitude: number, latitude: number]> = {
  北京市: [116.41, 39.9],
  天津市: [117.2, 39.09],
  河北省: [114.51, 38.04],
  山西省: [112.55, 37.87],
  内蒙古自治区: [111.75, 40.84],
  辽宁省: [123.43, 41.81],
  吉林省: [125.32, 43.82],
  黑龙江省: [126.53, 45.8],
  上海市: [121.47, 31.23],
  江苏省: [118.8, 32.06],
  浙江省: [120.16, 30.27],
  安徽省: [117.23, 31.82],
  福建省: [119.3, 26.08],
  江西省: [115.86, 28.68],
  山东省: [117.12, 36.65],
  河南省: [113.63, 34.75],
  湖北省: [114.31, 30.59],
  湖南省: [112.94, 28.23],
  广东省: [113.26, 23.13],
  广西壮族自治区: [108.37, 22.82],
  海南省: [110.35, 20.02],
  重庆市: [106.55, 29.56],
  四川省: [104.07, 30.57],
  贵州省: [106.71, 26.58],
  云南省: [102.83, 24.88],
  西藏自治区: [91.14, 29.65],
  陕西省: [108.94, 34.34],
  甘肃省: [103.83, 36.06],
  青海省: [101.78, 36.62],
  宁夏回族自治区: [106.23, 38.49],
  新疆维吾尔自治区: [87.62, 43.83],
  台湾省: [121.56, 25.04],
  香港特别行政区: [114.17, 22.32],
  澳门特别行政区: [113.54, 22.19],
}

export async function placeOf(city: string): Promise<Place> {
  const province =
    (await loadRegions())?.find(
      ({ name, cityList = [] }) =>
        name === city ||
        cityList.some((one) => [one, ...(one.areaList ?? [])].some((row) => row.name === city)),
    )?.name ?? ''
  const [longitude, latitude] = capitals[province] ?? capitals['江苏省']!
  return { province, city, district: '', street: '', address: '', name: '', longitude, latitude }
}

const key = 'storeCity'
/** With `picked` the city was chosen without a position: its coordinates are only roughly there. */
type Kept = StoreValue<typeof key>

/** The city whose stores were listed last, for when the device can't be located. */
export function keptCity(): Place | undefined {
  const kept = readStore(key)
  return kept?.city ? { district: '', street: '', address: '', name: '', ...kept } : undefined
}

/** Degrees: about the size of a city. */
const reach = 0.5

/** The city that the user named for a position nearby. */
export function cityNear({ latitude, longitude }: Point) {
  const kept = readStore(key)
  if (!kept || kept.picked) return undefined
  const distance = Math.abs(kept.latitude - latitude) + Math.abs(kept.longitude - longitude)
  return distance < reach ? kept : undefined
}

/** Degrees by which another province's capital may be nearer than the own one. */
const slack = 6

/** Whether a position may lie in that city: the named one nearby tells, else roughly the provinces' capitals. */
export function mayBeIn(point: Point, { province = '', city = '' }: Partial<Place>): boolean {
  const named = cityNear(point)
  if (named) return named.city === city
  const distance = ([longitude, latitude]: [number, number]) =>
    Math.abs(point.longitude - longitude) + Math.abs(point.latitude - latitude)
  const own = capitals[province]
  return !own || distance(own) < Math.min(...Object.values(capitals).map(distance)) + slack
}

export const keepCity = ({ latitude, longitude, province, city, picked }: Kept) =>
  writeStore(key, { latitude, longitude, province, city, picked })
