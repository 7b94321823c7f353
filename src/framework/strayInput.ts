// Taps and keys that are not meant for what they reach.
import { watch } from 'vue'
import { covers } from './cover'
import { top } from './stack'

/** Nobody reads and answers faster than that. */
export const readingTime = 400
/** A keypad has slid in after this long. Its keys (`data-key`) answer nothing, but before that none was aimed at. */
export const slideTime = 300
/** Who goes on tapping hasn't read it yet, but after this long he means it. */
const longestRun = 1000
/** How far apart a finger comes down the second time, in pixels. */
export const reach = 40

const controls =
  'button, a, label, [role=button], [role=checkbox], [role=radio], [role=switch], [role=tab], .van-cell'

/** Arrows and crosses that lead back: they answer nothing either, and many pages have one in the same place. */
const waysBack = '[aria-label=返回], [aria-label=关闭]'

let last = { x: NaN, y: NaN, at: -Infinity, control: undefined as Element | undefined }
/** When something has opened or closed since the last tap that counted, and when a tap was dropped since. */
let opened = -Infinity
let dropped = -Infinity

/**
 * The second half of a double tap must not answer a question that the first has opened. An iPhone doesn't count taps
 * (`detail` stays 1), so their time and place tell. Where nothing has changed each tap counts, however quick: on a keypad,
 * on a stepper.
 */
function guardTap(event: MouseEvent) {
  // A key, or the click that a label hands on to its field.
  if (!event.detail || !(event.target instanceof Element)) return
  const { clientX: x, clientY: y, target } = event
  const control = target.closest(controls) ?? target
  // When the finger came down: a busy phone may hand the tap on much later.
  const now = event.timeStamp
  // A deleted row is gone with its button, and the next one has taken its place.
  const changed = last.control?.isConnected === false ? Math.max(opened, last.at) : opened
  const isTooSoon = now - Math.max(changed, dropped) < readingTime && now - changed < longestRun
  // Not the second half of a double tap on something else, which would close what that has opened.
  const leadsBack =
    control.matches(waysBack) && (last.control?.matches(waysBack) || now - last.at >= readingTime)
  const isStray =
    isTooSoon &&
    Math.hypot(x - last.x, y - last.y) < reach &&
    control !== last.control &&
    !leadsBack &&
    !(control.matches('[data-key]') && now - changed >= slideTime)
  if (!isStray) {
    opened = dropped = -Infinity
    last = { x, y, at: now, control }
    return
  }
  dropped = now
  event.stopPropagation()
  event.preventDefault()
}

/** A key that chooses among an input method's words: for Safari, the one that ends this comes after it, with the code 229. */
function guardKey(event: KeyboardEvent) {
  if (event.isComposing || event.keyCode === 229) event.stopPropagation()
}

/** Returns the function that ends it. */
export function guardInput(): () => void {
  const stop = watch(
    () => [top.value, top.value?.dialogs.length, top.value?.onBack.size, covers.length],
    () => (opened = performance.now()),
    { flush: 'post' },
  )
  document.addEventListener('click', guardTap, true)
  document.addEventListener('keydown', guardKey, true)
  return () => {
    stop()
    document.removeEventListener('click', guardTap, true)
    document.removeEventListener('keydown', guardKey, true)
  }
}
