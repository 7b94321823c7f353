// The amounts of the earn centre.
import { pointsPerUnit } from '@/api/tasks'
import { daysUntil, type Time } from '@/rules/dates'
import { add, round2, subtract, times } from '@/rules/money'
import { discount, supplyShare, type Prices, type Viewer } from '@/rules/price'
import { earnsSubsidy, inPoints, pointsOrSubsidy, type Tasks } from '@/rules/tasks'

/** What one clock-in video brings: points, or yuan of subsidy. */
export function offeredAmount(record: Tasks): number | undefined {
  const { jifennum } = record
  return jifennum && earnsSubsidy(record) ? round2(times(jifennum, 1 / pointsPerUnit)) : jifennum
}

export const wageText = ({ SDevote_integral = 0, XDevote_integral = 0, ShareReward = 0 }: Tasks) =>
  Math.max(0, round2(subtract(add(SDevote_integral, ShareReward), XDevote_integral))).toFixed(2)

export const remainingDays = ({ AgentVipTime }: Tasks, now: Time) =>
  Math.max(0, daysUntil(AgentVipTime || now, now) || 0)

export function goodsOfferText(goods: Prices, viewer: Viewer, record: Tasks): string {
  const price = round2(subtract(goods.ProductPrice, discount(goods, viewer)))
  const gift = supplyShare(goods, viewer)
  return `特价供应：${price}元，赠送${pointsOrSubsidy(record)}+${earnsSubsidy(record) ? round2(gift) : inPoints(gift)}`
}
