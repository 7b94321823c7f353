// Finding people and naming one's inviters.
import { FollowChange } from '@/api/teams'
import { byId, type Db } from '../core/db'
import { cardOf } from '../wallet/ledger'
import { number, text } from '../core/fields'
import { hasInviter, setInviter } from '../account/signIn'
import { open, refuse, type Sent, type Topic } from '../core/topic'
import { joinTeamOf } from '../tasks/invitationRewards'
import type { User } from '../account/userRecords'
import { findPerson, inviteCodeBase } from '../account/users'

/** An inviter in a merchant's scheme has joined it, and is somebody else. */
function schemeInviter(
  db: Db,
  user: User,
  { ExtensionCode, Mobile }: Sent<'UserInfo/GetJoinUserInfo'>,
): User {
  // The code comes first, and the mobile is looked at only when the code is empty. A wrong code is
  // thus refused even if the mobile beside it is right.
  const person = findPerson(db, text(ExtensionCode) || text(Mobile)) ?? refuse('请输入正确的手机号/邀请码')
  if (person === user) refuse('推荐人不能为自己')
  if (!person.IsJoin) refuse('该用户还不是消费商，请重新输入')
  return person
}

export const people: Topic = {
  endpoints: {
    'UserInfo/GetAgentUserInfo': (db, user, request) => {
      // Only looks the person up and stores nothing; GetJoinUserInfo makes the same checks and
      // then records the choice.
      const { Id, Avatar, NickName, Mobile } = schemeInviter(db, user, request)
      return { JoinId: String(inviteCodeBase + Id), Avatar, NickName, Mobile }
    },
    'UserInfo/GetJoinUserInfo': (db, user, request) => {
      const { Id } = schemeInviter(db, user, request)
      // Kept for each merchant separately, and a later call replaces the earlier one. The brand
      // team reads the entry of defaultMerchId as its inviter.
      user.schemeAgents[number(request.MerchId)] = Id
      return { Id }
    },

    // By code or mobile; some pages put a code into `Mobile`.
    'UserInfo/GetZzUserInfo': open((db, user, { ExtensionCode, Mobile }) => {
      const person = findPerson(db, text(ExtensionCode) || text(Mobile))
      // Answers with Id 0 and a message instead of refusing, so callers have to look at `Id`.
      if (!person) return { Id: 0, Info: '请输入正确的手机号/邀请码' }
      const { Id, Avatar, NickName, RealName, balances } = person
      const { Credit_balance, Frozen_balance, MiaoShaCredit } = balances
      const found = { Id, Avatar, NickName, RealName, Mobile: person.Mobile }
      // The three balances are added only when the caller is signed in.
      return user ? { ...found, Credit_balance, Frozen_balance, MiaoShaCredit } : found
    }),

    'UserInfo/UpdateFollowOrRemarks': (db, user, { Type, BeUserId }) => {
      const person = byId(db.users, number(BeUserId)) ?? refuse('用户不存在')
      if (person === user) refuse('不能关注自己')
      // Any `Type` other than follow clears the mark.
      cardOf(db, user, person.Id).followed = number(Type) === FollowChange.follow
    },

    'UserInfo/UpdateAgentIdInfo': (db, user, { Id }) => {
      const person = findPerson(db, text(Id)) ?? refuse('请输入正确的手机号/邀请码')
      if (user.BAgentId) refuse('您已经绑定推荐人')
      if (person === user) refuse('推荐人不能为自己')
      joinTeamOf(db, person, user)
      // Somebody who already has an inviter keeps that one; only a user without any also gets this
      // person there.
      if (!hasInviter(user)) setInviter(db, user, person.Id)
    },
    'UserInfo/UpdateMsAgentIdInfo': (db, user, { Id }) => {
      const person = findPerson(db, text(Id)) ?? refuse('请输入正确的手机号/邀请码')
      if (user.sellingAgent) refuse('您已经绑定推荐人')
      if (person === user) refuse('推荐人不能为自己')
      // Touches the selling team alone, so the inviters of the other two stay. Once it is set, the
      // check above refuses another change.
      user.sellingAgent = person.Id
    },

    // The mini program has the same pages as the web build.
    'WeChatWeb/GetUrlLink': (db, _user, { path, query }) => {
      // The path has to begin with `pages`, optional word characters and a slash:
      // `pagesChat/join/join` passes, while a leading slash is refused.
      if (!/^pages\w*\//.test(text(path))) refuse('链接获取失败')
      // An empty query is filtered out before joining, so the link does not end in a bare question
      // mark.
      return { openlink: `${db.host}#/${[path, query].map(text).filter(Boolean).join('?')}` }
    },
  },
}
