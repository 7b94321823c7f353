// A list in whatever scrolls around it: the next page comes before its end is seen, and a way leads back to the top.
import { onBeforeUnmount, ref, watch, type Ref } from 'vue'
import type { PagedList } from './pagedList'

/** The area that scrolls with an element in it. */
export function areaAround(element: HTMLElement): HTMLElement {
  const parent = element.parentElement
  return !parent || /auto|scroll/.test(getComputedStyle(parent).overflowY)
    ? (parent ?? element)
    : areaAround(parent)
}

/** `end` stands below the last row. `far` is true once the user is deep in the list. */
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
  // Observed anew after each page: the end may still be near.
  watch(
    () => end.value && list().state === 'more' && !list().fresh,
    (waits) => {
      watcher?.disconnect()
      if (!waits || !area || !end.value) return
      // The last entry holds: a fast scroll reports going and coming at once.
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
