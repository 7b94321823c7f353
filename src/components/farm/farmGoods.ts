/*
 * Lists the farm's goods page by page for the current user, loading at once in the standard sort.
 */
import { FarmSort } from '@/api/farm'
import { usePagedList } from '@/components/lists/pagedList'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** The farm's goods of a `FarmGoodsType`; the list's tab is its `FarmSort`. */
export function useFarmGoods(Type: number | string, searchText = () => '') {
  const firstSort: number = FarmSort.standard
  // `searchText` is called anew for each request, so a changed text counts from the next load on.
  const goods = usePagedList(
    firstSort,
    (Sort: number, PageIndex) =>
      postUrl('Public/ShopInfo/GetJidangoodsListInfo', {
        UserId: session.user.Id,
        Type,
        DType: 1,
        Sort,
        Condition: searchText(),
        PageIndex,
        PageSize: '20',
      }),
    (reply) => reply.GoodsList,
  )
  void goods.reload()
  return goods
}
