// Most order operations show no toast when they are refused: the reloaded order shows why.
import type { Path, Takes } from '@/api'
import { confirmed, isLost, postUrl } from '@/utils/httpClient'

/** Like `submit`, but only a lost answer shows a toast. Resolves with whether the change was made. */
export async function submitSilently<P extends Path>(
  path: P,
  data: Takes<NoInfer<P>>,
  loading: string,
): Promise<boolean> {
  const reply = await postUrl(path, data, { loading, quiet: true })
  if (isLost(reply)) await confirmed(reply)
  return !!reply?.Result
}
