// The two lists of a goods manager: the categories, and the goods of the chosen one.
import { computed, reactive, ref } from 'vue'
import { CashierList } from '@/api/storeGoods'
import { useLoad } from '@/components/base/load'
import { openPage } from '@/framework/navigation'
import { onShow, useEvent, usePage } from '@/framework/page'
import { top } from '@/framework/stack'
import { isRefused } from '@/utils/httpClient'
import type { CategoryId, GoodsShelf } from './goodsShelves'

export function useShelfLists(shelf: GoodsShelf) {
  const page = usePage()
  const isOnline = shelf.kind === 'online'
  const chosen = ref<CategoryId>('')
  /** The server said no instead of the categories, often without a reason: the merchant has no store yet. */
  const needsStore = ref(false)

  async function loadOverview() {
    const reply = await shelf.load(CashierList.categories, '')
    const refused = !isOnline && isRefused(reply)
    // Only once, or the way back from that page would lead to it again.
    if (refused && !needsStore.value && top.value === page) openPage('pagesMemberShop/storeguanli/index')
    needsStore.value = refused
    return reply
  }
  const overview = useLoad(loadOverview, (reply) => reply)
  /** Who has no online shop yet may get no more than a "no": he starts with empty lists. */
  const ready = computed(() => !!overview.data || (isOnline && overview.state === 'empty'))

  /** Until a category is chosen, and for online goods always, the goods come with the categories. */
  const hasOwnLoad = () => !isOnline && chosen.value !== ''
  const ofCategory = useLoad(
    async () => (hasOwnLoad() ? shelf.load(CashierList.goodsOfCategory, chosen.value) : undefined),
    (reply) => reply.lines,
  )

  /** The goods that the server has named; `undefined` where it hasn't. */
  const told = computed(() => {
    if (hasOwnLoad()) return ofCategory.data
    const all = overview.data?.lines ?? undefined
    return chosen.value === '' ? all : all?.filter(({ categoryId }) => categoryId === chosen.value)
  })
  const isMissing = () => hasOwnLoad() && ofCategory.state !== 'empty'
  const lines = computed(() => told.value ?? (isMissing() ? undefined : []))

  function choose(Id: CategoryId) {
    if (Id !== chosen.value) ofCategory.data = undefined
    chosen.value = Id
    if (hasOwnLoad()) void ofCategory.reload()
  }

  const reload = () => Promise.all([overview.reload(), hasOwnLoad() && ofCategory.reload()])
  useEvent('refresh', reload)
  onShow(() => (overview.state === 'failed' || needsStore.value) && reload())

  return reactive({ overview, ready, ofCategory, chosen, told, lines, needsStore, choose, reload })
}
