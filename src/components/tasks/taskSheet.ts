// The task sheet of the subsidy tab and the welfare zone: which panels are open, and what they are made of.
import { shallowReactive, type Ref } from 'vue'
import type { Takes } from '@/api'
import type { JumpItem } from '@/api/home'
import type { MemberRecord } from '@/api/tasks'
import { useLoad, type Load } from '@/components/base/load'
import type { MemberState, TaskState } from './taskRecord'
import { openDialog } from '@/framework/ask'
import { followMenu, openPage } from '@/framework/navigation'
import { watchVideo } from '@/phone/video'
import { earnsSubsidy, type Tasks } from '@/rules/tasks'
import { postUrl, type AnswerOf } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import type { IconName } from './taskIcons'

export type TaskEntry = [text: string, icon: IconName, open: () => unknown]

/** In a list of parts, every second one is highlighted. */
export type TaskLine = string | (string | number)[]

export interface TaskRow {
  icon: IconName | { picture: string }
  title: string
  lines: TaskLine[]
  button: string
  run: () => unknown
  /** The button's style; "team" also makes the title blue. */
  look?: 'blue' | 'team' | 'done'
  /** The server's style text for the button. */
  style?: string
}

export const row = (
  icon: TaskRow['icon'],
  title: string,
  lines: TaskLine[],
  button: string,
  run: TaskRow['run'],
  look?: TaskRow['look'],
): TaskRow => ({ icon, title, lines, button, run, look })

/** What takes a video leads a browser's user to the app. */
export function videoRow(task: TaskRow): TaskRow {
  if (!watchVideo.missing) return task
  const lines = [...task.lines, '网页版不能看视频，请到 App 中完成']
  return { ...task, lines, button: '下载 App', run: () => openPage('pagesCell/index/down') }
}

/** The row of a daily task; once done, its button says so and still answers. `isPaidFor`: it comes without a video. */
export function dailyRow(done: unknown, button: string, task: TaskRow, isPaidFor = false): TaskRow {
  if (done) return { ...task, button, look: 'done' }
  return isPaidFor ? task : videoRow(task)
}

export const serverRow = (item: JumpItem, open: (item: JumpItem) => unknown) =>
  row({ picture: item.act_logo }, item.act_name, [item.act_wenan ?? ''], item.act_desc || '去看看', () =>
    open(item),
  )

/** What sending a parcel earns, and paying a partner's bill; `points` says how many green points. */
export const giftLines = (points: string): TaskLine[] => [['送消费积分', '0.5+', '，绿色积分', points]]
export const parcelGifts = giftLines('5+')

export const comingSoon = () => showNone('敬请关注近期上线')
export const followItem = ({ plugin }: JumpItem) => (plugin ? followMenu(plugin) : comingSoon())

export interface Panel {
  title: string
  /** `items`: the server list that was opened with the panel. A row that doesn't apply is `false`. */
  rows: (items: JumpItem[]) => (TaskRow | false)[]
  /** Shows the server list, and so also that it is loading or has failed. */
  listed?: boolean
  /** An advertisement follows the rows. */
  ad?: boolean
}

export interface SheetFigure {
  title: string
  value: number
  /** The figure counts from here to its value. */
  from?: number
  text: (value: number) => string
  open: () => unknown
}

/** The three figures at the top; `text` writes an amount, and `points` the month's points. */
export function sheetFigures(
  member: Partial<MemberRecord>,
  tasks: Tasks,
  {
    text,
    points = text,
    counts,
  }: { text: SheetFigure['text']; points?: SheetFigure['text']; counts?: boolean },
): SheetFigure[] {
  const { XDevote_integral = 0, Join_balance = 0, ShareReward = 0, SDevote_integral = 0 } = member
  const openSubsidy = () => openPage('pagesMember/balance/xfbt')
  const openPoints = earnsSubsidy(tasks) ? () => openPage('pagesMember/balance/lsjf') : openSubsidy
  const [zero, from] = counts ? [0, 30] : []
  return [
    earnsSubsidy(member)
      ? { title: '绿色积分', value: Join_balance, from: zero, text, open: openPoints }
      : { title: '本月积分', value: XDevote_integral, from: zero, text: points, open: openPoints },
    { title: '创业积分', value: ShareReward, from, text, open: () => openPage('pagesMember/balance/cybt') },
    { title: '消费积分', value: Math.max(0, SDevote_integral), from, text, open: openSubsidy },
  ]
}

type ListPath = 'Public/UserInfo/GetCatListInfo'
type OfferList = Load<AnswerOf<ListPath>>

export interface OpenPanel extends Omit<Panel, 'rows'> {
  name: string
  rows: TaskRow[]
  list?: OfferList
}

const sheetDialog = () => import('./TaskSheet.vue')

/** The panels that both pages have, each with rows of its own. */
export type CommonPanel =
  | 'claims'
  | 'myShop'
  | 'selection'
  | 'customers'
  | 'activities'
  | 'hotGoods'
  | 'team'
  | 'daily'
  | 'videos'
  | 'parcels'
  | 'scheme'

/** What the panels and actions of a page work with. */
export interface TaskPage<Name extends string> {
  member: MemberState
  tasks: TaskState
  sheet: ReturnType<typeof useTaskSheet<Name>>
  /** Opens the shop dialog. */
  editShop: () => unknown
  /** Clock-ins come without a video, which a browser can't show. */
  paidClockIns: Readonly<Ref<boolean>>
}

/** Open panels add up, in the order of `panels`, until the sheet closes. */
export function useTaskSheet<Name extends string>(
  figures: () => SheetFigure[],
  panels: () => Record<Name, Panel>,
) {
  const opened = shallowReactive(new Map<string, { title?: string; list?: OfferList }>())
  let isUp = false

  const openPanels = (): OpenPanel[] =>
    Object.entries<Panel>(panels()).flatMap(([name, panel]) => {
      if (!opened.has(name)) return []
      const { title = panel.title, list } = opened.get(name) ?? {}
      const rows = panel.rows(list?.data?.CatInfo ?? []).filter((one) => !!one)
      return { ...panel, name, title, rows, list }
    })

  async function show(name: Name, { title, request }: { title?: string; request?: Takes<ListPath> } = {}) {
    // Without entries it may come as a bare answer.
    const list =
      request &&
      useLoad(
        () => postUrl('Public/UserInfo/GetCatListInfo', request),
        (answer) => answer,
      )
    opened.set(name, { title, list })
    if (isUp) return
    isUp = true
    await openDialog(sheetDialog, { figures, panels: openPanels })
    isUp = false
    opened.clear()
  }

  return {
    show: (...args: Parameters<typeof show>) => void show(...args),
    hide: (name: Name) => void opened.delete(name),
    close: () => opened.clear(),
    listOf: (name: Name) => opened.get(name)?.list?.data,
  }
}
