// A list that the server hands out page by page, under tabs or without.
import { computed, reactive, ref, watch, type Ref } from 'vue'
import type { Reply } from '@/utils/httpClient'

/** "failed": the last request got no answer or a refusal; `more()` or `reload()` tries again. */
export type ListState = 'loading' | 'more' | 'end' | 'failed'

export interface PagedList<Row, Tab = unknown> {
  tab: Tab
  rows: Row[]
  state: ListState
  /** True before the first page of the present tab has arrived. */
  fresh: boolean
  /** What the last refusal said. */
  problem: string
  /** Reads the first page again; the rows stay until it has arrived. */
  reload: () => Promise<void>
  /** Looks for news: all that was loaded stays unless the first page has changed. */
  refresh: () => Promise<void>
  more: () => Promise<void>
}

/**
 * One request at a time; late replies of an older tab, search or refresh are dropped.
 * A changed `tab` empties the list and reads its first page.
 */
export function usePagedList<Row, R extends Reply = Reply, Tab = unknown>(
  tab: Tab | Ref<Tab>,
  load: (tab: Tab, PageIndex: number) => Promise<R | undefined>,
  rowsOf: (reply: R) => Row[] | null | undefined,
): PagedList<Row, Tab> {
  const chosen = ref(tab) as Ref<Tab>
  const rows = ref([]) as Ref<Row[]>
  const state = ref<ListState>('more')
  const fresh = ref(true)
  const problem = ref('')
  let page = 0
  let turn = 0
  let firstPage: Row[] = []

  async function read(next: number) {
    const mine = ++turn
    state.value = 'loading'
    const reply = await load(chosen.value, next)
    if (mine !== turn) return
    if (!reply || reply.Result === false) {
      problem.value = reply?.Info ?? ''
      state.value = 'failed'
      return
    }
    take(rowsOf(reply) ?? [], next, reply.TotalPage)
  }

  function take(found: Row[], from: number, TotalPage = 0) {
    rows.value = from === 1 ? found : [...rows.value, ...found]
    if (from === 1) firstPage = found
    page = from
    fresh.value = false
    state.value = found.length && page < TotalPage ? 'more' : 'end'
  }

  const reload = () => read(1)

  async function refresh() {
    if (state.value === 'loading') return
    if (fresh.value) return reload()
    const mine = ++turn
    const reply = await load(chosen.value, 1)
    if (mine !== turn || !reply || reply.Result === false) return
    const found = rowsOf(reply) ?? []
    if (JSON.stringify(found) !== JSON.stringify(firstPage)) take(found, 1, reply.TotalPage)
  }

  async function more() {
    if (state.value === 'more' || state.value === 'failed') await read(fresh.value ? 1 : page + 1)
  }

  watch(chosen, () => {
    rows.value = []
    page = 0
    fresh.value = true
    void reload()
  })

  return reactive({
    tab: chosen,
    rows: computed(() => rows.value),
    state,
    fresh,
    problem,
    reload,
    refresh,
    more,
  }) as PagedList<Row, Tab>
}
