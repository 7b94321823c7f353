// After launch: offers a newer release, or else may show the splash advertisement.
import { offerUpdate } from '@/components/dialogs'
import { findRelease } from '@/components/device/appUpdate'
import { openPage } from '@/framework/navigation'
import type { Page } from '@/framework/pageRecord'
import { top } from '@/framework/stack'
import { writeStore } from '@/framework/store'
import { installUpdate } from '@/phone/device'
import { globalData } from '@/utils/globalData'

/** A web page is as new as its last load, so a browser asks for no release. If the user has opened another page meanwhile, the update dialog waits until `home` is shown again. */
export async function checkForUpdate(home: Page): Promise<void> {
  if (installUpdate.missing) return
  const found = await findRelease()
  if (found && globalData.isIOS) writeStore('IosCode', found.release.IosCode)
  const isHere = home === top.value
  if (!found?.newer) {
    if (found?.release.IsAd && isHere) openPage('pagesMember/adbanner/adbanner')
    return
  }
  const offer = () => {
    home.onShow.delete(offer)
    void offerUpdate(found.release, true)
  }
  if (isHere) offer()
  else home.onShow.add(offer)
}
