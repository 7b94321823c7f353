// A sideways swipe: v-bind="swipe.handlers" on an element with `touch-action: pan-y`.

const distance = 30

/** `step` gets 1 for the next item and -1 for the one before, once a swipe. */
export function useSwipe(step: (by: number) => void) {
  let from: number | undefined
  let swiped = false
  const stop = () => (from = undefined)
  return {
    /** The latest press has become a swipe, so it is neither a tap nor a long press. */
    get swiped() {
      return swiped
    },
    handlers: {
      onPointerdown({ clientX }: PointerEvent) {
        from = clientX
        swiped = false
      },
      onPointermove({ clientX }: PointerEvent) {
        if (from === undefined || Math.abs(clientX - from) < distance) return
        step(Math.sign(from - clientX))
        swiped = true
        stop()
      },
      onPointerup: stop,
      onPointercancel: stop,
      onPointerleave: stop,
    },
  }
}
