// Cities to choose from.
import type { Province } from '@/components/forms/regions'

interface City {
  /** Empty except for the hot cities: the region tree has only names. */
  code: string
  name: string
}

export const hotCities: City[] = [
  { name: '北京市', code: '110100' },
  { name: '上海市', code: '310100' },
  { name: '杭州市', code: '330100' },
  { name: '广州市', code: '440100' },
  { name: '深圳市', code: '440300' },
  { name: '南京市', code: '320100' },
  { name: '重庆市', code: '500100' },
  { name: '成都市', code: '510100' },
]

/** The counties that a province governs itself count as cities. */
const citiesOf = ({ name, cityList = [] }: Province): string[] =>
  cityList.flatMap((city) => {
    if (city.name === '县') return []
    return city.name.includes('直辖') ? (city.areaList ?? []).map((area) => area.name) : (city.name ?? name)
  })

/** The cities by province; the municipalities come first, as one group. */
export function groupCities(regions: Province[]): { name: string; cities: string[] }[] {
  const provinces = regions.map((province) => ({ name: province.name, cities: citiesOf(province) }))
  const isCity = ({ name, cities }: (typeof provinces)[number]) => cities.join() === name
  return [
    { name: '直辖市', cities: provinces.filter(isCity).map(({ name }) => name) },
    ...provinces.filter((province) => !isCity(province)),
  ]
}
