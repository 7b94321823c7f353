// Who may buy a goods, and when, for the viewer to know: the server decides, and refuses the order.
import type { Flag, ShopGoods } from '@/api/goods'
import type { BuyLevel } from '@/api/goodsEditing'
import { dateTime } from '../dates'
import { readList } from '../json'
import type { Levelled } from './offer'

interface Viewer extends Pick<Levelled, 'MemberLevel' | 'LevelInfo'> {
  IsJoin: boolean
}

/**
 * "限中级店长购买" for everybody else. The card of a list doesn't name the levels. All of them together mean everybody, which
 * a visitor can't tell.
 */
export function reservedFor(
  { IsJoinFl, BuyLevels }: { IsJoinFl?: Flag; BuyLevels?: string },
  { IsJoin, MemberLevel, LevelInfo }: Viewer,
): string {
  if (IsJoinFl && !IsJoin) return '限柚商代理采购'
  const levels = readList<BuyLevel>(BuyLevels).filter(({ ischeck }) => ischeck !== false)
  const isAllowed = (level: number) => levels.some(({ id }) => Number(id) === level)
  if (!levels.length || isAllowed(MemberLevel) || (LevelInfo ?? []).every(({ Id }) => isAllowed(Id)))
    return ''
  return `限${levels.map(({ levelName }) => levelName).join('、')}购买`
}

const minuteOf = (time: string | number) => dateTime(time).slice(0, 16)

/** "2026-05-01 10:00开售"; empty while it is sold, up to the end of the last minute. */
export function outsideSale(
  { IsstatusTime, StatustimeStart, StatustimeEnd }: Partial<ShopGoods>,
  now: number,
): string {
  if (!IsstatusTime) return ''
  const [start, end] = [minuteOf(StatustimeStart ?? ''), minuteOf(StatustimeEnd ?? '')]
  if (start && minuteOf(now) < start) return `${start}开售`
  return end && minuteOf(now) > end ? `${end}已停售` : ''
}
