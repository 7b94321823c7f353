// The steps that are done in one of the platform's mini programs.
import { PendingTask } from '@/api/pendingTask'
import { bindAccount } from '@/components/account/bindAccount'
import { visitMiniProgram } from '@/components/links/miniProgram'
import type { TaskState } from '@/components/tasks/taskRecord'
import { openLink } from '@/phone/apps'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import type { Program, ProgramTask } from './slots'

const taskQuery = (isad: ProgramTask) => `butie=1&isad=${isad}`
const taskPage = (isad: ProgramTask) => `pages/cps/index?${taskQuery(isad)}`

const closed = '这项任务还没有开放'

/**
 * Toasts a successful payment, but hands back whatever the outcome was, so that callers can react
 * to others.
 */
export async function visitWeChat(path: string, program?: string) {
  const outcome = await visitMiniProgram(`/${path}`, program)
  if (outcome === 'wxpsuccess') showNone('微信支付成功')
  return outcome
}

export const programs: Record<Program, (isad: ProgramTask, tasks: TaskState) => Promise<unknown>> = {
  async own(isad) {
    const outcome = await visitWeChat(taskPage(isad))
    // Only a clock-in that came back as "psuccess" sets the time; a sign-in or another outcome
    // leaves it unchanged.
    if (outcome === 'psuccess' && isad === PendingTask.clockIn) globalData.lastClockIn = Date.now()
  },

  second: (isad) => visitWeChat(taskPage(isad), config.SiblingMiniProgramOriginalId),

  qq(isad, { record }) {
    // The code is added only while the record has no `QOpenId`. It ends in "&" because the task's
    // query follows directly.
    const introduction = record.QOpenId ? '' : `scode=${session.account.ExtensionCode}&`
    return visitMiniProgram(`pages/index/index?${introduction}${taskQuery(isad)}`, 'qq')
  },

  async douyin(isad, tasks) {
    // iOS goes on without the app id, since it takes its links from the record.
    if (!globalData.isIOS && !config.DouyinMiniAppId) return showNone(closed)
    // An unbound account must first be bound and the record then reloaded, as the links below are
    // read from it. If either step fails, nothing opens.
    if (!tasks.record.DUnionid && !((await bindAccount('douyin')) && (await tasks.reload()))) return
    if (!globalData.isIOS)
      return openLink(`snssdk2329://microapp?app_id=${config.DouyinMiniAppId}&start_page=${taskPage(isad)}`)
    const link = isad === PendingTask.clockIn ? tasks.record.doudkurl : tasks.record.douqdurl
    // The server's link may lead only to the web or into that app.
    if (link && /^(https?|snssdk\d+):/i.test(link)) await openLink(link)
    else showNone(closed)
  },

  async baidu(isad) {
    const onIos = isad === PendingTask.clockIn ? config.BaiduPointsLink : config.BaiduSignInLink
    const key = config.BaiduSmartAppKey
    // Without a key the link is empty as well, and the task counts as closed.
    const link = globalData.isIOS ? onIos : key && `baiduboxapp://swan/${key}/${taskPage(isad)}`
    if (!link) return showNone(closed)
    const failure = await openLink(link)
    // "No Activity" is Android's answer when no installed app handles the link, so the app's
    // market page is opened instead.
    if (!globalData.isIOS && failure?.includes('No Activity')) await openLink(config.BaiduAppMarketLink)
  },
}
