// Goods for a text, page by page: offers of the wholesale marketplace among the platform's own.
import type { Ref } from 'vue'
import { usePagedList } from '@/flows/pagedList'
import { postUrl, showNone } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { mix } from './mix'
import { findOffers, type FoundGoods, type FoundReply } from './offers'

export interface GoodsSearch {
  Condition: string
  SortId: string
  /** 1 all goods, 6 packages. */
  Type: 1 | 6
}

export function useFoundGoods(search: Ref<GoodsSearch>) {
  /** By search: the offers that fit it, and those that no page has shown yet. */
  const offersOf = new WeakMap<GoodsSearch, { all: FoundGoods[]; left: FoundGoods[] }>()

  return usePagedList(
    search,
    async (wanted, PageIndex) => {
      const [found, reply] = await Promise.all([
        PageIndex === 1 && wanted.Type === 1 ? findOffers(wanted.Condition) : [],
        postUrl<FoundReply>('ShopInfo/GetSearchGoodsInfo', {
          ...{ UserId: session.user.Id || undefined, PageIndex, pageSize: '10' },
          ...wanted,
        }),
      ])
      if (!reply) return undefined
      // Found packages count whatever the `Result`.
      if (!reply.Result && !(wanted.Type === 6 && reply.ShopGoodsInfo)) {
        showNone('请稍候再试')
        return reply
      }
      const { all, left } = (PageIndex > 1 && offersOf.get(wanted)) || { all: found, left: found }
      const goods = reply.ShopGoodsInfo?.filter(({ Id }) => !all.some((offer) => offer.Id === Id)) ?? []
      const mixed = mix(left, goods, wanted.SortId, PageIndex >= (reply.TotalPage ?? 0))
      offersOf.set(wanted, { all, left: mixed.left })
      return { ...reply, ShopGoodsInfo: mixed.shown }
    },
    (reply) => reply.ShopGoodsInfo,
  )
}
