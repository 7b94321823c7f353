// What the home feed asks for.
import type { MenuEntry } from '@/rules/entries'
import type { ShopGoodsInfo } from '@/rules/goodsRecords'
import type { Reply } from '@/utils/httpClient'

export interface HomeReply extends Reply {
  SlideInfo?: MenuEntry[] | null
  MiniNavInfo?: MenuEntry[] | null
  MiniBestSellers?: MenuEntry[] | null
  /** An offer that the user is to be told about. */
  TuiSong?: { Title?: string; Content?: string; Thumb?: string; Session_id?: string; Page?: string } | null
}

export interface FeedReply extends Reply {
  ShopGoodsInfo?: ShopGoodsInfo[]
}

/**
 * A `UserId` of 0 goes in as undefined, so nobody is asked for as user 0. `as const` keeps path
 * and record a tuple, which can be spread into a call's parameters.
 */
export const contentCall = (UserId: number) =>
  [
    'Public/UserInfo/GetMiniShouYeInfo',
    { MerchId: 1, UserId: UserId || undefined, IsApp: true, Type: 1 },
  ] as const

/**
 * Only `PageIndex` varies between calls; the page size stays at 20, so rows keep their place from
 * page to page.
 */
export const goodsCall = (PageIndex: number) =>
  ['Public/ShopInfo/GetMiniIndexShopGoodsInfo', { PageIndex, PageSize: '20', SortId: 1, Type: '1' }] as const
