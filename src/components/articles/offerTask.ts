// The red packet that invites a user who is no member to the day's task in a mini program.
import { PendingTask } from '@/api/pendingTask'
import { visitMiniProgram } from '@/components/links/miniProgram'
import type { TaskState } from '@/components/tasks/taskRecord'
import { openDialog } from '@/framework/ask'
import { didBothTasks, videoReward } from '@/rules/articles'
import { earnsSubsidy, pointsOrSubsidy } from '@/rules/tasks'
import { config } from '@/utils/config'

/** The `MerchId` with which the article pages ask for the task record. */
export const taskMerchant = 3

const taskPacket = () => import('./TaskPacket.vue')
const taskPage = `/pages/cps/index?butie=1&isad=${PendingTask.clockIn}`

/** `purpose` ends the packet's text. True when the user came back with the task done. */
export async function offerTask({ record }: TaskState, purpose = ''): Promise<boolean> {
  const opened = await openDialog(taskPacket, {
    amount: videoReward(record),
    subsidy: earnsSubsidy(record),
    text: `看视频领${pointsOrSubsidy(record)}${purpose}`,
  })
  if (!opened || didBothTasks(record)) return false
  const program = record.IsMiJihuo ? config.SiblingMiniProgramOriginalId : config.MiniProgramOriginalId
  const outcome = await visitMiniProgram(taskPage, program)
  return outcome === 'psuccess' || outcome === 'wxpsuccess'
}
