// The store-manager card of the member centres: what a tap on it leads to.
import type { UserInfo } from '@/api/account'
import { topManagerLevel } from '@/api/levels'
import type { CentreFigures } from '@/api/memberCentres'
import { leastSubsidy, topGrade } from '@/api/tasks'
import { round2 } from '@/rules/money'

type Manager = Pick<UserInfo, 'IsShop' | 'MemberLevel' | 'RecommendLevel'>

export function managerStep(user: Manager, { IsJihuo, ShareReward = 0 }: Partial<CentreFigures> = {}) {
  if (!user.IsShop) return 'upgrade'
  if (user.MemberLevel === topManagerLevel && user.RecommendLevel === topGrade) return 'invite'
  return IsJihuo && round2(ShareReward) >= leastSubsidy ? 'claim' : 'upgrade'
}

/** The selling centre's button. Unlike the tap, it names the claim only above the least subsidy. */
export function sellerButton(user: Manager, { IsJihuo, ShareReward = 0 }: Partial<CentreFigures> = {}) {
  if (!user.IsShop) return '开通店长'
  if (!IsJihuo && user.MemberLevel < topManagerLevel) return '提升店长'
  return IsJihuo && round2(ShareReward) > leastSubsidy ? '领取补贴' : '邀请好友'
}
