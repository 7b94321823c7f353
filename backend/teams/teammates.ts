// The people under a user, as plain lists, and the user's own tutor.
import { platformReferrer } from '@/api/account'
import { ShopTeammates, Teammates, type ListedPerson } from '@/api/merchantCentre'
import type { User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import { number } from '../core/fields'
import { noResult, page, type Sent, type Topic } from '../core/topic'
import { levelName } from '../levels/levels'

/**
 * `viewer` decides only `IsFollow`; everything else comes from `person`. Somebody who has never
 * signed in shows the time the account was created as `LastTime`.
 */
export function listedPerson(db: Db, viewer: User, person: User): ListedPerson {
  const { Id, Avatar, RealName, NickName, Mobile } = person
  // Searches the cards without making one, so listing people leaves `db.cards` as it was. No card
  // at this person means not followed.
  const followed = db.cards.some((card) => card.UserId === viewer.Id && card.MerchId === Id && card.followed)
  return {
    Id,
    Avatar,
    RealName,
    NickName,
    Mobile,
    LevelName: levelName(person.MemberLevel),
    LastTime: person.lastSignIn ?? person.createTime,
    IsFollow: followed ? 1 : 0,
    ImId: person.ImUid,
  }
}

/**
 * One generation down: everybody whose `AgentId` is among `inviters`. A user who is their own
 * agent is left out and so never appears as their own teammate. No inviters give an empty list.
 */
const invitedBy = (db: Db, inviters: User[]) =>
  db.users.filter((user) => inviters.some(({ Id }) => Id === user.AgentId && Id !== user.Id))

type Tabs = Record<number, (direct: User[], further: User[]) => User[]>

const shopTabs: Tabs = {
  [ShopTeammates.managers]: (direct) => direct.filter(({ IsShop }) => IsShop),
  [ShopTeammates.directAgents]: (direct) => direct.filter(({ IsJoin }) => IsJoin),
  [ShopTeammates.furtherAgents]: (_direct, further) => further.filter(({ IsJoin }) => IsJoin),
  // Nobody can be in both lists: a person has one `AgentId`, and `invitedBy` keeps the user out of
  // `direct`. So joining them brings no duplicates.
  [ShopTeammates.bosses]: (direct, further) =>
    [...direct, ...further].filter(({ JoinLevel }) => JoinLevel >= 2),
}

const ownTabs: Tabs = {
  // With the temporary tab this splits the direct invitees in two by whether a mobile number is
  // there, so each of them is in exactly one of the tabs.
  [Teammates.direct]: (direct) => direct.filter(({ Mobile }) => Mobile),
  [Teammates.further]: (_direct, further) => further,
  [Teammates.temporary]: (direct) => direct.filter(({ Mobile }) => !Mobile),
}

const list = (tabs: Tabs) => (db: Db, user: User, request: Sent<'UserInfo/GetMyJoinUserInfo'>) => {
  // If 101 invited 123 and 123 invited 104, then for 101 the direct list holds 123 and the further
  // one 104. Deeper generations are not followed.
  const direct = invitedBy(db, [user])
  // A `Type` without a tab gives an empty list with `TotalPage` 0 instead of an error.
  const { rows, TotalPage } = page(tabs[number(request.Type)]?.(direct, invitedBy(db, direct)) ?? [], request)
  return { TotalPage, MyDisciplesInfo: rows.map((one) => ({ ...listedPerson(db, user, one), Remarks: '' })) }
}

export const teammates: Topic = {
  endpoints: {
    'UserInfo/GetMyJoinUserInfo': list(shopTabs),
    'UserInfo/GetMyDisciplesInfo': list(ownTabs),

    'UserInfo/GetMiniAgentTeacher': (db, user) => {
      // An agent that is not found is replaced by the platform's own account. That account has to
      // exist, or reading its fields throws.
      const tutor = byId(db.users, user.AgentId) ?? byId(db.users, platformReferrer)!
      const { Id, Avatar, NickName, WeiXin } = tutor
      const QRCodeImageUrl = `${db.host}#/pagesMember/addweixin/addweixin?shareid=${Id}`
      return noResult({ Id, MiniMyTeacher: { Avatar, NickName, WeiXin, QRCodeImageUrl } })
    },
  },
}
