// What starts and ends with a page.
import {
  computed,
  inject,
  onBeforeMount,
  onScopeDispose,
  ref,
  shallowRef,
  type InjectionKey,
  type Ref,
} from 'vue'
import { emit, listen } from './events'
import { kept, top, type Page } from './stack'

export { emit }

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

/** Runs when the page (or the part that asks) closes. */
export const onClose = (run: () => void) => onScopeDispose(run)

/** Runs when the user pulls the page down; the spinner stays until it settles. */
export function onPullDown(run: () => unknown) {
  const page = usePage()
  page.onPullDown.add(run)
  onScopeDispose(() => page.onPullDown.delete(run))
}

/** Runs when the user goes back; true keeps the page open. */
export function onBackKey(run: () => boolean) {
  const page = usePage()
  page.onBack.add(run)
  onScopeDispose(() => page.onBack.delete(run))
}

/** What the opener handed over; every value is a text. */
export const useQuery = <Key extends string>() => usePage().query as Partial<Record<Key, string>>

/** A record that travels as JSON in one key; nothing when it is missing or unreadable. */
export function useRecord<T>(key: string): T | undefined {
  return readRecord<T>(usePage().query[key])
}

/** JSON text from outside as an object or list; nothing when it is neither. */
export function readRecord<T>(text: string | undefined | null): T | undefined {
  try {
    const value: unknown = JSON.parse(text || 'null')
    return typeof value === 'object' && value !== null ? (value as T) : undefined
  } catch {
    return undefined
  }
}

export function setTitle(title: string, page = usePage()) {
  page.title = title
}

/** The page's own scroll area: how far it is scrolled, and the way back to its top. */
export function useScroll() {
  const page = usePage()
  const offset = ref(0)
  const read = () => (offset.value = page.scroller?.scrollTop ?? 0)
  onBeforeMount(() =>
    queueMicrotask(() => page.scroller?.addEventListener('scroll', read, { passive: true })),
  )
  onScopeDispose(() => page.scroller?.removeEventListener('scroll', read))
  return { offset, toTop: () => page.scroller?.scrollTo({ top: 0 }) }
}

/** One listener for the life of the page, however often it is shown. */
export function useEvent<T>(event: string, run: (value: T) => void) {
  onScopeDispose(listen(event, (value) => run(value as T)))
}

/** Repeats while the page is in front; a covered page does no work. */
export function every(ms: number, run: () => void): () => void {
  const page = usePage()
  const timer = setInterval(() => page === top.value && !document.hidden && run(), ms)
  const stop = () => clearInterval(timer)
  onScopeDispose(stop)
  return stop
}

/** Once, unless the page closes before. */
export function after(ms: number, run: () => void): () => void {
  // After a reply there is no scope that would end the timer: then the page in front is the one that asks.
  const page = top.value
  const timer = setTimeout(() => (!page || kept.value.includes(page)) && run(), ms)
  const stop = () => clearTimeout(timer)
  onScopeDispose(stop, true)
  return stop
}

/** Seconds left; a new start takes the place of the one that runs. */
export function useCountdown() {
  const left = ref(0)
  let end = 0
  let timer = 0
  const stop = () => {
    clearInterval(timer)
    left.value = 0
  }
  const start = (seconds: number) => {
    clearInterval(timer)
    end = Date.now() + seconds * 1000
    left.value = seconds
    timer = window.setInterval(() => {
      left.value = Math.max(0, Math.ceil((end - Date.now()) / 1000))
      if (!left.value) clearInterval(timer)
    }, 250)
  }
  onScopeDispose(stop)
  return { left: computed(() => left.value), start, stop }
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

/** For look-ups and choices: only the newest call gets its reply, older ones get nothing. */
export function latest<Args extends unknown[], T>(load: (...args: Args) => Promise<T>) {
  const newest = shallowRef(0) as Ref<number>
  return async (...args: Args): Promise<T | undefined> => {
    const turn = ++newest.value
    const reply = await load(...args)
    return turn === newest.value ? reply : undefined
  }
}
