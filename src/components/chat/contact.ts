// Reaching somebody: in the chat, and where that isn't here, on WeChat or by phone.
import { dial } from '@/components/device/permission'
import { openappkefu } from '@/components/links/openappkefu'
import { openPage } from '@/framework/navigation'
import { showNone } from '@/framework/toast'
import { chatMissing } from '@/phone/chat'
import { config } from '@/utils/config'

export interface Reachable {
  /** The chat id. */
  ImUid?: string | null
  /** The link of a customer service on WeChat. */
  service?: string | null
  phone?: string | null
}

export async function contact({ ImUid, service, phone }: Reachable, unreachable = '对方暂未留下联系方式') {
  const chat = () => openPage('pagesChat/chat/index', { user_id: ImUid })
  if (ImUid && !chatMissing) chat()
  else if (service) await openappkefu(config.KefuCorpId, service)
  else if (phone) await dial(phone)
  else if (ImUid)
    chat() // it says that the app is needed
  else showNone(unreachable)
}
