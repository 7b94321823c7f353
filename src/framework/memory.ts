// What a page keeps while the phone ends or reloads the app in the background: what was typed and chosen on it, and what
// another page picked for it. It lies in the browser tab's store, by the page's place in the history.
import type { AppEvent } from './events'
import { clearTabStore, readTabStore, removeTabStore, writeTabStore } from './store'

/** By name; JSON holds each value. */
export type Kept = Record<string, unknown>

/** A page waits for what another one picks. All pages that are opened on the way know it, also after a reload. */
export interface Wish {
  /** What it takes, from whichever of these pages sends it. */
  events: AppEvent[]
  /** The waiting page. */
  depth: number
  key: string
  /** What the pick is for. */
  note?: unknown
}

/** What came for a page that wasn't there to take it. */
export interface Picked {
  event: AppEvent
  value: unknown
  note: unknown
}

export interface Memory {
  kept: Kept
  picked: Picked[]
}

interface Place {
  depth: number
  key: string
}

const prefix = 'page-'

/** `undefined` when another page has taken the place since, or the phone has emptied the store. */
export function recall({ depth, key }: Place): Memory | undefined {
  const [owner, memory] = JSON.parse(readTabStore(prefix + depth) ?? '[]') as [string?, Memory?]
  return owner === key ? memory : undefined
}

export function memorise({ depth, key }: Place, memory: Memory) {
  const text = JSON.stringify([key, memory])
  // Writing holds up the page that opens; most pages have nothing new to keep.
  if (readTabStore(prefix + depth) !== text) writeTabStore(prefix + depth, text)
}

export function leaveFor(page: Place, pick: Picked) {
  const { kept, picked } = recall(page) ?? { kept: {}, picked: [] }
  memorise(page, { kept, picked: [...picked, pick] })
}

export const forget = ({ depth }: Pick<Place, 'depth'>) => removeTabStore(prefix + depth)

/** For when another user comes. */
export const forgetPages = () => clearTabStore(prefix)
