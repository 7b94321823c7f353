// The browser's history. It moves asynchronously, so changes to it wait in a queue.
import { writeQuery } from './address'
import type { Destination } from './query'

/** The state of a history entry that the app wrote; other entries have none. */
interface Entry {
  /** The number of entries between this one and the app's first. */
  place: number
  heldBack?: Destination
}

/** A browser that no longer has the entry sends no event. */
const moveTimeout = 2000

let queue = Promise.resolve()
/** Set while a navigation by the app waits for its `popstate`. */
let finishMove: (() => void) | undefined

function enqueue(step: () => void | Promise<void>) {
  queue = queue.then(step)
}

const addressOf = ({ route, query }: Destination) => `#/${route}${writeQuery(query)}`

/** `undefined` for an entry from outside: a link, or an edited address. */
export function currentEntry(): Entry | undefined {
  const state: Partial<Entry> | null = history.state
  return typeof state?.place === 'number' ? { place: state.place, heldBack: state.heldBack } : undefined
}

export function writeEntry(how: 'pushState' | 'replaceState', page: Destination, entry: () => Entry) {
  enqueue(() => history[how](entry(), '', addressOf(page)))
}

/** Changes the address of the current entry and keeps its state. */
export function rewriteAddress(page: Destination) {
  enqueue(() => history.replaceState(history.state, '', addressOf(page)))
}

/** Follows a change that the stack has made already; the listener is not called. */
export function moveSilently(by: number) {
  if (!by) return
  enqueue(
    () =>
      new Promise((resolve) => {
        const timer = setTimeout(finish, moveTimeout)
        function finish() {
          clearTimeout(timer)
          finishMove = undefined
          resolve()
        }
        finishMove = finish
        history.go(by)
      }),
  )
}

/** Moves as the browser's buttons do; the listener is called. */
export const move = (by: number) => enqueue(() => history.go(by))

/** Reports the back key, the browser's buttons and edited addresses. Returns the function that stops it. */
export function watchHistory(listener: () => void): () => void {
  const onPop = () => (finishMove ?? listener)()
  addEventListener('popstate', onPop)
  return () => removeEventListener('popstate', onPop)
}

/** For tests: settles once the queue is empty. */
export const atRest = () => queue
