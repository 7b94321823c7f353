// The task that a link names under `isad`.
import { PendingTask } from '@/api/pendingTask'
import { knownCode, type CodeText } from '@/framework/codes'

/** A clock-in sends something: one that a link names is offered, and the user starts it with a tap. */
export type LinkedTask = Exclude<PendingTask, typeof PendingTask.clockIn> | 'clockInOffer'

export function linkedTask(isad?: CodeText<PendingTask>): LinkedTask | undefined {
  const task = knownCode(PendingTask, isad)
  return task === PendingTask.clockIn ? 'clockInOffer' : task
}
