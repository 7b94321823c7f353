// Virtual scrolling: only the cards near the viewport are rendered.
import { reactive, watch, type Ref } from 'vue'
import { painted } from '@/framework/frame'
import { useScrollArea } from './listScroll'

/** Rows that stay rendered above and below the viewport. Scrolling then adds one row at a time, not a screenful. */
const spareRows = 3

/**
 * `box` is a grid of cards of one height, `perRow` in a row. `from` and `to` are the range of rows to render,
 * `pitch` is the height of a row with its gap, 0 until it is known.
 */
export function useRowsInView(box: Readonly<Ref<HTMLElement | null | undefined>>, perRow: number) {
  const view = reactive({ from: 0, to: 2, pitch: 0 })
  let width = 0

  function measure(grid: HTMLElement, areaWidth: number) {
    const [first, below] = [grid.children[0], grid.children[perRow]]
    if (!first || !below) return
    view.pitch = below.getBoundingClientRect().top - first.getBoundingClientRect().top
    width = areaWidth
  }

  const scrollArea = useScrollArea(box, look)

  function look() {
    const area = scrollArea()
    if (!area?.clientHeight || !box.value) return
    if (area.clientWidth !== width) measure(box.value, area.clientWidth)
    if (!view.pitch) return
    const above = area.getBoundingClientRect().top - box.value.getBoundingClientRect().top
    view.from = Math.max(0, Math.floor(above / view.pitch) - spareRows)
    view.to = Math.max(2, Math.ceil((above + area.clientHeight) / view.pitch) + spareRows)
  }

  /** After the next paint: for a list that has changed without scrolling. */
  const lookAgain = () => void painted().then(look)

  watch(box, lookAgain, { flush: 'post' })
  return { view, lookAgain }
}
