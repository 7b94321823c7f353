// After the start: a newer release is offered; who has the newest may see an advertisement.
import { offerUpdate } from '@/components/dialogs'
import { findRelease } from '@/flows/appUpdate'
import { openPage } from '@/framework/navigation'
import { homeRoute } from '@/framework/routes'
import { top } from '@/framework/stack'

export async function checkForUpdate(): Promise<void> {
  const found = await findRelease()
  if (!found) return
  if (found.newer) return offerUpdate(found.release, true)
  // Who has gone on to another page is left in peace.
  if (found.release.IsAd && top.value?.route === homeRoute) openPage('pagesMember/adbanner/adbanner')
}
