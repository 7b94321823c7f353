// Goods for a text, page by page: offers of the wholesale marketplace among the platform's own.
import type { Ref } from 'vue'
import { SearchScope, type SearchSort, type WholesaleOffer } from '@/api/goodsLists'
import { usePagedList } from '@/components/lists/pagedList'
import { postUrl } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { mix } from './mix'
import { searchWholesale } from './offers'

export interface GoodsSearch {
  Condition: string
  SortId: SearchSort
  Type: SearchScope
}

export function useFoundGoods(search: Ref<GoodsSearch>) {
  /** For each search: the matching offers, and those that no page has shown yet. */
  const offersOf = new WeakMap<GoodsSearch, { all: WholesaleOffer[]; left: WholesaleOffer[] }>()

  return usePagedList(
    search,
    async (wanted, PageIndex) => {
      const [found, reply] = await Promise.all([
        PageIndex === 1 && wanted.Type === SearchScope.all ? searchWholesale(wanted.Condition) : [],
        postUrl('ShopInfo/GetSearchGoodsInfo', {
          UserId: session.user.Id || undefined,
          PageIndex,
          pageSize: '10',
          ...wanted,
        }),
      ])
      if (!reply) return undefined
      // The package search is judged by its payload, not by `Result`.
      if (!reply.Result && !(wanted.Type === SearchScope.packages && reply.ShopGoodsInfo)) {
        showNone('请稍后再试')
        return reply
      }
      const { all, left } = (PageIndex > 1 && offersOf.get(wanted)) || { all: found, left: found }
      const goods = reply.ShopGoodsInfo?.filter(({ Id }) => !all.some((offer) => offer.Id === Id)) ?? []
      const mixed = mix(left, goods, wanted.SortId, PageIndex >= (reply.TotalPage ?? 0))
      offersOf.set(wanted, { all, left: mixed.left })
      return { ...reply, ShopGoodsInfo: mixed.shown }
    },
    (reply): WholesaleOffer[] | null | undefined => reply.ShopGoodsInfo,
  )
}
