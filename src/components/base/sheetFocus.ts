import { watch } from 'vue'
import { delay, fields } from '@/framework/focus'

/** A sheet takes the focus when it opens, and gives it back to what opened it. */
export function useSheetFocus(sheet: () => HTMLElement | undefined, isOpen: () => boolean) {
  let opener: HTMLElement | undefined

  function take() {
    if (isOpen() && !sheet()?.contains(document.activeElement)) sheet()?.focus({ preventScroll: true })
  }

  watch(
    isOpen,
    (open) => {
      const active = document.activeElement
      if (!open) {
        if (sheet()?.contains(active)) opener?.focus({ preventScroll: true })
      } else if (active instanceof HTMLElement) {
        opener = active.matches(fields) ? undefined : active
        if (!opener) active.blur()
        setTimeout(take, delay)
      }
    },
    { immediate: true },
  )
}
