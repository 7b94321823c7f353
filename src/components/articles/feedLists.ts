// What a feed lists: its categories, and the results that cover them after a search.
import { computed, ref, shallowRef, watch } from 'vue'
import { dramaKind } from '@/api/articles'
import { usePagedList } from '@/components/lists/pagedList'
import { useEvent } from '@/framework/page'
import { answerOf, type Settled } from '@/utils/httpClient'
import type { Feed, FeedCategory, FeedQuery, FeedReply, FeedRow } from './feeds'

/** `start` is the index of the category to show once the strip has arrived. */
export function useFeedLists(feed: Feed, start: number) {
  const isDrama = feed.kind === dramaKind
  const sent = shallowRef<FeedCategory[]>([])
  const categories = computed(() =>
    feed.categories(sent.value).map(({ Id, Category_Name, TypeName }) => ({
      Id: Number(Id),
      TypeName: Category_Name,
      panelName: (isDrama && TypeName) || Category_Name,
    })),
  )
  const current = ref(0)
  const category = computed(() => categories.value[current.value]?.Id ?? 0)
  const watched = shallowRef<FeedRow[]>([])

  function note(reply: Settled<FeedReply>) {
    const { MylishInfo, CategoryInfo } = answerOf(reply) ?? {}
    watched.value = MylishInfo ?? watched.value
    if (CategoryInfo?.length && !sent.value.length) {
      sent.value = CategoryInfo
      if (categories.value[start]) current.value = start
    }
    return reply
  }
  const loadCategory = (Id: number, PageIndex: number) => feed.loadCategory(Id, PageIndex).then(note)

  const text = ref('')
  const query = shallowRef<FeedQuery>()
  const results = usePagedList(
    undefined,
    async (_tab, PageIndex) => query.value && note(await feed.loadResults(query.value, PageIndex)),
    (reply) => reply.PublishInfo,
  )
  useEvent('articleChanged', () => query.value && results.reread())
  /** The category's list stays until the results have arrived, so that a tap on it still lands. */
  const showsResults = computed(() => !!query.value && (!results.fresh || results.state === 'failed'))

  async function find(wanted: FeedQuery) {
    const isSame = JSON.stringify(wanted) === JSON.stringify(query.value)
    if (isSame && results.state === 'loading') return
    query.value = wanted
    await (isSame ? results.reload() : results.restart())
  }
  const dropResults = () => void (query.value = undefined)
  watch(current, dropResults, { flush: 'sync' })

  function typed(value: string) {
    text.value = value
    dropResults()
    if (!isDrama) current.value = 0
  }

  async function search() {
    const Condition = text.value.trim()
    if (!Condition && isDrama) return
    if (!isDrama) current.value = 0
    await find({ Condition })
    if (isDrama && showsResults.value && results.state !== 'failed' && text.value.trim() === Condition)
      text.value = ''
  }

  /** A tap on the strip. */
  function chosen() {
    text.value = ''
    dropResults()
  }

  /** A tap in the panel of all categories. */
  function pick(index: number) {
    current.value = index
    chosen()
    if (!isDrama) void find({ category: category.value, Condition: '' })
  }

  return {
    categories,
    current,
    category,
    watched,
    loadCategory,
    text,
    results,
    showsResults,
    typed,
    search,
    chosen,
    pick,
  }
}
