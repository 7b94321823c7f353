// The goods of a storefront by tab, sort order, category and keyword.
import { computed, reactive, ref, watch } from 'vue'
import { ShopList } from '@/api/storefront'
import { usePagedList } from '@/components/lists/pagedList'
import { postUrl, rowsOf } from '@/utils/httpClient'
import { session } from '@/utils/session'

export const shopTabs = [
  ['推荐', ShopList.recommended],
  ['宝贝', ShopList.all],
  ['新品', ShopList.fresh],
  ['热销', ShopList.hot],
  ['分类', ShopList.category],
] as const

/**
 * An entry with two values can be sorted both ways, the first value being the one a first tap asks
 * for.
 */
export const sortOrders = [
  ['综合', ShopList.all],
  ['最新', ShopList.newest],
  ['销量', ShopList.salesRising, ShopList.salesFalling],
  ['价格', ShopList.priceRising, ShopList.priceFalling],
] as const

/**
 * Changes of tab, order, keyword or picked category flow through `asked` into the paged list. A
 * page is requested with the shop and sharer given here, which stay fixed for the life of the
 * list.
 */
export function useShopGoods(
  MerchId: number,
  UserId: number | undefined,
  ShareId: number | string | undefined,
) {
  const tab = ref<ShopList>(ShopList.recommended)
  const order = ref<ShopList>(ShopList.all)
  const keyword = ref('')
  const categories = ref<{ Id: number; CateName: string }[]>([])
  /** `undefined` until the user picks one. */
  const picked = ref<number>()
  // Falls back from the user's choice to the first loaded category, and to 0 while there is none.
  const category = computed({
    get: () => picked.value ?? categories.value[0]?.Id ?? 0,
    set: (Id) => (picked.value = Id),
  })

  // Runs synchronously so that the new tab and the reset order are seen together. Otherwise
  // `asked` could for a moment pair the new tab with the old order or category.
  watch(
    tab,
    () => {
      order.value = ShopList.all
      picked.value = undefined
    },
    { flush: 'sync' },
  )

  // False means that the reply gave no list. An empty list counts as loaded, but is asked for
  // again next time.
  async function loadCategories(): Promise<boolean> {
    if (categories.value.length) return true
    const path = session.signedIn ? 'ShopInfo/GetShopCategory' : 'Public/ShopInfo/GetShopCategory'
    const reply = await postUrl(path, { MerchId })
    const found = rowsOf(reply, ({ CategoryInfo }) => CategoryInfo)
    categories.value = found ?? []
    return found !== undefined
  }

  // Holds `picked` and not `category`: the arrival of the categories changes `category`, and that
  // must not look like a new question.
  const asked = computed(() => ({
    Type: tab.value === ShopList.all ? order.value : tab.value,
    Condition: keyword.value,
    picked: picked.value,
  }))

  const list = usePagedList(
    asked,
    async ({ Type, Condition }, PageIndex) => {
      const byCategory = Type === ShopList.category
      // Has to come before the request, because `category` is still 0 until the categories are
      // there.
      if (byCategory && !(await loadCategories())) return undefined
      return postUrl('ShopInfo/GetShopGoodsInfo', {
        UserId,
        MerchId,
        CatesId: byCategory ? category.value : 0,
        Type,
        SortId: Type,
        Condition,
        PageIndex,
        PageSize: 10,
        ShareId,
      })
    },
    (reply) => reply.GoodsListInfo,
  )

  return reactive({ tab, order, keyword, categories, category, list })
}
