// Virtual scrolling: only the cards near the viewport are rendered.
import { onBeforeUnmount, reactive, watch, type Ref } from 'vue'
import { painted } from '@/framework/frame'
import { areaAround } from './listScroll'

/** Cards are mounted and unmounted in blocks ("shelves") of this size, well before they are visible. */
export const shelfSize = 20

/**
 * `box` holds cards of one height in rows of `perRow`, on shelves. `from` and `to` are the index range of the
 * cards to render, `pitch` is the height of a row, 0 until it is known.
 */
export function useRowsInView(box: Readonly<Ref<HTMLElement | null | undefined>>, perRow: number) {
  // Start with the first screen only.
  const view = reactive({ from: 0, to: 4 * perRow, pitch: 0 })
  let area: HTMLElement | undefined
  let width = 0

  function measure() {
    const cards = box.value!.querySelector('.shelf')?.children as HTMLCollectionOf<HTMLElement> | undefined
    const [first, below] = [cards?.[0], cards?.[perRow]]
    if (!first) return
    view.pitch = below ? below.offsetTop - first.offsetTop : first.offsetHeight
    width = area!.clientWidth
  }

  function look() {
    if (!area?.clientHeight || !box.value) return
    if (area.clientWidth !== width) measure()
    const shelf = (view.pitch * shelfSize) / perRow
    if (!shelf) return
    const above = area.getBoundingClientRect().top - box.value.getBoundingClientRect().top
    view.from = Math.max(0, Math.floor(above / shelf) - 1) * shelfSize
    view.to = Math.max(1, Math.ceil((above + area.clientHeight) / shelf) + 1) * shelfSize
  }

  watch(
    box,
    (element) => {
      area?.removeEventListener('scroll', look)
      area = element ? areaAround(element) : undefined
      area?.addEventListener('scroll', look, { passive: true })
      if (element) void painted().then(look)
    },
    { flush: 'post' },
  )
  onBeforeUnmount(() => area?.removeEventListener('scroll', look))
  return view
}
