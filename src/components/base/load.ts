// One record that a page loads, for `PageState`.
import { reactive, ref } from 'vue'
import { problemText, type Reply } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'

export interface Load<Data> {
  /** Stays during a reload, and after one that failed. */
  data: Data | undefined
  state: 'loading' | 'ready' | 'empty' | 'failed'
  /** Why the last load failed. */
  problem: string
  reload: () => Promise<void>
}

/**
 * Loads at once. `pick` takes the data out of a reply; where it finds none, the load is "empty",
 * or "failed" if the reply is a refusal. The late reply of an older load is dropped.
 */
export function useLoad<R extends Reply, Data>(
  request: () => Promise<R | undefined>,
  pick: (reply: R) => Data | null | undefined,
): Load<Data> {
  const data = ref<Data>()
  const state = ref<Load<Data>['state']>('loading')
  const problem = ref('')
  let latest = 0

  async function reload() {
    const mine = ++latest
    state.value = 'loading'
    problem.value = ''
    const reply = await request()
    if (mine !== latest) return
    const found = reply && !reply.unreadable ? (pick(reply) ?? undefined) : undefined
    if (found === undefined && (!reply || reply.Result === false)) {
      state.value = 'failed'
      problem.value = problemText(reply)
      // The old data stays on screen, so only a toast can say that it may be out of date.
      if (data.value !== undefined) showNone(problem.value)
      return
    }
    data.value = found
    state.value = found === undefined ? 'empty' : 'ready'
  }

  void reload()
  return reactive({ data, state, problem, reload }) as Load<Data>
}
