// Infinite scrolling and back-to-top for a list inside any scroll container.
import { onBeforeUnmount, ref, watch, type Ref } from 'vue'
import type { PagedList } from './pagedList'

/** The nearest scroll container of an element. */
export function areaAround(element: HTMLElement): HTMLElement {
  const parent = element.parentElement
  return !parent || /auto|scroll/.test(getComputedStyle(parent).overflowY)
    ? (parent ?? element)
    : areaAround(parent)
}

/** `end` is an element below the last row. `far` is true once the list is scrolled past 1000 px. */
export function useListScroll(
  list: () => Pick<PagedList<unknown>, 'state' | 'fresh' | 'more'>,
  end: Readonly<Ref<HTMLElement | null | undefined>>,
) {
  const far = ref(false)
  let area: HTMLElement | undefined
  let watcher: IntersectionObserver | undefined

  const scrolled = () => (far.value = (area?.scrollTop ?? 0) > 1000)

  watch(
    end,
    (element) => {
      area?.removeEventListener('scroll', scrolled)
      area = element ? areaAround(element) : undefined
      area?.addEventListener('scroll', scrolled, { passive: true })
    },
    { flush: 'post' },
  )
  // Observe again after each page: the end may still be in range.
  watch(
    () => end.value && list().state === 'more' && !list().fresh,
    (waits) => {
      watcher?.disconnect()
      if (!waits || !area || !end.value) return
      // Only the last entry counts: a fast scroll reports leaving and entering together.
      watcher = new IntersectionObserver((moves) => moves.at(-1)?.isIntersecting && void list().more(), {
        root: area,
        rootMargin: '500px',
      })
      watcher.observe(end.value)
    },
    { flush: 'post' },
  )
  onBeforeUnmount(() => {
    watcher?.disconnect()
    area?.removeEventListener('scroll', scrolled)
  })

  return { far, toTop: () => area?.scrollTo({ top: 0 }) }
}
