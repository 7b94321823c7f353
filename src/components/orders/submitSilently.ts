// Most order operations show no toast when they are refused: the reloaded order shows why.
import type { Path, Takes } from '@/api'
import { askAgain } from '@/components/base/askAgain'
import { showLoading } from '@/framework/toast'
import { confirmed, isLost, postUrl } from '@/utils/httpClient'

/**
 * Like `submit`, but only a lost answer shows a toast. Resolves with whether the change was made, which `isDone` finds
 * out after a lost answer. Without it, the call goes out again: only for what may be repeated.
 */
export async function submitSilently<P extends Path>(
  path: P,
  data: Takes<NoInfer<P>>,
  loading: string,
  isDone = async () => !!(await postUrl(path, data))?.Result,
): Promise<boolean> {
  const close = showLoading(loading)
  const reply = await postUrl(path, data)
  const changed = !!reply?.Result || (isLost(reply) && (await askAgain(isDone, Boolean)))
  close()
  if (!changed && isLost(reply)) await confirmed(reply)
  return changed
}
