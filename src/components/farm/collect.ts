// The farm's daily chores: collecting the eggs, and picking feed bubbles.
import { dailyEgg, feedTask } from '@/api/farm'
import { RewardCode } from '@/api/tasks'
import { readToday } from '@/components/base/today'
import { visitMiniProgram } from '@/components/links/miniProgram'
import { claimReward, watchVideoFirst, type Gap } from '@/components/tasks/reward'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { watchVideo } from '@/phone/video'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import type { Farm } from './farmState'

const title = '温馨提示'

async function offerSubscription() {
  const text = '您还没有订购鸡蛋，点击确定订购，200元可订购365个蛋，每天可领1个蛋！'
  if (await ask(text, { title, ok: '确定订购', cancel: watchVideo.missing ? '以后再说' : '领取饲料' }))
    openPage('pagesChi/addChi/addChi')
}

async function offerMore() {
  const text = '您订购的鸡蛋已经领完了，请继续订购或到交易市场销售/购买鸡蛋！'
  const subscribes = await ask(text, { title, ok: '继续订购', cancel: '查看行情' })
  if (subscribes !== undefined) openPage(subscribes ? 'pagesChi/addChi/addChi' : 'pagesChi/market/market')
}

/** Resolves with the number of eggs that were collected, if any. */
export async function collectEggs(farm: Farm): Promise<number | void> {
  const state = await readToday(farm)
  if (!state) return
  const { DayIsLingQu, DayLinNum = 0, JidanNum = 0, AllLinNum = 0 } = state
  if (DayIsLingQu) return showNone('今日鸡蛋已领取')
  if (DayLinNum <= 0) return offerSubscription()
  if (JidanNum <= AllLinNum) return offerMore()
  // They are paid for: where no video can be shown, they come without one.
  if (!(await watchVideoFirst({ left: '中途退出，请重新观看！', slot: config.adReward }))) return
  globalData.lastVideo = Date.now()
  const reply = await submit(
    'UserInfo/GetNongLinQuInfo',
    { UserId: session.user.Id, EType: dailyEgg },
    {
      recover: async () => {
        await farm.reload()
        return farm.state === 'ready' ? !!farm.data?.DayIsLingQu : undefined
      },
    },
  )
  if (!reply) return
  showNone(reply.Info || '领取成功')
  await farm.reload()
  return DayLinNum
}

/** By bubble number: those that are earned in a mini program. */
const programs: Record<number, string> = {
  1: config.MiniProgramOriginalId,
  2: config.SiblingMiniProgramOriginalId,
}

const gap: Gap = { since: 'lastVideo', seconds: 6, text: (left) => `请等${left}秒再领取` }

/** The task or the video of one bubble; the farm state tells afterwards what was credited. */
export async function earnFeed(bubble: number) {
  const program = programs[bubble]
  if (!program) {
    const texts = { credited: '饲料领取成功', refused: '领取失败' }
    return void (await claimReward(RewardCode.chickenFeed, { Complete: bubble, gap, texts }))
  }
  const outcome = await visitMiniProgram(`/pages/cps/index?butie=1&isad=${feedTask}&type=${bubble}`, program)
  if (outcome === 'wxpsuccess') showNone('微信支付成功')
  if (outcome !== 'psuccess') return
  if (program === config.MiniProgramOriginalId) globalData.lastClockIn = Date.now()
  showNone('饲料领取成功')
}
