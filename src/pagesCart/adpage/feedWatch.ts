// Counts the seconds of feed video played, and claims the reward when the time is up.
import { ClaimState, RewardCode } from '@/api/tasks'
import { exchange } from '@/components/tasks/reward'
import { every } from '@/framework/page'
import { globalData } from '@/utils/globalData'
import { answerOf, isLost, networkLost, postUrl } from '@/utils/httpClient'
import { CreateGuid } from '@/utils/guid'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

export const watchSeconds = 600
const comeTomorrow = '请明天再来观看'

/** No `claim` when the server didn't register it; the reply tells why. */
async function register() {
  const claim = { Type: RewardCode.feedVideos, RewardId: CreateGuid(), UserId: session.user.Id }
  const reply = await postUrl('ShopInfo/GetExchangeInfo', claim)
  const answer = answerOf(reply)
  if (answer?.EType === ClaimState.usedUp) showNone(comeTomorrow)
  return { reply, claim: answer && { ...claim, Key: answer.Key ?? '' } }
}

type Run = ReturnType<typeof register>

async function redeemRun(run: Run) {
  // Ten minutes of watching are not lost to one failed call at their start.
  const begun = await run
  const { reply, claim } = begun.claim ? begun : await register()
  const last = claim ? (await exchange(claim)).last : reply
  showNone(isLost(last) ? networkLost : comeTomorrow)
}

/** A run lasts from `play` to `pause`; it counts only while the page is in front. */
export function useFeedWatch() {
  let run: Run | undefined

  every(1000, () => {
    if (!run || --globalData.feedSecondsLeft >= 0) return
    void redeemRun(run)
    run = undefined
  })

  // The feed also reports the start of each further video.
  let playing = false
  return {
    play() {
      if (!playing) run = register()
      playing = true
    },
    pause() {
      playing = false
      run = undefined
    },
  }
}
