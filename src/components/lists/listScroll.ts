// Infinite scrolling and back-to-top for a list inside any scroll container.
import { onBeforeUnmount, onWatcherCleanup, ref, watch, type Ref } from 'vue'
import { whileScrolling } from '@/framework/frame'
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
  let area: HTMLElement | undefined

  watch(
    end,
    (element) => {
      if (!element) return
      const found = (area = areaAround(element))
      onWatcherCleanup(whileScrolling(found, () => (far.value = found.scrollTop > 1000)))
    },
    { flush: 'post' },
  )
  // Observe again after each page: the end may still be in range.
  watch(
    () => end.value && list().state === 'more' && !list().fresh,
    (waits) => {
      watcher?.disconnect()
      if (!waits || !end.value) return
      // Only the last entry counts: a fast scroll reports leaving and entering together.
      watcher = new IntersectionObserver((moves) => moves.at(-1)?.isIntersecting && void list().more(), {
        root: area,
        rootMargin: '500px',
      })
      watcher.observe(end.value)
    },
    { flush: 'post' },
  )
  onBeforeUnmount(() => watcher?.disconnect())

  return { far, toTop: () => area?.scrollTo({ top: 0 }) }
}
