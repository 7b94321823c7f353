// Infinite scrolling and back-to-top for a list inside any scroll container.
import { onBeforeUnmount, onWatcherCleanup, ref, shallowRef, watch, type Ref } from 'vue'
import { painted, whileScrolling } from '@/framework/frame'
import type { PagedRows } from './pagedList'

/** The nearest scroll container of an element. */
export function areaAround(element: HTMLElement): HTMLElement {
  const parent = element.parentElement
  return !parent || /auto|scroll/.test(getComputedStyle(parent).overflowY)
    ? (parent ?? element)
    : areaAround(parent)
}

/** `end` is an element below the last row. `far` is true once the list is scrolled past 1000 px. */
export function useListScroll(
  list: () => Pick<PagedRows<unknown>, 'state' | 'fresh' | 'more'>,
  end: Readonly<Ref<HTMLElement | null | undefined>>,
) {
  const far = ref(false)
  let watcher: IntersectionObserver | undefined
  const area = shallowRef<HTMLElement>()

  watch(
    end,
    async (element) => {
      area.value = undefined
      // Looking for it costs nothing once the page is laid out.
      await painted()
      if (element && element === end.value) area.value = areaAround(element)
    },
    { flush: 'post' },
  )
  watch(
    area,
    (found) => found && onWatcherCleanup(whileScrolling(found, () => (far.value = found.scrollTop > 1000))),
  )
  // Observe again after each page: the end may still be in range.
  watch(
    () => area.value && list().state === 'more' && !list().fresh,
    (waits) => {
      watcher?.disconnect()
      if (!waits || !end.value) return
      // Only the last entry counts: a fast scroll reports leaving and entering together.
      watcher = new IntersectionObserver((moves) => moves.at(-1)?.isIntersecting && void list().more(), {
        root: area.value,
        rootMargin: '500px',
      })
      watcher.observe(end.value)
    },
    { flush: 'post' },
  )
  onBeforeUnmount(() => watcher?.disconnect())

  return { far, toTop: () => area.value?.scrollTo({ top: 0 }) }
}
