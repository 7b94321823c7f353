// Sign-in, clock-in and the two subsidy claims. Each takes a rewarded video and reloads the task record
// afterwards, also when the answer was lost. The page shows what was won.
import { ref } from 'vue'
import { FarmView } from '@/api/farm'
import type { ListKind } from '@/api/goodsLists'
import { RewardCode } from '@/api/tasks'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { myChatId, sendMessage } from '@/phone/chat'
import { watchVideo } from '@/phone/video'
import { day } from '@/rules/dates'
import { amountText } from '@/rules/money'
import {
  claimedToday,
  consumptionLimit,
  isRankedManager,
  pointsOrSubsidy,
  signLogWith,
  startUpRefusal,
} from '@/rules/tasks'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import {
  answerOf,
  confirmed,
  isLost,
  networkLost,
  postUrl,
  serverNow,
  type Judged,
  type PostOptions,
} from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { NoticeOpens, notify } from '@/utils/push'
import { session } from '@/utils/session'
import { claimReward, type Credited, type RewardOptions } from './reward'
import type { TaskState } from './taskRecord'

export const subsidyIcon = '/static/center/butie.png'

const waiting = (loading: string) => ({ loading, quiet: true })

/** A video, then `send`. When its answer is lost, the flag `done` of the record says whether it worked. */
async function onceADay(
  tasks: TaskState,
  done: 'IsSign' | 'Islinqu' | 'IsChuanye',
  send: () => Promise<Judged>,
  onStart?: () => void,
): Promise<boolean> {
  async function redeem() {
    const reply = await send()
    const upToDate = await tasks.reload()
    return confirmed(reply, { recover: async () => (upToDate ? tasks.record[done] : undefined) })
  }
  const credited = await claimReward(RewardCode.task, { redeem, onStart })
  if (credited) tasks.patch({ [done]: true })
  return !!credited
}

/**
 * True when today's sign-in was written. The subsidy tab and the earn centre send `Type` 1.
 * `signed` takes the place of the record's `IsSign`.
 */
export async function signIn(
  tasks: TaskState,
  { Type, signed }: { Type?: 1; signed?: boolean } = {},
): Promise<boolean> {
  if (!(await tasks.ready())) return false
  if (signed ?? tasks.record.IsSign) {
    showNone('请明天再来签到')
    return false
  }
  return onceADay(tasks, 'IsSign', () => {
    const SignLog = signLogWith(tasks.record.SignLog, Number(day(serverNow()).slice(-2)))
    const request = { UserId: session.user.Id, SignLog, IsSignOld: '0', SignOldDate: '', Type } as const
    return postUrl('UserInfo/UpdateUserSignInfo', request, waiting('正在签到'))
  })
}

/** At least `seconds` since the last full video (or `since` another clock-in). */
export const clockInGap = (seconds: number, since: 'lastClockIn' | 'lastVideo' = 'lastVideo') => ({
  since,
  seconds,
  text: (left: number) => `再等${left}秒再打卡`,
})

/** The hen package has paid for the daily clock-in; `undefined` when that can't be read. */
async function hasPaidForClockIns(options: PostOptions): Promise<boolean | undefined> {
  const asked = { UserId: session.user.Id, EType: FarmView.home } as const
  const farm = await postUrl('UserInfo/GetChiJiInfo', asked, options)
  return isLost(farm) ? undefined : !!answerOf(farm)?.IsNongChang
}

/** For pages that offer clock-ins: only a browser, which has no videos, needs to know. */
export function usePaidClockIns() {
  const isPaid = ref(false)
  if (watchVideo.missing) void hasPaidForClockIns({ quiet: true }).then((paid) => (isPaid.value = !!paid))
  return isPaid
}

/** Resolves with what was credited. The page first tests `IsRenwu`, for which each has its own answer. */
export async function clockIn(
  tasks: TaskState,
  { onStart, ...options }: Pick<RewardOptions, 'Complete' | 'gap' | 'onStart' | 'onUsedUp'>,
): Promise<Credited | undefined> {
  let started = false
  const isPaidFor = !!watchVideo.missing && (await hasPaidForClockIns(waiting('请稍等')))
  if (isPaidFor === undefined) return void showNone(networkLost)
  const credited = await claimReward(RewardCode.clockIn, {
    ...options,
    isPaidFor,
    texts: { refused: '领取失败', claiming: `${pointsOrSubsidy(tasks.record)}发放中` },
    onStart() {
      started = true
      onStart?.()
    },
  })
  if (started) await tasks.reload()
  // It also prolongs the membership, or lends one.
  if (credited) void session.refresh()
  return credited
}

/** Sends the red packet of a clock-in into the tutor's group, where the server asks for one. */
export async function sendRedPacket({ IsOpen }: Credited, group_id: string | null | undefined) {
  if (!IsOpen || !group_id) return
  const failure = await sendMessage({
    type: 'redpack',
    body: {
      type: 3,
      amount: 0,
      right: 1,
      order: '',
      num: 5,
      describe: '视频红包,恭喜发财',
      status: 'receive',
      disabled: false,
    },
    is_read: false,
    conversation_id: `group_${group_id}`,
    group_id,
    create_time: Date.now(),
    from_uid: myChatId(),
    state: 0,
    appId: config.ChatAppId,
  })
  if (failure !== undefined) await ask(failure || '红包没有发出', { ok: '关闭', cancel: '' })
}

/** iOS may not sell the membership: there it comes with goods of the list `iosGoods`. */
function offerMembership(iosGoods: ListKind) {
  if (globalData.isIOS) openPage('pagesOrder/shopgoods/index', { type: iosGoods })
  else openPage('pagesCommission/joinvip/index')
  showNone(globalData.isIOS ? '苹果用户需购买商品获得开通店长' : '请先开通店长，再领取')
}

const claimAt = (path: 'ShopInfo/GetButieInfo' | 'ShopInfo/GetLinquXiaoInfo') => () =>
  postUrl(path, { Type: 1, UserId: session.user.Id }, waiting('正在领取'))

/** The start-up subsidy into the consumption funds. */
export async function claimStartUpSubsidy(tasks: TaskState, iosGoods: ListKind): Promise<void> {
  if (!(await tasks.ready())) return
  const isManager = isRankedManager(tasks.record)
  const refusal = startUpRefusal(tasks.record)
  if (!isManager) offerMembership(iosGoods)
  else if (refusal) showNone(refusal)
  if (!isManager || refusal || !(await onceADay(tasks, 'Islinqu', claimAt('ShopInfo/GetButieInfo')))) return
  showNone('领取成功,请到消费金中查看明细')
  notify({
    title: '补贴领取成功，消费金增加了',
    content: '消费金可购买商城任何商品,购买大礼包可以赚更多补贴！',
    icon: subsidyIcon,
    route: 'pagesNewShop/index/index',
  })
}

/** The consumption subsidy into the wallet. `allowed` is the page's own gate, and shows its own toast. */
export async function claimConsumptionSubsidy(tasks: TaskState, allowed: () => boolean): Promise<void> {
  if (!(await tasks.ready())) return
  if (tasks.record.IsChuanye) return showNone(claimedToday)
  const announce = () =>
    notify({
      title: '观看完广告，领取消费补贴收益',
      content: `绿色积分-消费补贴=余额，今日最高可领余额:${amountText(consumptionLimit(tasks.record))}`,
      icon: subsidyIcon,
      route: 'pages/index/index',
      session_id: NoticeOpens.asTab,
    })
  if (!allowed() || !(await onceADay(tasks, 'IsChuanye', claimAt('ShopInfo/GetLinquXiaoInfo'), announce)))
    return
  showNone('领取成功,请到余额中查看明细')
  notify({
    title: '补贴领取成功，余额增加了',
    content: '余额可购买商城任何商品,也可以提现到银行卡中！',
    icon: subsidyIcon,
    route: 'pagesMember/index/index',
  })
}
