// The amounts of the earn centre.
import type { ShopGoods } from '@/api/goods'
import { pointsPerUnit } from '@/api/tasks'
import { daysUntil } from '@/rules/calendar'
import type { Time } from '@/rules/dates'
import { add, amountText, round2, subtract, times } from '@/rules/money'
import { goodsSubsidy, offerOf, type Buyer } from '@/rules/goods/offer'
import { earnsSubsidy, pointsOrSubsidy, type Tasks } from '@/rules/tasks'

type OfferOfTheDay = Pick<ShopGoods, 'Id' | 'ProductPrice' | 'CostPrice'>

/** What one clock-in video brings: points, or yuan of subsidy. */
export function offeredAmount(record: Tasks): number | undefined {
  const { jifennum } = record
  return jifennum && earnsSubsidy(record) ? round2(times(jifennum, 1 / pointsPerUnit)) : jifennum
}

export const wageText = ({ SDevote_integral = 0, XDevote_integral = 0, ShareReward = 0 }: Tasks) =>
  Math.max(0, round2(subtract(add(SDevote_integral, ShareReward), XDevote_integral))).toFixed(2)

export const remainingDays = ({ AgentVipTime }: Tasks, now: Time) =>
  Math.max(0, daysUntil(AgentVipTime || now, now) || 0)

/** The offer of the day is a wholesale goods, and brings its gift to every buyer. */
export function goodsOfferText(goods: OfferOfTheDay, viewer: Buyer, record: Tasks): string {
  const offered = { ...goods, IsAliGoods: 1 } as const
  const { price } = offerOf(offered, viewer)
  const gift = goodsSubsidy(offered, viewer, earnsSubsidy(record) ? 1 : pointsPerUnit)
  return `特价供应：${amountText(price)}元，赠送${pointsOrSubsidy(record)}+${amountText(gift)}`
}
