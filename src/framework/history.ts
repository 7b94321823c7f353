// The browser's history. It moves asynchronously, so changes to it wait in a queue.
import { writeQuery } from './address'
import type { Kept, Wish } from './memory'
import type { Destination } from './query'
import type { HeldBack, Owned } from './signInGuard'

/** The state of a history entry that the app wrote; other entries have none. */
export interface Entry extends Owned {
  /** The number of entries between this one and the app's first. */
  place: number
  /** The page's own, by which it finds what it kept. */
  key?: string
  wishes?: Wish[]
  /** The pages below, as they were when this one opened. */
  from?: HeldBack
  /** For phones that keep the history, but not the tab's store. */
  kept?: Kept
  heldBack?: HeldBack
  /** A copy above the page's own entry: see `keepSpare`. */
  spare?: true
}

/** A browser that no longer has the entry sends no event. */
const moveTimeout = 2000

let queue = Promise.resolve()
/** Set while a navigation by the app waits for its `popstate`. */
let finishMove: (() => void) | undefined

const onSpare = () => !!history.state?.spare
/** As of the last change; tells on a step back whether it left a spare entry. */
let wasOnSpare = false

/** A phone may refuse an entry, as iPhones do once there are too many: the next steps are taken all the same. */
function enqueue(step: () => void | Promise<void>) {
  queue = queue.then(step).catch(() => {})
}

/**
 * Safari's back button passes over an entry that was added before the user has touched the page, and over the one below it:
 * it would leave the app. There a page that opens by itself enters the history with the first tap.
 */
export function awaitTouch() {
  if (!navigator.vendor.startsWith('Apple')) return
  enqueue(
    () => new Promise((resolve) => addEventListener('click', () => resolve(), { capture: true, once: true })),
  )
}

const addressOf = ({ route, query }: Destination) => `#/${route}${writeQuery(query)}`

/** `undefined` for an entry from outside: a link, or an edited address. */
export function currentEntry(): Entry | undefined {
  const { place, spare: _, ...entry }: Partial<Entry> = history.state ?? {}
  return typeof place === 'number' ? { place, ...entry } : undefined
}

export function writeEntry(how: 'pushState' | 'replaceState', page: Destination, entry: () => Entry) {
  enqueue(async () => {
    const isSpare = onSpare()
    if (isSpare && how === 'replaceState') await go(-1)
    history[isSpare ? 'replaceState' : how](entry(), '', addressOf(page))
    wasOnSpare = false
  })
}

/**
 * A step back from the app's first entry would leave the app. While something is open there that the step
 * is to close instead, a copy of the entry lies above it.
 */
export function keepSpare(wanted: boolean) {
  enqueue(async () => {
    if (wanted === onSpare()) return
    if (!wanted) return go(-1)
    history.pushState({ ...history.state, spare: true }, '')
    wasOnSpare = true
  })
}

/** Changes the address of the current entry and keeps its state. */
export function rewriteAddress(page: Destination) {
  enqueue(() => history.replaceState(history.state, '', addressOf(page)))
}

/** At once, since the app may be about to end. Other entries than the current one can't be written. */
export function keepInEntry({ key, kept }: { key: string; kept: Kept }) {
  const state: Partial<Entry> | null = history.state
  if (state?.key !== key || JSON.stringify(state.kept ?? {}) === JSON.stringify(kept)) return
  try {
    history.replaceState({ ...state, kept }, '')
  } catch {
    // too much to keep, or too often
  }
}

/** Links followed inside a page's frame are in the history, too. Where the browser can tell them apart, they don't count. */
function travel(by: number) {
  const entry = 'navigation' in window && navigation.entries()[navigation.currentEntry!.index + by]
  if (entry) navigation.traverseTo(entry.key).committed?.catch(() => {})
  else history.go(by)
}

const go = (by: number) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(finish, moveTimeout)
    function finish() {
      clearTimeout(timer)
      finishMove = undefined
      resolve()
    }
    finishMove = finish
    travel(by)
  })

/**
 * Follows a change that the stack has made already; the listener is not called. The entry in front tells how far it is to the
 * `place`, as there are fewer than pages once the phone has refused some. One from outside doesn't know: it lies at `from`.
 */
export const moveSilently = (place: number, from?: number) =>
  enqueue(() => {
    const by = place - (history.state?.place ?? from)
    if (by) return go(by)
  })

/** Moves as the browser's buttons do; the listener is called. */
export const move = (by: number) => enqueue(() => travel(by))

/**
 * Reports the back key, the browser's buttons and edited addresses, and how many spare entries that left: 0 or 1. Returns the
 * function that stops it.
 */
export function watchHistory(listener: (leftSpare: number) => void): () => void {
  wasOnSpare = onSpare()
  const onPop = () => {
    const leftSpare = Number(wasOnSpare && !onSpare())
    wasOnSpare = onSpare()
    if (finishMove) finishMove()
    else listener(leftSpare)
  }
  addEventListener('popstate', onPop)
  return () => removeEventListener('popstate', onPop)
}

/** For tests: settles once the queue is empty. */
export const atRest = () => queue
