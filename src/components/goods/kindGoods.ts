// The goods of one kind, as the mall's zones and the recommendations list them, page by page.
import type { Ref } from 'vue'
import { GoodsSort } from '@/api/goodsLists'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { usePagedList } from '@/components/lists/pagedList'

export interface KindSearch {
  /** A `ListKind`, or the kind that a link names. */
  Type: number | string
  CatesId?: string
  SortId?: GoodsSort
  Condition?: string
}

export const useKindGoods = (search: KindSearch | Ref<KindSearch>) =>
  usePagedList(
    search,
    ({ SortId = GoodsSort.newest, ...wanted }, PageIndex) =>
      postUrl('Public/ShopInfo/GetShopGoodsInfo', {
        UserId: session.user.Id || undefined,
        PageIndex,
        PageSize: '10',
        CatesId: '',
        SortId: `${SortId}`,
        Condition: '',
        ...wanted,
      }),
    (reply) => reply.ShopGoodsInfo,
  )
