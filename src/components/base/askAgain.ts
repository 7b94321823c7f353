// Asking the server again after pauses, since it may still be at work.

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
  for (const pause of pauses) {
    if (isEnough(answer) || performance.now() - start > patience) break
    await new Promise((resolve) => setTimeout(resolve, pause))
    answer = await look()
  }
  return answer
}
