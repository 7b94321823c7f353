// One page of a tab of the trade order list.
import type { BoughtTab, SoldTab, TradeSide } from '@/api/trades'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

export const loadTrades = (SType: TradeSide, tab: BoughtTab | SoldTab, PageIndex = 1) =>
  postUrl('StoreInfo/GetStoreMyOrderListInfo', {
    Type: tab + 1,
    SType,
    UserId: session.user.Id,
    PageSize: '20',
    PageIndex,
  })
