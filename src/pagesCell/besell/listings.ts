// The listings of a zone, as members are offered them.
import { mostPickedUp } from '@/api/sellingZones'
import { answerOf, postUrl, problemText, rowsOf, type PostOptions } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { soldOut, WindowState } from './buyingWindow'
import type { ZoneFigures } from './zoneCards'

const noFilter = { Pcate: '', Ccate: '', TCcates: '', Condition: '', SortId: '' } as const

export const loadListings = (
  MerchId: number | string,
  Type: number | string,
  PageIndex: number,
  options?: PostOptions,
) => {
  const request = { ...noFilter, PageIndex, PageSize: '20', UserId: session.user.Id, MerchId, Type } as const
  return postUrl('StoreInfo/GetCellShopGoodsInfo', request, options)
}

/**
 * False, after saying why, where the user can order nothing: a deposit would be for nothing. Until the day's start listings
 * may still come.
 */
export async function hasGoodsFor(card: ZoneFigures, MerchId: number): Promise<boolean> {
  const { left, zone, boughtInCycle, cycleLimit, window } = card
  if (window.state === WindowState.notStarted || (left > 0 && boughtInCycle + 1 !== cycleLimit)) return true
  for (let PageIndex = 1, pages = left > 0 ? 1 : 0; PageIndex <= pages; PageIndex++) {
    const reply = await loadListings(MerchId, zone.Type, PageIndex, { loading: '请稍等', quiet: true })
    const listings = rowsOf(reply, ({ CellShopGoodsInfo }) => CellShopGoodsInfo)
    if (listings === undefined) {
      showNone(problemText(reply))
      return false
    }
    // Where the server doesn't tell them, it decides about the reservation.
    if (!listings || listings.some(({ SNumber }) => SNumber <= mostPickedUp)) return true
    pages = answerOf(reply)?.TotalPage ?? 0
  }
  showNone(left > 0 ? `第${cycleLimit}单为提货单，目前没有不超过${mostPickedUp}件的商品` : soldOut)
  return false
}
