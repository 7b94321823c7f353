// Claiming the start-up subsidy into the consumption funds.
import { leastSubsidy } from '@/api/tasks'
import { round2 } from '@/rules/money'
import { submit } from '@/utils/httpClient'
import { session } from '@/utils/session'

interface Subsidy {
  /** The user has clocked in today. */
  IsJihuo?: boolean
  ShareReward?: number
}

/** Why the subsidy can't be claimed now; `undefined` when it can. */
export function subsidyObstacle({ IsJihuo, ShareReward = 0 }: Subsidy) {
  if (!IsJihuo) return 'clockInFirst'
  if (round2(ShareReward) < leastSubsidy) return 'tooLittle'
}

/** Only "refused" has shown a toast; the page decides what follows. */
export async function claimSubsidy(subsidy: Subsidy) {
  const obstacle = subsidyObstacle(subsidy)
  if (obstacle) return obstacle
  const request = { Type: 1, UserId: session.user.Id } as const
  return (await submit('ShopInfo/GetButieInfo', request, { loading: '正在领取' })) ? 'claimed' : 'refused'
}
