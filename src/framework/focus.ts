// Keyboard and screen reader follow what comes up, and are back where they were when it has closed.
import { watch, type Ref } from 'vue'

/** Back in one of these, the phone would bring its keyboard up again. */
const fields = 'input, textarea, select'

/** What came up is painted first: to focus costs a layout. */
const delay = 100

export function useFocus(area: Ref<HTMLElement | undefined>, inFront: () => boolean) {
  let last: HTMLElement | undefined

  function take() {
    // Whoever has it by now keeps it.
    if (!inFront() || document.activeElement !== document.body) return
    const target = last?.isConnected && !last.matches(fields) ? last : area.value
    target?.focus({ preventScroll: true })
  }

  watch(
    inFront,
    (shown) => {
      const active = document.activeElement
      if (shown) setTimeout(take, delay)
      else last = active instanceof HTMLElement && area.value?.contains(active) ? active : undefined
    },
    { immediate: true },
  )
}
