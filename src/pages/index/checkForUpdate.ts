// After launch: offers a newer release, or else may show the splash advertisement.
import { offerUpdate } from '@/components/dialogs'
import { findRelease } from '@/components/device/appUpdate'
import { openPage } from '@/framework/navigation'
import type { Page } from '@/framework/pageRecord'
import { top } from '@/framework/stack'
import { writeStore } from '@/framework/store'
import { installUpdate } from '@/phone/device'
import { globalData } from '@/utils/globalData'

/**
 * A web page is as new as its last load, so a browser's user is offered no release. If the user has opened another page
 * meanwhile, the update dialog waits until `home` is shown again.
 */
export async function checkForUpdate(home: Page): Promise<void> {
  const found = await findRelease()
  if (!found) return
  const { release, newer } = found
  // For other readers of the device store.
  if (globalData.isIOS) writeStore('IosCode', release.IosCode)
  const isHere = home === top.value
  if (installUpdate.missing || !newer) {
    if (release.IsAd && isHere) openPage('pagesMember/adbanner/adbanner')
    return
  }
  const offer = () => {
    home.onShow.delete(offer)
    void offerUpdate(release, true)
  }
  if (isHere) offer()
  else home.onShow.add(offer)
}
