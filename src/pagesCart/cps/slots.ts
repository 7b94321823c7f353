// The five task slots: each a chain of daily steps that begins with a video and ends in an offer.
import { PendingTask } from '@/api/pendingTask'
import { appSignIn, clockInsEachHalfDay } from '@/api/tasks'
import { comeAfterNoon, earnsSubsidy, pointsOrSubsidy, type Tasks } from '@/rules/tasks'

export type Program = 'own' | 'second' | 'qq' | 'douyin' | 'baidu'
export type ProgramTask = typeof PendingTask.clockIn | typeof PendingTask.signIn
export type SlotOffer = 'shopping' | 'parcels' | 'cinema' | 'startUp' | 'taxi'

type Step = { label: string } & (
  | { does: 'video' }
  | { does: 'signIn' }
  | { does: 'program'; program: Program; isad: ProgramTask }
  | { does: 'offer'; offer: SlotOffer }
)

/** Done when its digit is in its log. */
type LoggedStep = Step & { log: 'LingquLog' | 'QiandaoLog' | 'MiniLingquLog'; digit: string }

const points = (label: string, program: Program, digit: string): LoggedStep => ({
  label,
  does: 'program',
  program,
  isad: PendingTask.clockIn,
  log: 'MiniLingquLog',
  digit,
})

const signIn = (label: string, program: Program, digit: string): LoggedStep => ({
  label,
  does: 'program',
  program,
  isad: PendingTask.signIn,
  log: 'QiandaoLog',
  digit,
})

const chains = (reward: string): [picture: string, offer: SlotOffer, label: string, ...LoggedStep[]][] => [
  [
    'wazhi',
    'shopping',
    '购物领补贴',
    { label: 'APP签到', does: 'signIn', log: 'QiandaoLog', digit: appSignIn },
    points('柚商积分', 'second', '6'),
    signIn('微信签到', 'own', '2'),
  ],
  ['baobao', 'parcels', '寄件领补贴', points('QQ积分', 'qq', '5'), signIn('QQ签到', 'qq', '6')],
  ['showbiao', 'cinema', '看电影补贴', points('柚栈积分', 'own', '1'), signIn('柚商签到', 'second', '7')],
  [
    'meiyi',
    'startUp',
    '创业赚补贴',
    points(`抖音${reward}`, 'douyin', '3'),
    signIn('抖音签到', 'douyin', '4'),
  ],
  ['mianmo', 'taxi', '打车领券补贴', points(`百度${reward}`, 'baidu', '2'), signIn('百度签到', 'baidu', '3')],
]

export interface TaskSlot {
  /** 1 to 5 */
  number: number
  picture: string
  /** The first step that is not done. */
  step: Step
}

export function slotsOf(record: Tasks): TaskSlot[] {
  const reward = pointsOrSubsidy(record)
  return chains(reward).map(([picture, offer, label, ...steps], index) => {
    const number = index + 1
    const video: LoggedStep = {
      label: `领取${reward}`,
      does: 'video',
      log: 'LingquLog',
      digit: String(number),
    }
    const open = [video, ...steps].find(({ log, digit }) => !record[log]?.includes(digit))
    return {
      number,
      picture: `/static/images/show_${picture}.png`,
      step: open ?? { label, does: 'offer', offer },
    }
  })
}

/** The voice clips: for points, and for subsidy where that has its own. */
const clips = {
  afternoon: ['xiawulingqu', 'xiawulinbutie'],
  tomorrow: ['mingtianlingqu', 'mintianlinqubutie'],
  later: ['wanyidianlinqu'],
  otherPoints: ['qitajifeng'],
  received: ['lingqusuccess', 'lingquxiaofei'],
  shopping: ['gouwujifen', 'gouwubutie'],
  parcels: ['jijianbutie'],
  cinema: ['dianyinbutie'],
  startUp: ['liandongbutie'],
  taxi: ['dachebutie'],
}

export function cue(name: keyof typeof clips, record: Tasks = {}): string {
  const [forPoints, forSubsidy = forPoints] = clips[name]
  return `/static/cell/${earnsSubsidy(record) ? forSubsidy : forPoints}.mp3`
}

const nextHalfDay = (hour: number) => (hour < 12 ? 'afternoon' : 'tomorrow')

/** After a clock-in; `record` is the one from before it. */
export const receivedCue = (record: Tasks, hour: number) =>
  cue(record.ReuwuNum === clockInsEachHalfDay ? nextHalfDay(hour) : 'received', record)

const programSlot = 3
const feedSlot = 5

/** Why there is no video now, spoken and for a muted phone written. */
const refusals = {
  afternoon: comeAfterNoon,
  tomorrow: '请明天上午再来打卡',
  later: '请稍后再来领取小程序积分',
  otherPoints: '请先领取其他积分',
}
const refuse = (name: keyof typeof refusals, record?: Tasks) => ({
  cue: cue(name, record),
  text: refusals[name],
})

type Detour = 'program' | 'feed' | ReturnType<typeof refuse>

/** What happens in place of a slot's video when there is none to be had; `undefined` when there is. */
export function detour(slot: number | undefined, record: Tasks, hour: number): Detour | undefined {
  const { LingquLog, IsRenwu, IsMiJihuo, IsMyFriend, MiJihuo = 0 } = record
  const taken = !slot || !!LingquLog?.includes(String(slot))
  if (!taken && !IsRenwu) return undefined
  if (slot === programSlot && !IsMiJihuo) return 'program'
  if (!taken) return refuse(nextHalfDay(hour))
  if (slot === feedSlot && !IsMyFriend) return 'feed'
  if (!IsRenwu) return refuse('otherPoints')
  const mayComeLater = slot === programSlot && MiJihuo < clockInsEachHalfDay
  return refuse(mayComeLater ? 'later' : nextHalfDay(hour), record)
}
