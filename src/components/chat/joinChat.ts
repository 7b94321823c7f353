// What a scanned chat card leads to: joining its group, or asking its user to be friends.
import { openPage } from '@/framework/navigation'
import { addFriend, joinGroup, listChats, readChat } from '@/phone/chat'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/** Whom a card really names: anybody can write "客服" on one. Groups to join are only found by their names. */
export async function nameOnCard(id: string, written: string): Promise<string | undefined> {
  const known = await readChat(id)
  if (known) return known.chat.name
  const found = await listChats('find', written)
  return found?.groups.find(({ _id }) => _id === id)?.name
}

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
