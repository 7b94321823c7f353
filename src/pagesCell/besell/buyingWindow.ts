// A zone's daily buying window as one user meets it.
import { momentOn } from '@/rules/calendar'
import { clock } from '@/rules/dates'

export const WindowState = { notStarted: 0, open: 1, leftovers: 2, over: 3 } as const
export type WindowState = (typeof WindowState)[keyof typeof WindowState]

interface ZoneHours {
  /** "HH:MM" */
  start: string
  end: string
  /** Minutes by which a reservation brings the start forward. */
  lead: number
  /** Listings left. */
  left: number
  dailyLimit: number
  cycleLimit: number
}

interface Standing {
  reserved: boolean
  boughtToday: number
  boughtInCycle: number
}

export interface BuyingWindow {
  state: WindowState
  /** The start for this user, "HH:MM". */
  start: string
  /** The moment that a count-down runs to; `undefined` when none runs. */
  target?: number
  /** What is shown instead then, "HH:MM". */
  still?: string
}

/** When users with a reservation may start buying, and when the sale of leftovers ends. */
export const earlyStart = '08:00'
export const dayEnd = '23:59'
/** Minutes gained near the end of a cycle. */
const lastStretchLead = 10

const twoDigits = (value: number) => String(value).padStart(2, '0')

function minutesOf(time: string): number {
  const [hours, minutes] = time.split(':')
  return (Number(hours) || 0) * 60 + (Number(minutes) || 0)
}

export function buyingWindow(
  now: number,
  zone: ZoneHours,
  user: Standing,
): Required<Omit<BuyingWindow, 'still'>> {
  const today = (time: string) => momentOn(now, minutesOf(time))
  const isNearlyDone = user.boughtInCycle >= zone.cycleLimit - zone.dailyLimit
  const lead = (user.reserved ? zone.lead : 0) + (isNearlyDone ? lastStretchLead : 0)
  const minutes = Math.max(0, minutesOf(zone.start) - lead)
  const start = `${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}`
  const hasStarted = now >= today(start)
  const hasEnded = now >= today(zone.end)

  if (user.reserved && user.boughtToday < zone.dailyLimit) {
    if (now < today(earlyStart))
      return { state: WindowState.notStarted, start: earlyStart, target: today(earlyStart) }
    // Without listings there is nothing to buy early: they may come until the day's start.
    if (zone.left > 0 || hasStarted)
      return { state: WindowState.open, start, target: today(hasEnded ? dayEnd : zone.end) }
  }
  if (!hasStarted) return { state: WindowState.notStarted, start, target: today(start) }
  return !hasEnded && zone.left > 0
    ? { state: WindowState.open, start, target: today(zone.end) }
    : { state: WindowState.leftovers, start, target: today(dayEnd) }
}

/**
 * On the zone page a zone is over only once its leftovers have begun. Where the user can buy nothing more today, no
 * count-down runs and the usual start is named; with a reservation, a zone that is sold out stays open.
 */
export function cardWindow(now: number, zone: ZoneHours, user: Standing): BuyingWindow {
  const { state, start, target } = buyingWindow(now, zone, user)
  const mayBuyMore = user.boughtToday < zone.dailyLimit
  if (mayBuyMore && (zone.left > 0 || state === WindowState.notStarted)) return { state, start, target }
  if (mayBuyMore && state === WindowState.open) return { state, start }
  return { state: state === WindowState.leftovers ? WindowState.over : state, start, still: zone.start }
}

/** When to buy with a reservation made now: its terms allow an hour, and it ends with the day. */
export function reservationHint(now: number, zone: ZoneHours, user: Standing): string {
  const { state, start } = buyingWindow(now, zone, { ...user, reserved: true })
  if (state === WindowState.notStarted)
    return `请${start === earlyStart ? '早上8点' : start}开始准时来采购商品`
  const until = clock(Math.min(now + 3_600_000, momentOn(now, minutesOf(dayEnd))))
  return `现在就可以采购，请在今天${until}前下单并支付`
}

export const soldOut = '带货结束,明天再来'

/** In the goods list it is over at the day's limit, and once there is nothing to buy after the start; `why` is the toast. */
export function listWindow(
  now: number,
  zone: ZoneHours,
  user: Standing,
  isAdmin: boolean,
): BuyingWindow & { why?: string } {
  const window = buyingWindow(now, zone, user)
  const over = (why: string) => ({ state: WindowState.over, start: window.start, still: window.start, why })
  if (!zone.left && window.state !== WindowState.notStarted) return over(soldOut)
  if (user.boughtToday >= zone.dailyLimit && !isAdmin) return over('本场带货数量已满，请到我的界面支付')
  return window
}

/** Hours, minutes and seconds, of two digits each. Every target lies within the day. */
export function countdownParts({ target, still = '00:00' }: BuyingWindow, now: number): string[] {
  const seconds =
    target === undefined ? minutesOf(still) * 60 : Math.max(0, Math.floor((target - now) / 1000))
  return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60].map(twoDigits)
}
