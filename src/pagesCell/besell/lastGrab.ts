// Whether a grab whose answer got lost has made an order.
import type { CellShopGoodsInfo } from '@/api/sellingZones'
import { BoughtTab, TradeSide } from '@/api/trades'
import { readTime } from '@/rules/dates'
import { rowsOf } from '@/utils/httpClient'
import { loadTrades } from '../loadTrades'

export interface Grab extends Pick<CellShopGoodsInfo, 'Id' | 'Title' | 'ProductPrice' | 'SNumber'> {
  /** The zone. */
  Type: number
  /** By the server's clock. */
  sentAt: number
  /** The last one of a cycle can't be sold again. */
  isPickUp?: boolean
}

/** Milliseconds by which that clock may be off here. */
const leeway = 5000

/**
 * The user may grab on another phone, too. An order doesn't name its listing, but its goods, price and pieces. `undefined`
 * when the orders can't be read.
 */
export async function wasGrabbed({ Title, ProductPrice, SNumber, Type, sentAt }: Grab) {
  const reply = await loadTrades(TradeSide.bought, BoughtTab.due)
  return rowsOf(reply, ({ OrderList }) => OrderList)?.some(
    (order) =>
      order.Title === Title &&
      order.GoodsPrice === ProductPrice &&
      order.SNumber === SNumber &&
      order.CellgoryId === Type &&
      readTime(order.CreateTime).getTime() >= sentAt - leeway,
  )
}
