// Claiming the start-up subsidy into the consumption funds.
import { leastSubsidy, TaskView } from '@/api/tasks'
import { askAgain } from '@/components/base/askAgain'
import { round2 } from '@/rules/money'
import { answerOf, postUrl, submit } from '@/utils/httpClient'
import { session } from '@/utils/session'

interface Subsidy {
  /** The user has clocked in today, and claimed nothing yet. */
  IsJihuo?: boolean
  ShareReward?: number
}

/** Why the subsidy can't be claimed now; `undefined` when it can. */
export function subsidyObstacle({ IsJihuo, ShareReward = 0 }: Subsidy) {
  if (!IsJihuo) return 'clockInFirst'
  if (round2(ShareReward) < leastSubsidy) return 'tooLittle'
}

export async function isClaimedToday(): Promise<boolean | undefined> {
  const asked = { UserId: session.user.Id, EType: TaskView.other }
  return answerOf(await postUrl('UserInfo/GetTaskInfo', asked))?.Islinqu
}

/** Only "refused" has shown a toast; the page decides what follows. */
export async function claimSubsidy(subsidy: Subsidy) {
  const obstacle = subsidyObstacle(subsidy)
  if (obstacle) return obstacle
  const request = { Type: 1, UserId: session.user.Id } as const
  const recover = () => askAgain(isClaimedToday, Boolean)
  const claimed = await submit('ShopInfo/GetButieInfo', request, { loading: '正在领取', recover })
  return claimed ? 'claimed' : 'refused'
}
