// A window over a list of thousands: only what is near the view is drawn, so its length costs nothing.
import { onBeforeUnmount, reactive, watch, type Ref } from 'vue'
import { afterPaint } from '@/framework/page'
import { areaAround } from './listScroll'

/** Rows drawn beyond the view on each side, for a fast thumb. */
const spare = 3

/**
 * `box` holds cards of one height in rows of `perRow`. `from` and `to` are the places of the cards to draw,
 * `pitch` is the height of a row, 0 until it is known.
 */
export function useRowsInView(box: Readonly<Ref<HTMLElement | null | undefined>>, perRow: number) {
  // The first screen alone at the start.
  const view = reactive({ from: 0, to: 4 * perRow, pitch: 0 })
  let area: HTMLElement | undefined

  function look() {
    const first = box.value?.children[0] as HTMLElement | undefined
    const below = box.value?.children[perRow] as HTMLElement | undefined
    if (!area?.clientHeight || !first) return
    view.pitch = below ? below.offsetTop - first.offsetTop : first.offsetHeight
    const above = area.getBoundingClientRect().top - box.value!.getBoundingClientRect().top
    const row = Math.floor(above / view.pitch) - spare
    const rows = Math.ceil(area.clientHeight / view.pitch) + 2 * spare
    view.from = Math.max(0, row) * perRow
    view.to = Math.max(1, row + rows) * perRow
  }

  watch(
    box,
    (element) => {
      area?.removeEventListener('scroll', look)
      area = element ? areaAround(element) : undefined
      area?.addEventListener('scroll', look, { passive: true })
      if (element) afterPaint(look)
    },
    { flush: 'post' },
  )
  onBeforeUnmount(() => area?.removeEventListener('scroll', look))
  return view
}
