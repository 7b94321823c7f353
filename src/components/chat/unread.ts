// The number of unread messages, for the badges that pages read from the device store.
import { writeStore } from '@/framework/store'
import { listChats, type Chat } from '@/phone/chat'

export const noteUnread = (chats: Chat[]) =>
  writeStore(
    'nnum',
    chats.reduce((sum, { unread }) => sum + unread, 0),
  )

export async function countUnread() {
  const reply = await listChats('list')
  if (reply) noteUnread(reply.chats)
}
