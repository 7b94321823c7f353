// A long press: v-bind="longPress(run)" on the element. The tap that ends it does nothing else.
import { onClose } from '@/framework/page'

export function useLongPress() {
  let timer = 0
  let held = false
  const stop = () => clearTimeout(timer)
  onClose(stop)
  return (run: () => void) => ({
    onPointerdown() {
      stop()
      held = false
      timer = window.setTimeout(() => {
        held = true
        run()
      }, 450)
    },
    onPointerup: stop,
    // The page is scrolled.
    onPointercancel: stop,
    onPointerleave: stop,
    onContextmenu: (event: Event) => event.preventDefault(),
    onClickCapture(event: Event) {
      if (held) event.stopImmediatePropagation()
      held = false
    },
  })
}
