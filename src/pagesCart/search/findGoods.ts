// Goods for a text, page by page: offers of the wholesale marketplace among the platform's own.
import type { Ref } from 'vue'
import { usePagedList } from '@/flows/pagedList'
import { postUrl, showNone } from '@/utils/httpClient'
import { session } from '@/utils/session'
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
      if (!reply?.Result) {
        if (reply) showNone('请稍候再试')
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

type Order = (a: FoundGoods, b: FoundGoods) => number
const orders: Record<string, Order> = {
  2: (a, b) => b.Sales - a.Sales,
  3: (a, b) => a.ProductPrice - b.ProductPrice,
  4: (a, b) => b.ProductPrice - a.ProductPrice,
}

/**
 * Offers lead the list. They come in no order, so in a sorted list each takes its place among the
 * goods; those behind the last one are `left` for the next pages.
 */
export function mix(offers: FoundGoods[], goods: FoundGoods[], SortId: string, isLast: boolean) {
  const order = orders[SortId]
  if (!order) return { shown: [...offers, ...goods], left: [] }
  const end = goods.at(-1)
  const isDue = (offer: FoundGoods) => isLast || (!!end && order(offer, end) <= 0)
  return {
    shown: [...goods, ...offers.filter(isDue)].sort(order),
    left: offers.filter((offer) => !isDue(offer)),
  }
}
