// The service fee of a store's orders, in percent: what its field begins at, and what a save takes.
import type { UserInfo } from '@/api/account'
import { lowestRate, serviceRate } from '@/api/onboarding'
import type { Check } from '@/rules/checks'

export type Merchant = Pick<UserInfo, 'IsJoin' | 'max_ratio'>

/** A member of the 柚商 scheme may have an older rate, which stays until he types another one. */
export const lowestShown = ({ IsJoin }: Pick<Merchant, 'IsJoin'>) => (IsJoin ? 2 : serviceRate.ordinary)

export const shownRate = (stored: unknown, merchant: Merchant): string =>
  String(Math.max(Number(stored) || 0, lowestShown(merchant)))

export function rateChecks(rate: number, merchant: Merchant, stored?: unknown): Check[] {
  const lowest = rate === Number(stored) ? lowestShown(merchant) : lowestRate(merchant)
  const isLow = rate < lowest
  return [
    [isLow && merchant.max_ratio < lowest, `分账权限少于${lowest}%，联系客服修改`],
    [isLow, `商家服务费率低于${lowest}%`],
    [rate > serviceRate.highest, `商家服务费率不得超过${serviceRate.highest}%`],
  ]
}
