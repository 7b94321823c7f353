/** Aborts a request after `ms`. `AbortSignal.timeout` does the same, but only from iOS 16 on. */
export function timeLimit(ms: number): AbortSignal {
  const controller = new AbortController()
  setTimeout(() => controller.abort(), ms)
  return controller.signal
}
