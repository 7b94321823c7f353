// A list that is loaded page by page, with or without tabs.
import { computed, reactive, ref, watch, type Ref } from 'vue'
import type { Paged } from '@/api/reply'
import {
  answerOf,
  isBareNo,
  isLost,
  problemText,
  type NoAnswer,
  type Reply,
  type Settled,
} from '@/utils/httpClient'
import { useStaleNote } from '@/components/base/load'

type ListReply = Reply & Partial<Paged>

/** "failed": the last request got no answer or a refusal; `more()` or `reload()` tries again. */
type ListState = 'loading' | 'more' | 'end' | 'failed'

export interface PagedRows<Row, Tab = unknown> {
  tab: Tab
  rows: Row[]
  state: ListState
  /** True before the first page of the current tab has arrived. */
  fresh: boolean
  /** The `Info` of the last refusal. */
  problem: string
  /** Reads the first page again; the rows stay until it has arrived, and a toast says if it fails. */
  reload: () => Promise<void>
  /** Empties the list and reads the first page, for a changed search. */
  restart: () => Promise<void>
  /** Reads all loaded pages again, after a change to some row; the scroll position stays. */
  reread: () => Promise<void>
  /** Reads the first page again, and the other loaded pages only if it has changed. */
  refresh: () => Promise<void>
  more: () => Promise<void>
}

/** For an endpoint without paging: its reply is the first and last page. */
export const asOnlyPage = <R extends Reply>(
  reply: Settled<R>,
): (R & Partial<Paged>) | NoAnswer | undefined => {
  const answer = answerOf(reply)
  return answer ? { ...answer, TotalPage: 1 } : (reply as NoAnswer | undefined)
}

/**
 * Unlike `useLoad` it doesn't load by itself: call `reload` for the first page.
 * One request at a time; late replies of an older tab, search or refresh are dropped.
 * A changed `tab` empties the list and reads its first page.
 */
export function usePagedList<Row, R extends ListReply = ListReply, Tab = unknown>(
  tab: Tab | Ref<Tab>,
  load: (tab: Tab, PageIndex: number) => Promise<Settled<R>>,
  pick: (reply: R) => Row[] | null | undefined,
): PagedRows<Row, Tab> {
  const chosen = ref(tab) as Ref<Tab>
  const rows = ref([]) as Ref<Row[]>
  const state = ref<ListState>('more')
  const fresh = ref(true)
  const problem = ref('')
  const noteStale = useStaleNote()
  let page = 0
  let turn = 0
  let firstPage: Row[] = []
  let asked: [from: number, last?: number] = [1]

  /** The rows stay until page `last` has arrived, too. */
  async function read(from: number, last = from, announce = false) {
    const mine = ++turn
    asked = [from, last]
    state.value = 'loading'
    const pages: Row[][] = []
    let TotalPage = 0
    do {
      const reply = await load(chosen.value, from + pages.length)
      if (mine !== turn) return
      const answer = answerOf(reply)
      if (fresh.value && isBareNo(reply)) return take([[]], 1)
      if (!answer) {
        problem.value = reply?.Info ?? ''
        state.value = 'failed'
        if (announce && rows.value.length && (isLost(reply) || reply?.Info)) noteStale(problemText(reply))
        return
      }
      pages.push(pick(answer) ?? [])
      TotalPage = answer.TotalPage ?? Infinity
    } while (from + pages.length <= Math.min(last, TotalPage))
    take(pages, from, TotalPage)
  }

  /** Without `TotalPage`, an empty page is the last. */
  function take(pages: Row[][], from: number, TotalPage = Infinity) {
    const found = pages.flat()
    rows.value = from === 1 ? found : [...rows.value, ...found]
    if (from === 1) firstPage = pages[0]!
    page = from + pages.length - 1
    fresh.value = false
    state.value = pages.at(-1)!.length && page < TotalPage ? 'more' : 'end'
  }

  const reload = () => read(1, 1, true)
  const reread = () => read(1, page)

  async function refresh() {
    if (state.value === 'loading') return
    if (fresh.value) return reload()
    const mine = ++turn
    const answer = answerOf(await load(chosen.value, 1))
    if (mine !== turn || !answer) return
    const found = pick(answer) ?? []
    if (JSON.stringify(found) === JSON.stringify(firstPage)) return
    if (page > 1) await reread()
    else take([found], 1, answer.TotalPage)
  }

  async function more() {
    if (state.value === 'failed') await read(...asked)
    else if (state.value === 'more') await read(page + 1)
  }

  function restart() {
    rows.value = []
    page = 0
    fresh.value = true
    return reload()
  }
  watch(chosen, restart)

  return reactive({
    tab: chosen,
    rows: computed(() => rows.value),
    state,
    fresh,
    problem,
    reload,
    restart,
    reread,
    refresh,
    more,
  }) as PagedRows<Row, Tab>
}
