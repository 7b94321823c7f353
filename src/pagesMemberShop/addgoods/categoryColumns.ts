// The three columns of the platform's category picker. They keep their choices between its openings.
import { computed, reactive, ref } from 'vue'
import { CategoryDepth, type ChosenCategory, type PlatformCategory } from '@/api/goodsEditing'
import { latest } from '@/framework/page'
import { answerOf, postUrl, problemText } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'

/** `mainId`: the top category that the goods has already; 0 for none. */
export function useCategoryColumns(top: () => PlatformCategory[], mainId: () => number) {
  /** The chosen entries, from the first level down. */
  const path = ref<PlatformCategory[]>([])
  // Second and third level in one flat list, as one request brings both; `columns` takes them
  // apart.
  const below = ref<PlatformCategory[]>([])

  // With a `mainId` the first column offers that category alone. The third stays empty until a
  // second entry is chosen.
  const columns = computed(() => [
    top().filter(({ Id }) => !mainId() || Id === mainId()),
    below.value.filter(({ Brand_Name }) => Brand_Name),
    below.value.filter(({ ParentId }) => path.value[1] && ParentId === path.value[1].Id),
  ])

  // The wrapper is an object even around an empty reply, so a missing result can only come from
  // `latest`, and `choose` then leaves the columns alone.
  const loadBelow = latest(async (Id: number) => ({
    reply: await postUrl('BShopInfo/GetShopCategoryInfo', { TypeOne: 1, Id, TypeTwo: CategoryDepth.below }),
  }))

  // Drops the deeper choices: with A, B, C chosen, D at level 1 leaves A, D. A new first entry
  // also empties `below` before the request, so no old children can be picked meanwhile.
  async function choose(level: number, entry: PlatformCategory) {
    path.value = [...path.value.slice(0, level), entry]
    if (level > 0) return
    below.value = []
    const newest = await loadBelow(entry.Id)
    if (!newest) return
    const answer = answerOf(newest.reply)
    below.value = answer?.Data?.ListShopCategoryInfo ?? []
    if (!answer) showNone(problemText(newest.reply))
  }

  // Until a third entry is chosen, `id` is 0.
  const choice = computed((): ChosenCategory => {
    const [first, second, third] = path.value
    return {
      catecoryId: second?.Id ?? 0,
      content: third ? `${first?.Brand_Name}-${third.Type_Name}` : '',
      content2: '1',
      id: third?.Id ?? 0,
      mainId: first?.Id ?? 0,
    }
  })

  return reactive({ columns, path, choice, choose })
}

export type CategoryColumns = ReturnType<typeof useCategoryColumns>
