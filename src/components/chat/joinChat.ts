// What a scanned chat card leads to: joining its group, or asking its user to be friends.
import { openPage } from '@/framework/navigation'
import { addFriend, joinGroup } from '@/phone/chat'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

export async function enterGroup(group: string) {
  const failure = await joinGroup(group, [session.user.ImUid])
  if (failure === undefined) openPage('pagesChat/chat/index', { conversation_id: group })
  else showNone(failure || '请求加群失败')
}

export async function befriend(user_id: string) {
  const failure = await addFriend(user_id, '扫码添加好友')
  if (failure === '已经是好友') openPage('pagesChat/chat/index', { user_id })
  else showNone(failure === undefined ? '已提交好友申请' : failure || '请求加好友失败')
}
