// The chat between the accounts.
import type { ChatMessage } from '@/api/chat'

export interface StoredGroup {
  _id: string
  name: string
  avatar: string
  owner: string
  members: string[]
}

export const chatTables = () => ({
  chatMessages: [] as ChatMessage[],
  chatGroups: [] as StoredGroup[],
  /** Pairs of chat ids. */
  friends: [] as [string, string][],
  /** When somebody last read a conversation. */
  chatReads: [] as { conversation_id: string; user: string; time: number }[],
})
