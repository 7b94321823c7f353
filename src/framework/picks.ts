// What pages hand to each other, and keep while the phone ends or reloads the app in the background.
import type { AppEvent, AppEvents } from './events'
import { keepInEntry } from './history'
import { leaveFor, memorise, type Kept } from './memory'
import type { Page } from './pageRecord'
import { pages, top } from './stack'

/** What was typed and chosen on a page, as it stands now. */
export function keptBy(page: Page): Kept {
  const read = Object.fromEntries([...page.keeps].map(([name, read]) => [name, read()]))
  return JSON.parse(JSON.stringify({ ...page.kept, ...read })) as Kept
}

/** For when the app goes out of view: it may not come back. */
export function keepPages() {
  for (const page of pages.value) {
    const kept = keptBy(page)
    memorise(page, { kept, picked: page.picked })
    keepInEntry({ key: page.key, kept })
  }
}

/** Gives a pick to the page that waits for it. One that isn't built finds it when it opens again. */
export function handOver<Event extends AppEvent>(event: Event, value: AppEvents[Event]) {
  const wish = top.value?.wishes.findLast(({ events }) => events.includes(event))
  if (!wish) return
  const waiting = pages.value.find(({ key }) => key === wish.key)
  const pick = { event, value, note: wish.note }
  if (!waiting) return leaveFor(wish, pick)
  const take = waiting.takers.get(event)
  if (take) take(pick)
  else waiting.picked.push(pick)
}
