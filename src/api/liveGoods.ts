// Offering goods in a WeChat live room.
import type { NoFields, Outcome } from './reply'

/** `priceType` of live-room goods. */
export const LivePriceType = {
  single: 1,
  /** From `price` to `price2`. */
  range: 2,
  /** `price`, reduced from `price2`. */
  discounted: 3,
} as const
export type LivePriceType = (typeof LivePriceType)[keyof typeof LivePriceType]

export interface LiveOffer {
  name: string
  priceType: LivePriceType
  price: string | number
  price2: string | number
  /** The page that opens from the live room, without a leading slash. */
  url: string
}

export interface LiveGoodsEndpoints {
  /** `Key` is the URL to which the cover of live-room goods is uploaded. */
  'WeChatWeb/getTokenurl': { takes: NoFields; answers: { Key: string } }
  /** Adds live-room goods. `goodsimg` is the media id of the uploaded cover. */
  'WeChatWeb/addgoods': { takes: LiveOffer & { goodsimg: string }; answers: Outcome }
}
