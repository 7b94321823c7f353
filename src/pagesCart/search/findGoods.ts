// Goods for a text, page by page: offers of the wholesale marketplace among the platform's own.
import { computed, type Ref } from 'vue'
import { SearchScope, type SearchSort, type WholesaleOffer } from '@/api/goodsLists'
import { usePagedList } from '@/components/lists/pagedList'
import { answerOf, isRefused, postUrl } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { mix } from './mix'
import { searchWholesale } from './offers'

export interface GoodsSearch {
  Condition: string
  SortId: SearchSort
  Type: SearchScope
}

/** A goods that has been made from an offer is found twice. */
const distinct = (rows: WholesaleOffer[]) => [...new Map(rows.map((one) => [one.Id || one, one])).values()]

export function useFoundGoods(search: Ref<GoodsSearch>) {
  /** The offers of each search that no page has shown yet. */
  const offersOf = new WeakMap<GoodsSearch, WholesaleOffer[]>()

  const list = usePagedList(
    search,
    async (wanted, PageIndex) => {
      const isMixed = wanted.Type === SearchScope.all
      const [found, reply] = await Promise.all([
        PageIndex === 1 && isMixed ? searchWholesale(wanted.Condition) : [],
        postUrl(
          'ShopInfo/GetSearchGoodsInfo',
          { UserId: session.user.Id || undefined, PageIndex, pageSize: '10', ...wanted },
          { tested: isMixed },
        ),
      ])
      const answer = answerOf(reply)
      if (!answer && (found.length || (isMixed && isRefused(reply)))) showNone('请稍候再试')
      if (!answer && !found.length) return reply
      // While the platform's own goods can't be read, the offers are the list.
      const { ShopGoodsInfo: goods, TotalPage } = answer ?? { TotalPage: 1 }
      const offers = (PageIndex > 1 && offersOf.get(wanted)) || found
      const { shown, left } = mix(offers, goods ?? [], wanted.SortId, PageIndex >= (TotalPage ?? 0))
      offersOf.set(wanted, left)
      return { ShopGoodsInfo: shown, TotalPage }
    },
    (reply): WholesaleOffer[] | null | undefined => reply.ShopGoodsInfo,
  )
  return computed(() => ({ ...list, rows: distinct(list.rows) }))
}
