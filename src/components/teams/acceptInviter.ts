// Accepting an invitation into the store managers' team or the selling team.
import { ProfileItem } from '@/api/account'
import { saveProfile } from '@/components/account/profile'
import { openPage } from '@/framework/navigation'
import { showNone } from '@/framework/toast'
import { askNumber } from '@/phone/accounts'
import { session } from '@/utils/session'

type JoiningItem = (typeof ProfileItem)['storeManager' | 'sellingTeam' | 'sellingTeamWithMobile']

export interface Invitation {
  team: 'manager' | 'selling'
  inviter: number
  /** The user's own mobile; without one, joining takes another way. */
  mobile?: string | null
}

/** True once the user has joined. Every outcome shows its own toast or page. */
export async function acceptInviter({ team, inviter, mobile }: Invitation): Promise<boolean> {
  const join = async (item: JoiningItem, done: string) => {
    if (!(await saveProfile(item, undefined, inviter))) return false
    showNone(done)
    // The inviter, the level and perhaps the mobile have changed as well.
    void session.refresh()
    return true
  }
  if (inviter === session.user.Id) showNone('推荐人不能为自己')
  else if (team === 'selling' && mobile) return join(ProfileItem.sellingTeam, '成功加入秒杀团队')
  else if (team === 'selling' && askNumber.missing) openPage('pagesMember/index/bindmob')
  else if (team === 'selling') return join(ProfileItem.sellingTeamWithMobile, '秒杀带货申请成功')
  else if (mobile) return join(ProfileItem.storeManager, '成功成为新店长')
  else openPage('pagesCell/index/down', { sid: inviter })
  return false
}
