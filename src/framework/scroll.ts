import { onBeforeMount, onScopeDispose, ref } from 'vue'
import { usePage } from './page'

/** The page's own scroll area: how far it is scrolled, and the way back to its top. */
export function useScroll() {
  const page = usePage()
  const offset = ref(0)
  const read = () => (offset.value = page.scroller?.scrollTop ?? 0)
  onBeforeMount(() =>
    queueMicrotask(() => page.scroller?.addEventListener('scroll', read, { passive: true })),
  )
  onScopeDispose(() => page.scroller?.removeEventListener('scroll', read))
  return { offset, toTop: () => page.scroller?.scrollTo({ top: 0 }) }
}
