// Addresses of pages on other sites.
import { config } from '@/utils/config'

/** An offer of the wholesale marketplace. */
export const offerAddress = (id: string) =>
  `${config.MarketOfferHost}/offer/${encodeURIComponent(id)}.html?sk=consign`

export const weChatAddress = (unique: string) => `${config.WeChatArticleHost}/s/${encodeURIComponent(unique)}`

export const voiceAddress = (mediaid: string) =>
  `${config.WeChatVoiceHost}/voice/getvoice?mediaid=${encodeURIComponent(mediaid)}`
