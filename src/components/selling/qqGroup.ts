import { openLink } from '@/phone/apps'
import { config } from '@/utils/config'
import { showNone } from '@/framework/toast'

/** Opens the QQ app to join the zone owner's group. */
export async function joinQqGroup(QqKey: string) {
  if (QqKey) await openLink(config.QqGroupJoinLink + encodeURIComponent(QqKey))
  else showNone('商家还没有开通QQ群')
}
