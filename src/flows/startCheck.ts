// What the home tab looks for after the start: a newer release, else the advertisement of the day.
import { openPage } from '@/framework/navigation'
import { after, onShow, usePage } from '@/framework/page'
import { top } from '@/framework/stack'
import { session } from '@/utils/session'
import { findRelease, type Release } from './appUpdate'

/** The tab's own start comes first. */
const delay = 2000

/** `offer` shows the release, at once or when the user is back on the tab. */
export function useStartCheck(offer: (release: Release) => unknown) {
  const page = usePage()
  let waiting: Release | undefined

  function offerWaiting() {
    if (!waiting || page !== top.value) return
    offer(waiting)
    waiting = undefined
  }
  onShow(offerWaiting)

  async function look() {
    const found = await findRelease()
    if (found?.newer) {
      waiting = found.release
      offerWaiting()
    } else if (found?.release.IsAd && session.user.Id && page === top.value) {
      // Nobody is taken away from a page that he has opened meanwhile.
      openPage('pagesMember/adbanner/adbanner')
    }
  }
  if (session.signedIn) after(delay, look)
}
