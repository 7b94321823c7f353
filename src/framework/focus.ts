// Moves the focus into a page or dialog that comes to the front, and restores it on return.
import { watch, type Ref } from 'vue'

/** Not focused again: the phone would reopen its keyboard. */
export const fields = 'input, textarea, select'

/** Focusing forces a layout, so the first paint goes first. */
export const delay = 100

/** Focuses what is in front. */
let takeFront = () => {}

/** The Tab key also finds the tab bar, and the page just below the one in front, which stays painted. */
export function returnFocus({ target }: FocusEvent) {
  ;(target as HTMLElement).blur()
  takeFront()
}

export function useFocus(area: Ref<HTMLElement | undefined>, inFront: () => boolean) {
  let last: HTMLElement | undefined

  function take() {
    // An element that took the focus meanwhile keeps it.
    if (!inFront() || document.activeElement !== document.body) return
    const target = last?.isConnected && !last.matches(fields) ? last : area.value
    target?.focus({ preventScroll: true })
  }

  watch(
    inFront,
    (shown) => {
      const active = document.activeElement
      if (shown) {
        takeFront = take
        return void setTimeout(take, delay)
      }
      last = active instanceof HTMLElement && area.value?.contains(active) ? active : undefined
      last?.blur()
    },
    { immediate: true },
  )
}
