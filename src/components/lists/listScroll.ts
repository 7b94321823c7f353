// Infinite scrolling and back-to-top for a list inside any scroll container.
import { onBeforeUnmount, ref, watch, type Ref } from 'vue'
import type { PagedRows } from './pagedList'

/** The nearest scroll container of an element. */
export function areaAround(element: HTMLElement): HTMLElement {
  const parent = element.parentElement
  return !parent || /auto|scroll/.test(getComputedStyle(parent).overflowY)
    ? (parent ?? element)
    : areaAround(parent)
}

type Found = Readonly<Ref<HTMLElement | null | undefined>>

/** Runs `scrolled` whenever the scroll container around `inside` scrolls. The returned function has that container. */
export function useScrollArea(inside: Found, scrolled: () => void): () => HTMLElement | undefined {
  let area: HTMLElement | undefined
  watch(
    inside,
    (element) => {
      area?.removeEventListener('scroll', scrolled)
      area = element ? areaAround(element) : undefined
      area?.addEventListener('scroll', scrolled, { passive: true })
    },
    { flush: 'post' },
  )
  onBeforeUnmount(() => area?.removeEventListener('scroll', scrolled))
  return () => area
}

/** `end` is an element below the last row. `far` is true once the list is scrolled past 1000 px. */
export function useListScroll(list: () => Pick<PagedRows<unknown>, 'state' | 'fresh' | 'more'>, end: Found) {
  const far = ref(false)
  let watcher: IntersectionObserver | undefined

  const area = useScrollArea(end, () => (far.value = (area()?.scrollTop ?? 0) > 1000))
  // Observe again after each page: the end may still be in range.
  watch(
    () => end.value && list().state === 'more' && !list().fresh,
    (waits) => {
      watcher?.disconnect()
      if (!waits || !end.value) return
      // Only the last entry counts: a fast scroll reports leaving and entering together.
      watcher = new IntersectionObserver((moves) => moves.at(-1)?.isIntersecting && void list().more(), {
        root: area(),
        rootMargin: '500px',
      })
      watcher.observe(end.value)
    },
    { flush: 'post' },
  )
  onBeforeUnmount(() => watcher?.disconnect())

  return { far, toTop: () => area()?.scrollTo({ top: 0 }) }
}
