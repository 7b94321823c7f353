// One record that a page loads, for `PageState`.
import { reactive, ref } from 'vue'
import { isLost, problemText, type Reply } from '@/utils/httpClient'
import { top } from '@/framework/stack'
import { overlay, showNone } from '@/framework/toast'

/**
 * Old data stays on screen after a reload that failed, so a toast says that it may be out of date. It never replaces
 * another one, which tells how the user's action ended, and a covered page keeps silent.
 */
export function useStaleNote(): (problem: string) => void {
  const page = top.value
  return (problem) => {
    if (top.value === page && !overlay.toast) showNone(problem)
  }
}

export interface Load<Data> {
  /** Stays during a reload, and after one that failed. */
  data: Data | undefined
  state: 'loading' | 'ready' | 'empty' | 'failed'
  /** Why the last load failed. */
  problem: string
  /** It failed because the server said no; asking again won't help. */
  refused: boolean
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
  const refused = ref(false)
  const noteStale = useStaleNote()
  let latest = 0

  async function reload() {
    const mine = ++latest
    state.value = 'loading'
    problem.value = ''
    refused.value = false
    const reply = await request()
    if (mine !== latest) return
    const found = reply && !reply.unreadable ? (pick(reply) ?? undefined) : undefined
    if (found === undefined && (!reply || reply.Result === false)) {
      state.value = 'failed'
      problem.value = problemText(reply)
      refused.value = !isLost(reply)
      if (data.value !== undefined) noteStale(problem.value)
      return
    }
    data.value = found
    state.value = found === undefined ? 'empty' : 'ready'
  }

  void reload()
  return reactive({ data, state, problem, refused, reload }) as Load<Data>
}
