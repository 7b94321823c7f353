// The first two calls of the home feed. `ahead.ts` sends them before the app has loaded.
import { FeedType, GoodsSort } from '@/api/goodsLists'
import { platformId } from '@/api/knownMerchants'

export const contentCall = (UserId: number) =>
  [
    'Public/UserInfo/GetMiniShouYeInfo',
    { MerchId: platformId, UserId: UserId || undefined, IsApp: true, Type: 1 },
  ] as const

export const goodsCall = (PageIndex: number) =>
  [
    'Public/ShopInfo/GetMiniIndexShopGoodsInfo',
    { PageIndex, PageSize: '20', SortId: GoodsSort.newest, Type: FeedType.mall },
  ] as const
