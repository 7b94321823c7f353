// One change of an order: a refusal shows the server's reason, and a lost answer is looked up.
import type { Path, Takes } from '@/api'
import { askAgain } from '@/components/base/askAgain'
import { showLoading } from '@/framework/toast'
import { confirmed, isLost, postUrl } from '@/utils/httpClient'

/**
 * Resolves with whether the change was made, which `isDone` finds out after a lost answer. Without it, the call goes out
 * again: only for what may be repeated.
 */
export async function submitChange<P extends Path>(
  path: P,
  data: Takes<NoInfer<P>>,
  loading: string,
  isDone = async () => !!(await postUrl(path, data))?.Result,
): Promise<boolean> {
  const close = showLoading(loading)
  const reply = await postUrl(path, data)
  const changed = !!reply?.Result || (isLost(reply) && (await askAgain(isDone, Boolean)))
  close()
  if (!changed) await confirmed(reply)
  return changed
}
