// Goods for a text, page by page: offers of the wholesale marketplace among the platform's own.
import type { Ref } from 'vue'
import { SearchScope, type SearchSort, type WholesaleOffer } from '@/api/goodsLists'
import { usePagedList } from '@/components/lists/pagedList'
import { answerOf, isRefused, postUrl, type ReplyOf } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { mix } from './mix'
import { searchWholesale } from './offers'

export interface GoodsSearch {
  Condition: string
  SortId: SearchSort
  Type: SearchScope
}

/** The platform's own goods can't be read: the offers are the list. */
const onlyOffers: ReplyOf<'ShopInfo/GetSearchGoodsInfo'> = { TotalPage: 1 }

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
      const answer = answerOf(reply) ?? (found.length ? onlyOffers : undefined)
      if (answer === onlyOffers || isRefused(reply)) showNone('请稍后再试')
      if (!answer) return reply
      const { all, left } = (PageIndex > 1 && offersOf.get(wanted)) || { all: found, left: found }
      const goods = answer.ShopGoodsInfo?.filter(({ Id }) => !all.some((offer) => offer.Id === Id)) ?? []
      const mixed = mix(left, goods, wanted.SortId, PageIndex >= (answer.TotalPage ?? 0))
      offersOf.set(wanted, { all, left: mixed.left })
      return { ...answer, ShopGoodsInfo: mixed.shown }
    },
    (reply): WholesaleOffer[] | null | undefined => reply.ShopGoodsInfo,
  )
}
