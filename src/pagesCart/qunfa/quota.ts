// The day's points for group sends: one a recipient, more for a video.
import { reactive, ref } from 'vue'
import { QuotaChange } from '@/api/assistant'
import { mustWait, watchToEnd, type Gap } from '@/components/tasks/reward'
import { latest, noMultipleClicks, onShow } from '@/framework/page'
import { globalData } from '@/utils/globalData'
import { answerOf, postUrl, submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/**
 * Measured from globalData.lastReward, which earn sets; after 60 of the 180 seconds the text says
 * that 120 are left.
 */
const videoGap: Gap = { since: 'lastReward', seconds: 180, text: (left) => `请再等${left}秒再领取` }

/**
 * Keeps the last known count on screen when a reload fails; failed becomes true only if no count
 * has ever arrived.
 */
export function useQuota() {
  const { ExtensionCode } = session.account
  const Publish = ref(0)
  const Credit_balance = ref(0)
  let upToDate = false
  let known = false
  const failed = ref(false)

  const request = latest(() => postUrl('UserInfo/GetQunfaNum', { ExtensionCode }))
  async function reload() {
    const answer = answerOf(await request())
    upToDate = !!answer
    // What was on screen stays.
    failed.value = !answer && !known
    if (!answer) return
    known = true
    Publish.value = answer.Publish ?? 0
    Credit_balance.value = answer.Credit_balance ?? 0
  }
  onShow(reload)

  /** True when the points were taken. After a lost answer the server's count tells. */
  async function spend(Num: number): Promise<boolean> {
    // The expected rest is calculated from Publish, so a count that may be stale is fetched again
    // first.
    if (!upToDate) await reload()
    // With 10 points and Num 3 this is 7. If the answer is lost, recover reloads and takes the
    // points as spent only if the server also says 7.
    const left = Publish.value - Num
    const recover = () => reload().then(() => Publish.value === left)
    const change = { ExtensionCode, Num, Type: QuotaChange.spend }
    const spent = await submit('UserInfo/GetAddQunfaNum', change, { loading: '正在发送', recover })
    if (spent) Publish.value = Math.max(0, left)
    return !!spent
  }

  const earn = noMultipleClicks(async () => {
    if (mustWait(videoGap) || !(await watchToEnd('中途退出，无法领取点数！'))) return
    // Set before the claim is sent, so the wait runs from the end of the video even when the claim
    // fails.
    globalData.lastReward = Date.now()
    const change = { ExtensionCode, Type: QuotaChange.earn }
    const earned = await submit('UserInfo/GetAddQunfaNum', change, { loading: '正在领取' })
    if (earned) showNone(`领取成功，增加${earned.Publish ?? 0}点`)
    await reload()
  })

  return reactive({ Publish, Credit_balance, failed, reload, spend, earn })
}
