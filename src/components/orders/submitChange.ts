// One change of an order: a refusal shows the server's reason, and a lost answer is looked up.
import type { Path, Takes } from '@/api'
import { askAgain } from '@/components/base/askAgain'
import { showLoading } from '@/framework/toast'
import { confirmed, isLost, lookFor, postUrl } from '@/utils/httpClient'

const unsure = '没有收到结果，订单可能已经变更，请刷新查看后再决定'

/**
 * Resolves with whether the change is known to be made, which `isDone` finds out after a lost answer. Without it, the call
 * goes out again: only for what may be repeated.
 */
export async function submitChange<P extends Path>(
  path: P,
  data: Takes<NoInfer<P>>,
  loading: string,
  isDone?: () => Promise<boolean | undefined>,
): Promise<boolean> {
  const post = () => postUrl(path, data)
  const close = showLoading(loading)
  const reply = await (isDone ? post() : askAgain(post, (answer) => !isLost(answer)))
  const found = isDone && isLost(reply) ? await askAgain(() => lookFor(isDone), Boolean) : false
  close()
  return !!(await confirmed(reply, { recover: async () => found, unsure }))
}
