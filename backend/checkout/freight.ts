// Freight by a goods' own price or its merchant's template. Amounts in fen.
import type { FreightRule } from '@/api/goods'
import { DispatchKind } from '@/api/goods'
import { byId, type Db } from '../core/db'
import type { Goods } from '../goods/goodsRecords'

/** The rules for one goods, as the checkout reads them. */
export function freightRule(db: Db, { Id, IsSendFree, child }: Goods): FreightRule {
  const template =
    child.DispatchType === DispatchKind.template ? byId(db.freightTemplates, child.DispatchId) : undefined
  return {
    GoodsId: Id,
    DispatchName: template?.DispatchName ?? '快递',
    /** A fixed price, whatever the destination. */
    Type: !template && !IsSendFree,
    DispatchPrice: child.DispatchPrice,
    IsSendFree: !!IsSendFree,
    EnoughFree: child.Edmoney > 0,
    EnoughOrder: child.Edmoney,
    Ednum: child.Ednum,
    CalculateType: template?.unit !== 'kilogram',
    Areas: JSON.stringify(template?.Areas ?? []),
  }
}

interface Parcel {
  count: number
  /** Grams of all pieces. */
  weight: number
  /** Fen of all pieces. */
  worth: number
  Province: string
  /** 2 where the freight is doubled. */
  factor: 1 | 2
}

const yuan = 100
const wholeYuan = (fen: number) => Math.floor(fen / yuan) * yuan

export function freightOf(db: Db, goods: Goods, { count, weight, worth, Province, factor }: Parcel): number {
  const rule = freightRule(db, goods)
  const price = Math.round(rule.DispatchPrice * yuan)
  if (rule.Type) return (weight > 1000 ? Math.floor(weight / 1000) : 1) * price * factor
  if (rule.IsSendFree || (rule.Ednum && count >= rule.Ednum)) return 0
  if (rule.EnoughFree && worth >= rule.EnoughOrder * yuan) return 0

  const areas = byId(db.freightTemplates, goods.child.DispatchId)?.Areas ?? []
  const area =
    areas.find(({ cityName }) => cityName.includes(Province)) ??
    areas.findLast(({ cityName }) => cityName.includes('全国'))
  if (!area) return 0
  const first = Math.round(area.firstMoney * yuan)
  const further = Math.round(area.addMoney * yuan)
  if (rule.CalculateType)
    return count > 1 ? wholeYuan(factor * (first + (count - 1) * further)) : factor * first
  return weight > 1000
    ? wholeYuan((factor * (first * 1000 + (weight - 1000) * further)) / 1000)
    : factor * first
}
