// The kinds of articles, and what their readers show of advertisements and rewards.
import { pointsPerUnit } from '@/api/tasks'
import { secondsSince } from './calendar'
import { round2 } from './money'
import { earnsSubsidy, type Tasks } from './tasks'

const interstitialGap = 120

/** `last` is the time of the last interstitial of any reader. Less than a second ago counts as never. */
export function interstitialIsDue(last: number | undefined, now: number): boolean {
  const seconds = last ? secondsSince(last, now) : 0
  return seconds === 0 || seconds > interstitialGap
}

/** Today's tasks in both mini programs are done, which opens what is otherwise for members. */
export const didBothTasks = ({ IsMiJihuo, IsSheJiaohongBao }: Tasks) => !!IsMiJihuo && !!IsSheJiaohongBao

/** What one video earns: yuan, or points. */
export const videoReward = (record: Tasks) => {
  const points = record.jifennum ?? 0
  return earnsSubsidy(record) ? round2(points / pointsPerUnit) : points
}
