// After the start: a newer release is offered; who has the newest may see an advertisement.
import { offerUpdate } from '@/components/dialogs'
import { findRelease } from '@/flows/appUpdate'
import { openPage } from '@/framework/navigation'
import { top, type Page } from '@/framework/stack'
import { writeStore } from '@/framework/store'
import { globalData } from '@/utils/globalData'

/** Nobody is disturbed on a page that he has opened meanwhile: the offer waits for his return to `home`. */
export async function checkForUpdate(home: Page): Promise<void> {
  const found = await findRelease()
  if (found && globalData.isIpx) writeStore('IosCode', found.release.IosCode)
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
