// A user without inviter names one, and becomes a store manager in the inviter's team.
import type { MemberKey } from '@/api/teams'
import { platformReferrer, ProfileItem } from '@/api/account'
import { findMember, showMessage } from '@/components/dialogs'
import { saveProfile } from '@/components/account/profile'
import { findAnybody } from '@/components/teams/memberSearch'
import { inviteCode } from '@/rules/inviteCode'
import { answerOf } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/**
 * Gives the person, or a text that says why there is none. A reply without a person goes back
 * unchanged.
 */
async function find(key: MemberKey) {
  const reply = await findAnybody(key)
  const person = typeof reply === 'string' ? undefined : answerOf(reply)
  if (person?.Id === session.user.Id) return '推荐人不能为自己'
  return person ? { ...person, NickName: person.NickName || person.RealName } : reply
}

/**
 * An `AgentId` above `platformReferrer` fills the field with that user's invite code; otherwise it
 * starts empty. A user who leaves the dialog without joining sees no message.
 */
export async function joinTeam() {
  const { AgentId } = session.user
  const joined = await findMember({
    title: '输入邀请人手机号/邀请码',
    placeholder: '邀请人的手机号/邀请码',
    start: AgentId > platformReferrer ? String(inviteCode(AgentId)) : undefined,
    invites: '邀请您加入他的团队',
    missing: '请输入正确的邀请人手机号/邀请码',
    find,
    // A save without success may still have reached the server, its reply being lost. The account
    // decides then: it must show a shop and exactly this inviter.
    take: async (_, { Id }) =>
      (await saveProfile(ProfileItem.storeManager, undefined, Id)) ||
      !!(await session.shows(({ IsShop, BAgentId }) => IsShop && BAgentId === Id)),
  })
  if (!joined) return
  showNone('店长申请成功')
  await showMessage({
    title: '成为实习店长',
    text: '恭喜您店长申请成功，当前为实体店长\n邀请2个新店长，即可成为老板\n前5个店长加入，奖励10元/人\n来吧，一起创业吧！',
  })
}
