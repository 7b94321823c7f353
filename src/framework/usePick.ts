// One page asks another to pick or edit something.
import { onBeforeMount, onScopeDispose } from 'vue'
import type { AppEvent, AppEvents } from './events'
import type { Picked } from './memory'
import { openPage } from './navigation'
import { usePage } from './page'
import type { QueryOf } from './query'
import type { Route } from './routes'

type Takers<Note> = { [Event in AppEvent]?: (value: AppEvents[Event], note: Note) => unknown }

/**
 * Lets another page pick or edit something. What that one sends with `emit` comes to the taker of this event, also when
 * either page was reloaded meanwhile. The `note` says what it is for. A page has one taker for each event.
 */
export function usePick<Note = undefined>(takers: Takers<Note>) {
  const page = usePage()
  const events = Object.keys(takers) as AppEvent[]
  const take = ({ event, value, note }: Picked) => takers[event]?.(value as never, note as Note)
  for (const event of events) page.takers.set(event, take)
  onScopeDispose(() => {
    for (const event of events) if (page.takers.get(event) === take) page.takers.delete(event)
  })
  // Once the whole setup is done: what is picked may change any of it.
  onBeforeMount(() => {
    const isOwn = ({ event }: Picked) => events.includes(event)
    const meanwhile = page.picked.filter(isOwn)
    page.picked = page.picked.filter((pick) => !isOwn(pick))
    meanwhile.forEach(take)
  })
  return <R extends Route>(route: R, query: NoInfer<QueryOf<R>> = {}, note?: Note) =>
    openPage(route, query, undefined, { events, depth: page.depth, key: page.key, note })
}
