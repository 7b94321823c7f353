// What the app holds of an open page.
import { markRaw, reactive, shallowReactive, type Component } from 'vue'
import type { Query } from './address'
import type { AppEvent } from './events'
import type { Entry } from './history'
import { recall, type Kept, type Memory, type Picked, type Wish } from './memory'
import type { Destination } from './query'
import { routes, type Route } from './routes'
import { currentUser, isMine, type HeldBack, type Owned } from './signInGuard'
import type { Mask } from './toast'

interface Dialog {
  key: number
  component: Component
  props: Record<string, unknown>
  answer: (value?: unknown) => void
  /** The loading masks that were up when it opened: it lies above them. */
  above: Mask[]
}

export interface Page extends Owned, Memory {
  /** Also after a reload. */
  key: string
  route: Route
  query: Query
  title: string
  /** What it shows, for the browser's tab, where the title bar says something else. */
  name?: string
  /** The number of history entries between this page's and the app's first. */
  depth: number
  /** Its history entry brought it back, as after a reload: nobody opened it anew. */
  isReopened?: boolean
  dialogs: Dialog[]
  /** The sheets of the page's own that are open, by what closes them. */
  sheets: Set<() => void>
  /** Read when the page may end: see `keep`. */
  keeps: Map<string, () => unknown>
  /** Whoever opened this page, or one below it, and waits for a pick. */
  wishes: Wish[]
  /** The pages below it as they were when it opened, for a sign-in after a reload. */
  from?: HeldBack
  /** What opens in its place later: see `reopenAs`. */
  instead?: Destination
  /** What happens with the picks that this page asks for. */
  takers: Map<AppEvent, (pick: Picked) => unknown>
  /** Run each time the page comes to the front. */
  onShow: Set<() => void>
  onClose: Set<() => void>
  onPullDown: Set<() => unknown>
  /** Asked on a step back, the latest first; one that returns true keeps the page open. */
  onBack: Set<() => boolean>
  scroller?: HTMLElement
}

let made = 0

export interface Origin {
  /** The history entry that brings the page back. */
  entry?: Entry
  wishes?: Wish[]
  from?: HeldBack
  kept?: Kept
}

export function makePage(
  route: Route,
  query: Query,
  depth: number,
  { entry, wishes = [], from, kept }: Origin = {},
): Page {
  const own = entry && isMine(entry) ? entry : undefined
  // The address of an entry may since name another page: see `reopenAs`.
  const key = own?.key?.startsWith(`${route} `) ? own.key : `${route} ${Date.now()} ${++made}`
  const below = own?.from ?? from
  const memory = recall({ depth, key }) ?? { kept: own?.kept ?? {}, picked: [] }
  return reactive({
    key,
    route,
    query,
    title: routes[route].title ?? '柚栈',
    owner: currentUser(),
    depth,
    kept: kept ?? memory.kept,
    picked: memory.picked,
    keeps: new Map<string, () => unknown>(),
    wishes: markRaw(own?.wishes ?? wishes),
    from: below && markRaw(below),
    takers: new Map<AppEvent, (pick: Picked) => unknown>(),
    isReopened: !!entry,
    dialogs: shallowReactive([]),
    sheets: new Set<() => void>(),
    onShow: new Set<() => void>(),
    onClose: new Set<() => void>(),
    onPullDown: new Set<() => unknown>(),
    onBack: new Set<() => boolean>(),
  }) as Page
}
