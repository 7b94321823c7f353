// What it costs to send goods: a fixed price, or the shop's template by region, pieces and weight.
import type { FreightArea, FreightRule } from '@/api/goods'
import { readList } from './json'
import { add, subtract, times } from './money'

export type { FreightRule }

interface Parcel {
  count: number
  /** Grams of all pieces. */
  grams: number
  /** Yuan of all pieces. */
  worth: number
}

/** The area that names the province, else the rest of the country; `undefined` without a province. */
export function areaOf(Areas: string | undefined, Province: string): FreightArea | undefined {
  const areas = Province ? readList<FreightArea>(Areas) : []
  return (
    areas.find(({ cityName }) => cityName?.includes(Province)) ??
    areas.findLast(({ cityName }) => cityName?.includes('全国'))
  )
}

/**
 * `undefined` where it can't be told yet: a template needs the province, and to know what it counts. `factor` 2 doubles
 * the price before its fraction is dropped.
 */
export function freightOf(
  rule: FreightRule,
  parcel: Parcel,
  Province: string,
  factor = 1,
): number | undefined {
  const kilograms = times(parcel.grams, 0.001)
  if (rule.Type) return times(factor, Math.max(1, Math.floor(kilograms)), Number(rule.DispatchPrice))
  if (rule.IsSendFree || (rule.Ednum && parcel.count >= rule.Ednum)) return 0
  if (rule.EnoughFree && parcel.worth >= rule.EnoughOrder) return 0
  if (!Province) return undefined
  const area = areaOf(rule.Areas, Province)
  if (!area) return 0
  const [pieces, weight] = [parcel.count, kilograms].map((units) => Math.max(0, subtract(units, 1)))
  if (rule.CalculateType === undefined && pieces !== weight) return undefined
  const further = (rule.CalculateType ? pieces : weight) ?? 0
  const first = Number(area.firstMoney)
  if (!further) return times(factor, first)
  return Math.floor(times(factor, add(first, times(further, Number(area.addMoney)))))
}
