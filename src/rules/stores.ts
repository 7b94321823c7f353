// The texts of a store card.
import { StoreStatus, type MerchStoreListInfo } from '@/api/stores'
import { platformId } from '@/api/knownMerchants'
import { amountText, subtract, times } from './money'

export const isClaimed = ({ MerchId }: Pick<MerchStoreListInfo, 'MerchId'>) => MerchId > platformId

export type Positioned = Partial<Record<'Lat' | 'Lng', number | string | null>>

/** `undefined` for a store without coordinates. */
export function pointOf({ Lat, Lng }: Positioned) {
  const [latitude, longitude] = [Number(Lat), Number(Lng)]
  return latitude && longitude ? { latitude, longitude } : undefined
}

/** "距你1.23km"; empty for a store without coordinates. */
export const distanceText = (metres: number | null = null) =>
  metres === null ? '' : `距你${amountText(times(metres, 0.001))}km`

type Noted = Pick<MerchStoreListInfo, 'Status' | 'IsJoin' | 'Tel' | 'InCome'>

/** The status line in the store union's list. */
export function unionNote({ Status, IsJoin, Tel }: Noted): string {
  if (!Tel) return ''
  if (Status === StoreStatus.notTrading) return `暂停歇业中，商家热线：${Tel}`
  if (Status !== StoreStatus.open) return ''
  return IsJoin ? '诚邀加盟，奖励消费补贴' : '本店商品均享受补贴奖励'
}

/** The status line in a category's list, with the reward for a payment. */
export function categoryNote({ Status, IsJoin, Tel, InCome = 0 }: Noted): string {
  if (Status === StoreStatus.notTrading) return Tel ? `暂未入驻，商家热线：${Tel}` : '暂未入驻'
  if (Status !== StoreStatus.open) return ''
  const reward = subtract(InCome, 1)
  const percent = reward > 0 ? `：${amountText(reward)}%` : ''
  return (IsJoin ? '诚邀加盟，奖励消费补贴' : '本店线上付款奖励补贴') + percent
}

export type Hours = Record<'SaleStartTime' | 'SaleCloseTime', string | null>

/** "09:30" within the hours, which may pass midnight; a store without hours is always open. */
export function isOpenAt(time: string, { SaleStartTime: start, SaleCloseTime: end }: Hours): boolean {
  if (!start || !end) return true
  return end <= start ? time >= start || time < end : time >= start && time < end
}

/** "次日02:00" for a store that is open past midnight. */
export const closingText = (start: string | null, end: string | null): string =>
  start && end && end <= start ? `次日${end}` : (end ?? '')
