// A paged list of the stores around a location. It loads only while shown, and keeps its rows while hidden.
import { StoreSort, type MerchStoreListInfo } from '@/api/stores'
import { openPage } from '@/framework/navigation'
import { shallowRef, watch } from 'vue'
import type { Place } from '@/phone/location'
import { postUrl, type PostOptions } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { usePagedList } from '@/components/lists/pagedList'

interface StoreSearch {
  around: Place
  /** A sub-category, or `storeUnion`, which ignores the city. */
  CategoryId: number | string
  MainCategoryId: number | string
  StoreCity: string
  /** A part of the store's name. */
  Condition?: string
}

type StoresPath =
  'StoreInfo/GetMerchStoreInfo' | 'StoreInfo/GetMerchStoreListInfo' | 'StoreInfo/GetSearchStoreListInfo'

/** `search` must return the same object until something in it changes. */
export function useNearbyStores(
  path: StoresPath,
  search: () => StoreSearch,
  shown: () => boolean,
  options?: Pick<PostOptions, 'tested'>,
) {
  const asked = shallowRef(search())
  const stores = usePagedList(
    asked,
    ({ around, ...wanted }, PageIndex) =>
      postUrl(
        path,
        {
          Condition: '',
          ...wanted,
          Lng: around.longitude,
          Lat: around.latitude,
          StoreArea: around.district,
          StoreProvince: around.province,
          PageIndex,
          PageSize: '20',
          UserId: session.user.Id || undefined,
          SortId: StoreSort.distance,
        },
        options,
      ),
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

/** A restaurant opens with its menu, an online shop with its zones. */
export const visitStore = ({ MerchId, MerchType }: MerchStoreListInfo) =>
  openPage('pagesCommission/userindex/index', { mid: MerchId, mtype: MerchType })
