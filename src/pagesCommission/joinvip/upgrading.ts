// The user's standing among the store-manager levels, and the three ways up.
import { UpgradeFace, type MemberLevelInfo } from '@/api/levels'
import { useLoad } from '@/components/base/load'
import { useLevelPurchase } from '@/components/levels/buyLevel'
import { isFeeDue } from '@/components/levels/levelTerm'
import { shareAt } from '@/components/links/share'
import { openPage } from '@/framework/navigation'
import { noMultipleClicks, useEvent } from '@/framework/page'
import { readTime } from '@/rules/dates'
import { publicName } from '@/rules/member'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import {
  answerOf,
  confirmed,
  postUrl,
  serverNow,
  type Judged,
  type Reply,
  type Settled,
} from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { isTop, type Mode, type Standing } from './levelOffer'

/**
 * Fills each gap in the server's reply, so the rest of the page can count and compare without
 * testing for missing values.
 */
const standingOf = (reply: Partial<Standing>): Standing => ({
  MemberLevelInfo: reply.MemberLevelInfo ?? [],
  MemberLevel: reply.MemberLevel ?? 0,
  RecommendLevel: reply.RecommendLevel ?? 0,
  UserNum: reply.UserNum ?? 0,
  RecommendLevelNum: reply.RecommendLevelNum ?? 0,
  AgentVipTime: reply.AgentVipTime ?? '',
  isFeeDue: !!reply.isFeeDue,
})

async function loadStanding(): Promise<Settled<Reply & Partial<Standing>>> {
  const UserId = session.user.Id
  const reply = await postUrl('UserInfo/GetMemberLevelInfo', { UserId })
  const answer = answerOf(reply)
  const { MemberLevel, AgentVipTime = '' } = answer ?? {}
  // A failed reply, a user without a level and a membership that still runs need no second
  // request; no fee is due then. A missing end date isn't later than now, so it counts as ended.
  if (!MemberLevel || readTime(AgentVipTime).getTime() > serverNow()) return reply
  // The membership has ended: its level can be bought again once it has earned its fee.
  const terms = await postUrl('UserInfo/GetChuanYeInfo', { Id: 1, Type: UpgradeFace.shop, UserId })
  // If the terms can't be had, the whole load fails, rather than showing a fee as not due that may
  // be. A level that isn't among the terms counts as not due.
  if (!terms || terms.failure === 'broken') return terms
  const level = answerOf(terms)?.LevelInfo?.find(({ Id }) => Id === MemberLevel)
  return { ...answer, isFeeDue: !!level && isFeeDue(level, serverNow()) }
}

const duration = 3000
const upgrading = { loading: '正在升级', quiet: true }

const shareInvitation = () =>
  shareAt('chat', {
    route: 'pagesCommission/joinvip/index',
    query: { sid: session.user.Id },
    title: `我是${publicName(session.user)}邀请您加入柚栈店长,开启属于您的超级商场！`,
    image: config.ManagerInvitePicture,
  })

export function useUpgrading() {
  const UserId = session.user.Id
  // A reply without levels counts as no data, so `upgrade` has nothing to choose from and does
  // nothing.
  const standing = useLoad(loadStanding, (reply) =>
    reply.MemberLevelInfo?.length ? standingOf(reply) : undefined,
  )
  useEvent('Aq', standing.reload)

  const { payment, buyLevel } = useLevelPurchase()

  /** Ends an upgrade without payment. After a lost answer, the user's level shows whether it was made. */
  async function finish(reply: Judged, LevelId: number) {
    const recover = () => session.shows(({ MemberLevel }) => MemberLevel >= LevelId)
    if (!(await confirmed(reply, { refused: '升级失败，请检查', duration, recover }))) return
    // Sets the new level locally at once, so that the app shows it before the two requests below
    // have answered.
    session.patch({ MemberLevel: LevelId, IsShop: true })
    showNone('恭喜您！店长升级成功', duration)
    await Promise.all([standing.reload(), session.refresh()])
  }

  const ways: Record<Mode, (LevelId: number, level: MemberLevelInfo, mine: Standing) => unknown> = {
    pay(LevelId, { OriginalPrice }, mine) {
      if (globalData.isIOS) return
      // At the top, paying is possible only to renew: it needs a fee that is due.
      if (isTop(mine) && !mine.isFeeDue) return showNone('您已经开通合伙店长了', duration)
      return buyLevel(LevelId, OriginalPrice)
    },
    async invite(LevelId, { DownCount }, mine) {
      if (isTop(mine)) return shareInvitation()
      // With 60 required and 59 invited, the toast says that 1 is missing. At the top the same
      // button invites instead, whatever the count.
      if (mine.UserNum < DownCount) return showNone(`还差${DownCount - mine.UserNum}人就可以升级了`, duration)
      // Sends the number the level requires as UserNum, not the number the user has gathered.
      await finish(
        await postUrl('UserInfo/CheckUpgradeCommission', { UserId, LevelId, UserNum: DownCount }, upgrading),
        LevelId,
      )
    },
    async checkIn(LevelId, { OriginalPrice }, mine) {
      // Too few clock-ins, or the top level already held, lead to the clock-in page instead of an
      // upgrade.
      if (isTop(mine) || mine.RecommendLevelNum < OriginalPrice) return openPage('pages/cps/index')
      // The request names no level. LevelId serves only to confirm the upgrade and to set the
      // level afterwards.
      await finish(await postUrl('UserInfo/DakaUpgradeCommission', { UserId }, upgrading), LevelId)
    },
  }

  const upgrade = noMultipleClicks((mode: Mode, index: number) => {
    const level = standing.data?.MemberLevelInfo?.[index]
    // Level ids start at 1 and the list at 0: index 3 is level 4. This holds only while the server
    // lists the levels in ascending order without gaps. An index outside the list does nothing.
    return level && standing.data && ways[mode](index + 1, level, standing.data)
  })

  return { standing, payment, upgrade }
}
