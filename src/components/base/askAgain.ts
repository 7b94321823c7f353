// Asking the server again after pauses, since it may still be at work.
import { longestWay } from '@/utils/request'

const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

const pauses = [1000, 2000]
/** Milliseconds after which no further question follows: without a network each one takes a minute. */
const patience = 15_000

/** Resolves with the first answer that is enough, or else with the last one. */
export async function askAgain<Answer>(
  look: () => Promise<Answer>,
  isEnough: (answer: Answer) => boolean,
): Promise<Answer> {
  const start = performance.now()
  let answer = await look()
  for (const time of pauses) {
    if (isEnough(answer) || performance.now() - start > patience) break
    await pause(time)
    answer = await look()
  }
  return answer
}

/**
 * Whether a call can no longer arrive, so that the records show for good what became of it. The last seconds are waited for:
 * whoever comes back after the minute that he was told must not be told another one.
 */
export async function isTooLate(sentAt: number): Promise<boolean> {
  // A clock that was set back must not lock the page.
  const left = longestWay - Math.abs(Date.now() - sentAt)
  if (left > 10_000) return false
  if (left > 0) await pause(left)
  return true
}
