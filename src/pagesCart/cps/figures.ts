// The amounts of the earn centre.
import type { ShopGoods } from '@/api/goods'
import { pointsPerUnit } from '@/api/tasks'
import { wasOpened } from '@/components/levels/levelTerm'
import { daysUntil, readTime, type Time } from '@/rules/dates'
import { add, round2, subtract, times } from '@/rules/money'
import { offerOf, type Buyer } from '@/rules/offer'
import { giftLabels, priceText } from '@/rules/offerTexts'
import { earnsSubsidy, type Tasks } from '@/rules/tasks'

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

/** After its last day a shop goes on for nothing while its level has earned little. */
export function termText(record: Tasks, now: Time, isFeeDue?: boolean): string {
  if (!hasEnded(record, now)) return `正在经营中，剩余：${remainingDays(record, now)}天`
  if (isFeeDue === undefined) return '正在经营中'
  return isFeeDue ? '会员时间过期，请续费' : '正在经营中，本年免费'
}

export const hasEnded = ({ AgentVipTime = '' }: Tasks, now: Time) =>
  wasOpened(AgentVipTime) && readTime(AgentVipTime) < readTime(now)

/** The offer of the day is always a wholesale goods. */
export function goodsOfferText(goods: OfferOfTheDay, viewer: Buyer): string {
  const offer = offerOf({ ...goods, IsAliGoods: 1, GetM: 1 }, viewer)
  return [`特价供应：${priceText(offer)}`, ...giftLabels(offer)].join('，')
}
