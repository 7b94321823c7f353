// What was sent and has no answer yet. Whoever remembers an attempt also finds out what became of it: `useSendOnce` from
// the server's records, `usePayment` by the order's number.
import { getCurrentScope } from 'vue'
import { keep } from '@/framework/page'
import { readStore, removeStore, writeStore } from '@/framework/store'
import type { StoreKey } from '@/framework/storeKeys'
import { globalData } from '@/utils/globalData'

type Place = StoreKey<'unanswered-#' | 'payment-#' | 'grab-#'>

/**
 * Remembers the last attempt. A text names it on its page; a `place` is one in the device store, for money: it outlives the
 * page, and pages with the same place see each other's.
 */
export function useAttempt<Attempt>(at: string | (() => Place)) {
  /** Where this page's last one lies. The answer may be that the session has ended: it was sent by its user all the same. */
  let sentTo: Place | undefined
  const place = typeof at === 'string' ? undefined : () => sentTo ?? at()
  /** This page's last one, as JSON text. */
  let own = ''
  // One that begins with a tap, as for a dialog, ends with it.
  if (typeof at === 'string' && getCurrentScope())
    keep(
      `attempt ${at}`,
      () => own,
      (text) => (own = text),
    )

  function unanswered(): Attempt | undefined {
    if (!place) return own ? (JSON.parse(own) as Attempt) : undefined
    const attempt = readStore(place()) as Attempt | undefined
    return JSON.stringify(attempt) === globalData.succeeded.get(place()) ? undefined : attempt
  }

  /** Returns a copy, since the page may go on changing what it sent. */
  function remember(attempt: Attempt): Attempt {
    own = JSON.stringify(attempt)
    if (place) writeStore((sentTo = place()), attempt)
    return JSON.parse(own) as Attempt
  }

  /** The store keeps a success until it surely is on the screen: after a reload just then, the user is still told. */
  function forget(isSuccess = false) {
    own = ''
    if (!place) return
    const key = place()
    sentTo = undefined
    const text = JSON.stringify(readStore(key))
    if (!isSuccess || !text) return removeStore(key)
    globalData.succeeded.set(key, text)
    setTimeout(() => JSON.stringify(readStore(key)) === text && removeStore(key), 1000)
  }

  return { unanswered, isOwn: (attempt: Attempt) => JSON.stringify(attempt) === own, remember, forget }
}
