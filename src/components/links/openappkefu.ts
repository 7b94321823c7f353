// A chat with customer service on WeChat; without one, its hotline.
import { dial } from '@/components/device/permission'
import { ask } from '@/framework/ask'
import { showNone, showError } from '@/framework/toast'
import { isInstalled } from '@/phone/apps'
import { openServiceChat } from '@/phone/weixin'
import { config } from '@/utils/config'

export async function openappkefu(corpId: string, link: string): Promise<void> {
  // The link is tested before WeChat, so the hotline is offered even where WeChat isn't installed.
  if (!link) await offerHotline(config.ServicePhone)
  else if (await isInstalled('weixin')) showNone(await openServiceChat(corpId, link))
  else showError('当前环境不支持微信操作')
}

/**
 * Dials only after the user has agreed to the number shown; with no number configured, a toast
 * says that nobody can be reached.
 */
async function offerHotline(phone: string) {
  if (!phone) return showNone('暂时没有在线客服')
  if (await ask(`客服电话：${phone}`, { title: '联系客服', ok: '拨打' })) await dial(phone)
}
