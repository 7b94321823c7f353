// Brings back the page that waited for a sign-in.
import { memorise, type Wish } from './memory'
import { makePage } from './pageRecord'
import { currentUser, isMine, type HeldBack } from './signInGuard'
import { depthAbove, pages, record } from './stack'

/** Opens a page as it was left. Those below it are built once the user comes back to them, as after a reload. */
export function reopen(left: HeldBack) {
  const chain: HeldBack[] = []
  for (let page: HeldBack | undefined = left; page && isMine(page); page = page.from) chain.unshift(page)
  const lowest = depthAbove()
  const moved = (wish: Wish) => {
    const index = chain.findIndex(({ key }) => key === wish.key)
    return index < 0 ? [] : { ...wish, depth: lowest + index }
  }
  const reopened = chain.map(({ route, query, kept = {}, key, wishes = [] }, index) => {
    const place = lowest + index
    if (!key) return makePage(route, query, place, { kept })
    memorise({ depth: place, key }, { kept, picked: [] })
    const entry = { place, owner: currentUser(), key, wishes: wishes.flatMap(moved) }
    return makePage(route, query, place, { entry })
  })
  for (const page of reopened) record(page, 'pushState')
  pages.value = [...pages.value, ...reopened.slice(-1)]
}
