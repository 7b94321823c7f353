// The chat between the accounts: what `Backstage/Chat` is asked and what it answers.
import type { Outcome } from './reply'

/** The chat sign-in record: `ImToken` of a sign-in reply, as JSON text. */
export interface ChatSignIn {
  user_id: string
}

export interface ChatPerson {
  /** The chat id, `ImUid` of the user record. */
  _id: string
  nickname: string
  avatar: string
}

export interface ChatMessage {
  _id: string
  /** "text", "image", "redpack", or a card: "shoplink", "newslink", "meetlink". */
  type: string
  /** A text, a picture's address, or the record of a card. */
  body: unknown
  /** "group_" + the group's id, or the two chat ids of a conversation. */
  conversation_id: string
  group_id: string
  from_uid: string
  to_uid: string
  create_time: number
  /** The sender's mark: a message that arrives again with it is the same one. */
  client_create_time: number
}

export interface Chat {
  conversation_id: string
  /** Filled for a group, else "". */
  group_id: string
  /** Filled for a conversation of two: the other one's chat id. */
  user_id: string
  name: string
  avatar: string
  unread: number
  last?: ChatMessage
}

export interface ChatGroup {
  _id: string
  name: string
  avatar: string
  members: number
}

/** The message as a page builds it: to `to_uid`, or into `group_id`, or into `conversation_id`. */
export type ChatDraft = Pick<ChatMessage, 'type' | 'body'> &
  Partial<Pick<ChatMessage, 'conversation_id' | 'group_id' | 'to_uid' | 'client_create_time'>>

/** What each action of `Backstage/Chat` takes, beside `action` itself. */
export interface ChatRequests {
  list: { search?: string }
  /** `chat`: a conversation's id, a group's id or a person's chat id. Marks it as read. */
  read: { chat: string }
  send: { message: ChatDraft }
  friends: { search?: string }
  groups: { search?: string }
  /** People (by name, mobile or invitation code) and groups that are not joined yet. */
  find: { search: string }
  addFriend: { user: string; message?: string }
  /** Without `users` the asking user joins. */
  joinGroup: { group: string; users?: string[] }
  createGroup: { name: string; users: string[] }
}

/** What each action answers, beside `Result` and `Info`. */
export interface ChatReplies {
  list: { chats: Chat[] }
  /** `people`: who takes part. */
  read: { chat: Chat; messages: ChatMessage[]; people: ChatPerson[] }
  send: { message: ChatMessage }
  friends: { people: ChatPerson[] }
  groups: { groups: ChatGroup[] }
  find: { people: ChatPerson[]; groups: ChatGroup[] }
  addFriend: object
  joinGroup: object
  createGroup: { chat: Chat }
}

export interface ChatEndpoints {
  /** The local backend's stand-in for the chat service; the platform has no such endpoint. */
  'Backstage/Chat': {
    takes: { [A in keyof ChatRequests]: { action: A } & ChatRequests[A] }[keyof ChatRequests]
    answers: Outcome & ChatReplies[keyof ChatReplies]
  }
}
