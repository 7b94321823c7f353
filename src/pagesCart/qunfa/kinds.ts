// What can be sent and to whom, each with the page that picks it.
import { ArticleKind } from '@/api/articles'
import { BrandList, ManagerList } from '@/api/teamLists'
import type { Target } from '@/framework/query'
import type { OutgoingMessage } from '@/phone/chat'
import { selfInfo } from '@/rules/member'
import { session } from '@/utils/session'

/**
 * A card as a picking page hands it over; its title may be null.
 */
export interface MessageCard {
  type: 'shoplink' | 'newslink'
  body: { title: string | null }
}

interface MessageKind {
  name: string
  /** A message is typed, or it is a card that another page picks. */
  typed?: 'text' | 'meeting'
  /**
   * A function, so that the user's id is read when the page is opened and not when this module
   * loads.
   */
  page?: () => Target
}

/**
 * Returns the function that makes the target, as page expects, with the kind of article already
 * filled in.
 */
const articles = (type: ArticleKind) => (): Target => ['pagesNewDetail/index/index', { im: 1, type }]

/**
 * The tuple type promises a first entry, so index 0 can be the default choice without a check for
 * undefined.
 */
export const messageKinds: [MessageKind, ...MessageKind[]] = [
  { name: '文本', typed: 'text' },
  { name: '商品', page: () => ['pagesMemberShop/index/index', { im: 1, sid: session.user.Id }] },
  { name: '文章', page: articles(ArticleKind.news) },
  { name: '学习', page: articles(ArticleKind.study) },
  { name: '动态' },
  { name: '会议', typed: 'meeting' },
  { name: '直播' },
  { name: '商学院', page: articles(ArticleKind.school) },
]

/** The fields of a chat message that say where it goes. */
export type ChatRecipient = Pick<OutgoingMessage, 'to_uid' | 'conversation_id' | 'group_id'>

/**
 * Fills to_uid alone; the blank group_id is how sendToAll tells a person from a group.
 */
export const toPerson = ({ _id }: { _id: string }): ChatRecipient => ({
  to_uid: _id,
  conversation_id: '',
  group_id: '',
})

/**
 * The conversation's id is derived from the group's: an _id of a1 gives group_a1, while group_id
 * stays a1. There is no to_uid.
 */
export const toGroup = ({ group_info: { _id } }: { group_info: { _id: string } }): ChatRecipient => ({
  conversation_id: `group_${_id}`,
  group_id: _id,
})

interface RecipientKind {
  name: string
  page: () => Target
  /** Only partner managers may choose it. */
  isForPartners?: boolean
}

/**
 * Read at each call, since another user may have logged in after this module was loaded.
 */
const self = () => ({ im: 1, id: session.user.Id, info: selfInfo(session.user) }) as const
/**
 * For the entries that share one page and differ only in name and type.
 */
const team = (name: string, type: ManagerList): RecipientKind => ({
  name,
  page: () => ['pagesMember/mine/noteam', { ...self(), type }],
})

/**
 * 柚商员工 is written out because it opens a different page, with a type from BrandList instead of
 * ManagerList.
 */
export const recipientKinds: [RecipientKind, ...RecipientKind[]] = [
  { name: '我的好友', page: () => ['pagesChat/contacts/index', { im: 1 }] },
  { name: '我的社群', page: () => ['pagesChat/groups/index', { im: 1 }], isForPartners: true },
  team('我的直推', ManagerList.direct),
  team('开店员工', ManagerList.managers),
  { name: '柚商员工', page: () => ['pagesNewShop/mine/noteam', { ...self(), type: BrandList.agents }] },
  team('电商员工', ManagerList.onlineBuyers),
  team('快递员工', ManagerList.parcelSenders),
  team('实体员工', ManagerList.storeCustomers),
  team('CPS员工', ManagerList.partnerBuyers),
]
