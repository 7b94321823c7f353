// Stores around the user's place, page by page. Only the list in view loads; what it loaded stays while it is away.
import { shallowRef, watch } from 'vue'
import type { Place } from '@/phone/location'
import type { MerchStoreListInfo } from '@/rules/stores'
import { postUrl, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { usePagedList } from './pagedList'

interface StoreSearch {
  around: Place
  /** "shopmeng" is the union, which is listed around a place and not by city. */
  CategoryId: number | string
  MainCategoryId: number | string
  StoreCity: string
  /** A part of the store's name. */
  Condition?: string
}

type StoresReply = Reply & { MerchStoreListInfo?: MerchStoreListInfo[] }

/** `search` gives another object only when something in it has changed. */
export function useNearbyStores(path: string, search: () => StoreSearch, shown: () => boolean) {
  const asked = shallowRef(search())
  const stores = usePagedList(
    asked,
    ({ around, ...wanted }, PageIndex) =>
      postUrl<StoresReply>(path, {
        Condition: '',
        ...wanted,
        Lng: around.longitude,
        Lat: around.latitude,
        StoreArea: around.district,
        StoreProvince: around.province,
        PageIndex,
        PageSize: '20',
        UserId: session.user.Id || undefined,
        SortId: '1',
      }),
    (reply) => reply.MerchStoreListInfo,
  )
  watch(
    [shown, search],
    ([isShown, wanted]) => {
      if (!isShown) return
      if (asked.value === wanted) void stores.refresh()
      else asked.value = wanted
    },
    { immediate: true },
  )
  return stores
}
