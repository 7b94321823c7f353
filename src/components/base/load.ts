// One record that a page loads, for `PageState`.
import { reactive, ref } from 'vue'
import {
  answerOf,
  isBareNo,
  isLost,
  notLoaded,
  problemText,
  serverNow,
  type Reply,
  type Settled,
} from '@/utils/httpClient'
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
  /** By the server's clock; 0 before the first answer. */
  loadedAt: number
  state: 'loading' | 'ready' | 'empty' | 'failed'
  /** Why the last load failed. */
  problem: string
  /** It failed because the server said no; asking again won't help. */
  refused: boolean
  reload: () => Promise<void>
}

/**
 * Loads at once. `pick` takes the data out of an answer; where it finds none, the load is "empty", or has failed if the page
 * `needs` data: that text is then the problem. Without `pick` the whole answer is the data. A `request` that has nothing to
 * ask for, as its link names nothing, resolves with `null`: "empty". The late reply of an older load is dropped.
 */
export function useLoad<R extends Reply>(request: () => Promise<Settled<R> | null>): Load<R>
export function useLoad<R extends Reply, Data>(
  request: () => Promise<Settled<R> | null>,
  pick: (reply: R) => Data | null | undefined,
  needs?: string,
): Load<Data>
export function useLoad<R extends Reply, Data>(
  request: () => Promise<Settled<R> | null>,
  pick?: (reply: R) => Data | null | undefined,
  needs = pick ? undefined : notLoaded,
): Load<Data | R> {
  const data = ref<Data | R>()
  const loadedAt = ref(0)
  const state = ref<Load<R>['state']>('loading')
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
    const answer = answerOf(reply ?? undefined)
    const found = (pick ? answer && pick(answer) : answer) ?? undefined
    const saidNo = isBareNo(reply ?? undefined)
    const mayBeEmpty = !needs && (answer || (saidNo && data.value === undefined))
    if (reply !== null && found === undefined && !mayBeEmpty) {
      state.value = 'failed'
      problem.value = problemText(reply, needs)
      refused.value = !isLost(reply)
      if (data.value !== undefined && !saidNo) noteStale(problem.value)
      return
    }
    data.value = found
    loadedAt.value = serverNow()
    state.value = found === undefined ? 'empty' : 'ready'
  }

  void reload()
  return reactive({ data, loadedAt, state, problem, refused, reload }) as Load<Data>
}

/** Loads again for a look-up: `null` when the server refuses, `undefined` when its answer is lost. */
export async function readAnew<Data, Found>(
  load: Load<Data>,
  pick: (data: Data | undefined) => Found,
): Promise<Found | null | undefined> {
  await load.reload()
  if (load.state !== 'failed') return pick(load.data)
  return load.refused ? null : undefined
}
