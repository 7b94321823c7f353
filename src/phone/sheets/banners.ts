// The notices shown at the top of the app; a later one never replaces an earlier one.
import { createApp, shallowReactive } from 'vue'
import type { Notice } from '../notices'
import NoticeBanners, { type Banner } from './NoticeBanners.vue'

const seconds = 5
let lastId = 0
const shown = shallowReactive<Banner[]>([])
const place = document.createElement('div')
createApp(NoticeBanners, { shown }).mount(place)

/** True once tapped; false when it went by itself. */
export function showBanner(notice: Notice): Promise<boolean> {
  if (!place.isConnected) document.body.append(place)
  return new Promise((resolve) => {
    const banner: Banner = {
      id: ++lastId,
      notice,
      close(tapped) {
        const at = shown.indexOf(banner)
        if (at >= 0) shown.splice(at, 1)
        resolve(tapped)
      },
    }
    shown.push(banner)
    setTimeout(() => banner.close(false), seconds * 1000)
  })
}

export function clearBanners(): void {
  for (const banner of [...shown]) banner.close(false)
}
