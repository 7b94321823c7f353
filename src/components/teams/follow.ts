// Following a user or a merchant.
import { FollowChange } from '@/api/teams'
import { showSuccess } from '@/framework/toast'
import { submit } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** Resolves with whether the user follows afterwards; a toast says how it went. */
export async function toggleFollow(BeUserId: number, followed: boolean): Promise<boolean> {
  const Type = followed ? FollowChange.unfollow : FollowChange.follow
  const request = { Type, Remarks: '', BeUserId, UserId: session.user.Id } as const
  if (!(await submit('UserInfo/UpdateFollowOrRemarks', request))) return followed
  showSuccess(followed ? '取消关注' : '关注成功')
  return !followed
}
