// Claiming the start-up subsidy into the consumption funds.
import { ref, watch } from 'vue'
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
  const record = answerOf(await postUrl('UserInfo/GetTaskInfo', asked))
  return record && !!record.Islinqu
}

/** For pages whose figures only tell that nothing can be claimed now: before the clock-in, or after the claim. */
export function useClaimedToday(figures: () => Subsidy | undefined) {
  const claimed = ref(false)
  async function look(now: Subsidy | undefined) {
    claimed.value = !!now && !now.IsJihuo && !!(await isClaimedToday())
  }
  watch(figures, look, { immediate: true })
  return claimed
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
