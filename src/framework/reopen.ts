// What opens after a reload or a sign-in.
import type { Ref } from 'vue'
import { rewriteAddress } from './history'
import { memorise, type Wish } from './memory'
import { onceInFront } from './onceInFront'
import { keep, usePage } from './page'
import { makePage } from './pageRecord'
import { asStrings, type QueryOf } from './query'
import type { Route } from './routes'
import { currentUser, isMine, takeHeldBack, type HeldBack } from './signInGuard'
import { depthAbove, pages, record, top } from './stack'

/** The page in front stays, but a reload or the browser's forward button opens this one instead. */
export function reloadAs<R extends Route>(route: R, query: NoInfer<QueryOf<R>>) {
  const instead = { route, query: asStrings(query) }
  rewriteAddress(instead)
  return instead
}

/** And so does a sign-in, after the session has ended. */
export function reopenAs<R extends Route>(route: R, query: NoInfer<QueryOf<R>>) {
  const instead = reloadAs(route, query)
  if (top.value) top.value.instead = instead
}

/**
 * For a value that has come with the page's address and changes here: `rewrite` is a `reopenAs` with the new one. Call the
 * returned function after each change. While another page is in front, only the tab's store can hold it.
 */
export function keepInAddress<T>(value: Ref<T>, rewrite: () => void): () => void {
  const page = usePage()
  const follow = onceInFront(rewrite, page)
  const unwritten = () => (page === top.value ? [] : [value.value])
  keep('unwritten', unwritten, ([kept]) => {
    if (kept === undefined) return
    value.value = kept
    follow()
  })
  return follow
}

/**
 * Opens the page that waited for the sign-in, as it was left; false if none waits for this user. Those below it are built
 * once the user comes back to them, as after a reload.
 */
export function reopen(): boolean {
  const chain: HeldBack[] = []
  for (let page = takeHeldBack(); page && isMine(page); page = page.from) chain.unshift(page)
  const lowest = depthAbove()
  const moved = (wish: Wish) => {
    const index = chain.findIndex(({ key }) => key === wish.key)
    return index < 0 ? [] : { ...wish, depth: lowest + index }
  }
  const reopened = chain.map(({ route, query, kept = {}, key, wishes = [], from }, index) => {
    const place = lowest + index
    if (!key) return makePage(route, query, place, { kept })
    memorise({ depth: place, key }, { kept, picked: [] })
    const entry = { place, owner: currentUser(), key, wishes: wishes.flatMap(moved), from }
    return makePage(route, query, place, { entry })
  })
  for (const page of reopened) record(page, 'pushState')
  pages.value = [...pages.value, ...reopened.slice(-1)]
  return reopened.length > 0
}
