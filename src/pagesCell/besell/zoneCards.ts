// The three zones as the zone page shows them.
import { zones, zoneTitle, type SellingZone, type ZoneOverview } from '@/api/sellingZones'
import { cardWindow, WindowState, type BuyingWindow } from './buyingWindow'

export type ZoneFigures = ReturnType<typeof zoneCard>

/**
 * In minutes; it also stands in when the list page's query carries no `yyt`.
 */
export const defaultLead = 10

/**
 * Field names are put together from the zone's `key`. A missing count or limit becomes 0, so
 * without a reply's limits `mayBuyMore` is false.
 */
function zoneCard(zone: SellingZone, reply: Partial<ZoneOverview>, now: number) {
  const { key } = zone
  const info = reply.ZhuanquInfo
  const isOpen = !!info?.[zone.open]
  // Holds both the zone's hours and the user's standing, which is why `cardWindow` takes it twice.
  const facts = {
    start: info?.[`${key}timeStart`] ?? '',
    end: info?.[`${key}timeEnd`] ?? '',
    lead: info?.AppointmentTime ?? defaultLead,
    left: reply[`${key}count`] ?? 0,
    dailyLimit: info?.[`${key}xgnum`] ?? 0,
    cycleLimit: info?.[`All${key}xgnum`] ?? 0,
    reserved: !!reply[`Is${key}`],
    boughtToday: reply[`${key}Num`] ?? 0,
    boughtInCycle: reply[`All${key}Num`] ?? 0,
  }
  // A closed zone gets neither `target` nor `still`, so `countdownParts` gives zeros.
  const window: BuyingWindow = isOpen
    ? cardWindow(now, facts, facts)
    : { state: WindowState.notStarted, start: facts.start }
  return {
    ...facts,
    zone,
    isOpen,
    window,
    title: info?.[`${key}title`] || zoneTitle(zone.Type),
    subtitle: info?.[`${key}futitle`] ?? '',
    image: info?.[`${key}Image`] ?? '',
    deposit: info?.[`${key}yyprice`] ?? 0,
    earnings: reply[zone.earnings] ?? 0,
    mayBuyMore: facts.boughtToday < facts.dailyLimit,
    mustRestart: !reply[zone.goesOn] && facts.boughtInCycle === facts.cycleLimit - 1,
  }
}

export const zoneCards = (reply: Partial<ZoneOverview>, now: number) =>
  zones.map((zone) => zoneCard(zone, reply, now))

/** The first zone is entered only with a reservation. */
export const isFirst = ({ zone }: ZoneFigures) => zone === zones[0]

export function badgeOf({ isOpen, window: { state }, mayBuyMore }: ZoneFigures): string {
  if (!isOpen) return '未开放'
  if (state === WindowState.notStarted) return '未开始'
  // The state alone won't do: with 2 of 2 bought today and listings left before the end,
  // `cardWindow` still says open.
  if (state === WindowState.over || !mayBuyMore) return '已结束'
  return state === WindowState.open ? '进行中' : '捡漏中'
}

export function actionOf(card: ZoneFigures, isOwner: boolean): string {
  const { state } = card.window
  const mayEnter = card.mayBuyMore && (card.reserved || !isFirst(card))
  // Comes before the check for a closed zone, in the same order as `tapButton`, so that label and
  // action agree. With a `cycleLimit` of 5 it shows at 4 bought, unless the reply says that the
  // zone goes on.
  if (card.mustRestart) return '重启带货'
  if (!card.isOpen) return '敬请期待'
  if (isFirst(card) && isOwner) return '进去带货'
  if (mayEnter && state === WindowState.open) return isFirst(card) ? '进去带货' : '进入带货'
  if (mayEnter && state === WindowState.leftovers) return '进去捡漏'
  // Reached before the start, at the day's limit, once the zone is over, or in the first zone
  // without a reservation.
  return card.reserved ? '已预约' : '点击预约'
}

export function countdownLabel({ window: { state, still } }: ZoneFigures): string {
  // Tested before the state, which may still be open when the day's limit is reached.
  if (still) return '明天秒杀时间'
  if (state === WindowState.notStarted) return '开始倒计时'
  return state === WindowState.open ? '结束倒计时' : '捡漏倒计时'
}
