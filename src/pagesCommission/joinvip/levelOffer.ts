// What the levels cost in each way of upgrading, and the texts that say so.
import { topManagerLevel, type ManagerStanding, type MemberLevelInfo } from '@/api/levels'
import { chineseDay } from '@/rules/calendar'
import { readTime } from '@/rules/dates'

export type Mode = 'pay' | 'invite' | 'checkIn'

export interface Standing extends ManagerStanding {
  /** The held level's next year has to be paid. */
  isFeeDue: boolean
}

export const isTop = ({ MemberLevel }: ManagerStanding) => MemberLevel >= topManagerLevel

/** The index of the lowest level that can be chosen; at the top, that of the top level. Only money renews the held one. */
export const lowestIndex = (mode: Mode, { MemberLevel, isFeeDue }: Standing) =>
  mode === 'pay' && isFeeDue ? MemberLevel - 1 : Math.min(MemberLevel, topManagerLevel - 1)

/** The three lines of a level's tile under its name. */
export function tileLines(mode: Mode, level: MemberLevelInfo, standing: ManagerStanding): string[] {
  const { PresentPrice, OriginalPrice, DownCount } = level
  return {
    pay: [`原价¥${PresentPrice}元`, '现价', `每年¥${OriginalPrice}元`],
    invite: [`原价¥${PresentPrice}元`, '现在', `邀请${DownCount}人`],
    checkIn: [`原价${PresentPrice}元`, '现在', `打卡${OriginalPrice}${isTop(standing) ? '天' : '次'}`],
  }[mode]
}

export function benefits(mode: Mode, level: MemberLevelInfo, standing: ManagerStanding): string[] {
  if (mode !== 'checkIn') {
    return [
      `1.消费赠送的补贴增加利润${level.Commission1}%`,
      '2.开启创业补贴领取权限，每天最高领10元',
      '3.赠送无货源小程序商城系统，到商家中心申请小微商家',
    ]
  }
  return [
    `1.打卡1次，赠送${level.LevelName}会员时间3天`,
    isTop(standing)
      ? '2.每天打卡，每天可以获得购物券1张'
      : `2.打卡满${level.OriginalPrice}次，赠送${level.LevelName}`,
    standing.MemberLevel ? `3.拥有V${standing.RecommendLevel}打卡奖励权限！` : '3.邀请者奖励10元消费金奖励',
  ]
}

/** What the user pays, or has gathered so far. */
export const levelSummary = (mode: Mode, level: MemberLevelInfo, standing: ManagerStanding) =>
  ({
    pay: { label: '实付款：', value: `¥${level.OriginalPrice}元` },
    invite: { label: '已经邀请店长数量：', value: `${standing.UserNum}人` },
    checkIn: { label: '已经打卡：', value: `${standing.RecommendLevelNum}次` },
  })[mode]

/** Empty where there is no button. */
export function buttonText(
  mode: Mode,
  level: MemberLevelInfo,
  standing: ManagerStanding,
  onIos: boolean,
): string {
  if (mode === 'pay') return onIos ? 'IOS暂不支持' : '立即购买'
  if (mode === 'invite') {
    if (!isTop(standing)) return '确定开通'
    return standing.UserNum < level.DownCount ? '立即邀请' : ''
  }
  if (standing.RecommendLevelNum < level.OriginalPrice) return '点击打卡'
  return isTop(standing) ? '邀请伙伴' : '开通店长'
}

/** The server marks a membership that was never opened with the first day of this year. */
const neverOpened = 2001

export function membershipLine(AgentVipTime: string, now: number): string {
  const end = readTime(AgentVipTime)
  if (!(end.getFullYear() > neverOpened)) return '未开通初级店长'
  return end.getTime() < now ? '会员时间过期，请提升店长权限' : `会员到期日期:${chineseDay(end)}`
}
