// Fetching pictures before they are drawn.
import { watch } from 'vue'
import { painted } from '@/framework/frame'

/** For what the next scroll will show: the pictures are then there, and no frame of it is lost to their arrival. */
export function usePicturesAhead(find: () => string[]) {
  /** The browser forgets a picture that nothing refers to. */
  const fetched = new Map<string, HTMLImageElement>()
  watch(
    find,
    async (addresses, _before, onCleanup) => {
      let isOver = false
      onCleanup(() => (isOver = true))
      for (const src of addresses) {
        if (!src || fetched.has(src)) continue
        await painted()
        if (isOver) return
        fetched.set(src, Object.assign(new Image(), { src }))
      }
    },
    { immediate: true },
  )
}
