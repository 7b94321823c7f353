// Addresses of pages on other sites.
import { config } from '@/utils/config'

/** An offer of the wholesale marketplace. */
export const offerAddress = (id: string) =>
  `${config.MarketOfferHost}/offer/${encodeURIComponent(id)}.html?sk=consign`

/** Who speaks on a page. Of a long name the end is kept: that part can't be chosen at will. */
export function siteOf(address = ''): string {
  try {
    return new URL(address).host.replace(/^.+(?=.{25})/, '…')
  } catch {
    return ''
  }
}

export const weChatAddress = (unique: string) => `${config.WeChatArticleHost}/s/${encodeURIComponent(unique)}`

export const voiceAddress = (mediaid: string) =>
  `${config.WeChatVoiceHost}/voice/getvoice?mediaid=${encodeURIComponent(mediaid)}`
