// What the cards of the store lists say.
import { amountText, subtract, times } from './money'

export interface MerchStoreListInfo {
  Id: number
  /** The merchant's user id; 1: nobody has claimed the store yet. */
  MerchId: number
  MerchType: number
  StoreName: string
  StoreLogo: string
  Address: string
  /** Also the number under which the merchant is found on WeChat. */
  Tel: string
  /** 1 in business, 3 not trading on the platform. */
  Status: number
  /** A franchise store. */
  IsJoin: boolean
  Lat: number | string | null
  Lng: number | string | null
  /** Percent that the platform keeps. */
  InCome: number
  /** Metres from the place that was asked about. */
  NewDistance: number | null
  /** 0 without a WiFi code. */
  WifiId: number
  Ssid: string
}

export const isClaimed = ({ MerchId }: Pick<MerchStoreListInfo, 'MerchId'>) => MerchId > 1

/** "距你1.23km"; nothing for a store that has no place on the map. */
export const distanceText = (metres: number | null = null) =>
  metres === null ? '' : `距你${amountText(times(metres, 0.001))}km`

type Noted = Pick<MerchStoreListInfo, 'Status' | 'IsJoin' | 'Tel' | 'InCome'>

/** In the union's list. */
export function unionNote({ Status, IsJoin, Tel }: Noted): string {
  if (!Tel) return ''
  if (Status === 3) return `暂停歇业中，商家热线：${Tel}`
  if (Status !== 1) return ''
  return IsJoin ? '诚邀加盟，奖励消费补贴' : '本店商品均享受补贴奖励'
}

/** In the list of a category: with what a payment earns. */
export function categoryNote({ Status, IsJoin, Tel, InCome }: Noted): string {
  if (Status === 3) return Tel ? `暂未入驻，商家热线：${Tel}` : '暂未入驻'
  if (Status !== 1) return ''
  const reward = subtract(InCome, 1)
  const percent = reward > 0 ? `：${amountText(reward)}%` : ''
  return (IsJoin ? '诚邀加盟，奖励消费补贴' : '本店线上付款奖励补贴') + percent
}
