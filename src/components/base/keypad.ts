// While a keypad is open, a keyboard presses its keys: buttons with a `data-key`, named there or by their text.
import { fields } from '@/framework/focus'
import { mask } from '@/framework/stack'

const isSeen = (element: Element) =>
  !element.closest('.covered, [inert]') && element.getClientRects().length > 0

document.addEventListener('keydown', (event) => {
  const { key, target, altKey, ctrlKey, metaKey } = event
  if (altKey || ctrlKey || metaKey || mask.value) return
  const front = [...document.querySelectorAll('[role=dialog]')].filter(isSeen).at(-1) ?? document
  // One below the keypad's sheet may still have the focus.
  if (target instanceof Element && target.matches(fields) && front.contains(target)) return
  const pressed = [...front.querySelectorAll<HTMLElement>('[data-key]')].find(
    (one) => (one.dataset.key || one.innerText).toLowerCase() === key.toLowerCase() && isSeen(one),
  )
  if (!pressed) return
  event.preventDefault()
  pressed.click()
})
