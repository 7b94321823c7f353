// The goods of one kind, as the mall's zones and the recommendations list them, page by page.
import type { Ref } from 'vue'
import type { ShopGoodsInfo } from '@/rules/goodsRecords'
import { postUrl, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { usePagedList } from './pagedList'

interface KindSearch {
  /** The kind: 8 is the newcomers' zone, 13 the cart's recommendations. */
  Type: number | string
  CatesId?: string
  /** 1 as arranged, 4 by sales, 2 and 3 by price, rising and falling. */
  SortId?: string
  Condition?: string
}

export const useKindGoods = (search: KindSearch | Ref<KindSearch>) =>
  usePagedList(
    search,
    (wanted, PageIndex) =>
      postUrl<Reply & { ShopGoodsInfo?: ShopGoodsInfo[] }>('Public/ShopInfo/GetShopGoodsInfo', {
        ...{ UserId: session.user.Id || undefined, PageIndex, PageSize: '10' },
        ...{ CatesId: '', SortId: '1', Condition: '', ...wanted },
      }),
    (reply) => reply.ShopGoodsInfo,
  )
