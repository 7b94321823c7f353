// Live rooms that come, or go, once the user has scrolled past their place: iOS doesn't keep what is in view where it is.
import { onWatcherCleanup, shallowRef, watchEffect, type Ref } from 'vue'
import type { LiveRoom } from '@/api/home'
import { whileScrolling } from '@/framework/frame'

/** The rooms to show below `above`. What would move the list waits for the user's way back. */
export function useSteadyRooms(
  rooms: Readonly<Ref<LiveRoom[]>>,
  area: Readonly<Ref<HTMLElement | undefined>>,
  above: Readonly<Ref<HTMLElement | null>>,
) {
  const shown = shallowRef<LiveRoom[]>([])
  watchEffect(() => {
    const list = area.value
    const found = rooms.value
    if (!list || shown.value === found) return
    const look = () => {
      const place = above.value?.getBoundingClientRect().bottom ?? Infinity
      const moves = !found.length !== !shown.value.length && list.scrollTop > 0
      if (!moves || place > list.getBoundingClientRect().bottom) shown.value = found
    }
    look()
    if (shown.value !== found) onWatcherCleanup(whileScrolling(list, look))
  })
  return shown
}
