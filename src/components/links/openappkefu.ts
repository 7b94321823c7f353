// A chat with customer service on WeChat.
import { showNone, showError } from '@/framework/toast'
import { isInstalled } from '@/phone/apps'
import { openServiceChat } from '@/phone/weixin'

export async function openappkefu(corpId: string, link: string): Promise<void> {
  if (await isInstalled('weixin')) showNone(await openServiceChat(corpId, link))
  else showError('当前环境不支持微信操作')
}
