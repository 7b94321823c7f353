import { UpgradeFace } from '@/api/levels'
import { postUrl, serverNow, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { isFeeDue } from './levelTerm'

/** Whether the next year of the held level has to be paid. A reply without `isFeeDue` says why that can't be told. */
export async function loadLevelTerm(held: number): Promise<(Reply & { isFeeDue?: boolean }) | undefined> {
  const request = { Id: 1, Type: UpgradeFace.shop, UserId: session.user.Id } as const
  const reply = await postUrl('UserInfo/GetChuanYeInfo', request)
  if (!reply?.LevelInfo) return reply
  const level = reply.LevelInfo.find(({ Id }) => Id === held)
  return { isFeeDue: !!level && isFeeDue(level, serverNow()) }
}
