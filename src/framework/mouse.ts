// What a desktop computer needs, since the app is made for fingers. Loaded only where there is a mouse and no touch.
import '@vant/touch-emulator'
import './mouse.css'
import { covers } from './cover'
import './keyboard'
import { leave, top } from './stack'

/** Vant's pieces that follow a finger. Elsewhere a drag selects text, and doesn't pull the page down. */
const followFingers = '.van-picker, .van-image-preview, .van-swipe-cell, .van-slider'

for (const name of ['touchstart', 'touchmove', 'touchend'])
  document.addEventListener(
    name,
    (event) => {
      const { isTrusted, target } = event
      // Slides that are held don't turn by themselves.
      const followers = name === 'touchmove' ? followFingers : `${followFingers}, .slide-strip`
      if (!isTrusted && !(target as Element).closest(followers)) event.stopPropagation()
    },
    true,
  )

const ancestors = (element: Element | null): HTMLElement[] =>
  element instanceof HTMLElement ? [element, ...ancestors(element.parentElement)] : []

const scrolls = (overflow: string) => /auto|scroll/.test(overflow)

/** A strip that a finger pushes sideways. */
const stripAround = (element: Element) =>
  ancestors(element).find(
    (one) => one.scrollWidth > one.clientWidth && scrolls(getComputedStyle(one).overflowX),
  )

/** Where a strip with pages comes to rest: on the next one, once it was pushed far enough. */
function restOf(strip: HTMLElement, from: number) {
  const { clientWidth, scrollLeft } = strip
  const pushed = scrollLeft - from
  return from + (Math.abs(pushed) > clientWidth / 6 ? Math.sign(pushed) * clientWidth : 0)
}

document.addEventListener('mousedown', ({ button, clientX, target }) => {
  const strip = target instanceof Element && !target.closest('input') ? stripAround(target) : undefined
  if (strip && !button) follow(strip, clientX)
})

/** Until the button is let go. */
function follow(strip: HTMLElement, start: number) {
  const from = strip.scrollLeft
  const hasPages = getComputedStyle(strip).scrollSnapType !== 'none'
  const ending = new AbortController()
  const { signal } = ending
  let isPushed = false

  function push({ clientX }: MouseEvent) {
    isPushed ||= Math.abs(clientX - start) > 5
    if (!isPushed) return
    strip.style.scrollSnapType = 'none'
    strip.scrollLeft = from + start - clientX
  }

  function drop() {
    ending.abort()
    if (!isPushed) return
    // The click that ends the push is no tap.
    const swallow = (event: Event) => event.stopPropagation()
    document.addEventListener('click', swallow, true)
    setTimeout(() => document.removeEventListener('click', swallow, true))
    if (hasPages) strip.scrollTo({ left: restOf(strip, from), behavior: 'smooth' })
    setTimeout(() => (strip.style.scrollSnapType = ''), 600)
  }

  addEventListener('mousemove', push, { signal })
  addEventListener('mouseup', drop, { signal })
  addEventListener('dragstart', (event) => event.preventDefault(), { signal })
}

/** Something lies over the page. */
const isCovered = () => !!(covers.length || top.value?.dialogs.length || top.value?.sheets.size)

// What has the focus would hear the key as well, and close the next one.
document.addEventListener(
  'keydown',
  (event) => {
    if (event.key !== 'Escape' || event.isComposing || !isCovered()) return
    event.stopPropagation()
    leave()
  },
  true,
)

/** The home tab, for one, scrolls within its page. */
function scrolledPart() {
  const { left, top: upper, width, height } = document.querySelector('#app')!.getBoundingClientRect()
  const middle = document.elementFromPoint(left + width / 2, upper + height / 2)
  return ancestors(middle).find(
    (one) => one.scrollHeight > one.clientHeight && scrolls(getComputedStyle(one).overflowY),
  )
}

/** The wheel scrolls the page also beside it, and never the one under a sheet. */
document.addEventListener(
  'wheel',
  (event) => {
    const { target, deltaX, deltaY, deltaMode } = event
    if (!(target instanceof Element) || Math.abs(deltaX) > Math.abs(deltaY)) return
    if (!isCovered()) {
      if (!target.closest('#app')) scrolledPart()?.scrollBy(0, deltaMode ? deltaY * 16 : deltaY)
      return
    }
    const within = ancestors(target)
    const reached = within.find(
      (one) =>
        scrolls(getComputedStyle(one).overflowY) &&
        (deltaY < 0 ? one.scrollTop > 0 : one.scrollTop + one.clientHeight + 1 < one.scrollHeight),
    )
    if (!reached?.closest('[role=dialog], .layer')) event.preventDefault()
  },
  { passive: false },
)
