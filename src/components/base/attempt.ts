// What was sent and has no answer yet. Whoever remembers an attempt also finds out what became of it: `useSendOnce` from
// the server's records, `usePayment` by the order's number.
import { readStore, removeStore, writeStore } from '@/framework/store'
import { globalData } from '@/utils/globalData'

/**
 * Remembers the last attempt as long as the page lives. With a `place` the device store has it, for money: it outlives the
 * page and a reload, and pages with the same place see each other's.
 */
export function useAttempt<Attempt>(place?: () => string) {
  /** This page's last one, as JSON text, since the page may go on changing what it sent. */
  let own = ''

  function unanswered(): Attempt | undefined {
    if (!place) return own ? (JSON.parse(own) as Attempt) : undefined
    const attempt = readStore<Attempt>(place())
    return JSON.stringify(attempt) === globalData.succeeded.get(place()) ? undefined : attempt
  }

  function remember(attempt: Attempt) {
    own = JSON.stringify(attempt)
    if (place) writeStore(place(), attempt)
  }

  /** The store keeps a success until it surely is on the screen: after a reload just then, the user is still told. */
  function forget(isSuccess = false) {
    own = ''
    if (!place) return
    const at = place()
    const text = JSON.stringify(readStore(at))
    if (!isSuccess || !text) return removeStore(at)
    globalData.succeeded.set(at, text)
    setTimeout(() => JSON.stringify(readStore(at)) === text && removeStore(at), 1000)
  }

  return { unanswered, isOwn: (attempt: Attempt) => JSON.stringify(attempt) === own, remember, forget }
}
