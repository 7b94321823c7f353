// What a user gets for each friend who joins the own store-manager team.
import { platformReferrer } from '@/api/account'
import type { User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import { book } from '../wallet/ledger'

/** For each of the first five friends; every further one brings green points. */
export const firstInvitations = { SDevote_integral: 5, ShareReward: 10 }
const firstFriends = 5
const laterPoints = 10

/** Who changes the team later brings nothing more. */
export function joinTeamOf(db: Db, inviter: User, friend: User) {
  const isNew = !friend.BAgentId
  friend.BAgentId = inviter.Id
  if (!isNew) return
  const title = `邀请${friend.NickName || '好友'}加入`
  const invited = db.users.filter(({ BAgentId }) => BAgentId === inviter.Id).length
  if (invited > firstFriends) return book(db, inviter, 'Join_balance', laterPoints, title)
  book(db, inviter, 'SDevote_integral', firstInvitations.SDevote_integral, title)
  book(db, inviter, 'ShareReward', firstInvitations.ShareReward, title)
}

/** Who becomes a store manager stands in the team of whoever brought him; returns that one. */
export function placeInTeam(db: Db, user: User): User | undefined {
  const inviter = byId(db.users, user.BAgentId || user.AgentId)
  if (!inviter || inviter.Id === platformReferrer) return undefined
  if (!user.BAgentId) joinTeamOf(db, inviter, user)
  return inviter
}
