// What starts and ends with a page.
import {
  inject,
  onBeforeMount,
  onScopeDispose,
  ref,
  shallowRef,
  watch,
  type InjectionKey,
  type Ref,
} from 'vue'
import { readRecord } from '@/rules/json'
import { announce, listen, type AppEvent, type AppEvents, type Listener } from './events'
import { rewriteAddress } from './history'
import { handOver } from './picks'
import type { ArrivedQuery, OwnKey, QueryKey } from './query'
import type { Route } from './routes'
import type { Page } from './pageRecord'
import { alive, top } from './stack'

export const pageKey: InjectionKey<Page> = Symbol('page')

export function usePage(): Page {
  const page = inject(pageKey, undefined) ?? top.value
  if (!page) throw new Error('no page is open')
  return page
}

/** Runs when the page opens and each time it comes to the front again. */
export function onShow(run: () => unknown) {
  const page = usePage()
  onBeforeMount(run)
  page.onShow.add(run)
  onScopeDispose(() => page.onShow.delete(run))
}

/** Runs as soon as the page closes, or the calling component goes. */
export function onClose(run: () => void) {
  const page = usePage()
  const once = () => page.onClose.delete(once) && run()
  page.onClose.add(once)
  onScopeDispose(once)
}

/** Runs when the user pulls the page down; the spinner stays until it settles. */
export function onPullDown(run: () => unknown) {
  const page = usePage()
  page.onPullDown.add(run)
  onScopeDispose(() => page.onPullDown.delete(run))
}

/** Runs when the user goes back while `isOpen`; true keeps the page open. What opened last is asked first. */
export function onBackKey(run: () => boolean, isOpen = () => true) {
  const page = usePage()
  watch(isOpen, (open) => (open ? page.onBack.add(run) : page.onBack.delete(run)), { immediate: true })
  onScopeDispose(() => page.onBack.delete(run))
}

function queryUnder(routes: Route[]) {
  const { route, query } = usePage()
  if (import.meta.env.DEV && !routes.includes(route)) {
    throw new Error(`${route} reads the query of ${routes.join(', ')}`)
  }
  return query
}

/**
 * The page's query; every value is a string, and `knownCode` reads a code.
 * What several pages use names all their routes.
 */
export function useQuery<R extends Route>(route: R, ...moreRoutes: R[]) {
  return queryUnder([route, ...moreRoutes]) as ArrivedQuery<R>
}

/**
 * Keeps a part of the page over a reload, and over a sign-in that comes in between: `restore` gets it back at once.
 * JSON has to hold it, and it must be no secret.
 */
export function keep<T>(name: string, read: () => T, restore: (kept: T) => void) {
  const page = usePage()
  if (name in page.kept) restore(page.kept[name] as T)
  delete page.kept[name]
  page.keeps.set(name, read)
  onScopeDispose(() => page.keeps.delete(name))
}

export const keepValue = <T>(name: string, value: Ref<T>) =>
  keep(
    name,
    () => value.value,
    (kept: T) => (value.value = kept),
  )

/** The value of a key that asks for an action. It leaves the address, so that a reload doesn't repeat the action. */
export function takeKey<R extends Route>(route: R, key: QueryKey<R>): string | undefined {
  const query = queryUnder([route])
  const value = query[key]
  if (value !== undefined) {
    Reflect.deleteProperty(query, key)
    rewriteAddress(usePage())
  }
  return value
}

type RouteAndOwnKey = { [R in Route]: [route: R, key: OwnKey<R>] }[Route]

/** A record that travels as JSON in one of the route's `ownKeys`; `undefined` if missing or unreadable. */
export function useRecord<T>(...[route, key]: RouteAndOwnKey): T | undefined {
  return readRecord<T>(queryUnder([route])[key])
}

export function setTitle(title: string, page = usePage()) {
  page.title = title
}

/** Tells all who listen, and hands the value to the page that asked for such a pick. */
export function emit<Event extends AppEvent>(event: Event, value: AppEvents[Event]) {
  announce(event, value)
  handOver(event, value)
}

/** One listener for the life of the page, however often it is shown. */
export function useEvent<Event extends AppEvent>(event: Event, run: Listener<Event>) {
  // Wrapped, so that two pages can listen with the same function.
  onScopeDispose(listen(event, (value) => run(value)))
}

/** Repeats while the page is in front; a covered page does no work. */
export function every(ms: number, run: () => void): () => void {
  const page = usePage()
  const timer = setInterval(() => page === top.value && !document.hidden && run(), ms)
  const stop = () => clearInterval(timer)
  onScopeDispose(stop)
  return stop
}

/** Runs once after `ms`, unless the page closes first. */
export function after(ms: number, run: () => void): () => void {
  // After an `await` there is no scope to end the timer, so it is tied to the page in front.
  const page = top.value
  const timer = setTimeout(() => (!page || alive.value.includes(page)) && run(), ms)
  const stop = () => clearTimeout(timer)
  onScopeDispose(stop, true)
  return stop
}

/**
 * The guard of every tap that sends something: the first runs at once, further ones
 * are dropped until it has settled. `busy` tells a button that it is under way.
 */
export function noMultipleClicks<Args extends unknown[]>(action: (...args: Args) => unknown) {
  const busy = ref(false)
  const guarded = async (...args: Args): Promise<void> => {
    if (busy.value) return
    busy.value = true
    try {
      await action(...args)
    } finally {
      busy.value = false
    }
  }
  return Object.defineProperty(guarded, 'busy', { get: () => busy.value }) as typeof guarded & {
    readonly busy: boolean
  }
}

/** For look-ups and choices: only the newest call gets its reply, older ones get `undefined`. */
export function latest<Args extends unknown[], T>(load: (...args: Args) => Promise<T>) {
  const newest = shallowRef(0)
  return async (...args: Args): Promise<T | undefined> => {
    const turn = ++newest.value
    const reply = await load(...args)
    return turn === newest.value ? reply : undefined
  }
}
