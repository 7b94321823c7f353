// What can be sent and to whom, each with the page that picks it.
import { ArticleKind } from '@/api/articles'
import { topManagerLevel, UpgradeFace } from '@/api/levels'
import { BrandList, ManagerList, type TeamList } from '@/api/teamLists'
import { openForResult, openPage } from '@/framework/navigation'
import { after } from '@/framework/page'
import { top } from '@/framework/stack'
import type { OutgoingMessage } from '@/phone/chat'
import { selfInfo } from '@/rules/member'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

export interface MessageCard {
  type: 'shoplink' | 'newslink'
  body: { title: string | null }
}

interface MessageKind {
  name: string
  /** A message is typed, or it is a card that `pick` finds. */
  typed?: 'text' | 'meeting'
  pick?: () => Promise<MessageCard | undefined>
}

async function pickGoods(): Promise<MessageCard | undefined> {
  const picked = await openForResult(
    'pagesMemberShop/index/index',
    { im: 1, sid: session.user.Id },
    'shoplink',
  )
  return picked && { type: 'shoplink', body: picked.shoplink }
}

const pickArticle = (type: ArticleKind) => async (): Promise<MessageCard | undefined> => {
  const picked = await openForResult('pagesNewDetail/index/index', { im: 1, type }, 'newslink')
  return picked && { type: 'newslink', body: picked.newslink }
}

const comingSoon = async () => void showNone('敬请关注动态上线')

export const messageKinds: [MessageKind, ...MessageKind[]] = [
  { name: '文本', typed: 'text' },
  { name: '商品', pick: pickGoods },
  { name: '文章', pick: pickArticle(ArticleKind.news) },
  { name: '学习', pick: pickArticle(ArticleKind.study) },
  { name: '动态', pick: comingSoon },
  { name: '会议', typed: 'meeting' },
  { name: '直播', pick: comingSoon },
  { name: '商学院', pick: pickArticle(ArticleKind.school) },
]

/** The fields of a chat message that say where it goes. */
export type ChatRecipient = Pick<OutgoingMessage, 'to_uid' | 'conversation_id' | 'group_id'>

interface RecipientKind {
  name: string
  pick: () => Promise<ChatRecipient[] | undefined>
}

const people = (picked?: { _id: string }[]) =>
  picked?.map(({ _id }) => ({ to_uid: _id, conversation_id: '', group_id: '' }))

const pickFriends = async () =>
  people(await openForResult('pagesChat/contacts/index', { im: 1 }, 'selectlist'))

async function pickGroups(): Promise<ChatRecipient[] | undefined> {
  if (session.user.MemberLevel !== topManagerLevel) {
    const page = top.value
    showNone('不是合伙店长不支持群发多群消息')
    return void after(
      2000,
      () => top.value === page && openPage('pagesNewShop/vipshop/vipshop', { type: UpgradeFace.shop }),
    )
  }
  const picked = await openForResult('pagesChat/groups/index', { im: 1 }, 'selectqunlist')
  return picked?.map(({ group_info: { _id } }) => ({ conversation_id: `group_${_id}`, group_id: _id }))
}

const team = (
  name: string,
  type: TeamList,
  route: 'pagesMember/mine/noteam' | 'pagesNewShop/mine/noteam' = 'pagesMember/mine/noteam',
): RecipientKind => ({
  name,
  async pick() {
    const query = { im: 1 as const, id: session.user.Id, type, info: selfInfo(session.user) }
    return people(await openForResult(route, query, 'selectlist'))
  },
})

export const recipientKinds: [RecipientKind, ...RecipientKind[]] = [
  { name: '我的好友', pick: pickFriends },
  { name: '我的社群', pick: pickGroups },
  team('我的直推', ManagerList.direct),
  team('开店员工', ManagerList.managers),
  team('柚商员工', BrandList.agents, 'pagesNewShop/mine/noteam'),
  team('电商员工', ManagerList.onlineBuyers),
  team('快递员工', ManagerList.parcelSenders),
  team('实体员工', ManagerList.storeCustomers),
  team('CPS员工', ManagerList.partnerBuyers),
]
