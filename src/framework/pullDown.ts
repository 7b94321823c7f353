// Pulling a scroll area down past its top.
import { onWatcherCleanup, ref, watchEffect, type Ref } from 'vue'
import { whileScrolling } from './frame'

const trigger = 60

const isScrolled = (element: Element) => element.scrollTop > 0
/** A popup, its shade or a floating bar. */
const isFloating = (element: Element) => getComputedStyle(element).position === 'fixed'

/** `distance` is how far the content is pulled; `run` starts a refresh and settles when it is over. */
export function usePullDown(
  area: Ref<HTMLElement | undefined>,
  enabled: () => boolean,
  run: () => Promise<unknown>,
) {
  const distance = ref(0)
  const refreshing = ref(false)
  let startX = 0
  let startY: number | undefined
  /** The elements under the finger, up to the area; inner lists among them scroll to their top first. */
  let touched: Element[] = []
  /** Asked at the first move: a tap doesn't wait for that. */
  let mayPull: boolean | undefined

  function start(event: TouchEvent) {
    cancel()
    const [touch, second] = event.touches
    if (!touch || second || !enabled() || refreshing.value) return
    mayPull = undefined
    startX = touch.clientX
    startY = touch.clientY
    // On the target itself: once a redraw has removed it, its events no longer reach the area.
    event.target?.addEventListener('touchend', end, { once: true, passive: true })
    event.target?.addEventListener('touchcancel', cancel, { once: true, passive: true })
  }

  function cancel() {
    startY = undefined
    if (!refreshing.value) distance.value = 0
  }

  function move(event: TouchEvent) {
    if (startY === undefined) return
    const { clientX = startX, clientY = startY } = event.touches[0] ?? {}
    if (mayPull === undefined) {
      touched = event.composedPath().filter((one) => one instanceof Element)
      touched = touched.filter((element) => area.value?.contains(element))
      mayPull = !touched.some(isScrolled) && !touched.some(isFloating)
    }
    if (!mayPull) return cancel()
    const pulled = clientY - startY
    // A sideways swipe belongs to the slider under the finger.
    if (!distance.value && Math.abs(clientX - startX) > Math.abs(pulled)) return cancel()
    if (pulled <= 0 || touched.some(isScrolled)) return void (distance.value = 0)
    if (event.cancelable) event.preventDefault()
    distance.value = Math.min(100, pulled / 2.2)
  }

  async function end() {
    if (startY === undefined) return
    startY = undefined
    if (distance.value < trigger) return void (distance.value = 0)
    distance.value = trigger
    refreshing.value = true
    try {
      await run()
    } finally {
      refreshing.value = false
      distance.value = 0
    }
  }

  const atTop = ref(true)
  function scrolled() {
    atTop.value = (area.value?.scrollTop ?? 0) <= 0
    if (!atTop.value && !refreshing.value) distance.value = 0
  }

  function listen<Name extends keyof HTMLElementEventMap>(
    name: Name,
    listener: (event: HTMLElementEventMap[Name]) => void,
    passive = true,
  ) {
    const element = area.value
    element?.addEventListener(name, listener, { passive })
    onWatcherCleanup(() => element?.removeEventListener(name, listener))
  }

  watchEffect(() => {
    if (area.value) onWatcherCleanup(whileScrolling(area.value, scrolled))
    listen('touchstart', start)
  })
  // Attached only while a pull can begin: a listener that isn't passive makes scrolling wait for the main thread.
  watchEffect(() => enabled() && atTop.value && listen('touchmove', move, false))

  return { distance, refreshing }
}
