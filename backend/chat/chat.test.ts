/*
 * Plays one story through a fresh backend by calling `Backstage/Chat` as three accounts. The steps
 * share one database and must keep their order: a direct message, then friendship, then a group.
 * Account 104 stays the outsider until it joins the group.
 */
import { expect, test } from 'vitest'
import { createBackend } from '../index'
import type { ChatReplies, ChatRequests } from '@/api/chat'

test('two accounts and a group talk; strangers read nothing', () => {
  const { call, tokenOf } = createBackend()
  const chat = <A extends keyof ChatRequests>(Id: number, action: A, data: ChatRequests[A]) =>
    call('Backstage/Chat', { action, ...data }, tokenOf(Id)) as ChatReplies[A] & {
      Result: boolean
      Info: string
    }

  chat(105, 'send', { message: { type: 'text', body: '在吗', to_uid: 'im106' } })
  expect(chat(106, 'list', {}).chats).toMatchObject([{ user_id: 'im105', unread: 1, last: { body: '在吗' } }])
  // Reading by the partner's id answers with the conversation's own id, `im105_im106`. Account 104
  // tries that id next and is refused, as neither half is its own.
  const { conversation_id } = chat(106, 'read', { chat: 'im105' }).chat
  expect(chat(106, 'list', {}).chats[0]!.unread).toBe(0)
  expect(chat(104, 'read', { chat: conversation_id }).Result).toBe(false)

  expect(chat(105, 'addFriend', { user: 'im106' }).Result).toBe(true)
  expect(chat(106, 'addFriend', { user: 'im105' }).Info).toBe('已经是好友')

  const { group_id } = chat(105, 'createGroup', { name: '柚友', users: ['im106'] }).chat
  chat(106, 'send', { message: { type: 'text', body: '大家好', conversation_id: `group_${group_id}` } })
  expect(chat(105, 'read', { chat: group_id }).messages).toMatchObject([{ from_uid: 'im106', group_id }])
  expect(chat(104, 'read', { chat: group_id }).Result).toBe(false)
  expect(chat(104, 'joinGroup', { group: group_id }).Result).toBe(true)
  // Joining opens the earlier history too, so 104 finds the message sent before it came.
  expect(chat(104, 'read', { chat: group_id }).messages).toHaveLength(1)
})
