// Pulling a scroll area down past its top.
import { onWatcherCleanup, ref, watchEffect, type Ref } from 'vue'

const trigger = 60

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

  function start(event: TouchEvent) {
    const ready = enabled() && !refreshing.value && !area.value?.scrollTop
    startX = event.touches[0]?.clientX ?? 0
    startY = ready ? event.touches[0]?.clientY : undefined
  }

  function move(event: TouchEvent) {
    if (startY === undefined) return
    const { clientX = startX, clientY = startY } = event.touches[0] ?? {}
    const pulled = clientY - startY
    // A sideways swipe belongs to the slider under the finger.
    if (!distance.value && Math.abs(clientX - startX) > Math.abs(pulled)) return void (startY = undefined)
    if (pulled <= 0 || area.value?.scrollTop) return void (distance.value = 0)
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
    listen('scroll', scrolled)
    listen('touchstart', start)
    listen('touchend', end)
    listen('touchcancel', end)
  })
  // Only where a pull can begin: this listener makes every touch wait for the main thread.
  watchEffect(() => enabled() && atTop.value && listen('touchmove', move, false))

  return { distance, refreshing }
}
