// Work that must not delay a paint.
import { ref, type Ref } from 'vue'

/** Settles after the next paint; without one while another window covers the app. */
export const painted = () =>
  new Promise<void>((resolve) => {
    if (document.hidden) setTimeout(resolve)
    else requestAnimationFrame(() => setTimeout(resolve))
  })

let queue = Promise.resolve()

/** Like `painted`, but callers take turns, one a frame, so that their work doesn't add up to one long frame. */
export const nextTurn = () => (queue = queue.then(painted))

/** For what nobody waits for on a page that has just opened: its own files and requests go first. */
export const afterOpening = () => new Promise<void>((resolve) => setTimeout(resolve, 2000))

/** Turns true a few frames after the calling component appeared: for its parts that start out of view. */
export function useDeferred(): Readonly<Ref<boolean>> {
  const due = ref(false)
  void nextTurn().then(() => (due.value = true))
  return due
}

/**
 * Runs `read` ten times a second while an area scrolls, and once it stands still. A scroll listener that reads the layout
 * holds up its frame; between two frames that costs nothing. The returned function ends it.
 */
export function whileScrolling(area: Element, read: () => void): () => void {
  let due = 0
  function scrolled() {
    due ||= window.setTimeout(() => {
      due = 0
      read()
    }, 100)
  }
  area.addEventListener('scroll', scrolled, { passive: true })
  return () => {
    clearTimeout(due)
    area.removeEventListener('scroll', scrolled)
  }
}

let lastInput = -Infinity
for (const type of ['scroll', 'pointerdown']) {
  addEventListener(type, () => (lastInput = performance.now()), { capture: true, passive: true })
}

/** Settles once the user has not scrolled or touched for a moment, or as long as is asked for. */
export async function userRests(ms = 300) {
  while (performance.now() - lastInput < ms) await new Promise((resolve) => setTimeout(resolve, 100))
}
