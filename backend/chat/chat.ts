// `Backstage/Chat`: the chat service between the accounts.
import type { Chat, ChatGroup, ChatMessage, ChatPerson, ChatReplies, ChatRequests } from '@/api/chat'
import type { StoredGroup } from './chatRecords'
import type { Db } from '../core/db'
import { isRecord, number, record, text, type Fields } from '../core/fields'
import { refuse, type Topic } from '../core/topic'
import type { User } from '../account/userRecords'
import { findPerson } from '../account/users'

/**
 * `||` passes over empty strings as well, so an account with a blank nickname shows its real name,
 * and one with neither shows the fixed text.
 */
const personOf = ({ ImUid, NickName, RealName, Avatar }: User): ChatPerson => ({
  _id: ImUid,
  nickname: NickName || RealName || '柚栈用户',
  avatar: Avatar,
})

/**
 * Since `refuse` stands in for the missing user, callers go on without a check of their own.
 */
const userOf = (db: Db, _id: string) => db.users.find(({ ImUid }) => ImUid === _id) ?? refuse('用户不存在')

const groupOf = ({ _id, name, avatar, members }: StoredGroup): ChatGroup => ({
  _id,
  name,
  avatar,
  members: members.length,
})

/**
 * Sorting gives both sides the same id: `im106` writing to `im105` and the reverse both yield
 * `im105_im106`. Without it, each side would have a conversation of its own.
 */
const between = (one: string, other: string) => [one, other].sort().join('_')
const areFriends = (db: Db, one: string, other: string) =>
  db.friends.some((pair) => pair.includes(one) && pair.includes(other))

/** A conversation as one of its members sees it; by a conversation's, group's or person's id. */
function chatOf(db: Db, me: string, id: string): Chat {
  // Groups are tried first, by bare id or by conversation id: `g1` and `group_g1` find the same
  // one. A group's outsiders are refused before any message is gathered.
  const group = db.chatGroups.find(({ _id }) => _id === id.replace(/^group_/, ''))
  if (group && !group.members.includes(me)) refuse('您还不在群里')
  // An `im` id with an underscore, such as `im105_im106`, is a whole conversation, from which the
  // partner is picked; `im105` is the partner already. A group leaves `user_id` empty.
  const user_id = group ? '' : id.startsWith('im') && id.includes('_') ? otherIn(id, me) : id
  const person = group ? undefined : personOf(userOf(db, user_id))
  const conversation_id = group ? `group_${group._id}` : between(me, user_id)
  const messages = db.chatMessages.filter((message) => message.conversation_id === conversation_id)
  const read = db.chatReads.find((one) => one.conversation_id === conversation_id && one.user === me)
  // Unread are the others' messages made after the last read mark. Without a mark the time counts
  // as 0, so everything the others wrote is unread. `last` is undefined while nothing has been
  // written.
  return {
    conversation_id,
    group_id: group?._id ?? '',
    user_id,
    name: group?.name ?? person?.nickname ?? '',
    avatar: group?.avatar ?? person?.avatar ?? '',
    unread: messages.filter(({ from_uid, create_time }) => from_uid !== me && create_time > (read?.time ?? 0))
      .length,
    last: messages.at(-1),
  }
}

/**
 * Refuses whoever isn't named in the id. In a conversation with oneself, such as `im105_im105`, no
 * other half exists, so `me` is the partner.
 */
function otherIn(conversation: string, me: string): string {
  const members = conversation.split('_')
  if (!members.includes(me)) refuse('会话不存在')
  return members.find((one) => one !== me) ?? me
}

/**
 * Checks neither membership nor content, so `chat` must come from `chatOf` for the same `me`,
 * which has refused outsiders. The message's id counts on from the table's length; removing stored
 * messages would make ids repeat.
 */
function say(
  db: Db,
  me: string,
  chat: Chat,
  type: string,
  body: unknown,
  client_create_time = db.now(),
): ChatMessage {
  const { conversation_id, group_id, user_id } = chat
  const message: ChatMessage = {
    _id: `m${db.chatMessages.length + 1}`,
    type,
    body,
    conversation_id,
    group_id,
    from_uid: me,
    to_uid: user_id,
    create_time: db.now(),
    client_create_time,
  }
  db.chatMessages.push(message)
  return message
}

/**
 * Anything but an array counts as an empty list, and blank entries are dropped.
 */
const texts = (value: unknown) => (Array.isArray(value) ? value.map(text).filter(Boolean) : [])

/**
 * Being mapped over `ChatRequests`, this demands a handler for each action declared there and ties
 * its reply to that action.
 */
type Actions = { [A in keyof ChatRequests]: (db: Db, me: string, request: Fields) => ChatReplies[A] }

const actions: Actions = {
  list: (db, me, request) => {
    const groups = db.chatGroups.filter(({ members }) => members.includes(me)).map(({ _id }) => _id)
    // An empty `group_id` marks a direct message; the partner is whichever end isn't `me`.
    const people = db.chatMessages
      .filter(({ group_id, from_uid, to_uid }) => !group_id && [from_uid, to_uid].includes(me))
      .map(({ from_uid, to_uid }) => (from_uid === me ? to_uid : from_uid))
    // The partner comes up once for each message, so the set keeps one chat a partner. Groups are
    // listed even before anyone writes; without a last message they sort as time 0, behind the
    // newer ones.
    const chats = [...new Set([...groups, ...people])]
      .map((id) => chatOf(db, me, id))
      .filter(({ name }) => name.includes(text(request.search)))
    return { chats: chats.sort((a, b) => (b.last?.create_time ?? 0) - (a.last?.create_time ?? 0)) }
  },

  read: (db, me, request) => {
    const chat = chatOf(db, me, text(request.chat))
    const { conversation_id } = chat
    // The old mark goes before the new one comes, which keeps one mark for a user and
    // conversation. `chat` was built before this and still holds the old count, hence the `unread:
    // 0` in the reply.
    db.chatReads = db.chatReads.filter((read) => read.user !== me || read.conversation_id !== conversation_id)
    db.chatReads.push({ conversation_id, user: me, time: db.now() })
    return {
      chat: { ...chat, unread: 0 },
      messages: db.chatMessages.filter((message) => message.conversation_id === conversation_id),
      people: (db.chatGroups.find(({ _id }) => _id === chat.group_id)?.members ?? [me, chat.user_id]).map(
        (one) => personOf(userOf(db, one)),
      ),
    }
  },

  send: (db, me, request) => {
    const { type, body, group_id, to_uid, conversation_id, client_create_time } = record(request.message)
    // The first id that isn't empty wins: group, then person, then conversation.
    const chat = chatOf(db, me, text(group_id) || text(to_uid) || text(conversation_id))
    // A text must hold more than blanks, and any other body must be a record.
    if (!text(type) || (typeof body === 'string' ? !body.trim() : !isRecord(body))) refuse('不能发送空消息')
    const mark = number(client_create_time) || db.now()
    // The sender's own time serves as the mark of a message. If the same sender repeats it in the
    // same conversation, as when a client retries, the stored message is answered and no second
    // one is written.
    const sent = db.chatMessages.find(
      (one) =>
        one.client_create_time === mark &&
        one.from_uid === me &&
        one.conversation_id === chat.conversation_id,
    )
    return { message: sent ?? say(db, me, chat, text(type), body, mark) }
  },

  friends: (db, me, request) => ({
    people: db.friends
      .filter((pair) => pair.includes(me))
      .map((pair) => personOf(userOf(db, pair.find((one) => one !== me) ?? me)))
      .filter(({ nickname }) => nickname.includes(text(request.search))),
  }),

  groups: (db, me, request) => ({
    groups: db.chatGroups
      .filter(({ members, name }) => members.includes(me) && name.includes(text(request.search)))
      .map(groupOf),
  }),

  find: (db, me, request) => {
    const search = text(request.search)
    // Each name includes the empty string, so a blank search would otherwise list everybody.
    if (!search) return { people: [], groups: [] }
    const found = findPerson(db, search)
    // One filter takes both the match of `findPerson` and the nicknames, so a person who fits both
    // ways appears once.
    const people = db.users.filter((user) => user === found || user.NickName.includes(search))
    return {
      people: people.filter(({ ImUid }) => ImUid !== me && !areFriends(db, me, ImUid)).map(personOf),
      groups: db.chatGroups
        .filter(({ name, members }) => name.includes(search) && !members.includes(me))
        .map(groupOf),
    }
  },

  addFriend: (db, me, request) => {
    const { ImUid } = userOf(db, text(request.user))
    if (ImUid === me) refuse('不能添加自己')
    if (areFriends(db, me, ImUid)) refuse('已经是好友')
    // One pair makes both sides friends at once, as `areFriends` ignores the order within it.
    db.friends.push([me, ImUid])
    const greeting = text(request.message)
    if (greeting) say(db, me, chatOf(db, me, ImUid), 'text', greeting)
    return {}
  },

  joinGroup: (db, me, request) => {
    const group = db.chatGroups.find(({ _id }) => _id === text(request.group)) ?? refuse('群聊不存在')
    const users = texts(request.users)
    // With nobody named, the caller joins. Unknown ids are refused by `userOf`, and present
    // members are left out, so a request that adds nobody new is refused below.
    const joining = (users.length ? users : [me]).filter(
      (one) => !group.members.includes(userOf(db, one).ImUid),
    )
    if (!joining.length) refuse('已经在群里')
    // Only members may add others.
    if (!group.members.includes(me) && joining.some((one) => one !== me)) refuse('您还不在群里')
    group.members.push(...joining)
    return {}
  },

  createGroup: (db, me, request) => {
    const name = text(request.name) || refuse('请输入群名称')
    // The creator comes first, and the set drops a second mention of anyone, the creator included.
    const members = [...new Set([me, ...texts(request.users).map((one) => userOf(db, one).ImUid)])]
    const _id = `g${db.chatGroups.length + 1}`
    db.chatGroups.push({ _id, name, avatar: '/pictures/avatar/群聊.svg', owner: me, members })
    return { chat: chatOf(db, me, _id) }
  },
}

/**
 * `Object.hasOwn` keeps inherited names such as `toString` from passing as actions.
 */
const isAction = (name: string): name is keyof Actions => Object.hasOwn(actions, name)

/** The buyer's first conversations. */
function startChats(db: Db) {
  // These accounts must already stand in `db.users`, since `createGroup` and `chatOf` refuse
  // unknown ids.
  const [buyer, manager, service] = ['im101', 'im123', 'im1']
  db.friends.push([buyer, manager])
  const { chat: group } = actions.createGroup(db, manager, { name: '柚友交流群', users: [buyer, 'im104'] })
  say(db, manager, group, 'text', '欢迎大家，今天的水蜜桃到货了')
  say(db, service, chatOf(db, service, buyer), 'text', '您好，这里是柚栈官方客服，请问有什么可以帮您？')
}

export const chat: Topic = {
  start: startChats,
  endpoints: {
    'Backstage/Chat': (db, user, request) => {
      const action = text(request.action)
      return isAction(action) ? actions[action](db, user.ImUid, request) : refuse('不支持的操作')
    },
  },
}
