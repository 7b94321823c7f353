// Moves the focus into a page or dialog that comes to the front, and restores it on return.
import { watch, type Ref } from 'vue'
import { painted } from './frame'

/** Not focused again: the phone would reopen its keyboard. */
export const fields = 'input, textarea, select'

/** Focusing forces a layout, so the first paint goes first. */
export const delay = 100

/** Focuses what is in front. */
let takeFront = () => {}

/** The Tab key also finds the tab bar, and the page just below the one in front, which stays painted. */
export function returnFocus({ target, relatedTarget }: FocusEvent) {
  ;(target as HTMLElement).blur()
  if (relatedTarget instanceof HTMLElement) relatedTarget.focus({ preventScroll: true })
  takeFront()
}

/** Not the entries of a picker's wheel: the focus would turn it, and choose nothing. */
const controls = `a[href], button, ${fields}, [tabindex='0']:not(li)`

/** For an area that lies above others: past its last control the Tab key goes on with the first, and back again. */
export function goRound(event: KeyboardEvent) {
  const from = document.activeElement
  const { DOCUMENT_POSITION_PRECEDING: before, DOCUMENT_POSITION_FOLLOWING: after } = Node
  const all = (event.currentTarget as HTMLElement).querySelectorAll<HTMLElement>(controls)
  const open = [...all].filter(
    (one) => !one.matches(":disabled, [tabindex='-1']") && one.getClientRects().length,
  )
  event.stopPropagation()
  if (open.some((one) => from!.compareDocumentPosition(one) & (event.shiftKey ? before : after))) return
  event.preventDefault()
  open.at(event.shiftKey ? -1 : 0)?.focus()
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
        // Until then the focus may still be in a page that was closed.
        return void painted().then(() => setTimeout(take, delay))
      }
      last = active instanceof HTMLElement && area.value?.contains(active) ? active : undefined
      last?.blur()
    },
    { immediate: true },
  )
}
