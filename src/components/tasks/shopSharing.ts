// Spreading the user's shop and invitation: a text for the clipboard, and a card for WeChat.
import { UrlLinkKind } from '@/api/teams'
import { shareAt, type SharedPage } from '@/components/links/share'
import { writeQuery } from '@/framework/address'
import { shareTo } from '@/phone/weixin'
import { globalData } from '@/utils/globalData'
import { submit } from '@/utils/httpClient'
import { fz } from '@/utils/clipboard'

/** On iOS a share goes without a copied text, and so it does where the share itself copies a link. */
export async function copyOffIos(text: string, toast: string) {
  if (!globalData.isIOS && !shareTo.missing) await fz(text, toast)
}

/** Copies the mini-program link of a shop behind `label`, and shares its card. */
export async function shareShop(shop: SharedPage, label: string, toast: string) {
  const path = shop.route + writeQuery(shop.query ?? {})
  const request = { Type: '2', leix: UrlLinkKind.wholePath, path } as const
  const reply = await submit('WeChatWeb/GetUrlLink', request, {
    loading: '正在生成链接',
    refused: '链接获取失败',
  })
  if (!reply) return
  if (reply.openlink) await copyOffIos(label + reply.openlink, toast)
  await shareAt('card', shop)
}
