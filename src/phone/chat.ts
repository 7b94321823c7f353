// The chat service between the accounts.
import type { Chat, ChatMessage as StoredMessage, ChatReplies, ChatRequests, ChatSignIn } from '@/api/chat'
import type { Takes } from '@/api'
import { report } from './start'
import { instantService, notHereText, service, type Failure } from './standIn'

export type { Chat, ChatGroup, ChatPerson, ChatReplies } from '@/api/chat'
export type { StoredMessage }

/** A message as a page builds it: to a person, or into a group or conversation. */
export interface OutgoingMessage {
  /** "text", "image", "redpack", or a card: "shoplink", "newslink", "meetlink". */
  type: string
  body: unknown
  conversation_id?: string
  group_id?: string
  to_uid?: string
  from_uid?: string
  state?: number
  is_read?: boolean
  appId?: string
  create_time?: number
  client_create_time?: number
}

type Action = keyof ChatRequests
type Answer<A extends Action> = ChatReplies[A] & { Result?: boolean; Info?: string }

/** Why no chat can be opened in this build; `undefined` where it can. */
export const chatMissing = __LOCAL__ ? undefined : notHereText('聊天')

async function send<A extends Action>(action: A, data: ChatRequests[A]) {
  // The compiler can't follow one action through its request and its reply.
  const reply = __LOCAL__
    ? await report('Backstage/Chat', { action, ...data } as Takes<'Backstage/Chat'>)
    : { Result: false, Info: chatMissing }
  return reply as Answer<A> | undefined
}

/** `undefined` when it worked, else the service's words. */
async function tryTo<A extends Action>(action: A, data: ChatRequests[A]): Promise<Failure> {
  const answer = await send(action, data)
  if (answer?.Result) return undefined
  return answer?.Info || '网络连接失败，请稍后重试'
}

async function ask<A extends Action>(action: A, data: ChatRequests[A]): Promise<ChatReplies[A] | undefined> {
  const answer = await send(action, data)
  return answer?.Result ? answer : undefined
}

let me = ''

/** `record`: the chat sign-in record of the sign-in reply, as it came. */
export const signInChat = service(
  'signInChat',
  async (record: string, _profile?: { nickname: string; avatar: string }): Promise<Failure> => {
    me = ''
    const { user_id = '' } = JSON.parse(record) as Partial<ChatSignIn>
    me = user_id
    return me ? undefined : '聊天登录失败'
  },
  '聊天登录失败',
)

export const signOutChat = instantService((): void => {
  me = ''
})

export const myChatId = instantService((): string => me)

export const joinGroup = service(
  'joinGroup',
  (group: string, users: string[]): Promise<Failure> => tryTo('joinGroup', { group, users }),
  '',
)

/** "已经是好友" means: open the chat. */
export const addFriend = service(
  'addFriend',
  (user: string, message: string): Promise<Failure> => tryTo('addFriend', { user, message }),
  '',
)

export const sendMessage = service(
  'sendMessage',
  (message: OutgoingMessage): Promise<Failure> => tryTo('send', { message }),
  '',
)

/** `list`: conversations, the latest first; `find`: people and groups to add. */
export type ChatLists = Pick<ChatReplies, 'list' | 'friends' | 'groups' | 'find'>

export const listChats = async <Kind extends keyof ChatLists>(
  kind: Kind,
  search = '',
): Promise<ChatLists[Kind] | undefined> =>
  withLists((await ask<keyof ChatLists>(kind, { search })) as ChatLists[Kind] | undefined)

/** `undefined` for an answer that has no list in it. */
const withLists = <Answer extends object>(answer: Answer | undefined) =>
  answer && Object.values(answer).some(Array.isArray) ? answer : undefined

/** By a conversation's, a group's or a person's id; it then counts as read. */
export const readChat = async (id: string): Promise<ChatReplies['read'] | undefined> =>
  withLists(await ask('read', { chat: id }))

export const createGroup = async (name: string, users: string[]): Promise<Chat | undefined> =>
  (await ask('createGroup', { name, users }))?.chat
