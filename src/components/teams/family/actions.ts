// What the teams have in common: ways to reach a member, tiles and banners.
import ChatIcon from '~icons/ri/chat-3-line'
import GroupIcon from '~icons/ri/group-2-line'
import PhoneIcon from '~icons/ri/phone-line'
import WechatIcon from '~icons/ri/wechat-line'
import { dial } from '@/components/device/permission'
import { joinQqGroup } from '@/components/selling/qqGroup'
import { openPage } from '@/framework/navigation'
import { readStore } from '@/framework/store'
import { chatMissing } from '@/phone/chat'
import { inviteCode } from '@/rules/inviteCode'
import { config } from '@/utils/config'
import { fz } from '@/utils/clipboard'
import { showNone } from '@/framework/toast'
import type { Contact, Family } from './family'
import type { MemberInfo } from './member'

const unreachable = () => showNone('该成员还没有留下联系方式')

/**
 * `member.ImUid` is passed on under the query key `user_id`.
 */
const chat = (user_id: string): Contact => ({
  label: '聊天',
  icon: ChatIcon,
  run: () => openPage('pagesChat/chat/index', { user_id }),
})

export const call = ({ Mobile }: MemberInfo): Contact => ({
  label: '拨打电话',
  icon: PhoneIcon,
  // The contact is offered even without a mobile; the tap then explains that there is none.
  run: () => (Mobile ? dial(Mobile) : unreachable()),
})

/** Members are found on WeChat by their mobile. */
export const copyWechat = ({ Mobile }: MemberInfo): Contact => ({
  label: '复制微信号',
  icon: WechatIcon,
  run: () => (Mobile ? fz(Mobile, '微信号码复制成功') : unreachable()),
})

/**
 * Takes a team's fallback and returns its `contact` function. With `chatOr(call)`, a member with
 * an `ImUid` gets the chat unless `chatMissing` is set; everyone else gets the phone call.
 */
export const chatOr = (other: Family['contact']) => (member: MemberInfo) =>
  member.ImUid && !chatMissing ? chat(member.ImUid) : other(member)

export const copyNumber = ({ LoginAuthId }: MemberInfo) =>
  fz(String(inviteCode(LoginAuthId)), '邀请码复制成功')

type Overview = Family['overview']

/**
 * A `BossGroupId` of 12 opens the conversation `group_12`. Without an id, or with 0, the tap only
 * tells how to get a group.
 */
export const groupTile: Overview['lastTile'] = [
  '我的社群',
  GroupIcon,
  ({ BossGroupId }) =>
    BossGroupId
      ? openPage('pagesChat/chat/index', { conversation_id: `group_${BossGroupId}` })
      : showNone('邀请2个伙伴，即可获得您的团队社群'),
]

/**
 * The middle value names the summary field that holds the amount, so label, field and page have to
 * be changed together.
 */
export const subsidyBalances: Overview['balances'] = [
  ['创业补贴', 'ShareReward', () => openPage('pagesMember/balance/cybt')],
  ['消费补贴', 'SDevote_integral', () => openPage('pagesMember/balance/xfbt')],
  ['消费金', 'Frozen_balance', () => openPage('pagesMember/balance/xfj')],
  ['我的收益', 'Credit_balance', () => openPage('pagesMember/balance/index')],
]

/** The owner of a team with more than this many is invited to become a merchant. */
const largeTeam = 20

/**
 * The merchant offer comes first, and the QQ group is the second choice. A summary that lacks the
 * count is treated as a team of 0.
 */
export const growthBanner: Overview['banner'] = ({ JoineParentCount = 0 }) => {
  // A team of 20 still gets the group banner; 21 is the first to get the merchant one.
  if (JoineParentCount > largeTeam)
    return {
      label: '申请商家',
      picture: config.MerchantBanner,
      open: () => openPage('pagesMemberShop/join/index'),
    }
  // The zone screen of the selling centre stores both.
  const [key, picture] = [readStore('QqKey'), readStore('Qqimg')]
  // Both stored values are needed. If either is missing the function ends with undefined, which
  // stands for no banner.
  if (key && picture) return { label: '添加QQ群', picture, open: () => joinQqGroup(key) }
}
