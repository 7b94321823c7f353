// The panels that pay: the two claims, sign-in and clock-ins, and the feed videos.
import { ListKind } from '@/api/goodsLists'
import { OrderTab } from '@/api/orders'
import { PendingTask } from '@/api/pendingTask'
import { clockInsEachHalfDay, subsidyFrom } from '@/api/tasks'
import { dailyRow, row, videoRow, type TaskLine, type Panel } from '@/components/tasks/taskSheet'
import { visitMiniProgram } from '@/components/links/miniProgram'
import {
  claimConsumptionSubsidy,
  claimStartUpSubsidy,
  clockIn,
  clockInGap,
  signIn,
  subsidyIcon,
} from '@/components/tasks/dailyTasks'
import { mustWait } from '@/components/tasks/reward'
import { openPage } from '@/framework/navigation'
import { playSound } from '@/phone/sound'
import { subtract, wanText } from '@/rules/money'
import {
  claimableSubsidy,
  comeAfterNoon,
  earnsSubsidy,
  isMorning,
  missingPoints,
  nextLevel,
  watchedMinutes,
  type Tasks,
} from '@/rules/tasks'
import { globalData } from '@/utils/globalData'
import { serverNow } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { NoticeOpens, notify } from '@/utils/push'
import { inviteByLink } from './sharing'
import type { WelfareZone } from './zone'

/**
 * Both ways of clocking in keep this gap; the one through the mini program passes a key of its own
 * with it.
 */
const gapSeconds = 15
const usedUp = '请明天再来打卡'
/**
 * A missing count is taken as 0, so it never passes; 3 is already enough.
 */
const hasManagers = ({ XJoinNum = 0 }: Tasks) => XJoinNum >= 3

async function claimConsumption({ tasks, member }: WelfareZone) {
  // Looks at tasks.record when it is called, so it judges the record of that moment. On a refusal
  // the same reason goes to the toast and to inviteByLink, whose message about the copied link
  // would otherwise take the reason's place.
  function allowed() {
    if (hasManagers(tasks.record) && earnsSubsidy(tasks.record)) return true
    const why = hasManagers(tasks.record) ? '员工越多，消费积分越多，收益越高哦' : '请先邀请3个新店长'
    showNone(why)
    void inviteByLink(why)
    return false
  }
  await claimConsumptionSubsidy(tasks, allowed)
  // Runs after a refused claim as well, since the result of the claim isn't looked at.
  await member.reload()
}

async function claimStartUp({ tasks, member }: WelfareZone) {
  await claimStartUpSubsidy(tasks, ListKind.newcomers)
  await member.reload()
}

/**
 * The first line goes by the member record, the second by the task record. While XDevote_integral
 * isn't above subsidyFrom, the second tells how many points are missing. Above it, the surplus is
 * shown, but only if SDevote_integral is above the limit too; otherwise the amount stays empty.
 * The surplus can't fall below 0: 20 against 25 gives 0, not -5.
 */
function incomeLines({ tasks: { record: tasks }, member }: WelfareZone): TaskLine[] {
  const { XDevote_integral = 0, SDevote_integral = 0 } = tasks
  const goal = hasManagers(tasks) ? '本月积分只要满13个，即可领取' : '邀请3个店长，本月积分满13个'
  const surplus = wanText(Math.max(0, subtract(SDevote_integral, XDevote_integral)))
  return [
    earnsSubsidy(member.record) ? '恭喜您，每天可以领取补贴现金奖励' : goal,
    XDevote_integral > subsidyFrom
      ? ['绿色积分-消费补贴=我的收益', SDevote_integral > subsidyFrom ? `+${surplus}元` : '']
      : ['本月积分还差', missingPoints(tasks), '个，加油亲！'],
  ]
}

/**
 * The rows show the task record as it was when the panel was built, while the claims get the whole
 * zone and so look up the current record at the tap.
 */
function claims(zone: WelfareZone): Panel {
  const tasks = zone.tasks.record
  return {
    title: '积分与补贴',
    rows: () => [
      row('invite', '员工越多生意越好做', ['鼓励并帮助员工消费/省钱/代购/创业'], '拓展员工', () =>
        inviteByLink(),
      ),
      dailyRow(
        tasks.IsChuanye,
        '已领取',
        row(
          'coins',
          '消费打卡邀请送消费积分',
          incomeLines(zone),
          earnsSubsidy(tasks) ? '领取奖励' : '拓展员工',
          () => claimConsumption(zone),
        ),
      ),
      dailyRow(
        tasks.Islinqu,
        '已领取',
        row(
          'rocket',
          '积极参与创业就送创业积分',
          [['今日看视频最高可领取补贴：', claimableSubsidy(tasks)], '绿色积分-可领取补贴=消费金'],
          '领消费金',
          () => claimStartUp(zone),
        ),
      ),
      videoRow(
        row(
          'leaf',
          '消费全返，积分决定收益',
          ['消费多少就送多少绿色积分', '绿色积分通过消费/创业返还现金'],
          '领取积分',
          () => openPage('pagesOrder/index/index', { state: OrderTab.all }),
        ),
      ),
    ],
  }
}

/**
 * Falls back to the text about 5 points when there is no next level left to name.
 */
function remind(tasks: Tasks) {
  const level = nextLevel(tasks)?.LevelName
  notify({
    title: level ? `打卡领取${level}` : '打完卡绿色积分+5',
    content: level ? `好消息：打完卡可以免费领取${level}` : '打完卡增加绿色积分5个，天天打天天领！',
    icon: subsidyIcon,
    route: 'pages/cps/index',
    session_id: NoticeOpens.asTab,
  })
}

/**
 * Ends without a word of its own if the sign-in didn't succeed; the member record is reloaded only
 * after a success.
 */
async function signInToday({ tasks, member }: WelfareZone) {
  if (!(await signIn(tasks))) return
  showNone('签到成功')
  await member.reload()
}

export async function clockInAtZone({ tasks, member }: WelfareZone) {
  if (!(await tasks.ready())) return
  // Kept because clocking in may bring a new record: the reminder and the test for the sound both
  // need the state from before.
  const before = tasks.record
  // The hint depends on the half of the day: in the morning there is another round after noon,
  // later only tomorrow. It goes by the server's time, so a wrong clock on the phone doesn't
  // change it.
  if (before.IsRenwu) return showNone(isMorning(serverNow()) ? comeAfterNoon : usedUp)
  if (!(await clockIn(tasks, { gap: clockInGap(gapSeconds), onStart: () => remind(before) }))) return
  showNone('打卡成功')
  if (before.ReuwuNum === clockInsEachHalfDay) void playSound('/static/sound/audio.mp3')
  await member.reload()
}

/**
 * The used-up hint comes before the check of the gap, so a finished user isn't told to wait. The
 * reminder is posted before the app is left. No success is announced here, because the outcome is
 * known only from the record that is reloaded after the visit.
 */
async function clockInByProgram({ tasks }: WelfareZone) {
  if (!(await tasks.ready())) return
  if (tasks.record.IsMiJihuo) return showNone(usedUp)
  if (mustWait(clockInGap(gapSeconds, 'lastClockIn'))) return
  remind(tasks.record)
  await visitMiniProgram(`/pages/cps/index?isad=${PendingTask.clockIn}`)
  await tasks.reload()
}

function daily(zone: WelfareZone): Panel {
  const tasks = zone.tasks.record
  const title = `打卡${earnsSubsidy(zone.member.record) ? '消费积分' : '本月积分'}+0.2`
  const level = nextLevel(tasks)
  // OriginalPrice is a number of clock-ins here, not a sum of money: 12 gathered of 999 reads
  // 满12/999次. Without a next level the 5 points are promised instead.
  const tail = level
    ? `,满${tasks.RecommendLevelNum ?? 0}/${level.OriginalPrice}次,送${level.LevelName}`
    : '，绿色积分+5'
  // A count that the record lacks shows as 0. The result is a single line in three parts, with the
  // tail joined to the last.
  const progress = (count = 0) => [['看视频', `${count}/${clockInsEachHalfDay}`, `次${tail}`]]
  return {
    title: '打卡补贴',
    ad: true,
    rows: () => [
      dailyRow(
        tasks.IsSign,
        '已签到',
        row('signIn', '每日打卡签到', [['看视频签到，绿色积分', '+1']], '签到', () => signInToday(zone)),
      ),
      dailyRow(
        tasks.IsRenwu,
        '已打卡',
        row('clockIn', title, progress(tasks.ReuwuNum), '打卡', () => clockInAtZone(zone)),
        zone.paidClockIns.value,
      ),
      dailyRow(
        tasks.IsMiJihuo,
        '已打卡',
        row('wechat', title, progress(tasks.MiJihuo), '打卡', () => clockInByProgram(zone)),
      ),
    ],
  }
}

const videos = ({ tasks }: WelfareZone): Panel => ({
  title: '视频补贴',
  ad: true,
  // Record and watched time are read whenever the rows are made, so the minutes follow
  // feedSecondsLeft without building the panel anew.
  rows: () => [
    dailyRow(
      tasks.record.IsMyFriend,
      '还想看',
      row(
        'video',
        '看视频创业积分+0.5',
        [['已经观看', `${watchedMinutes(globalData.feedSecondsLeft)}/10`, '分钟']],
        '去观看',
        () => openPage('pagesCart/adpage/adpage'),
      ),
    ),
  ],
})

/**
 * Builds the three panels at once from the current records; call it again to bring newer values
 * into the claims and clock-in rows.
 */
export const rewardPanels = (zone: WelfareZone) => ({
  claims: claims(zone),
  daily: daily(zone),
  videos: videos(zone),
})
