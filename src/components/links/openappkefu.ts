// A chat with customer service on WeChat.
import { showToast } from '@/framework/toast'
import { isInstalled } from '@/phone/apps'
import { openServiceChat } from '@/phone/weixin'
import { showNone } from '@/utils/httpClient'

export async function openappkefu(corpId: string, link: string): Promise<void> {
  if (await isInstalled('weixin')) showNone(await openServiceChat(corpId, link))
  else showToast('当前环境不支持微信操作', { icon: 'error' })
}
