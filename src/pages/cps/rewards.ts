// The tab's sign-in, clock-in and claims, with what each shows afterwards.
import { ListKind } from '@/api/goodsLists'
import { clockInsEachHalfDay } from '@/api/tasks'
import { showClockInPacket, showSignInPacket } from '@/components/tasks/wonPackets'
import {
  claimConsumptionSubsidy,
  claimStartUpSubsidy,
  clockIn,
  clockInGap,
  sendRedPacket,
  signIn,
  subsidyIcon,
} from '@/components/tasks/dailyTasks'
import { playSound } from '@/phone/sound'
import { comeAfterNoon, earnsSubsidy, isMorning, missingPoints } from '@/rules/tasks'
import { showNone } from '@/framework/toast'
import { serverNow } from '@/utils/httpClient'
import { NoticeOpens, notify } from '@/utils/push'
import type { SubsidyTab } from './tab'

/**
 * A sign-in that doesn't succeed ends here without a reload or a packet. The member reload isn't
 * awaited, so the packet needn't wait for it, and the packet reads the task record as it stands
 * after signing in.
 */
export async function signInToday({ tasks, member }: SubsidyTab) {
  if (!(await signIn(tasks, { Type: 1 }))) return
  void member.reload()
  await showSignInPacket(tasks.record)
}

/**
 * Handed over as `onStart`, so it doesn't depend on the clock-in being credited. The half of the
 * day is judged when it runs.
 */
const remind = () =>
  notify({
    title: '完成打卡奖励消费积分+0.2',
    content: isMorning(serverNow())
      ? '上午打完卡，下午再来打卡，一天打2次，完成打卡奖励消费积分+0.2'
      : '下午打完卡，明天上午再来打卡，完成打卡消费积分+0.2',
    icon: subsidyIcon,
    route: 'pages/cps/index',
    query: { butie: 1 },
    session_id: NoticeOpens.asTab,
  })

/**
 * The record has to be ready before `before` is read from it, and `before` has to be read ahead of
 * `clockIn`, because the packet is given both the earlier and the later state. Without a credit
 * nothing after the clock-in happens.
 */
export async function clockInNow({ tasks, member }: SubsidyTab) {
  if (!(await tasks.ready())) return
  const before = tasks.record
  if (before.IsRenwu) return showNone(isMorning(serverNow()) ? comeAfterNoon : '请明天上午再来打卡')
  const credited = await clockIn(tasks, { Complete: 1, gap: clockInGap(6), onStart: remind })
  if (!credited) return
  void member.reload()
  if (before.ReuwuNum === clockInsEachHalfDay) void playSound('/static/sound/audio.mp3')
  void sendRedPacket(credited, before.BossGroupId)
  await showClockInPacket(credited, before, tasks.record)
}

export async function claimStartUp({ tasks, member }: SubsidyTab) {
  await claimStartUpSubsidy(tasks, ListKind.members)
  await member.reload()
}

export async function claimConsumption({ tasks, member }: SubsidyTab) {
  // A callback, so the points are checked against the record at the moment
  // `claimConsumptionSubsidy` asks, not at the tap. It tells the user what is missing itself and
  // returns false.
  function hasPoints() {
    const enough = earnsSubsidy(tasks.record)
    if (!enough) showNone(`您的本月积分未满13个，还差：${missingPoints(tasks.record)}个`)
    return enough
  }
  await claimConsumptionSubsidy(tasks, hasPoints)
  await member.reload()
}
